/*
 * Lays out and drives a page on which materials are chosen for a jade, leaving levels and
 * attributes to its subclasses. Showing the page makes `JadeGrowth` build a `JadeFeed` and send it
 * in an event; `show` draws such a feed. Taps go back to the feed or to `JadeGrowth`, and a
 * changed choice comes round as another event with the same feed. The page itself keeps only the
 * feed drawn last.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { discard, ViewUiBase } from '#framework';
import {
  bar,
  button,
  column,
  defineSkin,
  emptyNote,
  group,
  image,
  Label,
  label,
  list,
  panel,
  row,
  scrollList,
  widget,
} from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { JadeFeed } from '../JadeFeed';
import { HYsQhItRen } from './HYsQhItRen';
import { JadeAttrRow, sweepRows } from './JadeAttrRow';
import { JadeStand, jadeStage } from './JadeStand';

const FLOAT = { rise: 80, ms: 1000, width: 200 };

/**
 * `floats` has no size and takes no touches, so words rise from a point at the top of the panel
 * without blocking what lies below.
 */
const skin = defineSkin(
  'hero/HYsQhUiSk',
  { layout: 'column', gap: 8, align: 'center' },
  jadeStage(
    widget('stand', JadeStand, { left: 36, centerY: 0 }),
    panel(
      { tone: 'shade', right: 24, centerY: 0, width: 380, gap: 12 },
      label('levelLabel', { style: 'lightStrong' }),
      row(
        'starGroup',
        { gap: 8, height: 28 },
        row('stars', { gap: -4 }),
        image('starArrow', 'ui_arrow', { size: 26 }),
        row('nextStars', { gap: -4 }),
      ),
      group(
        bar('expBar', { width: 340, bare: true, tone: 'green' }),
        label('expLabel', { style: 'outlinedSmall', center: true }),
      ),
      label('capLabel', { style: 'lightNote' }),
      group('floats', { centerX: 0, top: -28, size: 0, touchable: false }),
    ),
  ),
  column(
    { width: '100%', minHeight: 88, justify: 'center' },
    list('attrList', JadeAttrRow, { width: '100%', gap: 4 }),
    label('descLabel', { style: 'body', visible: false }),
  ),
  panel(
    'stock',
    { tone: 'well', width: '100%', height: 300, padding: 8 },
    scrollList('materials', HYsQhItRen, { width: 612, height: '100%', columns: 5, gap: 8, lineGap: 0 }),
    emptyNote('empty', '背包中没有同类玉石或玉髓'),
  ),
  row({ gap: 48 }, button('oneLevelBtn', '添加一级'), button('feedBtn', '', { tone: 'primary' })),
);

/** A page on which the player chooses materials and feeds them to the jade. */
export abstract class FeedPage extends ViewUiBase.of(skin) {
  protected readonly growth = HeroCtrl.gInst().jadeGrowth;
  /**
   * The feed drawn last, kept so that its choice can be carried over after a reconnect. Undefined
   * until the first `show`.
   */
  private feed: JadeFeed | undefined;

  /**
   * `page` and `command` must belong together: 20054 with the strengthen page, 20072 with the
   * refine page. `JadeGrowth` picks the event by the page, but the page to refresh by the command.
   */
  constructor(
    private readonly page: number,
    private readonly command: 20054 | 20072,
  ) {
    super();
  }

  override onShow(): void {
    this.growth.setYsDt(this.page);
  }

  /** After a reconnect, shows the jade again with the same chosen materials. */
  override onReconnect(): void {
    this.growth.setYsDt(this.page, this.feed);
  }

  /** Draws what differs between the pages: levels and attributes, now and at the level `reached`. */
  protected abstract showLevels(feed: JadeFeed, reached: number): void;

  protected show(feed: JadeFeed, words?: string): void {
    const { stand, expBar, expLabel, materials, empty, oneLevelBtn, feedBtn } = this.parts;
    const { ladder, preview, rows } = feed;
    // At the cap, `climb` keeps surplus experience, so `preview.exp` can exceed what a level
    // needs. The bar is then simply drawn full and the label shows no numbers.
    const isAtCap = preview.lev >= ladder.maxLev;
    const needed = ladder.expAt(preview.lev);
    this.feed = feed;
    stand.show(feed.jade);
    expBar.setProgress(isAtCap ? needed : preview.exp, needed);
    expLabel.text = isAtCap ? '等级已达上限' : `${preview.exp}/${needed}`;
    materials.items = rows;
    empty.visible = rows.length === 0;
    this.showLevels(feed, preview.lev);
    // The handlers hold on to this feed. `setYsDt` creates a new one each time, so they have to be
    // set again on every draw.
    this.tap(oneLevelBtn, () => feed.atOneLev());
    this.tap(feedBtn, () => this.growth.sendFeed(this.command, feed));
    if (words) this.float(words);
  }

  protected celebrate(): void {
    this.parts.stand.celebrate();
    sweepRows(this.parts.attrList);
  }

  private float(words: string): void {
    const { rise, ms, width } = FLOAT;
    // The parent has no width, so shifting the label left by half its own, from 0 to -100, centres
    // it.
    const line = assign(new Label(words), {
      style: 'newfontStyle4',
      fontSize: 22,
      align: 'center',
      width,
      x: -width / 2,
    });
    // Each message has its own label, so several can rise at once. It must be discarded at the
    // end, since it only fades to 0.2 and would stay visible.
    Tween.of(this.parts.floats.addChild(line))
      .to({ y: -rise, alpha: 0.2 }, ms)
      .call(() => discard(line));
  }
}
