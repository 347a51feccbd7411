/**
 * The state of a reward. Status codes differ between the server's replies, so the shared components use these names
 * instead.
 */
export type ClaimState = 'doing' | 'claimable' | 'claimed' | 'closed';

const BY_STATUS = ['doing', 'claimable', 'claimed'] as const;
const RANKS: Record<ClaimState, number> = { claimable: 0, doing: 1, claimed: 2, closed: 2 };

/** Translates the most common status codes: 0 in progress, 1 claimable, 2 claimed. */
export const claimState = (status: number): ClaimState => BY_STATUS[status] ?? 'closed';

export function stateOf(isReached: boolean, isClaimed: boolean): ClaimState {
  if (isClaimed) return 'claimed';
  return isReached ? 'claimable' : 'doing';
}

/** Sorts claimable rows first and claimed ones last. Rows with the same state keep their order. */
export const claimableFirst = <Row extends { state: ClaimState }>(rows: readonly Row[]): Row[] =>
  rows.toSorted((a, b) => RANKS[a.state] - RANKS[b.state]);

/**
 * Keeps rows that are already shown in their order, so that none moves under the player's finger. New rows go to the
 * top if they are claimable, otherwise to the end. If a claimed goal can be reached again, a new day or week has
 * started, and all rows are sorted anew.
 */
export function inShownOrder<Row extends { id?: number; state: ClaimState }>(
  shown: readonly Row[],
  rows: readonly Row[],
): Row[] {
  const isClaimed = (row: Row | undefined) => row?.state === 'claimed';
  const beginsAnew = rows.some((row) => !isClaimed(row) && isClaimed(shown.find(({ id }) => id === row.id)));
  if (beginsAnew) return claimableFirst(rows);
  const placeOf = (row: Row) => {
    const index = shown.findIndex(({ id }) => id === row.id);
    if (index >= 0) return index;
    return row.state === 'claimable' ? -1 : shown.length;
  };
  return claimableFirst(rows).sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * How full a progress bar is, from 0 to 1. Its marks are evenly spaced, whatever the distances between `needs`, and the
 * last one is at the end.
 */
export function milestoneFill(value: number, needs: readonly number[]): number {
  const next = needs.findIndex((need) => need > value);
  if (next < 0) return Math.sign(needs.length);
  const from = needs[next - 1] ?? 0;
  const to = needs[next] ?? 1;
  return (next + (value - from) / (to - from)) / needs.length;
}

/** The progress of a goal as text. Large numbers are abbreviated and rounded down. */
export function shortCount(count: number): string {
  if (count >= 1e8) return `${Math.floor(count / 1e8)}亿`;
  return count >= 1e5 ? `${Math.floor(count / 1e4)}万` : String(count);
}
