import type { RecvRecord } from '#net/protocol';

export type SiegeState = RecvRecord<31901>;
export type CityState = SiegeState['city_list'][number];

export interface SiegeEvents {
  /** The map, its leader or its phase has changed. */
  state: [state: SiegeState];
  /** The siege's phase has changed, and with it the boards. */
  phase: [];
  /** The map is to show this city, unless it has found its place already. */
  focus: [cityId: number];
  /** The activity, or a red dot of the map. */
  rewards: [];

  header: [header: RecvRecord<31902>];
  /** The pages of the open city. */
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
