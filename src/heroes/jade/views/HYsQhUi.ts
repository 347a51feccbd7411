/*
 * Fills the strengthening page on top of FeedPage, which supplies the parts and the inherited
 * `show` and `celebrate` handlers. showLevels compares the jade's present level with the level
 * passed as `reached` and draws both, as text, as stars and as attribute rows or a description.
 */
import { assign } from '#engine/assign';
import { starPictures } from '#items/widgets/slotMarks';
import { cssColor, type Group, Image, onDark } from '#ui';
import type { JadeFeed } from '../JadeFeed';
import { JadePage } from '../JadeGrowth';
import { effectOf, isAttributeJade } from '../jadeRules';
import { FeedPage } from './FeedPage';
import { attrLineOf } from './JadeAttrRow';

/**
 * Clears the group first, so that a redraw replaces the old stars and does not add to them.
 */
function drawStars(group: Group, lev: number): void {
  group.removeChildren();
  for (const source of starPictures(lev)) group.addChild(assign(new Image(source), { width: 28, height: 28 }));
}

/** The page of the jade's cultivation window on which a jade is strengthened. */
export class HYsQhUi extends FeedPage {
  constructor() {
    super(JadePage.strengthen, 20054);
    this.parts.feedBtn.label = '强化';
    this.aDEvtLit(this.growth, 'EVT13', this.show);
    this.aDEvtLit(this.growth, 'EVT16', this.celebrate);
  }

  protected override showLevels({ jade, ladder: { lev, maxLev } }: JadeFeed, reached: number): void {
    const { levelLabel, capLabel, starGroup, stars, starArrow, nextStars, attrList, descLabel } = this.parts;
    // Decides whether a gain is shown. At level 3 with `reached` 5, the label gets a green +2, and
    // the arrow and the second set of stars appear.
    const rises = reached > lev;
    const next = effectOf(jade, reached);
    levelLabel.markup = `强化等级:  ${lev}${rises ? `<font color='${cssColor(onDark.green)}'>+${reached - lev}</font>` : ''}`;
    capLabel.text = `(该玉石强化上限 ${maxLev}星)`;
    drawStars(stars, lev);
    drawStars(nextStars, reached);
    starGroup.visible = reached > 0;
    starArrow.visible = nextStars.visible = rises;
    attrList.visible = isAttributeJade(jade);
    // Object.entries gives the keys as strings, so they become numbers again here. Without a rise
    // the target is undefined, and the row then hides its arrow.
    attrList.items = Object.entries(effectOf(jade)?.attr ?? {}).map(([key, value]) =>
      attrLineOf({ key: Number(key), value: Number(value) }, rises && next ? Number(next.attr[key]) : undefined),
    );
    descLabel.visible = !attrList.visible;
    descLabel.markup = next?.desc2 ?? '';
  }
}
