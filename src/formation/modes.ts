import { Registry } from '#framework/core/Registry';
import { REALM_NAMES } from '#heroes/roster/rosterRules';
import { campRealm, embattleSecType, fairylandRealm, type Place, embattleType as Type } from './EmbattleConst';
import type { AssistChoice, FormationHero } from './records';

/* How the formations of the game modes differ. */

export interface FormationMode {
  /** The heroes of others that it offers on a realm tab. */
  assists?(realm: number): FormationHero[];
  /** A hero's health, of `FULL_HEALTH`. The formation shows it, and bars the fallen. */
  healthOf?(hero: FormationHero): number;
  realmNeed?(): RealmNeed | undefined;
  /** Just before the save is sent, with the assist heroes, which are no part of it. */
  beforeSend?(assists: readonly AssistChoice[]): void;
  /** Just after it, also with the player's heroes and the `embattleSecType`. */
  afterSend?(assists: readonly AssistChoice[], own: readonly Place[], sign: number): void;
}

/** By `embattleType`. */
export const formationModes = new Registry<number, FormationMode>('the formation type');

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

export interface RealmNeed {
  realm: number;
  count: number;
}

/** What the chosen secret realm asks of a formation; nothing in any other mode. */
export const realmNeedOf = (type: number): RealmNeed | undefined => formationModes.get(type)?.realmNeed?.();

export const realmNeedText = ({ realm, count }: RealmNeed) => `需要上阵${count}个${REALM_NAMES[realm]}武将`;
