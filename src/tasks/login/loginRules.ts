import type { SlotItem } from '#items/tips/SlotItem';
import type { ClaimState } from '#kit/claim/claimState';

export interface LoginDayRow {
  day: number;
  state: ClaimState;
  title: string;
  /** An effect around the reward; 0 for none. */
  effect_id: number;
  award: readonly SlotItem[];
}

/** `day` is the number of days on which the player has logged in. */
export interface LoginRewardInfo {
  day: number;
  day_list: LoginDayRow[];
}

/**
 * The captions of the city's button for the login rewards, by the number of claimed days. The first one is for a reward
 * that can be claimed today, the second one for a reward that comes tomorrow.
 */
const SEVEN_CAPTIONS = [
  ['领取元宝', '领取元宝'],
  ['领五星貂蝉', '明日领貂蝉'],
  ['领五星大乔', '明日领大乔'],
  ['领取神兵', '明日领神兵'],
  ['领取橙武', '明日领橙武'],
  ['领取藏宝图', '明日领宝图'],
  ['领取招贤令', '明日招贤令'],
];
const EIGHT_CAPTIONS = [
  ['领取元宝', '领取元宝'],
  ['领五星貂蝉', '明日领貂蝉'],
  ['领十连招募', '明日领十连'],
  ['领全套橙装', '明日领橙装'],
  ['领高级宝图', '明日领宝图'],
  ['领典韦锦囊', '明日领锦囊'],
  ['领取招贤令', '明日招贤令'],
  ['五星诸葛亮', '明日诸葛亮'],
];

export const claimedDays = ({ day_list }: LoginRewardInfo) =>
  day_list.filter(({ state }) => state === 'claimed').length;

export const hasDayToClaim = ({ day_list }: LoginRewardInfo) => day_list.some(({ state }) => state === 'claimable');

/** The caption of the city's button for the login rewards. */
export function captionOf(info: LoginRewardInfo, isNew: number): string {
  const claimed = claimedDays(info);
  return (isNew ? EIGHT_CAPTIONS : SEVEN_CAPTIONS)[claimed]?.[Number(claimed === info.day)] ?? '';
}

/** The day that is selected when the seven-day window opens. */
export function preferredDay({ day, day_list }: LoginRewardInfo): number {
  return day >= 7 ? 7 : (day_list.find(({ state }) => state !== 'claimed')?.day ?? day + 1);
}
