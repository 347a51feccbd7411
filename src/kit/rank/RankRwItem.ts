import { VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { card, defineSkin, scroller, widget } from '#ui';
import type { RankRwBand } from './bands';
import { RankMark } from './RankMark';

/**
 * A row of rewards that fills the remaining width of its parent, and scrolls if there are more than four. `name`
 * becomes the name of its `RewardRow`.
 */
export const rewardStrip = <Name extends string>(name: Name) =>
  scroller({ width: '100%', height: 88, direction: 'horizontal' }, widget(name, RewardRow, { y: 4, gap: 6 }));

const skin = defineSkin(
  'rankreward/RankRwRenSk',
  card({ padding: [8, 16, 12], gap: 8 }, widget('mark', RankMark, { width: 136 }), rewardStrip('rewards')),
);

/** The rewards for a range of ranks. */
export class RankRwItem extends VRdBase.of(skin)<RankRwBand> {
  protected override dataChanged({ rank1, rank2, rwDtLs }: RankRwBand): void {
    this.parts.mark.show(rank1, rank2);
    this.parts.rewards.show(rwDtLs);
  }
}
