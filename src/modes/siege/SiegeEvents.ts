import type { RecvRecord } from '#net/protocol';

export type SiegeState = RecvRecord<31901>;
export type CityState = SiegeState['city_list'][number];

export interface SiegeEvents {
  /** The map, the player's leader or the phase has changed. */
  state: [state: SiegeState];
  /** A new phase has begun, which also changes the rankings. */
  phase: [];
  /** Move the map to this city. The map follows only the first of these events after it has opened. */
  focus: [cityId: number];
  /** The siege's activity or a red dot on the map has changed. */
  rewards: [];

  header: [header: RecvRecord<31902>];
  /** The garrison of the city whose window is open has arrived. */
  garrison: [garrison: RecvRecord<31916>];
  battle: [battle: RecvRecord<31903>];
  realmDamage: [damage: RecvRecord<31904>];
  playerDamage: [damage: RecvRecord<31905>];
  fight: [fight: RecvRecord<31906>];
  participants: [list: RecvRecord<31907>['role_list']];

  realmBoard: [board: RecvRecord<31908>];
  damageBoard: [board: RecvRecord<31909>];
  killBoard: [board: RecvRecord<31910>];

  teams: [teams: RecvRecord<31912>['embattle_list']];
  cityChoice: [choice: RecvRecord<31913>];
  teamChoice: [teams: RecvRecord<31925>['city_emb_lists']];
}
