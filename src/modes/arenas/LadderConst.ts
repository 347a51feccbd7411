// Constants and small rules of the ladders, which the client and the server share.
import { getTimeFormat } from '#framework/util/timeText';
import type { ClaimState } from '#kit/claim/claimState';
import type { RankRwBand } from '#kit/rank/bands';
import type { BandRow } from './tables';

/** The item that pays for a challenge. */
export const TOKEN = 1000110;
/** The goods id under which a hidden shop sells the challenge token. */
export const TOKEN_GOODS = 701001;

/** The points with which everybody starts, on a ladder that ranks by points. */
export const START_POINTS = 1000;

/** The free challenges a day in the local arena. */
export const FREE_CHALLENGES = 3;
/** The hour at which the local arena pays its rewards. */
export const PAYING_HOUR = 21;
/** The share of their points that players keep when a season of the local arena ends. */
export const KEPT_SHARE = 0.7;

/** The lowest rank in the local arena that lets a player take part in the cross-server ring. */
export const QUALIFYING_RANK = 100;

/** The tokens that a challenge in the team arena takes. */
export const TEAM_TOKENS = 3;
/** How many of the best players in the team arena earn a title and a chat bubble each season. */
export const HONOURED = 10;

/** How many defence teams a player of this rank may hide. */
export const maxHidden = (rank: number) => (rank >= 1 && rank <= 20 ? 2 : 1);

/** The two sets of three teams that a player has in the team arena. */
export const TeamSide = { attack: 1, defence: 2 } as const;

/** The two tabs of a fight log: the player's own fights, and those of the best players. */
export const EVType = { self: 1, top: 2 } as const;

/** The state of a chest: still locked, claimed, or ready to be claimed. */
export const EAwardStatus = { doing: 0, have: 1, canGain: 2 } as const;

/** The result of a logged challenge, from the view of the player whose log it is. */
export const EFightResultType = { atkSuccess: 1, atkFail: 2, defSuccess: 3, defFail: 4 } as const;

/** Whether the fight log has unread entries (`wait`). */
export const ERecordStatus = { wait: 0, see: 1 } as const;

/** The types of the cards in the menu of the cross-server modes. */
export const IFightType = { zhulu: 1, duanwei: 2, swd: 3, dzr: 4, siege: 5 } as const;

export function chestState(status: number): ClaimState {
  if (status === EAwardStatus.canGain) return 'claimable';
  return status === EAwardStatus.have ? 'claimed' : 'doing';
}

export const shownBands = (rows: readonly BandRow[]): RankRwBand[] =>
  rows.map(({ low, up, award }) => ({ rank1: low, rank2: up, rwDtLs: award }));

export const rankText = (rank: number) => (rank > 0 ? String(rank) : '未上榜');

export const seasonCountdown = { format: (left: number) => `赛季剩余时间：${getTimeFormat(left)}`, over: '赛季结算中' };
