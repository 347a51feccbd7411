/*
 * Lists the rewards of the league's divisions in two tabs, one for first promotions and one for
 * settlements. The list asks for a tab by index; the answer is built from the division table of
 * the variant that the controller has in view, so both variants share this view. Each row splits
 * its record between the badge and the reward strip.
 */
import { gLang, VRdBase } from '#framework';
import type { Amount } from '#items/tables';
import { LogView } from '#kit/log/LogView';
import { rewardStrip } from '#kit/rank/RankRwItem';
import { card, defineSkin, widget } from '#ui';
import type { DivisionRow } from '../../tables';
import { tableOf, Variant } from '../KfLolConst';
import { KfLolCtrl } from '../KfLolCtrl';
import { ownDivisionText } from './counters';
import { DivisionBadge } from './DivisionBadge';

interface DivisionReward {
  division: DivisionRow;
  rewards: readonly Amount[];
}

const rowSkin = defineSkin(
  'kflol/KfRRankRdrSk',
  card({ padding: [4, 24, 12, 40], gap: 48 }, widget('badge', DivisionBadge, { scale: 0.54 }), rewardStrip('rewards')),
);

/** The rewards of a single division. */
class KfRRankRdr extends VRdBase.of(rowSkin)<DivisionReward> {
  protected override dataChanged({ division, rewards }: DivisionReward): void {
    this.parts.badge.show(division);
    this.parts.rewards.show(rewards);
  }
}

/** The rewards of each division: for reaching it for the first time, and at the settlements. */
export class KfRRankUi extends LogView<DivisionReward> {
  constructor() {
    super({ title: '段位奖励', Row: KfRRankRdr, tabs: ['首达奖励', '结算奖励'], ask: (tab) => this.draw(tab) });
  }

  private draw(tab: number): void {
    const variant = KfLolCtrl.gInst().ViewType;
    const notes =
      variant === Variant.mirror
        ? [gLang(10902), gLang(10903)]
        : ['每个赛季首次提升对应段位可手动领取', '分别在上，下赛季结束后发放'];
    // Tab 0 reads `frist_award`, the other tab `blance_award`. A division without an entry gets an
    // empty list, so that the filter below can read its length and drop the row.
    const rows = tableOf(variant)
      .divisions.rows()
      .map((division) => ({ division, rewards: (tab === 0 ? division.frist_award : division.blance_award) || [] }));
    this.show(
      rows.filter(({ rewards }) => rewards.length > 0),
      `${ownDivisionText()}\n${notes[tab]}`,
    );
  }
}
