/*
 * Shows the boss, its rewards, the player's score and remaining tries, and leads to the fight, the
 * purchase of tries and the shop. Opening the page asks for the state, and each EVT11 brings a
 * full state that redraws it. The page decides nothing about tries itself: its buttons call
 * ActivityBoss, which checks the counts and sends the commands.
 */
import { activityStatus, discardChildren, timeLeftText, ViewUiBase } from '#framework';
import { lightGreen } from '#framework/util/StringUtil';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { RewardRow } from '#items/widgets/RewardRow';
import { TriesPlate } from '#kit/tries/TriesPlate';
import type { RecvRecord } from '#net/protocol';
import { button, defineSkin, group, iconButton, label, picture, roundButton, row, spacer, text, widget } from '#ui';
import { GiftActivity, giftArt, sceneOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { Featured } from '../../views/Featured';
import { counter, placeHead } from '../../views/scenePieces';

const BOSS_SCALE = 1.7;
/**
 * Passed to the handbook so that the boss is presented with these values and not with those of a
 * hero the player owns.
 */
const AT_ITS_BEST = { star: 10, stage: 6, lev: 255, career: 1 };

const skin = defineSkin(
  'swingGift/HyBossSkin',
  placeHead(sceneOf(GiftActivity.boss[0])),
  group(
    'bossGroup',
    { width: 300, height: 380, centerX: 0, bottom: 340, solid: true },
    group('model', { size: 0, centerX: 0, bottom: 0 }),
  ),
  counter(
    row(
      { width: '100%', gap: 8 },
      text('挑战奖励', { style: 'lightAccent' }),
      spacer(),
      picture(giftArt('score'), { size: 40 }),
      label('scoreLab', { style: 'light' }),
    ),
    widget('rewards', RewardRow, { slotScale: 0.9 }),
    row(
      { width: '100%' },
      widget('tries', TriesPlate, { visible: false }),
      spacer(),
      button('fightBtn', '挑战', { tone: 'primary', size: 'large' }),
    ),
  ),
  roundButton('tipsBtn', 'help', { left: 12, top: 12 }),
  iconButton('shopBtn', giftArt('shop'), '积分商城', { right: 8, top: 8 }),
);

/** The page of the activity boss. */
export class HyBossUi extends ViewUiBase.of(skin) {
  private readonly boss = SwingGiftCtrl.gInst().boss;
  /**
   * The hero whose model is on the page, or 0 before the first one.
   */
  private shownId = 0;

  constructor() {
    super();
    const { boss } = this;
    const { titleLab, tries, fightBtn, shopBtn } = this.parts;
    titleLab.text = '讨伐董卓';
    tries.onBuy(() => boss.buyTry());
    this.tap(fightBtn, () => boss.challenge());
    this.tap(shopBtn, () => boss.openHyBossShopMainUi());
    this.aDEvtLit(boss, 'EVT11', this.showBoss);
  }

  override onShow(): void {
    this.boss.send19313();
  }

  /**
   * Runs for the first reply and again after each change, such as a bought try, so it must cope
   * with repeated calls.
   */
  private showBoss(state: RecvRecord<19313>): void {
    const { timeLab, bossGroup, model, scoreLab, rewards, tries, fightBtn, tipsBtn } = this.parts;
    const { boss_show_id: base_id, remain_enter_num, remain_buy_num } = state;
    this.countdown(timeLab, state.end_time, { format: timeLeftText });
    scoreLab.text = String(state.score);
    rewards.show(state.award);
    // The skin hides the plate so that no empty counts appear before the first state.
    tries.visible = true;
    tries.show(`剩余挑战次数 : ${lightGreen(remain_enter_num)}`, `剩余可购买次数 : ${lightGreen(remain_buy_num)}`);
    // The page can still be listed after the activity has ended, so both buttons depend on the
    // status being open.
    fightBtn.enabled = tries.parts.buyBtn.enabled = state.activity_status === activityStatus.open;
    this.tap(tipsBtn, () => TipsCtrl.gInst().showStringTips({ str: state.desc }));
    // The texts above change often but the model rarely, so it is rebuilt only for a new id. An id
    // of 0 leaves the current model in place.
    if (base_id === this.shownId || base_id === 0) return;
    this.shownId = base_id;
    // Remove the old model first, or the new one would be added on top of it.
    discardChildren(model);
    model.addChild(new Featured(base_id, BOSS_SCALE));
    // The handler captures `base_id`, so it has to be set again together with the model.
    this.addVTapLit(bossGroup, () =>
      HeroCtrl.gInst().handbook.opHeroHBMUi({ base_id, ...AT_ITS_BEST }, { showBtn: false, hideAttr: true }),
    );
  }
}
