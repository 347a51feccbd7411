import { expect } from 'vitest';
import type { ViewId } from '#framework';
import { List } from '#ui';
import { find } from './page/find';
import type { TestClient } from './TestClient';
import { backTo } from './windows';

// Helpers for the tabs of a `TestClient`'s windows.

/** Closes the views over the window, opens another of its tabs, and returns to the first. */
export async function leaveAndReturn(client: TestClient, view: ViewId, tab: string, other: string): Promise<void> {
  backTo(view);
  // At first the window ignores taps, because the player may not have seen it yet.
  await client.wait(500);
  for (const text of [other, tab]) await client.tap(view, { path: 'tabList', text });
}

/** Scrolls a list to its end and runs `act`. Returns how far the list was scrolled before and after. */
export async function scrolled(view: ViewId, path: string, act: () => Promise<unknown>): Promise<[number, number]> {
  const list = find({ scope: view, path });
  const scroller = list instanceof List ? list.scroller : undefined;
  scroller?.scrollToEnd();
  const before = scroller?.scrollY ?? 0;
  expect(before, `${path} of ${view} is short`).toBeGreaterThan(0);
  await act();
  return [before, scroller?.scrollY ?? 0];
}
