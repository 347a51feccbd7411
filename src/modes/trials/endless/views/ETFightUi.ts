/*
 * Draws the overlay of a running fight from the state that `ETCtrl` and its `run` hold, and keeps
 * none of its own. One event of the run redraws the stage, buff and next reward, and another
 * redraws the coins and experience. Tapping the reward claims it or previews it, and quitting asks
 * for confirmation first.
 */
import { AlertCtrl, GlobalCtrl, ViewUiBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { buffs } from '#skills/tables';
import { button, column, defineSkin, group, image, label, panel, redDot, row, widget } from '#ui';
import { endlessFirstAwards } from '../../tables';
import type { EndlessRunTotal } from '../ETConst';
import { ETCtrl } from '../ETCtrl';
import { stageName } from '../endlessRules';

const QUIT_QUESTION = '退出后本场战斗将判定为失败，且结束本次挑战并结算奖励，是否确认退出挑战？';

/**
 * The icon has no name because no code refers to it. The type parameter keeps the literal name of
 * the label, by which `parts` finds it.
 */
const total = <Name extends string>(name: Name, icon: string) =>
  row({ gap: 4 }, image('', icon, { size: 28 }), label(name, { style: 'lightSmall' }));

const skin = defineSkin(
  'endlesstrial/ETFightUiSk',
  panel(
    { tone: 'shade', centerX: 0, bottom: 140, padding: [6, 20], gap: 2, touchable: false },
    row(
      { gap: 12 },
      label('stageLab', { style: 'lightHeading' }),
      label('buffLab', { style: 'lightGood', fontSize: 20 }),
    ),
    row({ gap: 12 }, total('coinLab', 'tubiao_4'), total('expLab', 'tubiao_13')),
  ),
  // Place the quit button and the rewards beneath the enemy's formation and artifacts, where they cover no hero's name.
  row(
    { right: 4, top: 172, gap: 0, align: 'start' },
    button('quitBtn', '退出', { tone: 'danger', size: 'small' }),
    column(
      'rewardGroup',
      { solid: true, touchChildren: false },
      group(
        widget('rewardItem', () => new ItemSlot(true), { scale: 0.72 }),
        redDot('reachMark'),
      ),
      label('rewardLab', { style: 'outlinedSmall' }),
    ),
  ),
);

/** The overlay over the replay of a batch: the stage, the buff and the rewards so far. */
export class ETFightUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ETCtrl.gInst();

  constructor() {
    super();
    const { run } = this.ctrl;
    this.tap(this.parts.quitBtn, () =>
      AlertCtrl.gInst().showAlert({
        str: QUIT_QUESTION,
        leftName: '继续挑战',
        rightName: '我要退出',
        // The request to end the run is sent from here alone, once the player has confirmed with
        // the right-hand button.
        backFun: () => run.sd11035(),
      }),
    );
    this.aDEvtLit(run, 'EVT10', this.drawStage);
    this.aDEvtLit(run, 'EVT11', this.drawTotal);
    // Events tell only of later changes, so both halves are drawn once here from the present
    // state.
    this.drawStage();
    this.drawTotal(run.gAccuRw());
  }

  private drawStage(): void {
    const { parts, ctrl } = this;
    // 0 means that no reward is left, which hides the whole group below.
    const next = ctrl.gNextSTRwId() ?? 0;
    const { award = [] } = endlessFirstAwards.row(next) ?? {};
    // This compares with the best stage ever, not with the stage being fought. With a best of 28,
    // reward 25 can be claimed while the run is at 24, but 30 can't.
    const isInReach = next <= (ctrl.endLsData?.maxId ?? 0);
    const preview = award.map(({ base_id, num }) => ({ itemId: base_id, count: num }));
    parts.stageLab.text = stageName(ctrl.run.fightId);
    parts.buffLab.markup = buffs.row(ctrl.run.batch?.buffId ?? 0)?.desc ?? '';
    parts.rewardGroup.visible = next > 0;
    parts.rewardItem.updateData(award[0]);
    parts.reachMark.visible = isInReach;
    parts.rewardLab.text = isInReach ? `${next}关可领取` : `通过${next}关可领`;
    // The handler is set on every draw because it holds this draw's `next` and `preview`. An older
    // one would claim or show the previous reward.
    this.tap(parts.rewardGroup, () => {
      if (isInReach) ctrl.sd11032(next);
      else GlobalCtrl.gInst().showBoxPreviewAward(preview);
    });
  }

  private drawTotal({ coin, exp }: EndlessRunTotal): void {
    this.parts.coinLab.text = String(coin);
    this.parts.expLab.text = String(exp);
  }
}
