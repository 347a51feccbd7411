import { Registry } from '#framework/core/Registry';
import { REALM_NAMES } from '#heroes/roster/rosterRules';
import { campRealm, embattleSecType, fairylandRealm, type Place, embattleType as Type } from './EmbattleConst';
import type { AssistChoice, FormationHero } from './records';

/* How the formations of the game modes differ. */

export interface FormationMode {
  /** Other players' heroes that this mode offers on a realm tab. */
  assists?(realm: number): FormationHero[];
  /** A hero's health in this mode, out of `FULL_HEALTH`. The formation shows it and leaves out fallen heroes. */
  healthOf?(hero: FormationHero): number;
  realmNeed?(): RealmNeed | undefined;
  /**
   * Called just before the save is sent. The request does not contain the assist heroes, so a mode can send them here.
   */
  beforeSend?(assists: readonly AssistChoice[]): void;
  /** Called just after the save has been sent. `sign` is an `embattleSecType`. */
  afterSend?(assists: readonly AssistChoice[], own: readonly Place[], sign: number): void;
}

/** What is special about the formations of some game modes, by `embattleType`. */
export const formationModes = new Registry<number, FormationMode>('the formation type');

export type FormationButton = 'fight' | 'save' | 'auto' | 'clear';

const DEFENCES: readonly number[] = [Type.arena, Type.warlords, Type.swdDf, Type.siegeFs];
const PICKED_BY_HAND: readonly number[] = [
  ...[Type.trial, Type.runningMan, Type.guildDungeon, Type.guildBossJg, Type.guildBossQd],
  ...[Type.gldWr, Type.maze, Type.qmbg, Type.siegeJg],
];

export function buttonsOf(type: number, sign: number): FormationButton[] {
  if (type === Type.base) return [sign === embattleSecType.hangup ? 'fight' : 'save', 'auto'];
  if (type === Type.xsDw) return ['fight', 'clear'];
  if (DEFENCES.includes(type)) return ['save', 'auto'];
  if (PICKED_BY_HAND.includes(type) || fairylandRealm(type) || campRealm(type)) return ['fight'];
  return ['fight', 'auto'];
}

export interface RealmNeed {
  realm: number;
  count: number;
}

/** How many heroes of which realm the chosen secret realm requires; undefined in any other mode. */
export const realmNeedOf = (type: number): RealmNeed | undefined => formationModes.get(type)?.realmNeed?.();

export const realmNeedText = ({ realm, count }: RealmNeed) => `需要上阵${count}个${REALM_NAMES[realm]}武将`;
