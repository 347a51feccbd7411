/*
 * Shows how a league match ended: the divisions before and after, the experience and point
 * changes, the awards, and buttons for the fight's statistics and replay. The constructor wires
 * the fight buttons and waits for EVT8, whose result `draw` spreads over the parts. A rise in
 * division also lights the new badge and fades the badges in.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { ViewUiBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { ChangeMark } from '#kit/log/ChangeMark';
import { button, defineSkin, image, label, row, widget } from '#ui';
import { dressResult, resultBand } from '../../views/resultBand';
import { MatchType, tableOf } from '../KfLolConst';
import { KfLolCtrl } from '../KfLolCtrl';
import { expChange, type MatchResult } from '../leagueRules';
import { DivisionBadge } from './DivisionBadge';
import { DivisionProgress } from './DivisionProgress';

const skin = defineSkin(
  'kflol/kfLSucUiSk',
  resultBand(
    label('typeLab', { style: 'lightSmall' }),
    row(
      { gap: 24 },
      widget('before', DivisionBadge, { scale: 0.76 }),
      image('arrowImg', 'ui_arrow'),
      widget('after', DivisionBadge, { scale: 0.76 }),
    ),
    widget('progress', DivisionProgress),
    row(
      { gap: 10 },
      label('expLab', { style: 'light' }),
      widget('expChange', ChangeMark, { ground: 'dark', minWidth: 100 }),
      label('pointLab', { style: 'light' }),
      widget('pointChange', ChangeMark, { ground: 'dark' }),
    ),
    widget('awards', RewardRow),
    row('fightGroup', { gap: 40 }, button('countBtn', '战斗统计'), button('replayBtn', '战斗回放')),
    button('backBtn', '返回玩法', { tone: 'primary' }),
  ),
);

/** The result of a league match. */
export class KfLSucUi extends ViewUiBase.of(skin) {
  /** The last fight of the match, for its statistics and its replay. */
  private readonly fight = FightCtrl.gInst().record;

  /**
   * Field initialisers run as soon as `super()` returns, so `fight` is already set when the
   * buttons are wired. It is read once, and both buttons keep using that record even if FightCtrl
   * moves on to another.
   */
  constructor() {
    super();
    const { countBtn, replayBtn } = this.parts;
    this.popup({ black: true });
    this.tap(countBtn, () => FightCtrl.gInst().showFightCountUi(this.fight));
    this.tap(replayBtn, () => FightCtrl.gInst().replayCurRoundFight(this.fight));
    this.aDEvtLit(KfLolCtrl.gInst(), 'EVT8', this.draw);
  }

  /**
   * Reported on destruction and not from a button, so the report doesn't depend on how the view
   * was closed.
   */
  protected override onDestroy(): void {
    FightCtrl.gInst().results.viewClosed();
  }

  private draw(result: MatchResult): void {
    const { parts } = this;
    const { divisions } = tableOf(result.sys_type);
    // Positive after a promotion, negative after a demotion. From level 5 to 6 it is 1: both
    // badges show, the new one shines and the fade plays. From 6 to 5 both show without light or
    // fade. At 0 only the first badge remains.
    const rise = result.new_level - result.old_level;
    // Wired here and not in the constructor, because the way back depends on the variant, which is
    // known only from the result.
    this.closingTap(parts.backBtn, () => KfLolCtrl.gInst().backToLeague(result.sys_type));
    dressResult(parts, result.result === 1);
    parts.typeLab.text = `当前战斗：${result.match_type === MatchType.regular ? '常规赛' : '王者赛'}`;
    parts.before.show(divisions.row(result.old_level));
    // Must come before `show`, which reads `shines` to decide on the light.
    parts.after.shines = rise > 0;
    parts.after.show(divisions.row(result.new_level));
    parts.arrowImg.visible = parts.after.visible = rise !== 0;
    const { sys_type, new_level, new_exp, new_cache_exp, adv_res_list } = result;
    parts.progress.show(sys_type, new_level, new_exp, new_cache_exp, adv_res_list);
    parts.expLab.text = `段位经验：${result.new_exp}`;
    parts.expChange.show(expChange(result), '不变');
    parts.pointLab.text = `精英积分：${result.new_point}`;
    parts.pointChange.show(result.new_point - result.old_point, '不变');
    parts.awards.show(result.award.filter(({ num }) => num > 0));
    // Hide the group after a skipped match: no fight was played, so `fight` belongs to some other mode.
    parts.fightGroup.visible = result.record_ids.length > 0;
    if (rise > 0) this.playPromotion();
  }

  private playPromotion(): void {
    const { before, arrowImg, after } = this.parts;
    // Each entry is a part, its delay and its fade time in milliseconds. The old badge fades in
    // from 0 to 500, then the arrow from 500 to 800 and the new badge from 500 to 1300. All of
    // them start transparent, so that nothing shows ahead of its turn.
    for (const [part, wait, ms] of [
      [before, 0, 500],
      [arrowImg, 500, 300],
      [after, 500, 800],
    ] as const)
      Tween.of(assign(part, { alpha: 0 }))
        .wait(wait)
        .to({ alpha: 1 }, ms);
  }
}
