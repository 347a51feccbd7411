import { pending } from '#framework';
import { REALM_NAMES } from '#heroes/roster/rosterRules';
import { campRealm, embattleSecType, fairylandRealm, embattleType as Type } from './EmbattleConst';
import type { FormationHero } from './records';

/* How the formations of the game modes differ. */

export type FormationButton = 'fight' | 'save' | 'auto' | 'clear';

const DEFENCES: readonly number[] = [Type.arena, Type.warlords, Type.swdDf, Type.siegeFs];
const PICKED_BY_HAND: readonly number[] = [
  ...[Type.trial, Type.runningMan, Type.guildDungeon, Type.guildBossJg, Type.guildBossQd],
  ...[Type.gldWr, Type.maze, Type.qmbg, Type.siegeJg],
];

export function buttonsOf(type: number, sign: number): FormationButton[] {
  const startsBoss = sign === embattleSecType.hangup;
  if (type === Type.base) return [startsBoss ? 'fight' : 'save', 'auto'];
  if (type === Type.xsDw) return ['fight', 'clear'];
  if (DEFENCES.includes(type)) return ['save', 'auto'];
  if (PICKED_BY_HAND.includes(type) || fairylandRealm(type) || campRealm(type)) return ['fight'];
  return startsBoss && type !== Type.actBs ? ['fight'] : ['fight', 'auto'];
}

/** The heroes of others that a mode offers on a realm tab. */
export function assistsOf(type: number, _realm: number): FormationHero[] {
  if (type === Type.trial) return pending.value('ETCtrl.gAslsByType', []);
  if (campRealm(type)) return pending.value('ETCtrl.gAslsByType of the camp', []);
  return type === Type.maze ? pending.value('MzCtrl.gLeaseLs of the realm', []) : [];
}

/** A hero's health in the maze, in ten-thousandths. */
export const mazeHealthOf = (_hero: FormationHero): number => pending.value('MzCtrl.gHeroBl', 10000);

export interface RealmNeed {
  realm: number;
  count: number;
}

/** What the chosen secret realm asks of a formation; nothing in any other mode. */
export const realmNeedOf = (type: number): RealmNeed | undefined =>
  fairylandRealm(type) ? pending.value('DailyDungeonCtrl.gFaId entry condition', undefined) : undefined;

export const realmNeedText = ({ realm, count }: RealmNeed) => `需要上阵${count}个${REALM_NAMES[realm]}武将`;
