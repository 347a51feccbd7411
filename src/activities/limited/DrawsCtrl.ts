import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { tabType } from '#calendar/DesenoActivityConst';
import { activityStatus, CtrlBase, RoleCtrl } from '#framework';
import { BoxStatus } from '#kit/draw/drawRules';
import type { RecvRecord, SendRecord } from '#net/protocol';
import { isListed, markTab } from './DesenoActivityCtrl';
import { ARTIFACT_DRAW_LEVEL } from './LimitedConst';

export interface DrawRecords {
  artifact: RecvRecord<19071>;
  pointHero: RecvRecord<30607>;
  horse: RecvRecord<30611>;
  jade: RecvRecord<19305>;
}
export type DrawKind = keyof DrawRecords;

interface Events {
  /** The state of one of the draws has changed. */
  change: [kind: DrawKind];
  /** The player has drawn, and the rewards can now be shown. `items` is empty for all but the artifact draw. */
  drawn: [kind: DrawKind, items: RecvRecord<19072>['item_list']];
  /** The libraries have arrived: groups of jades, from each of which the player can wish for one. */
  SD_19306: [libraries: RecvRecord<19306>['wish_show_list']];
}

const COMMANDS = {
  artifact: { draw: 19072, box: 19073 },
  pointHero: { draw: 30609 },
  horse: { draw: 30612, box: 30613 },
  jade: { draw: 19308, box: 19309 },
} as const;

const hasGift = ({ left_free_times, stage_list }: DrawRecords['artifact' | 'horse' | 'jade']) =>
  left_free_times > 0 || stage_list.some(({ status }) => status === BoxStatus.claimable);

/** Controls four draws: for artifacts, a wished hero, horses and jades. */
export class DrawsCtrl extends CtrlBase<Events> {
  records: Partial<DrawRecords> = {};

  override regNetLit(): void {
    this.onReply(19071, (record) => this.take('artifact', record));
    this.onReply(30607, (record) => this.take('pointHero', record));
    this.onReply(30611, (record) => this.take('horse', record));
    this.onReply(19305, (record) => this.take('jade', record));

    this.onReply(19072, (reply) => this.drew('artifact', reply, reply.item_list));
    this.onReply(30612, (reply) => this.drew('horse', reply));
    this.onReply(19308, (reply) => this.drew('jade', reply));
    this.onReply(30609, (reply) => {
      const wish = this.records.pointHero?.wish_show_list.find(({ base_id }) => base_id === reply.wish_item_bid);
      if (wish && reply.res === 1) wish.had_times = reply.had_times;
      this.drew('pointHero', reply);
    });

    this.onAccepted(19073, (reply) => this.patch('artifact', reply));
    this.onAccepted(30613, (reply) => this.patch('horse', reply));
    this.onAccepted(19309, (reply) => this.patch('jade', reply));

    this.onAccepted(30608, (reply) => this.patch('pointHero', { wish_item_bid: reply.base_id }));
    this.onAccepted(30610, () => this.patch('pointHero', { first_red_status: 1 }));
    this.onReply(19306, ({ wish_show_list }) => this.sendEvent('SD_19306', wish_show_list));
    this.onReply(19307, ({ res, msg }) => {
      this.showTips(msg);
      if (res === 1) this.ask('jade');
    });
    this.onReply(19310, (reply) => this.patch('jade', reply));
  }

  override reqDataBeforeEnter(): void {
    for (const kind of ['pointHero', 'horse', 'jade'] as const) this.ask(kind);
  }

  override clearCtrlState(): void {
    this.records = {};
  }

  ask(kind: Exclude<DrawKind, 'artifact'>): void {
    this.snMsg(({ pointHero: 30607, horse: 30611, jade: 19305 } as const)[kind]);
  }

  /** Asks for the state of the artifact draw. */
  send19071(activity_id: number): void {
    this.snMsg(19071, { activity_id });
  }

  draw(kind: DrawKind, times: number): void {
    const { draw } = COMMANDS[kind];
    if (!this.isUnderWay(draw)) this.snMsg(draw, { times });
  }

  claimBox(kind: Exclude<DrawKind, 'pointHero'>, stage: number): void {
    this.snMsg(COMMANDS[kind].box, { stage });
  }

  /** Removes the wish button's red dot. This is called when the window for wishing for a hero opens. */
  exeHeroWishUi(): void {
    this.snMsg(30610);
  }

  /** Wishes for a hero. */
  sd30608(base_id: number): void {
    // Close the window before the reply arrives. Otherwise the player could still change the choice, in vain.
    if (this.snMsg(30608, { base_id })) this.closeView('pjSetsWishUi');
  }

  /**
   * Asks for the jades that the player can wish for, and removes the wish button's red dot. This is called when the
   * window for wishing for jades opens.
   */
  exeJadeWishUi(): void {
    this.snMsg(19306);
    this.snMsg(19310);
  }

  /** Wishes for jades, at most one from each library. */
  send19307(wish_show_list: SendRecord<19307>['wish_show_list']): void {
    this.snMsg(19307, { wish_show_list });
  }

  private take<Kind extends DrawKind>(kind: Kind, record: DrawRecords[Kind]): void {
    this.records[kind] = record;
    if (isListed(record)) this.sendEvent('change', kind);
    this.mark(kind);
  }

  private patch<Kind extends DrawKind>(kind: Kind, changes: Partial<DrawRecords[Kind]>): void {
    const record: DrawRecords[Kind] | undefined = this.records[kind];
    if (record) this.take(kind, { ...record, ...changes });
  }

  private drew<Kind extends DrawKind>(
    kind: Kind,
    reply: Partial<DrawRecords[Kind]> & { res: number; msg: string },
    items: RecvRecord<19072>['item_list'] = [],
  ): void {
    if (this.refused(reply)) return;
    this.patch(kind, reply);
    this.sendEvent('drawn', kind, items);
  }

  private mark(kind: DrawKind): void {
    const { artifact, pointHero, horse, jade } = this.records;
    if (kind === 'artifact' && artifact) {
      const isLive = artifact.status === activityStatus.open && RoleCtrl.gInst().level >= ARTIFACT_DRAW_LEVEL;
      CalendarCtrl.gInst().markPage(artifact, hasGift(artifact), isLive);
    }
    if (kind === 'pointHero' && pointHero) markTab(tabType.pjSetis, isListed(pointHero), !pointHero.first_red_status);
    if (kind === 'horse' && horse) markTab(tabType.charger, isListed(horse), hasGift(horse));
    if (kind === 'jade' && jade) markTab(tabType.tgys, isListed(jade), hasGift(jade) || !jade.first_red_status);
  }
}
