/*
 * Taps one fixed spot on the stage while the list's rows move up beneath it, and records which
 * callback ran last.
 */
import { expect, test } from 'vitest';
import { clock, stage } from '#engine';
import { onReport } from '#engine/report';
import { List } from '#ui';
import { type Claim, ClaimRow } from './ClaimRow';

test('rewards that move up are claimed as fast as one taps, but no link is followed by that', () => {
  // Ignore the reports of missing pictures: this test loads none.
  onReport(() => {});
  const list = stage.addChild(new List<Claim, ClaimRow>(ClaimRow));
  let done = '';
  const moveUp = (deed: string) => {
    done = deed;
    list.items = list.items.slice(1);
  };
  list.items = (['claimable', 'claimable', 'doing'] as const).map((state, index) => ({
    title: `goal ${index}`,
    rewards: [],
    state,
    claim: () => moveUp(`claimed ${index}`),
    go: () => moveUp('followed a link'),
  }));
  // Measured once, before the first claim, so that later taps land on whichever row has moved
  // there.
  const button = list.rowAt(0)?.parts.gainBtn.getGlobalBounds() ?? { x: 0, y: 0, width: 0, height: 0 };
  const tapped = [1, 2, 3].map(() => {
    clock.advance(200);
    stage.touch.tap(button.x + button.width / 2, button.y + button.height / 2);
    return done;
  });
  // After two claims, the row in progress lies under the finger. Its `subject` differs, so the
  // third tap leaves `done` unchanged.
  expect(tapped).toEqual(['claimed 0', 'claimed 1', 'claimed 1']);
  list.removeFromParent();
});
