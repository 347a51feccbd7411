/** The dialogs in which officers change the guild's settings or write to players. */
import { format, gLang, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, defineSkin, dialog, input, label, widget } from '#ui';
import { GuildMail, NAME_LENGTH, NOTICE_LENGTH, RECRUIT_GOLD, RENAME_GOLD } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import { TermsPicker } from './TermsPicker';

/**
 * A function, so that the controller is looked up when it is needed and not while the module
 * loads.
 */
const membership = () => GuildCtrl.gInst().membership;
const okButton = (caption = '确定') => button('okBtn', caption, { tone: 'primary' });
const price = () => widget('cost', ItemCost, { mode: 'need' });
const gold = (num: number) => ({ base_id: BASE_ID_GOLD, num });

const termsSkin = defineSkin(
  'guild/GuildJoinSettingSkin',
  dialog({ title: '入团设置' }, widget('picker', TermsPicker), okButton()),
);

/** Changes the conditions for joining the guild. */
export class GdJoinSetUi extends ViewUiBase.of(termsSkin) {
  constructor() {
    super();
    const { window, closeBtn, picker, okBtn } = this.parts;
    const { info } = membership();
    this.popup({ tween: window, close: closeBtn });
    // Starts from the guild's present conditions. Without info, the picker keeps its own start:
    // open, from level 1.
    if (info) picker.show({ type: info.join_type, lev: info.join_lev });
    // `terms` is read at the tap, so it holds what the player has chosen by then.
    this.tap(okBtn, () => membership().setTerms(picker.terms));
  }
}

const noticeSkin = defineSkin(
  'guild/GuildChangeNoticeSkin',
  dialog(
    { title: '军团公告' },
    input('textInput', { width: 552, height: 180, multiline: true, maxLength: NOTICE_LENGTH }),
    okButton(),
  ),
);

/** Changes the guild's notice. */
export class GdCgeNoticeUi extends ViewUiBase.of(noticeSkin) {
  constructor() {
    super();
    const { window, closeBtn, textInput, okBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // A guild without a notice, or info that has not arrived, gives an empty input.
    textInput.text = membership().info?.board ?? '';
    this.tap(okBtn, () => membership().setNotice(textInput.text));
  }
}

const nameSkin = defineSkin(
  'guild/GuildChangeNameSkin',
  dialog(
    { title: '军团改名' },
    input('nameInput', { prompt: `${NAME_LENGTH.min}-${NAME_LENGTH.max}个汉字`, maxLength: NAME_LENGTH.max }),
    price(),
    okButton(),
  ),
);

/** Renames the guild. */
export class GdCgnNameUi extends ViewUiBase.of(nameSkin) {
  constructor() {
    super();
    const { window, closeBtn, nameInput, cost, okBtn } = this.parts;
    // Shared by the button and the input's `submit`, so both ways send the same text. It reads the
    // input when it runs, not when the dialog opens.
    const rename = () => membership().rename(nameInput.text);
    this.popup({ tween: window, close: closeBtn });
    cost.show(gold(RENAME_GOLD));
    this.tap(okBtn, rename);
    nameInput.on('submit', rename, this);
  }
}

const mailSkin = defineSkin(
  'guild/GdMailUiSk',
  dialog(
    { title: '军团邮件' },
    input('titleInput', { width: 552, prompt: '标题', maxLength: GuildMail.titleLength }),
    input('contentInput', {
      width: 552,
      height: 240,
      multiline: true,
      prompt: '写给全体成员的话',
      maxLength: GuildMail.length,
    }),
    label('countLab', { style: 'small' }),
    price(),
    okButton(),
  ),
);

/** Sends a mail to all members. */
export class GdMailUi extends ViewUiBase.of(mailSkin) {
  constructor() {
    super();
    const { window, closeBtn, titleInput, contentInput, okBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.tap(okBtn, () => membership().mail(titleInput.text, contentInput.text));
    // `mail_count` can change while the dialog is open, and the next mail may then have another
    // price. The direct call below gives the first picture, since the event may not come soon.
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT5', this.draw);
    this.draw();
  }

  /**
   * The day's first mail is free. With a count of 0, or no info yet, no cost is shown, the button
   * says so and its noted price is 0. From a count of 1 on, all three switch to `GuildMail.gold`,
   * so they have to be changed together. The limit appears twice in the text: 五次 is written out,
   * while the number after the slash comes from `GuildMail.daily`.
   */
  private draw(): void {
    const { countLab, cost, okBtn } = this.parts;
    const count = membership().info?.mail_count ?? 0;
    countLab.text = `每日最多可发送五次（${count}/${GuildMail.daily}）`;
    cost.show(count > 0 ? gold(GuildMail.gold) : undefined);
    okBtn.label = count > 0 ? '发送' : '免费发送';
    notePrice(okBtn, count > 0 ? GuildMail.gold : 0);
  }
}

const recruitSkin = defineSkin(
  'guild/GuildRecruitSkin',
  dialog({ title: '军团招募' }, label('descLab', { width: '100%', align: 'center' }), okButton('发布')),
);

/** Advertises the guild in the chat. */
export class GdRecruitUi extends ViewUiBase.of(recruitSkin) {
  constructor() {
    super();
    const { parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn, modal: true });
    this.closingTap(parts.okBtn, () => membership().recruit());
    // Publishing raises the question of the price again, so the text follows the guild's info and
    // is also drawn once now.
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT5', this.draw);
    this.draw();
  }

  /**
   * A count of 0 and missing info both read as free. Otherwise the text names `RECRUIT_GOLD` as
   * the price.
   */
  private draw(): void {
    const isFree = !membership().info?.recruit_count;
    this.parts.descLab.markup = isFree
      ? '向全服发布招募公告，广纳贤士。\n每日首次免费。'
      : format(gLang(10080), RECRUIT_GOLD);
  }
}
