import { activityStatus, ViewMgr } from '#framework';
import { BoxStatus } from '#kit/draw/drawRules';
import type { Draw } from '#kit/draw/requestDraw';
import type { int64, RecvRecord } from '#net/protocol';
import { ECjType } from '#recharge/RechargeConst';
import { EShowType, HERO_BAG_FULL } from '#shop/recruit/RecruitConst';
import { RESULT_FILES, RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import type { DrawRow } from '../../kinds/drawRows';
import { GiftPart } from '../GiftPart';
import { type DrawKind, drawRows } from '../tables';

/**
 * For each kind of draw: the commands for drawing and for claiming a box, and the key of the daily limit (`cap`).
 * `showType` decides the text that asks the player to confirm a draw for gold.
 */
// biome-ignore format: a table
const KINDS = {
  limitedRecruit: { draw: 19037, claim: 19039, cap: ECjType.xszm, showType: EShowType.heroRecruit },
  newHeroRecruit: { draw: 19079, claim: 19080, cap: ECjType.xjzm, showType: EShowType.heroRecruitNew },
  chosenRecruit: { draw: 19341, claim: 19343, cap: ECjType.xbxjzm, showType: EShowType.xjRecruit },
  chosenArtifact: { draw: 19382, claim: 19383, cap: ECjType.xbsqbg, showType: EShowType.godAnimalShootUp },
} as const;

const SHOWS = { limitedRecruit: 'swingGiftEffectUi', chosenRecruit: 'swingGiftEffectNewUi' } as const;

export interface Candidate {
  base_id: number;
  /** 1 if the draw features this candidate now. */
  status: number;
  record_id: int64;
}

/** The state of a draw. The replies of all four draws are brought into this form. */
export interface DrawRecord extends Omit<RecvRecord<19340>, 'up_list'> {
  up_list: Candidate[];
  gold_times?: number;
  max_gold_times?: number;
  /** 0 until the player has looked at the candidates. Only the draw for a chosen artifact has this field. */
  red_point?: number;
}

/** A draw, with everything that its page and its popups need. */
export type EventDraw = Draw & DrawRecord & { kind: DrawKind; row: DrawRow; ups: Candidate[] };

const featured = (ids: readonly number[], record_id: int64) =>
  ids.map((base_id) => ({ base_id, status: 1, record_id }));

/** The four event draws: three for heroes, and one for an artifact of the player's choice. */
export class EventDraws extends GiftPart {
  /** The heroes that the player has just drawn, for the show that reveals them. */
  private drawn: { kind: keyof typeof SHOWS; heroes: number[] } | undefined;
  private records: Partial<Record<DrawKind, DrawRecord>> = {};

  override regNetLit(): void {
    this.onReply(19036, (reply) => {
      const ids = reply.hero_ids.map(({ base_id }) => base_id);
      this.setRecord('limitedRecruit', { ...reply, up_list: featured(ids, reply.record_id) });
    });
    this.onReply(19078, (reply) => {
      const ids = drawRows.newHeroRecruit.row(reply.unique_id)?.ups ?? [];
      this.setRecord('newHeroRecruit', { ...reply, up_list: featured(ids, reply.record_id) });
    });
    this.onReply(19340, (reply) => this.setRecord('chosenRecruit', reply));
    this.onReply(19380, ({ artifact_list, left_artifact_times, ...reply }) => {
      if (this.waitsForLevel(reply)) return;
      this.setRecord('chosenArtifact', { ...reply, up_list: artifact_list, left_up_times: left_artifact_times });
    });

    this.onReply(19037, (reply) => this.recruited('limitedRecruit', reply));
    this.onReply(19341, (reply) => this.recruited('chosenRecruit', reply));
    this.onDone(19079, (reply) => {
      this.update('newHeroRecruit', reply);
      this.sendEvent('SCMD_19079');
    });
    this.onDone(19382, (reply) => {
      this.update('chosenArtifact', { ...reply, left_up_times: reply.left_artifact_times });
      this.sendEvent('EVT34', reply);
    });

    this.onDone(19039, (stages) => this.update('limitedRecruit', stages));
    this.onDone(19080, (stages) => this.update('newHeroRecruit', stages));
    this.onDone(19343);
    this.onDone(19383);
    this.onReply(19344, (stages) => this.update('chosenRecruit', stages));
    this.onReply(19384, (stages) => this.update('chosenArtifact', stages));

    this.onDone(19342, ({ base_id }) => this.chose('chosenRecruit', base_id));
    this.onDone(19381, ({ base_id }) => this.chose('chosenArtifact', base_id));
    this.onDone(19385, () => this.update('chosenArtifact', { red_point: 1 }));
  }

  override clearCtrlState(): void {
    this.records = {};
    this.drawn = undefined;
  }

  /** Asks for a draw's state. */
  ask(kind: DrawKind, activity_id: number): void {
    if (kind === 'limitedRecruit') this.snMsg(19036, { activity_id });
    else if (kind === 'chosenArtifact') this.snMsg(19380, { activity_id });
    else this.snMsg(kind === 'newHeroRecruit' ? 19078 : 19340);
  }

  drawOf(kind: DrawKind): EventDraw | undefined {
    const record = this.records[kind];
    const row = record && drawRows[kind].row(record.unique_id);
    if (!record || !row) return undefined;
    const { max_gold_times, gold_times = 0, up_list, activity_id } = record;
    return {
      ...record,
      kind,
      row,
      prices: row,
      cap: KINDS[kind].cap,
      showType: KINDS[kind].showType,
      ups: up_list.filter(({ status }) => status === 1),
      goldLeft: max_gold_times && max_gold_times - gold_times,
      isOpen: () => this.calendar.getActivityStatus(activity_id) === activityStatus.open,
      send: (times) => this.draw(kind, times),
    };
  }

  claim(kind: DrawKind, stage: number): void {
    this.snMsg(KINDS[kind].claim, { stage });
  }

  /** Opens the window in which the player chooses what a draw features. */
  showChoice(draw: EventDraw): void {
    const isArtifact = draw.kind === 'chosenArtifact';
    const view = isArtifact ? 'gdAmlSeUi' : 'xjSelUi';
    const command = isArtifact ? 19381 : 19342;
    const choose = (base_id: number) => {
      // Close the window before the reply arrives. Otherwise the player could still change the choice, in vain.
      if (this.snMsg(command, { base_id })) this.closeView(view);
    };
    this.showView(view)?.show(draw, choose);
    if (isArtifact) this.snMsg(19385);
  }

  private draw(kind: DrawKind, times: number): void {
    if (this.isUnderWay(19037, 19079, 19341, 19382)) this.showTips('招募正在进行中');
    else this.snMsg(KINDS[kind].draw, { times });
  }

  private setRecord(kind: DrawKind, record: DrawRecord): void {
    const { left_free_times, red_point, stage_list } = record;
    const hasBox = stage_list.some(({ status }) => status === BoxStatus.claimable);
    if (!this.calendar.markPage(record, left_free_times > 0 || red_point === 0 || hasBox)) return;
    this.records[kind] = record;
    this.sendEvent('drawChanged');
  }

  private update(kind: DrawKind, changes: Partial<DrawRecord>): void {
    const record = this.records[kind];
    if (record) this.setRecord(kind, { ...record, ...changes });
  }

  private chose(kind: DrawKind, baseId: number): void {
    const up_list = this.records[kind]?.up_list.map((each) => ({ ...each, status: Number(each.base_id === baseId) }));
    this.update(kind, { up_list });
  }

  private recruited(kind: keyof typeof SHOWS, { hero_list, ...reply }: RecvRecord<19341>): void {
    if (reply.res === 0 && reply.msg === HERO_BAG_FULL) RecruitCtrl.gInst().showMaxAlert();
    else if (!this.refused(reply)) {
      this.update(kind, reply);
      this.drawn = { kind, heroes: hero_list.map(({ base_id }) => base_id) };
      if (ViewMgr.gInst().viewIsVisible(SHOWS[kind])) this.showGainHeroEffect();
      else this.showOwedView(SHOWS[kind], RESULT_FILES);
    }
  }

  /**
   * Starts the show of the drawn heroes. This is called when the show's view opens, and after each further draw in it.
   */
  showGainHeroEffect(): void {
    const { drawn } = this;
    if (drawn) ViewMgr.gInst().getViewByName(SHOWS[drawn.kind])?.show(drawn.kind, drawn.heroes);
  }
}
