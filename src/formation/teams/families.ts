import { pending } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { TeamTypes } from '../EmbattleConst';
import type { TeamPlaces } from './teamRules';

/** The teams of one mode, which are loaded and saved together. The reply to `load` goes to `embattleBackList`. */
export interface TeamFamily {
  types: readonly number[];
  /** Whether an empty team keeps the others from being saved. */
  needsEveryTeam?: boolean;
  load(): void;
  save(list: TeamPlaces[]): void;
  /** The screen is closing. */
  leave?(): void;
}

const teamArena = (types: readonly number[], _side: number): TeamFamily => ({
  types,
  needsEveryTeam: true,
  load: () => pending.tell('DzrCtrl.sd31814'),
  save: () => pending.open('DzrCtrl.saveEmb'),
});

export const teamFamilies: readonly TeamFamily[] = [
  {
    types: TeamTypes.league,
    load() {
      pending.tell('KfLolCtrl.clMatchUi');
      NetMgr.gInst().sendMsg(14310);
    },
    save: (list) => NetMgr.gInst().sendMsg(14311, { list }),
  },
  teamArena(TeamTypes.arenaAttack, 1),
  teamArena(TeamTypes.arenaDefence, 2),
  {
    types: TeamTypes.siege,
    load: () => pending.tell('SiegeCtrl.sd31912'),
    save: () => pending.open('SiegeCtrl.saveEmb'),
    leave: () => pending.tell('SiegeCtrl.sd31912'),
  },
];
