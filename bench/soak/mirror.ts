/** In the page: compares the client's role, bag and roster with the server's. */
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { toRoleInfo } from '#framework/role/RoleInfo';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import { get20001Data } from '#heroes/roster/heroRecord';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { RecvRecord } from '#net/protocol';
import type { Entry } from '#server/items/bag';
import { differences } from './differences';

export interface SavedState {
  role: { active: number };
  bag: readonly Entry[];
  roster: OwnHeroEntry[];
}

declare global {
  /** Provided by the run, which reads the state from the save file. */
  function savedState(roleId: number): Promise<SavedState>;
}

const byId = <Item extends { id: number }>(items: readonly Item[]) =>
  Object.fromEntries(items.map((item) => [item.id, item]));

const bagOf = (entries: readonly Entry[]) => ({
  entries: entries.length,
  ...byId(entries.map(({ id, base_id, quantity, exattr }) => ({ id, base_id, quantity, exattr }))),
});

export async function mirrorDifferences(): Promise<string[]> {
  const role = RoleCtrl.gInst().getRoleInfo();
  if (!role) return ['The client has no role'];
  const saved = await savedState(role.rid.dataNum);
  // The role that a login returns lacks the day's activity points, so they are added here.
  const savedRole = { ...toRoleInfo(saved.role as RecvRecord<12011> & SavedState['role']), active: saved.role.active };
  const bag = BackpackCtrl.gInst();
  const found = [
    // Compare only the fields that the client has: the save also holds fields that are never sent. Leave out the sex,
    // which is sent only at a login and which the client doesn't use.
    ...Object.entries({ ...role, active: role.active ?? 0, sex: savedRole.sex }).flatMap(([field, value]) =>
      differences(`role.${field}`, value, Reflect.get(savedRole, field)),
    ),
    ...differences('bag', bagOf([...bag.gBagData(), ...bag.gGodData()]), bagOf(saved.bag)),
    ...differences('roster', HeroCtrl.gInst().getHeroData(), byId(saved.roster.map((entry) => get20001Data(entry)))),
  ];
  return found.map(({ path, found, due }) => `${path} is ${found} on the client and ${due} on the server`);
}
