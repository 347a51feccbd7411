/*
 * Fills a popup with the reward bands of a ranking and, in a card at the bottom, the player's own
 * rank and reward. It holds no data itself: everything comes with `EVT1` of `RankRwCtrl`, and each
 * event replaces the whole content.
 */
import { ViewUiBase } from '#framework';
import type { RankRwInfo } from '#kit/rank/bands';
import { UNRANKED } from '#kit/rank/RankMark';
import { RankRwItem, rewardStrip } from '#kit/rank/RankRwItem';
import { card, column, defineSkin, dialog, label, row, scrollList, text } from '#ui';
import { RankRwCtrl } from '../RankRwCtrl';

const skin = defineSkin(
  'rankreward/RankRwSk',
  dialog(
    { width: 672, gap: 8 },
    label('descLab', { style: 'small', align: 'center' }),
    row(
      { width: '100%', padding: [0, 16], gap: 8 },
      label('rankTitle', { style: 'strong', width: 136, align: 'center' }),
      text('奖励', { style: 'strong' }),
    ),
    scrollList('list', RankRwItem, { width: '100%', height: 610, gap: 4 }),
    card(
      { tone: 'lit', padding: [8, 16, 12], gap: 8 },
      column(
        { width: 136, align: 'center' },
        label('myRankLab', { style: 'accent', fontSize: 32 }),
        label('myTipLab', { style: 'small', fontSize: 19 }),
      ),
      rewardStrip('myRewards'),
      label('noneLab', '暂无奖励', { style: 'note', fontSize: 24, left: 160, centerY: 0 }),
    ),
  ),
);

/** The popup that lists the rewards for each range of ranks. */
export class RankRwUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn, modal: true });
    // The popup stays without content until this event arrives, so it has to be sent after the
    // popup exists.
    this.aDEvtLit(RankRwCtrl.gInst(), 'EVT1', this.fill);
  }

  private fill({ title, descTxt, rTt, rank, rwLs, myLt }: RankRwInfo): void {
    const { parts } = this;
    parts.titleLabel.text = title;
    parts.descLab.text = descTxt;
    parts.rankTitle.text = rTt || '排名';
    parts.myRankLab.text = String(rank);
    // A rank of 0 means that the player isn't ranked. The number is hidden then, and the line
    // below says so. With rank 5, the card shows 5 and the tip about keeping the rank.
    parts.myRankLab.visible = rank > 0;
    parts.myTipLab.text = rank > 0 ? '保持排名可获得' : UNRANKED;
    parts.list.items = rwLs;
    parts.myRewards.show(myLt);
    // The note takes the place of the reward strip when the player has earned nothing.
    parts.noneLab.visible = myLt.length === 0;
  }
}
