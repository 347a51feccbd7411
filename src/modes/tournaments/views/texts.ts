/*
 * Holds small texts and checks that the views of a tournament share.
 */
import { RoleCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { int64 } from '#net/protocol';
import type { Kind } from '../TournamentCtrl';
import { FIRST_DAY } from '../WarlordsConst';

export const OPENING_NOTICE = '活动时间：开服三天后每周2、4开启';

export const isTooEarly = ({ isCross }: Kind): boolean => !isCross && NetMgr.gInst().getTheServerDay() < FIRST_DAY;

export const nameIn = ({ isCross }: Kind, { name, zone_id }: { name: string; zone_id: number }): string =>
  isCross ? `【S${zone_id}】${name}` : name;

/**
 * Compares the numbers inside the ids. Until the role info is there, the right side is undefined
 * and no id counts as the player's own.
 */
export const isOwn = (id: int64): boolean => id.dataNum === RoleCtrl.gInst().getRoleInfo()?.rid.dataNum;
