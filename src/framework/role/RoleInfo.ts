import type { RecvRecord } from '#net/protocol';
import type { RoleAttribute } from './AttrNameConst';
import { RENAMED_FIELDS } from './roleFields';

type FullRecord = RecvRecord<12011>;
type Renamed = typeof RENAMED_FIELDS;

/** The client's copy of the player's role record. */
export type RoleInfo = {
  [Field in keyof FullRecord as Field extends keyof Renamed ? Renamed[Field] : Field]: FullRecord[Field];
} & {
  /** Today's activity points. Undefined until the server sends a change. */
  active: number | undefined;
};

export type RoleValue = NonNullable<RoleInfo[RoleAttribute]>;

export function toRoleInfo(record: FullRecord): RoleInfo {
  const renamed: Record<string, string> = RENAMED_FIELDS;
  const fields = Object.entries(record).map(([field, value]) => [renamed[field] ?? field, value]);
  return { ...Object.fromEntries(fields), active: undefined };
}
