// What the ladders have in common, for client and server alike.
import { getTimeFormat } from '#framework/util/timeText';
import type { ClaimState } from '#kit/claim/claimState';
import type { RankRwBand } from '#kit/rank/bands';
import type { BandRow } from './tables';

/** The challenge token, and the goods of the hidden shop that sells it. */
export const TOKEN = 1000110;
export const TOKEN_GOODS = 701001;

/** Of a ladder that ranks by points. */
export const START_POINTS = 1000;

/** The local arena's free challenges of a day, the hour at which it pays, and what a season leaves of everybody's points. */
export const FREE_CHALLENGES = 3;
export const PAYING_HOUR = 21;
export const KEPT_SHARE = 0.7;

/** The last rank of the local arena that may enter the ring. */
export const QUALIFYING_RANK = 100;

/** What a challenge of three teams takes. */
export const TEAM_TOKENS = 3;
/** How many of their ladder's first earn looks. */
export const HONOURED = 10;

/** How many defence teams a player of this rank may hide. */
export const maxHidden = (rank: number) => (rank >= 1 && rank <= 20 ? 2 : 1);

/** Whose three teams: the player's attack or its defence. */
export const TeamSide = { attack: 1, defence: 2 } as const;

/** The two lists of a log: the player's own fights, and those of the best. */
export const EVType = { self: 1, top: 2 } as const;

/** The state of a chest. */
export const EAwardStatus = { doing: 0, have: 1, canGain: 2 } as const;

/** How a logged challenge went for the owner of the log. */
export const EFightResultType = { atkSuccess: 1, atkFail: 2, defSuccess: 3, defFail: 4 } as const;

/** Whether a log has entries that its owner has not seen. */
export const ERecordStatus = { wait: 0, see: 1 } as const;

/** The cards of the cross-server hub. */
export const IFightType = { zhulu: 1, duanwei: 2, swd: 3, dzr: 4, siege: 5 } as const;

export const chestState = (status: number): ClaimState =>
  status === EAwardStatus.canGain ? 'claimable' : status === EAwardStatus.have ? 'claimed' : 'doing';

export const shownBands = (rows: readonly BandRow[]): RankRwBand[] =>
  rows.map(({ low, up, award }) => ({ rank1: low, rank2: up, rwDtLs: award }));

export const rankText = (rank: number) => (rank > 0 ? String(rank) : '未上榜');

export const seasonCountdown = { format: (left: number) => `赛季剩余时间：${getTimeFormat(left)}`, over: '赛季结算中' };
