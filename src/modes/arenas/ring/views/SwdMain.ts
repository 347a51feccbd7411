/*
 * Draws the ring's main screen: the player's standing, the top three, five challengers and the
 * links to the other windows. Taps go to `SwdCtrl`, which sends the requests and stores the
 * replies. Its `change` event then draws the screen from that stored state. As `exeMain` sends
 * `change` before it asks the server, the drawing must cope with data that hasn't arrived.
 */
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, getTimeFormat, ruleTexts, ViewUiBase } from '#framework';
import { OpponentCard } from '#kit/opponent/OpponentCard';
import { nameText } from '#kit/player/looks';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { NetMgr } from '#net/NetMgr';
import {
  button,
  column,
  defineSkin,
  group,
  label,
  panel,
  picture,
  repeat,
  roundButton,
  row,
  screenFrame,
  spacer,
  widget,
} from '#ui';
import { rankText } from '../../LadderConst';
import { awaitsWorship } from '../../ladder';
import { Scene, sourceOf } from '../../paintings';
import { dottedLink, link } from '../../views/pieces';
import { SwdCtrl } from '../SwdCtrl';

/** The places of the challengers' figures, the best challenger first. The two best stand at the back. */
const SPOTS = [
  { centerX: -116, top: 0 },
  { centerX: 116, top: 0 },
  { centerX: -226, top: 286 },
  { centerX: 0, top: 286 },
  { centerX: 226, top: 286 },
];

/**
 * `SPOTS` sets the number of cards as well as their places, so a sixth spot would add a sixth
 * card. The pictures beside the leaders are numbered from 1, from `sys_icon_pm01` to
 * `sys_icon_pm03`.
 */
const skin = defineSkin(
  'sword/SwdMainSk',
  screenFrame(
    {
      title: '剑门论剑',
      ground: sourceOf(Scene.ring),
      footer: row(
        { width: '100%', gap: 8 },
        widget('tries', TriesPlate),
        spacer(),
        button('freshBtn', '换一批', { size: 'small' }),
        roundButton('ruleBtn', 'help'),
      ),
    },
    panel(
      { tone: 'shade', width: '100%', padding: [10, 16] },
      row(
        { width: '100%' },
        column(
          { width: '100%', align: 'start', gap: 2 },
          repeat('leader', 3, (name, index) =>
            row({ gap: 8 }, picture(`sys_icon_pm0${index + 1}`, { size: 32 }), label(name, { style: 'lightSmall' })),
          ),
        ),
        column(
          'rankLink',
          { align: 'end', gap: 6, solid: true },
          label('myRank', { style: 'lightAccent' }),
          label('timeLab', { style: 'lightSmall' }),
          label('', { markup: '<u>查看详情</u>', style: 'lightGood' }),
        ),
      ),
    ),
    spacer(),
    group(
      { width: 672, height: 566 },
      repeat('card', SPOTS.length, (name, index) => widget(name, OpponentCard, SPOTS[index])),
    ),
    spacer(),
    row(
      { gap: 12 },
      dottedLink('topBtn', 'top', '剑门三甲', 'topRed'),
      link('awardBtn', 'award', '排行奖励'),
      link('shopBtn', 'shop', '商店'),
      dottedLink('recordBtn', 'log', '战斗记录', 'recordRed'),
      link('defendBtn', 'team', '防守阵容'),
      link('sweepBtn', 'sweep', '一键扫荡'),
    ),
  ),
);

/** The screen of the ring. */
export class SwdMain extends ViewUiBase.of(skin) {
  /**
   * Initialised right after `super()` returns, so the rest of the constructor can already use it.
   */
  private readonly ctrl = SwdCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.tap(parts.backBtn, () => ctrl.clsMain());
    this.tap(parts.freshBtn, () => ctrl.send14213());
    this.tap(parts.ruleBtn, () => AlertCtrl.gInst().opETdescUi(ruleTexts(7508, 3)));
    this.tap(parts.rankLink, () => ctrl.showView('swdRank'));
    this.tap(parts.topBtn, () => ctrl.showView('swdInfo'));
    this.tap(parts.awardBtn, () => ctrl.opRankRw());
    this.tap(parts.shopBtn, () => ctrl.opShop());
    this.tap(parts.recordBtn, () => ctrl.opVideo());
    this.tap(parts.defendBtn, () => EmbattleCtrl.gInst().openEmbattle(embattleType.swdDf, embattleSecType.swdDf));
    this.tap(parts.sweepBtn, () => ctrl.aKeySweep());
    this.aDEvtLit(ctrl, 'change', this.draw);
  }

  /**
   * Draws everything anew on each `change`, whichever part of the state caused it.
   */
  private draw(): void {
    const { parts, ctrl } = this;
    this.drawStanding();
    parts.topRed.visible = awaitsWorship(ctrl.topRkDt);
    parts.recordRed.visible = ctrl.isRRed;
    for (const [index, name] of parts.leader.entries()) {
      const leader = ctrl.topRkDt[index];
      name.text = leader ? nameText(leader, 'bracket') : '虚位以待';
    }
    // Cards and challengers are paired by position. If the list is shorter, the remaining cards
    // get undefined, so that they don't keep an earlier challenger.
    for (const [index, card] of parts.card.entries()) {
      const enemy = ctrl.clgLs[index];
      card.show(
        enemy && {
          player: enemy,
          server: 'bracket',
          lines: [enemy.rank ? `排名 ${enemy.rank}` : '未上榜', `战力：${enemy.fc}`],
          // Passes on the same challenger that this card shows, so the choice stays right even if
          // the list is replaced before the next drawing.
          look: () => ctrl.chanllenge(enemy),
        },
      );
    }
  }

  /**
   * Shows the rank, the time to the next change of the ring, and either the remaining tries or the
   * condition for taking part.
   */
  private drawStanding(): void {
    const { parts, ctrl } = this;
    const { bsDt, isF } = ctrl;
    // Before the first reply to 14211 there is no state, and the standing stays as it is.
    if (!bsDt) return;
    // At the very second of `next_time` the ring counts as begun, which agrees with `hasBegun` in
    // `SwdCtrl`.
    const isAhead = bsDt.next_time > NetMgr.gInst().getTime();
    parts.myRank.text = `我的排名：${rankText(bsDt.my_rank_lev)}`;
    const [caption, over] = isAhead ? ['活动开始时间：', '活动即将开始'] : ['活动结束时间：', '活动已结束'];
    // If the ring starts in 60 seconds and ends in two days, the label counts the 60 seconds to
    // the start. After that, a new drawing counts to the end.
    this.countdown(parts.timeLab, isAhead ? bsDt.next_time : bsDt.end_time, {
      format: (left) => caption + getTimeFormat(left),
      over,
      // Asks for the state again at zero. The reply sends `change`, which brings `drawStanding`
      // back with the new times.
      onEnd: () => ctrl.exeMain(),
    });
    // `isF` needs both the right to challenge and a ring that has begun. Before the start, a
    // qualified player therefore sees the condition too.
    if (isF) parts.tries.show(`剩余挑战次数：${bsDt.remain_count}`, `（剩余购买次数：${bsDt.remain_buy_count}）`);
    else parts.tries.show('参赛资格：', "擂台排名前<font color='#8bff70'>100</font>");
    // Set on each drawing, because `isF` can change while the screen is open. Undefined takes back
    // the handler of an earlier drawing.
    parts.tries.onBuy(isF ? () => ctrl.addNums() : undefined);
    parts.freshBtn.visible = isF;
  }
}
