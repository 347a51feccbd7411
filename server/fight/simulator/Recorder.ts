import type { AttrChange, FightRound } from '#fight/record';
import type { Buff, Fighter } from './Fighter';

/** Who acts in a frame, with which skill, and as which `ERoundAtkType`. */
export interface Act {
  caster: Fighter;
  skillId: number;
  actionType: number;
}

/**
 * Writes the rounds of the record, which calls a turn an "order" and a frame a "sub-order". Empty turns and frames get
 * no number, so there are no gaps.
 */
export class Recorder {
  readonly rounds: FightRound[] = [];
  private round: FightRound = { round: 0, skill_action_list: [], buff_action_list: [] };
  private order = 0;
  private subOrder = 0;
  private turnIsEmpty = true;
  private frameIsEmpty = true;

  startRound(round: number): void {
    this.round = { round, skill_action_list: [], buff_action_list: [] };
    this.rounds.push(this.round);
    this.order = 0;
  }

  startTurn(): void {
    this.turnIsEmpty = true;
    this.startFrame();
  }

  startFrame(): void {
    this.frameIsEmpty = true;
  }

  /**
   * Records a change to a target. In the replay the caster walks to the first target of a frame, so record that one
   * first.
   */
  change({ caster, skillId, actionType }: Act, target: Fighter, key: number, val: number): void {
    const { order, sub_order } = this.cursor();
    const actions = this.round.skill_action_list;
    if (actions.at(-1)?.order !== order) actions.push({ order, skill_play_list: [] });
    const plays = actions.at(-1)?.skill_play_list ?? [];
    const play = plays.find(
      (it) => it.sub_order === sub_order && it.target_id === target.pos && it.target_group === target.group,
    );
    if (play) play.target_change_effs.push({ key, val });
    else {
      plays.push({
        sub_order,
        self_id: caster.pos,
        self_group: caster.group,
        self_type: caster.objType,
        action_type: actionType,
        skill_id: skillId,
        target_id: target.pos,
        target_group: target.group,
        self_change_effs: [],
        target_change_effs: [{ key, val }],
      });
    }
  }

  /** Records what happens to a buff. `event` is an `EBuffExeType`. */
  buff(event: number, { serial, id, caster }: Buff, bearer: Fighter, ...changes: AttrChange[]): void {
    const { order, sub_order } = this.cursor();
    const actions = this.round.buff_action_list;
    if (actions.at(-1)?.order !== order) actions.push({ order, buff_play_list: [] });
    actions.at(-1)?.buff_play_list.push({
      sub_order,
      auto_id: serial,
      buff_id: id,
      caster_id: caster.pos,
      caster_group: caster.group,
      target_id: bearer.pos,
      target_group: bearer.group,
      action_type: event,
      target_change_effs: changes,
    });
  }

  private cursor(): { order: number; sub_order: number } {
    if (this.turnIsEmpty) {
      this.order++;
      this.subOrder = 0;
    }
    if (this.frameIsEmpty) this.subOrder++;
    this.turnIsEmpty = false;
    this.frameIsEmpty = false;
    return { order: this.order, sub_order: this.subOrder };
  }
}
