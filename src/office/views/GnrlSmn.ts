/*
 * Lets the player choose a realm and summon from it. A tapped banner sets the realm, the button
 * sends the request, and SMN_EVT starts the animation: stoke speeds up the fire, burst follows
 * after STOKE_MS, and showReward runs when the burst effect ends. Touch is locked from stoke to
 * showReward, and that lock also serves as the sign that a reward is still to be shown.
 */
import { discardChildren, gLang, SoundMgr, ViewMgr, Widget } from '#framework';
import { REALM_NAMES } from '#heroes/roster/rosterRules';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemCost } from '#items/widgets/ItemCost';
import { playEffect } from '#render/playEffect';
import { button, column, defineSkin, group, label, picture, repeat, strip, widget } from '#ui';
import { GnrlConst, OfficeEffect } from '../GnrlConst';
import { GnrlCtrl } from '../GnrlCtrl';
import { GnrlRlmBt } from './GnrlRlmBt';

const DAY_COUNT_TEXT = 8301;
const SUMMON_SOUND = 'ui/summon';
const STOKE_MS = 1000;
const FIRE_RATE = { calm: 20, stoked: 60 };
/**
 * One place per banner, in realm order: index 0 belongs to realm 1 and index 3 to realm 4.
 */
const STANDARDS = [
  { centerX: -274, top: 230 },
  { centerX: -148, top: 190 },
  { centerX: 148, top: 190 },
  { centerX: 274, top: 230 },
];
/**
 * Shared by both effect groups, so that the fire behind the tripod and the burst in front of it
 * have the same origin.
 */
const FIRE = { centerX: 0, top: 478, size: 0, touchable: false } as const;

const skin = defineSkin(
  'generaloffice/GnrlSmnSk',
  group(
    'group',
    { width: 672, height: 784, center: true },
    group('effectGroup', FIRE),
    picture('jjf_pic_ding', { centerX: 0, top: 448 }),
    group(
      'btnGroup',
      { fill: true },
      repeat('item', 4, (name, index) => widget(name, () => new GnrlRlmBt(index + 1), STANDARDS[index]), 0),
    ),
    group('effectGroup2', FIRE),
    column(
      { centerX: 0, bottom: 0, gap: 4 },
      strip(
        { padding: [0, 56], gap: 12, height: 48 },
        label('hint', '选择一国，招其贤才', { style: 'lightAccent' }),
        widget('numLabel', ItemCost, { mode: 'need' }),
      ),
      button('zhaohuanBtn', '招 贤', { tone: 'primary', size: 'large' }),
    ),
    label('cp0', { style: 'outlinedSmall', right: 0, bottom: 24 }),
  ),
);

/** The summon page: the banners of the four realms around a burning tripod. */
export class GnrlSmn extends Widget.of(skin) {
  /**
   * Kept because stoke and burst change its frame rate.
   */
  private readonly fire = playEffect(this.parts.effectGroup, OfficeEffect.fire, { loop: true });
  /**
   * Zero means that none is chosen yet; it can't clash with a banner, since their realms run from
   * 1 to 4.
   */
  private realm = 0;
  private cancelBurst: (() => void) | undefined;

  constructor() {
    super();
    const ctrl = GnrlCtrl.gInst();
    const { item, numLabel, zhaohuanBtn, cp0 } = this.parts;
    // Load the sound in advance, since one that isn't loaded yet stays silent.
    SoundMgr.gInst().loadSound(SUMMON_SOUND);
    for (const standard of item) standard.backFun = (realm) => this.clickTab(realm);
    numLabel.show({ base_id: GnrlConst.ZXLID_SGC, num: 1 });
    this.tap(zhaohuanBtn, () => {
      if (this.realm) ctrl.send30301(this.realm);
      else ViewMgr.gInst().showTips('请先选择一个国家');
    });
    this.aDEvtLit(ctrl, 'SMN_EVT', this.stoke);
    // Without a cap in the event, the label keeps its last text.
    this.aDEvtLit(ctrl, 'EVT0', (cap) => {
      if (cap) cp0.text = `${gLang(DAY_COUNT_TEXT)}${cap.cur}/${cap.max}`;
    });
  }

  /** If the window is closed during the animation, the player still gets to see the reward. */
  protected override onDestroy(): void {
    // Touch is off only while a summon is playing, so a locked page still owes the player the
    // reward.
    if (!this.touchChildren) this.showReward();
  }

  private clickTab(realm: number): void {
    this.realm = realm;
    this.parts.hint.text = `向${REALM_NAMES[realm]}招贤`;
    // Every banner is told, so the one chosen before drops its halo and stops bobbing.
    for (const standard of this.parts.item) standard.setSelect(standard.realm === realm);
  }

  private stoke(): void {
    this.touchChildren = false;
    this.fire?.setFrameRate(FIRE_RATE.stoked);
    SoundMgr.gInst().playSound(SUMMON_SOUND);
    // A summon that arrives during the stoking restarts the wait, so the two lead to one burst.
    this.cancelBurst?.();
    this.cancelBurst = this.after(STOKE_MS, this.burst);
  }

  private burst(): void {
    const { effectGroup2 } = this.parts;
    this.fire?.setFrameRate(FIRE_RATE.calm);
    // Removes what an earlier summon left in the group. The reward hangs on the end of the burst,
    // not of the beam.
    discardChildren(effectGroup2);
    playEffect(effectGroup2, OfficeEffect.beam, { scale: 2 });
    playEffect(effectGroup2, OfficeEffect.burst, { y: -80, scale: 4, onEnd: () => this.showReward() });
  }

  private showReward(): void {
    // Unlocks before showing the reward, so that closing the page afterwards doesn't show it
    // again.
    this.touchChildren = true;
    BackpackCtrl.gInst().rewards.showGenerEffectEndReward();
  }
}
