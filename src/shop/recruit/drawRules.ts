/*
 * Works out what stands in the way of a draw and what repeating it costs, purely from the values
 * passed in. `RecruitCtrl` calls `drawObstacle` before it requests a paid draw, and `againInfo`
 * once a draw has succeeded.
 */
import type { DrawCapInfo } from './drawCaps';
import {
  ERecruitType,
  FAMOUS_ONCE_GOLD,
  FAMOUS_TEN_GOLD,
  FRIEND_ONCE_COUNT,
  RECRUIT_TEN_COUNT,
  type RecruitAgainInfo,
} from './RecruitConst';

/** Everything with which the player can pay for draws. */
export interface Purse {
  orders: number;
  tokens: number;
  friendship: number;
  gold: number;
}

export const CostIcon = { order: 'tubiao_19', token: 'tubiao_20', friendship: 'tubiao_10', gold: 'tubiao_2' } as const;

export const famousGold = (count: number) => (count === RECRUIT_TEN_COUNT ? FAMOUS_TEN_GOLD : FAMOUS_ONCE_GOLD);

/**
 * What prevents a paid draw; undefined if it can go ahead. "gold" means that it costs gold, which the player has to
 * confirm.
 */
export function drawObstacle(kind: number, count: number, purse: Purse, cap?: DrawCapInfo) {
  if (kind === ERecruitType.war && purse.orders < count) return 'orders';
  if (kind === ERecruitType.friend && purse.friendship < count * FRIEND_ONCE_COUNT) return 'friendship';
  // Comes before the gold check, so that the player isn't asked to confirm a draw beyond the
  // limit. Without a `cap`, no limit applies here.
  if (cap && cap.cur + count > cap.max) return 'cap';
  return kind === ERecruitType.famous && purse.tokens < count ? 'gold' : undefined;
}

export function againInfo(recruitType: ERecruitType, count: number, purse: Purse): RecruitAgainInfo {
  const costing = (needCount: number, iconPath: string, haveCount: number) => ({
    count,
    recruitType,
    isPoint: recruitType === ERecruitType.point,
    needCount,
    iconPath,
    haveCount,
  });
  if (recruitType === ERecruitType.war) return costing(count, CostIcon.order, purse.orders);
  if (recruitType === ERecruitType.friend)
    return costing(count * FRIEND_ONCE_COUNT, CostIcon.friendship, purse.friendship);
  if (recruitType === ERecruitType.point) return costing(0, '', 0);
  // Tokens and gold are never mixed: with 9 tokens, ten draws cost the full 2000 gold. The
  // condition must match the one in `drawObstacle`, or the price shown would differ from the one
  // asked.
  return purse.tokens < count
    ? costing(famousGold(count), CostIcon.gold, purse.gold)
    : costing(count, CostIcon.token, purse.tokens);
}
