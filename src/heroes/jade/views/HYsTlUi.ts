/*
 * Fills the refining page on top of FeedPage, in the same way as the strengthening page does.
 * showLevels writes the present level with any gain, then lists the level itself as the first row
 * and the rolled attributes below it.
 */
import { cssColor, onDark } from '#ui';
import type { JadeFeed } from '../JadeFeed';
import { JadePage } from '../JadeGrowth';
import { rolledAttrs, rollsOf } from '../jadeRules';
import { FeedPage } from './FeedPage';
import { attrLineOf } from './JadeAttrRow';

/** The page of the jade's cultivation window on which a jade is refined. It can't be opened yet. */
export class HYsTlUi extends FeedPage {
  constructor() {
    super(JadePage.refine, 20072);
    this.parts.feedBtn.label = '提炼';
    this.parts.starGroup.visible = false;
    this.parts.stock.height = 160;
    this.aDEvtLit(this.growth, 'EVT132', this.show);
    this.aDEvtLit(this.growth, 'EVT138', this.celebrate);
  }

  protected override showLevels({ jade, ladder: { lev, maxLev } }: JadeFeed, reached: number): void {
    const { levelLabel, capLabel, attrList } = this.parts;
    const rises = reached > lev;
    // The same rolls are computed at `reached` here and at `lev` below, so the entries can be
    // paired by index. Without a rise this array is empty, which leaves each attribute's target
    // undefined.
    const next = rises ? rolledAttrs(rollsOf(jade), reached) : [];
    levelLabel.markup = `提炼等级:${lev}${rises ? `<font color='${cssColor(onDark.green)}'>+${reached - lev}</font>` : ''}`;
    capLabel.text = `(当前阶数提炼等级上限：${maxLev})`;
    attrList.items = [
      ['提炼等级:  ', String(lev), rises ? String(reached) : undefined],
      ...rolledAttrs(rollsOf(jade), lev).map((attr, index) => attrLineOf(attr, next[index]?.value)),
    ];
  }
}
