/** How a feature takes part in its fights, and above all where the player lands afterwards. */
import { Registry } from '#framework/core/Registry';
import type { FightCtrl } from './FightCtrl';
import { backToIdleView, isOnTab, selectTab } from './mainFrame';

export interface Ending {
  ctrl: FightCtrl;
  won: boolean;
  skipped: boolean;
  /** It was a stored fight, or the last one played again. */
  isRecord: boolean;
}

/** "stop" keeps the fight type until the next replay, and leaves the idle campaign alone. */
export type HandBack = (ending: Ending) => unknown;

export interface FightMode {
  /** Without it the idle view comes back. */
  handBack?: HandBack;
  /** When the fight tab is selected: for a record that arrives from the server, or for a replay too. */
  takesTab?: 'onArrival' | 'always';
  /** Whether a live record is still wanted. One that is not is dropped. */
  isAwaited?(): boolean;
  /** A record has arrived, and its replay has begun. */
  arrived?(): void;
  /** The rearmost defender has lost so many percent of its life. */
  bossHurt?(percent: number): void;
  /** A result view with this view type has closed. */
  resultClosed?(): void;
}

/** By `ERoundFightType`. */
export const fightModes = new Registry<number, FightMode>('the fight type');

/** What the fight asks of the modes. Their modules fill it with `fillPort`. */
export const fightPort = {
  /** The name of the league whose matching is under way. */
  matchingLeague: (): string | undefined => undefined,
  /** Whether the league screen in use is that of the mirror league. */
  isMirrorLeague: (): boolean => false,
  /** Whether the endless trial has played its last record. */
  isEndlessOver: (): boolean => true,
};

/** A player who watched the fight is taken to the tab and to the feature's screen; one who went elsewhere is left there. */
export function returnTo(tab: Parameters<typeof selectTab>[0], reopen: () => void): void {
  if (!isOnTab('fight')) return;
  selectTab(tab);
  reopen();
}

/** A fight of several records: the idle view comes back only after the last. */
export const series =
  (isOver: () => boolean, goOn: () => void): HandBack =>
  () => {
    if (isOver()) backToIdleView();
    goOn();
  };
