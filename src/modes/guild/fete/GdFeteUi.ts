/*
 * Shows three rites as cards with a progress bar of chests below. A tap on a card sends its type
 * through the shared fete model, and the cards change only when EVT35 brings a new record. Each
 * record redraws the whole screen.
 */
import { assign } from '#engine/assign';
import { gLang, SoundMgr, ViewUiBase, Widget } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { BASE_ID_CONTRIBUTION, BASE_ID_GUILD_EXP } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { RewardRow } from '#items/widgets/RewardRow';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import type { RecvRecord } from '#net/protocol';
import { button, defineSkin, dialog, group, image, label, panel, picture, repeat, roundButton, row, widget } from '#ui';
import { GuildCtrl } from '../GuildCtrl';
import { FETE_BANNER, GuildSound, sourceOf } from '../paintings';
import { type RiteRow, rites } from '../tables';

const riteSkin = defineSkin(
  'guild/RiteCard',
  panel(
    { width: 196, height: 372, padding: [12, 8] },
    label('nameLab', { style: 'heading' }),
    image('icon', { size: 104 }),
    widget('gains', RewardRow, { slotScale: 0.76, gap: 6 }),
    widget('cost', ItemCost, { mode: 'need' }),
    button('expend', '祭祀', { tone: 'primary', size: 'small' }),
    image('yiwancheng', 'ui_stamp_done', { visible: false }),
  ),
);

/**
 * A card has three looks. With 0 offered it shows its price and an active button. If rite 2 was
 * held, card 2 swaps its button for the stamp, while cards 1 and 3 keep a disabled button.
 */
class RiteCard extends Widget.of(riteSkin) {
  /** `offered` is the type of the rite that the player has held today; 0 for none. */
  show({ type, name, loss, contribution, guild_exp }: RiteRow, offered: number): void {
    const { nameLab, icon, gains, cost, expend, yiwancheng } = this.parts;
    nameLab.text = name;
    icon.source = `jt_icon_jisi${type}`;
    gains.show([
      { base_id: BASE_ID_CONTRIBUTION, num: contribution },
      { base_id: BASE_ID_GUILD_EXP, num: guild_exp },
    ]);
    // Once a rite is held no other can be bought, so the price goes from all cards.
    cost.show(offered ? undefined : loss[0]);
    yiwancheng.visible = offered === type;
    assign(expend, { label: offered ? '不可祭祀' : '祭祀', enabled: !offered, visible: offered !== type });
    // The handler needs the type of the row, which is known only when the card is shown.
    this.tap(expend, () => GuildCtrl.gInst().fete.offer(type));
  }
}

const skin = defineSkin(
  'guild/GuildFeteSkin',
  dialog(
    { title: '军团祭祀', width: 700, padding: [72, 44, 40], gap: 12 },
    group(
      picture(sourceOf(FETE_BANNER), { width: 612, height: 260 }),
      roundButton('ruleBtn', 'help', { right: 8, top: 8 }),
    ),
    row(
      { gap: 12 },
      repeat('feteGroup', 3, (name) => widget(name, RiteCard)),
    ),
    label('progressLab', { style: 'strong' }),
    widget('boxes', MilestoneBar, { width: '100%' }),
  ),
);

/** The guild's rites and their chests. */
export class GdFeteUi extends ViewUiBase.of(skin) {
  /** The type of the player's rite today, as it was last drawn. */
  private offered: number | undefined;

  constructor() {
    super();
    const { window, closeBtn, ruleBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn, modal: true });
    // Loaded ahead of time, so the sound is at hand when the rite is accepted.
    SoundMgr.gInst().loadSound(GuildSound.rite);
    this.tap(ruleBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(10001) }));
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT35', this.draw);
  }

  private draw(state: RecvRecord<18035>): void {
    const { feteGroup, progressLab, boxes } = this.parts;
    // Plays only on the change from no rite to a rite. On the first draw the field is undefined,
    // so opening the screen after a rite stays silent. The field must be updated after this check.
    if (this.offered === 0 && state.fate_type > 0) SoundMgr.gInst().playSound(GuildSound.rite);
    this.offered = state.fate_type;
    // The skin has three cards; further rows of the table would be skipped.
    for (const [index, rite] of rites.rows().entries()) feteGroup[index]?.show(rite, state.fate_type);
    progressLab.text = `今日献祭进度：${state.fate_num}`;
    // The red dot uses the same chestsOf, so it agrees with the chests shown here.
    boxes.show(state.fate_num, GuildCtrl.gInst().fete.chestsOf(state));
  }
}
