/*
 * Lays out the report dialog: the reported player's name, a grid of reason boxes, a text field and
 * a list of chat lines to tick as evidence. The list draws its lines with `RoleInformItemUi`,
 * which fills its parts from one data object. No tick state is kept here; the view supplies new
 * items when a tick changes.
 */
import { VRdBase } from '#framework';
import { ChatText } from '#social/chat/views/ChatText';
import {
  button,
  card,
  checkBox,
  column,
  defineSkin,
  dialog,
  emptyNote,
  heading,
  image,
  input,
  label,
  panel,
  repeat,
  roundButton,
  row,
  scrollList,
  text,
  tiles,
  widget,
} from '#ui';
import { MAX_WRITTEN, REPORT_REASONS } from '../../SettingConst';
import { type ChatLine, channelMark } from '../serviceRules';

const lineSkin = defineSkin(
  'setting/RoleInformItemSkin',
  { layout: 'column', solid: true },
  card(
    { gap: 8 },
    image('checkImg'),
    column(
      { gap: 2, align: 'start', touchable: false },
      row(label('channelTxt', { style: 'note', fontSize: 22 }), label('nameTxt', { style: 'accent' })),
      widget('said', ChatText, { maxWidth: 420 }),
    ),
  ),
);

/**
 * The tick is just an image picked from `isTicked`, so a tap shows only once the list has been
 * given new items.
 */
class RoleInformItemUi extends VRdBase.of(lineSkin)<ChatLine & { name: string; isTicked: boolean }> {
  protected override dataChanged({
    channel,
    content,
    name,
    isTicked,
  }: ChatLine & { name: string; isTicked: boolean }): void {
    const { checkImg, channelTxt, nameTxt, said } = this.parts;
    checkImg.source = isTicked ? 'ui_check_on' : 'ui_check_off';
    channelTxt.text = channelMark(channel);
    nameTxt.text = `${name}：`;
    said.show(content);
  }
}

/**
 * `repeat` makes one box per entry of `REPORT_REASONS`. The view sends a box's position plus one
 * as the reason, so reordering that list changes which number a reason has.
 */
export const skin = defineSkin(
  'setting/RoleInformSkin',
  dialog(
    { title: '举报玩家', gap: 8 },
    row({ gap: 8 }, text('举报对象：'), label('targetTxt', { style: 'accent' }), roundButton('tipsBtn', 'help')),
    tiles(
      { columns: 3, gap: 16, lineGap: 0 },
      repeat('reason', REPORT_REASONS.length, (name, index) => checkBox(name, REPORT_REASONS[index])),
    ),
    input('reasonInput', {
      width: '100%',
      height: 104,
      multiline: true,
      prompt: '请输入举报理由',
      maxLength: MAX_WRITTEN,
    }),
    heading('', '勾选证据'),
    panel(
      { tone: 'well', width: '100%', height: 360, padding: 12 },
      scrollList('lines', RoleInformItemUi, { width: '100%', height: '100%', gap: 4 }),
      emptyNote('emptyGroup', '此人近来不曾发言'),
    ),
    button('commitBtn', '举报', { tone: 'danger' }),
  ),
);
