import type { GmRow } from './tables';

const HISTORY_SIZE = 10;

/** A command that was sent, with the tab that was open at the time. */
export interface HistoryEntry {
  tabIndex: number;
  showStr: string;
}

/** Adds a command to the history, with the newest first. A command that is already in the history keeps its place. */
export function remembered(history: readonly HistoryEntry[], entry: HistoryEntry): readonly HistoryEntry[] {
  return history.some(({ showStr }) => showStr === entry.showStr)
    ? history
    : [entry, ...history].slice(0, HISTORY_SIZE);
}

/** Groups the commands by their tab. */
export function byTab(rows: readonly GmRow[]): GmRow[][] {
  const tabs = [...new Set(rows.map(({ typeId }) => typeId))].sort((a, b) => a - b);
  return tabs.map((tab) => rows.filter(({ typeId }) => typeId === tab));
}

/** Whether a command wipes or resets something, judging by its name. */
export const isWiping = (command: string): boolean => /清|重置/.test(command);

/**
 * Parses a command that the client carries out itself: two letters, any separator, and the parameter. Returns undefined
 * for all other commands.
 */
export function localCommand(text: string) {
  const name = (['mt', 'yx', 'yd'] as const).find((each) => text.length > 2 && text.startsWith(each));
  return name && { name, param: text.slice(3) };
}
