/*
 * Shows the state of the endless trial and leads to its other screens. The constructor binds the
 * fixed buttons and subscribes to three events of `ETCtrl`: the day's state, the first-pass reward
 * and the ranking. Each event redraws its own part, and a new day's state redraws the reward as
 * well. What the main buttons do depends on the status of the run, so those are bound while
 * drawing.
 */
import { assign } from '#engine/assign';
import { embattleHelpType } from '#formation/EmbattleConst';
import { AlertCtrl, ViewMgr, ViewUiBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import type { RankBoard } from '#ranks/RankConst';
import {
  button,
  column,
  defineSkin,
  group,
  iconButton,
  label,
  panel,
  redDot,
  roundButton,
  row,
  screenFrame,
  spacer,
  strip,
  widget,
} from '#ui';
import { TopThree } from '../../floors/views/TopThree';
import { ENDLESS_SCENE, sourceOf } from '../../paintings';
import { endlessFirstAwards } from '../../tables';
import { EndlessRed, type EndlessState, EState, MAXID_SGC } from '../ETConst';
import { ETCtrl } from '../ETCtrl';
import { stageName } from '../endlessRules';

const skin = defineSkin(
  'endlesstrial/ETMainUiSk',
  screenFrame(
    {
      title: '守卫荆州',
      ground: sourceOf(ENDLESS_SCENE),
      footer: row({ width: '100%', justify: 'end' }, roundButton('ruleBtn', 'help')),
    },
    row(
      { width: '100%', align: 'start', gap: 8 },
      widget('topThree', () => new TopThree('点击查看详细', '虚位以待')),
      panel(
        { tone: 'shade', width: 228, height: 146, padding: 10, gap: 8, justify: 'center' },
        label('myRankLab', { style: 'light' }),
        widget('myRewards', RewardRow, { slotScale: 0.76 }),
        label('noRewardLab', '暂无排行奖励', { style: 'lightNote', visible: false }),
      ),
      column(
        { width: '100%', gap: 12 },
        iconButton('rankBtn', 'trial_icon_award', '排行奖励'),
        group(iconButton('helpBtn', 'trial_icon_assist', '好友助战'), redDot('helpRed')),
      ),
    ),
    spacer(),
    panel(
      { tone: 'shade', width: '100%', padding: [12, 20] },
      row(
        { width: '100%', gap: 16 },
        widget('firstItem', ItemSlot, { scale: 0.9 }),
        column(
          { width: '100%', align: 'start', gap: 6 },
          label('firstLab', { style: 'lightStrong' }),
          label('maxLab', { style: 'lightSmall' }),
        ),
        label('aheadLab', { style: 'lightAccent' }),
        button('getBtn', '领取', { tone: 'primary', size: 'small' }),
      ),
    ),
    strip(
      { gap: 24 },
      label('startLab', { style: 'outlined' }),
      label('todayLab', { style: 'outlinedGold', fontSize: 22 }),
    ),
    row(
      { gap: 24 },
      button('lineUpBtn', '调整阵容', { size: 'large' }),
      group(
        button('challengeBtn', '', { tone: 'primary', size: 'large' }),
        button('restartBtn', '重新开始', { size: 'large' }),
        redDot('readyRed'),
      ),
    ),
  ),
);

/**
 * The main view of the endless trial: the day's first stage, the next first-pass reward, and the top of the ranking.
 */
export class ETMainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ETCtrl.gInst();

  /**
   * Nothing is drawn here, so the labels get their values only when the events arrive. Whoever
   * opens this view must also see that the state and the ranking are asked for.
   */
  constructor() {
    super();
    const { parts, ctrl } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => ctrl.onClickWh());
    this.tap(parts.rankBtn, () => ctrl.opETRankSys());
    this.tap(parts.helpBtn, () => ctrl.assists.opEThelpSysUi(embattleHelpType.emdless));
    this.tap(parts.topThree, () => ViewMgr.gInst().showView('rankEndlessTrailUi'), 0.98);
    this.tap(parts.lineUpBtn, () => ctrl.challenge());
    // Restarting goes through the same `challenge` as a first start, but only after the player has
    // confirmed.
    this.tap(parts.restartBtn, () =>
      AlertCtrl.gInst().showAlert({ title: '重新开始', str: '是否确定重新开始！', backFun: () => ctrl.challenge() }),
    );
    // The dot is kept per type of help, so a hero lent for the roads does not clear this one.
    this.redDot(parts.helpRed, EndlessRed.lending(embattleHelpType.emdless));
    this.redDot(parts.readyRed, EndlessRed.ready);
    this.aDEvtLit(ctrl, 'EVT5', this.drawDay);
    this.aDEvtLit(ctrl, 'EVT10', this.drawFirstPass);
    this.aDEvtLit(ctrl, 'EVT12', this.drawBoard);
  }

  /**
   * An ended run shows the day's count and the restart button. Otherwise the challenge button
   * shows, and either starts a run or continues the one in progress.
   */
  private drawDay({ sId, status, maxNums }: EndlessState): void {
    const { startLab, todayLab, lineUpBtn, challengeBtn, restartBtn } = this.parts;
    const { ctrl } = this;
    const hasRun = status === EState.end;
    const isOn = status === EState.fighting;
    // `fightId` counts only while a run is on. The 0 keeps the stage of an earlier run out of the
    // label below.
    const stage = isOn ? ctrl.run.fightId : 0;
    // With a start at 13, a run still at 13 reads as starting from 13, and one at 18 as having
    // reached 18.
    startLab.text = stage > sId ? `已打到${stageName(stage)}` : `从${stageName(sId)}开始`;
    todayLab.text = `今日已通${maxNums}关`;
    todayLab.visible = hasRun;
    lineUpBtn.visible = ctrl.run.isFresh;
    challengeBtn.label = isOn ? '继续挑战' : '开始挑战';
    challengeBtn.visible = !hasRun;
    // Continuing goes back to the choice of a buff, while a new run goes through `challenge`. The
    // handler captures `isOn`, so it has to be set again whenever the status changes.
    this.tap(challengeBtn, () => (isOn ? ctrl.run.opEBuffUi() : ctrl.challenge()));
    restartBtn.visible = hasRun;
    // The best stage may have changed along with the day's state, and the reward's label and
    // button depend on it.
    this.drawFirstPass();
  }

  /**
   * Either the distance to the next reward or the button is visible, never both. A best of 23 with
   * reward 25 next reads as 2 stages to go, and a best of 20 with reward 20 next shows the button.
   */
  private drawFirstPass(): void {
    const { firstItem, firstLab, maxLab, aheadLab, getBtn } = this.parts;
    const best = this.ctrl.endLsData?.maxId ?? 0;
    const next = this.ctrl.gNextSTRwId();
    const stage = next ?? MAXID_SGC;
    firstItem.updateData(endlessFirstAwards.row(stage)?.award[0]);
    firstLab.text = `首通奖励(${stageName(stage)})`;
    maxLab.text = `最高通关：${best}关`;
    aheadLab.text = `再通${stage - best}关可领`;
    aheadLab.visible = stage > best;
    // The label and `enabled` depend on whether a reward is left, and `visible` on whether its
    // stage has been reached. With all claimed and the last stage passed, a disabled button
    // remains to say so.
    assign(getBtn, { label: next ? '领取' : '已领完', enabled: next !== undefined, visible: stage <= best });
    // Each claim changes `next`, so the handler is set again on every draw to ask for the right
    // stage.
    this.tap(getBtn, () => {
      if (next) this.ctrl.sd11032(next);
    });
  }

  /**
   * Draws the leaders from the reply, but takes the player's own rewards from the controller.
   */
  private drawBoard({ list, self_rank }: RankBoard): void {
    const { topThree, myRankLab, myRewards, noRewardLab } = this.parts;
    const { myLt } = this.ctrl.getRankRwDt();
    topThree.show(list);
    // A rank of 0 means that the player is not on the board.
    myRankLab.text = `我的排名：${self_rank || '未上榜'}`;
    // At most two rewards are shown. The note about having none depends on the full list.
    myRewards.show(myLt.slice(0, 2));
    noRewardLab.visible = myLt.length === 0;
  }
}
