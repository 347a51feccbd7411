import type { CardRecord } from '#heroes/widgets/cardRecord';
import { byPosition } from '#kit/player/LineUpPreview';
import type { RecvRecord } from '#net/protocol';
import { BattleStatus, Status } from './WarlordsConst';

// The messages of the local tournament. Those of the cross-server tournament have the same fields.
export type State = RecvRecord<14241>;
export type OwnMatch = RecvRecord<14242>;
export type Guess = RecvRecord<14243>;
export type TopList = RecvRecord<14246>;
export type Side = OwnMatch['list'][number];
export type BracketEntry = RecvRecord<14244>['list'][number];
export type PastBet = RecvRecord<14254>['list'][number];
export type SideHero = CardRecord & Side['hero_list'][number];

export const isRunning = (state: State | undefined): boolean => state?.status === Status.running;

export const isGuessPhase = (state: State | undefined): boolean =>
  isRunning(state) && state?.battle_status === BattleStatus.before && state.battle_loop === 1;

/** A side's heroes by position; `undefined` where none stands. */
export const heroesOf = ({ pos_list, hero_list }: Side): (SideHero | undefined)[] =>
  byPosition(pos_list).map((place) => {
    const hero = hero_list.find(({ id }) => id === place?.id);
    return hero && { ...hero, wakeLev: hero.wake_lev };
  });
