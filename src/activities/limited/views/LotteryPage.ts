/*
 * Connects a draw page to the records of `DrawsCtrl` for one kind of draw. A subclass says how to
 * request the record, how to show it and which prizes are in its pool. The `change` event redraws
 * the page, and `drawn` shows the result of a draw; both are filtered by kind because the
 * controller serves several. Access to the data goes through `withEdition`, which pairs the record
 * with its table row.
 */
import { assign } from '#engine/assign';
import { heroBases } from '#heroes/roster/tables';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { itemConfigs } from '#items/tables';
import { type DrawLook, DrawPage } from '#kit/draw/DrawPage';
import { oddsText } from '#kit/draw/drawRules';
import { sectionsOf } from '#kit/draw/odds';
import type { RecvRecord } from '#net/protocol';
import type { Component } from '#ui';
import { showAwardInfo } from '../../gifts/draws/awardInfo';
import { type DrawPrize, type DrawRow, UP_TYPE } from '../../kinds/drawRows';
import { type DrawKind, type DrawRecords, DrawsCtrl } from '../DrawsCtrl';
import { artOf } from '../LimitedConst';

/** If a draw features more prizes than this, the reward window doesn't list their names. */
const MOST_FEATURED = 2;

/**
 * Spread into the options of `show`: with 3 draws left and a `gold_times` of 10, the text ends in
 * 3/10.
 */
export const goldTerms = (goldLeft: number, { gold_times }: DrawRow) => ({
  goldLeft,
  goldText: `元宝次数：${goldLeft}/${gold_times}`,
});

/**
 * The base of the pages for the draws of `DrawsCtrl`. It follows the draw's state, and can show the rules and the odds.
 */
export abstract class LotteryPage<Kind extends DrawKind, Row extends DrawRow = DrawRow> extends DrawPage {
  protected readonly ctrl = DrawsCtrl.gInst();

  constructor(
    private readonly kind: Kind,
    private readonly editions: { row(uniqueId: number): Row | undefined },
    verb: DrawLook['verb'],
  ) {
    // The arrow function may mention `this` before `super` because its body runs only later, when
    // the player opens the rules.
    const rules = () => this.withEdition((_, { desc }) => TipsCtrl.gInst().showStringTips({ str: desc }));
    super({ verb, scene: artOf(`scene_${kind}`), rules });
    this.addLink('awardBtn', artOf('link_award'), '奖励预览', () =>
      this.withEdition((record, row) => this.showAwards(record, row)),
    );
    this.aDEvtLit(this.ctrl, 'change', (of) => {
      if (of === kind) this.redraw();
    });
    this.aDEvtLit(this.ctrl, 'drawn', (of, items) => {
      if (of === kind) this.showResult(items);
    });
  }

  override onShow(): void {
    // The record already held is shown at once, and the answer to `ask` then brings the page up to
    // date through `change`.
    this.redraw();
    this.ask();
  }

  protected abstract ask(): void;
  protected abstract showRecord(record: DrawRecords[Kind], row: Row): void;
  protected abstract poolOf(record: DrawRecords[Kind], row: Row): DrawPrize[];

  protected addShowcase<Showcase extends Component>(showcase: Showcase): Showcase {
    return this.parts.showcase.addChild(assign(showcase, { left: 0, right: 0, top: 0, bottom: 0 }));
  }

  /**
   * Celebrates without looking at the items. A subclass overrides this if the reveal depends on
   * what was drawn.
   */
  protected showResult(_items: RecvRecord<19072>['item_list']): void {
    this.celebrate();
  }

  /**
   * An arrow function in a field keeps its `this`, so subclasses can pass `send` on as a plain
   * callback.
   */
  protected readonly send = (times: number) => this.ctrl.draw(this.kind, times);

  private redraw(): void {
    this.withEdition((record, row) => this.showRecord(record, row));
  }

  /**
   * Calls `use` only if the record has arrived and its `unique_id` has a row. Otherwise nothing
   * happens, so callers needn't check for either.
   */
  private withEdition(use: (record: DrawRecords[Kind], row: Row) => void): void {
    const record: DrawRecords[Kind] | undefined = this.ctrl.records[this.kind];
    const row = record && this.editions.row(record.unique_id);
    if (record && row) use(record, row);
  }

  private showAwards(record: DrawRecords[Kind], row: Row): void {
    const pool = this.poolOf(record, row);
    const ofClass = (type: number) => pool.filter((prize) => prize.type === type);
    const ups = ofClass(UP_TYPE).map(({ item_id }) => item_id);
    // Two featured prizes are both listed and named. With three, the list is empty, and so is the
    // text of names.
    const featured = ups.length > MOST_FEATURED ? [] : ups;
    // Prizes can be heroes or items, so the hero table is tried first and the item table second.
    const names = featured.map((id) => (heroBases.row(id) ?? itemConfigs.row(id))?.name).join('、');
    // Prize types count from 1 and the captions from 0, so `classes[0]` describes type 1. Only
    // this first class carries the featured names.
    const classes = row.classes.map(
      (caption, index) => [caption, index === 0 ? names : '', oddsText(ofClass(index + 1), pool)] as const,
    );
    const sections = sectionsOf(pool, ({ type }) => row.classes[type - 1] ?? '');
    showAwardInfo({ ...record, featured, classes, desc: row.desc, odds: { title: row.name, sections } });
  }
}
