/*
 * Turns the record of the daily rite into a red dot, a list of chests and the EVT35 event, and
 * sends the player's actions as requests. It keeps no record itself.
 */
import { stateOf } from '#kit/claim/claimState';
import type { Milestone } from '#kit/claim/MilestoneBar';
import type { RecvRecord } from '#net/protocol';
import { GuildRed } from '../GuildConst';
import type { GuildCtrl } from '../GuildCtrl';
import { feteChests } from '../tables';

/** The player's daily rite, and the chests that the rites of all members open. */
export class Fete {
  constructor(private readonly ctrl: GuildCtrl) {}

  ask(): void {
    this.ctrl.request(18035);
  }

  set(state: RecvRecord<18035>): void {
    // The dot shows while today's rite is still to be held or a chest waits to be claimed.
    this.ctrl.setRed(
      GuildRed.fete,
      state.fate_type === 0 || this.chestsOf(state).some((chest) => chest.state === 'claimable'),
    );
    this.ctrl.sendEvent('EVT35', state);
  }

  chestsOf({ fate_num, raward_list }: RecvRecord<18035>): Milestone[] {
    // The count is both the threshold of a chest and the key by which it is claimed.
    return feteChests.rows().map(({ count, award }) => ({
      need: count,
      rewards: award,
      state: stateOf(
        fate_num >= count,
        raward_list.some(({ num }) => num === count),
      ),
      claim: () => this.ctrl.request(18037, { num: count }),
    }));
  }

  offer(type: number): void {
    this.ctrl.request(18036, { type });
  }
}
