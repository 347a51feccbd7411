/*
 * Collects a name, joining terms and a notice, and asks the guild's membership to found a guild
 * with them. The flag previews the name as it is typed, and a hint about the required payment
 * follows the role's attributes.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { button, defineSkin, heading, input, label, row, text, widget } from '#ui';
import { FOUNDING_YUAN, NAME_LENGTH, NOTICE_LENGTH } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import { GuildFlag } from './GuildFlag';
import { TermsPicker } from './TermsPicker';

const DEFAULT_NOTICE = '1、军团援助可获得5星武将碎片！2、祭祀、军团副本获得大量贡献！';

const skin = defineSkin(
  'guild/GuildCreateSkin',
  { layout: 'column', gap: 18, align: 'center', justify: 'center' },
  widget('flag', GuildFlag, { scale: 1.5 }),
  row(
    { width: 552, gap: 8 },
    text('军团名称', { style: 'strong', width: 120 }),
    input('nameInput', {
      width: '100%',
      prompt: `${NAME_LENGTH.min}-${NAME_LENGTH.max}个汉字`,
      maxLength: NAME_LENGTH.max,
    }),
  ),
  widget('picker', TermsPicker),
  heading('', '军团公告'),
  input('noticeInput', { width: 552, height: 140, multiline: true, text: DEFAULT_NOTICE, maxLength: NOTICE_LENGTH }),
  label('hintLab', `充值${FOUNDING_YUAN}元可创建军团`, { style: 'bad' }),
  button('createBtn', '创建军团', { tone: 'primary', size: 'large' }),
);

/** Founds a guild. */
export class GdCreateUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { flag, nameInput, noticeInput, picker, createBtn } = this.parts;
    // Draws the flag once at the start, since the change handler runs only after an edit.
    flag.showOf({ flag_id: 1, banner: '' });
    nameInput.on('change', (banner) => flag.showOf({ flag_id: 1, banner }));
    // The inputs are read at the tap, not before. A notice that has been emptied falls back to the
    // default one.
    this.tap(createBtn, () =>
      GuildCtrl.gInst().membership.found(nameInput.text, noticeInput.text || DEFAULT_NOTICE, picker.terms),
    );
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', this.drawHint);
    this.drawHint();
  }

  private drawHint(): void {
    // Missing role info counts as 0, so the hint shows. Exactly FOUNDING_YUAN hides it. The create
    // button stays usable either way.
    this.parts.hintLab.visible = (RoleCtrl.gInst().getRoleInfo()?.money ?? 0) < FOUNDING_YUAN;
  }
}
