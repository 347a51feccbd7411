/*
 * Takes a connection from an account name to a player in the game. Request 10000 notes the account
 * on the session, 10004 makes a role if the account has none in that zone, and 10006 or 10007
 * enters with it. The session is not part of the save, so a rollback cannot restore it. Its
 * changes and the replies therefore wait in `world.afterCommit`, and a refusal leaves the
 * connection as it was.
 */
import { homeServer } from '#content/platform/settings';
import { forceVer } from '#framework/config/forceVer';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import type { RecvId, ReplyRecord } from '#net/protocol';
import { accountProblem } from '#platform/login/accountProblem';
import type { Requests } from './feature';
import { setUp, turnDay } from './lifecycle';
import { frameOf } from './messages';
import type { Player } from './Player';
import { refuse, wholeNumber } from './refusal';
import { blankRole, checkRoleName, type Role, roles } from './roles';
import type { Session } from './Session';
import type { World } from './World';
import { worldLevel } from './worldLevel';

interface Visit {
  session: Session;
  world: World;
}

const KICK = { type: 1, code: '您的账号已在其他设备登录，请检查账号安全性！' };

/** The client only updates looks that the role already has, so a new role gets all seven. */
const LOOK_KEYS = [1, 2, 3, 4, 5, 6, 7];

function reply<Id extends RecvId>({ session, world }: Visit, command: Id, record: ReplyRecord<Id>): void {
  // Writing the frame now makes a record that does not fit its schema throw before the commit.
  const frame = frameOf(command, record);
  world.afterCommit(() => session.send(frame));
}

const loginOf = ({ login }: Session) => login ?? refuse('请先登录');

function roleOf(world: World, { account, zoneId }: NonNullable<Session['login']>): Role | undefined {
  return roles.all(world).find((role) => role.account === account && role.zone_id === zoneId);
}

function createRole({ session, world }: Visit, name: string, sex: number, platform: string): Player {
  const login = loginOf(session);
  if (roleOf(world, login)) refuse('该账号已有角色');
  checkRoleName(world, name);
  const { rid } = roles.add(world, (rid) => ({
    ...blankRole(world.now),
    rid,
    name,
    sex: wholeNumber(sex, 0, 1),
    account: login.account,
    zone_id: login.zoneId,
    zone_aid: login.zoneId,
    reg_pf: /^[\w.-]{0,32}$/.test(platform) ? platform : refuse('参数错误'),
    lev: 1,
    looks: LOOK_KEYS.map((key) => ({ key, val: 0, str: '' })),
  }));
  const player = world.player(rid) ?? refuse('角色不存在');
  player.setLevel(1);
  setUp(player);
  return player;
}

function enter({ session, world }: Visit, command: 10006 | 10007, roleId: number): void {
  const own = roleOf(world, loginOf(session));
  // The id comes from the client, so it must be that of the account's own role. Another player's
  // id is refused like an unknown one.
  const player = (own?.rid === roleId && world.player(roleId)) || refuse('角色不存在');
  player.role.login_time = world.now;
  setUp(player);
  // On a role's first entry no day is noted yet, so `newDay` is not called. Nor is it on a second
  // entry the same day.
  turnDay(player);
  // Queue the attribute pushes now, while the player has no session yet, so that they are dropped. The client asks for
  // the whole state anyway.
  player.pushAttributes();
  // Effects run in the order in which they were queued, so the messages below find the session
  // with its `roleId` already set.
  world.afterCommit(() => {
    session.roleId = roleId;
  });
  player.send(command, { code: 1, msg: '', timestamp: world.now, world_lev: worldLevel(world) });
  player.send(12011, player.role);
  if (player.role.active > 0)
    player.send(12001, { attrs: [{ key: AttrNameConst.Player_active, val: player.role.active }] });
  player.emit('entered', command === 10007);
}

/** The requests that can come before a player has entered the game. */
export const loginRequests: Requests<Visit> = {
  10000(visit, request) {
    const { session, world } = visit;
    const login = { account: request.account.trim(), zoneId: request.zoneid };
    if (login.zoneId !== homeServer.zone_id) refuse('该区服不存在');
    const problem = accountProblem(login.account);
    if (problem) refuse(problem);
    // An account plays on one connection: other sessions that use it are told and closed, whatever
    // their zone. This session is skipped, so a repeated login does not close it. But it loses its
    // `roleId` and must enter again.
    world.afterCommit(() => {
      for (const other of world.server.sessions) {
        if (other === session || other.login?.account !== login.account) continue;
        other.send(frameOf(12021, KICK));
        other.close();
      }
      session.login = login;
      session.roleId = undefined;
    });
    const role = roleOf(world, login);
    reply(visit, 10000, { code: 1, msg: '', roles: role ? [role] : [], version: forceVer });
  },

  10004(visit, { name, sex, reg_pf }) {
    const { role } = createRole(visit, name, sex, reg_pf);
    reply(visit, 10004, { ...role, code: 1, msg: '', id: role.rid, pf: role.reg_pf, time: role.reg_time });
  },

  10006: (visit, { rid }) => enter(visit, 10006, rid.dataNum),
  10007: (visit, { rid }) => enter(visit, 10007, rid.dataNum),

  10010: (visit) => reply(visit, 10010, { now: visit.world.now }),
  10012: (visit) => reply(visit, 10012, { now: visit.world.now, open_time: visit.world.openTime }),
};
