import type { ServerEntry } from '../web/replies';
import { EServerType, type ServerGroupRow, type ServerRow } from './LoginConst';

const FIRST_NUMBERED_GROUP = 2;

export const isMaintained = (server: ServerEntry): boolean => String(server.is_maintain ?? '0') !== '0';

export const isNewServer = (server: ServerEntry): boolean => Number(server.isnew) === 1;

/** The picture of the dot before a server's name. */
export function statusDot(isMaintain: boolean, isNew: boolean): string {
  if (isMaintain) return 'login_icon_huidian';
  return isNew ? 'login_icon_lvdian' : 'login_icon_hongdian';
}

const highest = (server: ServerEntry, field: 'lv' | 'login_time'): number =>
  Math.max(0, ...Object.values(server.roles ?? {}).map((role) => Number(role[field]) || 0));

export function serversOfType(all: readonly ServerEntry[], type: EServerType): readonly ServerEntry[] {
  if (type === EServerType.recomed) return all.filter((server) => Number(server.recomed) === 1);
  if (type === EServerType.self) return all.filter(({ roles }) => roles && !Array.isArray(roles));
  return all;
}

/**
 * The server that is preselected: the one on which the account played last. For a new player, `spread` chooses one of
 * the recommended servers. If no server is recommended, it is the first one.
 */
export function defaultServer(
  all: readonly ServerEntry[],
  spread: (recommended: readonly ServerEntry[]) => ServerEntry | undefined,
): ServerEntry | undefined {
  const own = serversOfType(all, EServerType.self);
  if (own.length > 0) {
    const latest = Math.max(...own.map((server) => highest(server, 'login_time')));
    return latest > 0 ? own.find((server) => highest(server, 'login_time') === latest) : undefined;
  }
  const recommended = serversOfType(all, EServerType.recomed);
  return recommended.length > 0 ? spread(recommended) : all[0];
}

export interface Grouping {
  /** How many servers a numbered group has. */
  size: number;
  /** How many groups share one name. */
  groupsPerName: number;
  names: readonly string[];
}

/**
 * Names the groups of servers. The list begins with the newest servers, so names and full groups are counted from its
 * end.
 */
export function serverGroups(serverCount: number, { size, groupsPerName, names }: Grouping): ServerGroupRow[] {
  const count = Math.ceil(serverCount / size);
  const numbered = Array.from({ length: count }, (_, at) => names[Math.floor((count - 1 - at) / groupsPerName)]);
  return ['推荐服务器', '已有角色', ...numbered].map((name, index) => ({
    name: name ?? names[0] ?? '',
    index,
    isSelect: false,
  }));
}

/** The group that is selected when the list opens. */
export function firstGroup(all: readonly ServerEntry[]): number {
  const filled = [EServerType.self, EServerType.recomed].find((type) => serversOfType(all, type).length > 0);
  return filled ?? FIRST_NUMBERED_GROUP;
}

export function serverRows(all: readonly ServerEntry[], group: number, size: number): ServerRow[] {
  const serverType = group === EServerType.recomed || group === EServerType.self ? group : EServerType.all;
  const rows = serversOfType(all, serverType).map((server, index) => ({
    serverType,
    index,
    isMaintain: isMaintained(server),
    isNew: isNewServer(server),
    isRecomed: serverType === EServerType.recomed,
    preServerName: server.zone_name,
    roleLv: serverType === EServerType.self ? highest(server, 'lv') : undefined,
  }));
  if (serverType !== EServerType.all) return rows;
  const end = (all.length % size || size) + (group - FIRST_NUMBERED_GROUP) * size;
  return rows.slice(Math.max(0, end - size), end);
}
