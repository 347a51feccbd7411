// Helpers that the controllers and views of the ladders share.
import { selectTab } from '#fight/mainFrame';
import { openPlace, type Place, ViewMgr } from '#framework';
import type { ViewId } from '#framework/view/ViewConst';
import { CityCtrl } from '#hub/city/CityCtrl';
import type { EPromptType } from '#hub/city/NCityConst';
import type { Milestone } from '#kit/claim/MilestoneBar';
import type { LoggedFight } from '#kit/log/FightLogRow';
import type { ShownPlayer } from '#kit/player/looks';
import { VERSUS_SHEET } from '#kit/replay/Versus';
import type { int64, RecvRecord } from '#net/protocol';
import { shopType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { chestState, EAwardStatus, EFightResultType as Result, TOKEN_GOODS } from './LadderConst';
import { ARENA_SHEET } from './paintings';
import type { AwardRow } from './tables';

export type Chest = RecvRecord<14201>['target_awards'][number];

/** The files that a ladder's main screen loads, for itself and for the dialogs that open over it. */
export const ladderFiles = (...scenes: string[]) => [ARENA_SHEET, VERSUS_SHEET, ...scenes];

export const isOpen = (id: ViewId): boolean => ViewMgr.gInst().getViewByName(id) !== undefined;

/** The screen that the player is on, beneath any dialogs. */
export const frontScreen = (): ViewId | undefined => ViewMgr.gInst().shownScreens.at(-1)?.viewId;

/**
 * Leads from a result back to the ladder. If the player left the fight by the main bar, the ladder has to be opened
 * again.
 */
export function backToLadder(screen: ViewId, place: Place): void {
  if (isOpen(screen)) return;
  selectTab('city');
  openPlace(place);
}

export const buyTokens = () => ShopCtrl.gInst().openQuickBuyView(TOKEN_GOODS, shopType.Disabled);

/** Removes a ladder's prompt, a button in the city, once the player has opened the ladder. */
export function clearPrompt(type: EPromptType): void {
  const city = CityCtrl.gInst();
  if (city.gHasTsDt(type)) city.sd11204(type);
}

export const hasChestToClaim = (chests: readonly Chest[]) =>
  chests.some(({ status }) => status === EAwardStatus.canGain);

export const withChest = (chests: readonly Chest[], { num, status }: Chest): Chest[] =>
  chests.map((chest) => (chest.num === num ? { num, status } : chest));

export const milestonesOf = (
  chests: readonly Chest[],
  table: { row(num: number): AwardRow | undefined },
  claim: (num: number) => unknown,
): Milestone[] =>
  chests.map(({ num, status }) => ({
    need: num,
    caption: `${num}次`,
    rewards: table.row(num)?.award ?? [],
    state: chestState(status),
    claim: () => claim(num),
  }));

const OUTCOMES: Record<number, LoggedFight['outcome']> = {
  [Result.atkSuccess]: { text: '进攻成功', isGood: true },
  [Result.atkFail]: { text: '进攻失败', isGood: false },
  [Result.defSuccess]: { text: '防守成功', isGood: true },
  [Result.defFail]: { text: '防守失败', isGood: false },
};

export const outcomeOf = (result: number) => OUTCOMES[result];

type Duelists = Pick<RecvRecord<14206>, `${'s' | 't'}_${'name' | 'role_id' | 'lev' | 'looks'}`>;

/** The attacker and the defender of a challenge, in this order. */
export const playersOf = (duel: Duelists): [ShownPlayer, ShownPlayer] => [
  { name: duel.s_name, id: duel.s_role_id, lev: duel.s_lev, looks: duel.s_looks },
  { name: duel.t_name, id: duel.t_role_id, lev: duel.t_lev, looks: duel.t_looks },
];

/**
 * Whether this player won a match of several fights. `all_result` is 1 if the attacker won, and -1 if the defender did.
 */
export const isWonBy = (roleId: int64, match: { t_role_id: int64; all_result: number }): boolean =>
  match.all_result === (match.t_role_id.isEqual(roleId) ? -1 : 1);

/**
 * One side of a challenge, as the result shows it: its points or rank after the fight, and by how much they changed.
 */
export interface Duelist {
  player: ShownPlayer;
  standing: string;
  change: number;
}

/** Both sides of a challenge on a ladder that ranks by points. */
export function pointSides(duel: Omit<RecvRecord<14206>, 'award'>, caption: string): Duelist[] {
  const [own, other] = playersOf(duel);
  return [
    { player: own, standing: `${caption}${duel.s_point}`, change: duel.s_point_change },
    { player: other, standing: `${caption}${duel.t_point}`, change: duel.t_point_change },
  ];
}

interface Worshipped {
  rank: number;
  thumb_num: number;
  is_thumb: number;
}

export const withWorship = <Place extends Worshipped>(top: readonly Place[], rank: number): Place[] =>
  top.map((place) => (place.rank === rank ? { ...place, thumb_num: place.thumb_num + 1, is_thumb: 1 } : place));

export const awaitsWorship = (top: readonly Worshipped[]) => top.some(({ is_thumb }) => is_thumb === 0);
