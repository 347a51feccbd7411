/*
 * Drives the activeness popup through a test client: it feeds in states as message 18025, compares
 * the drawn texts, then follows the reward preview and the button of each deed.
 */
import { expect, test } from 'vitest';
import type { ViewId } from '#framework';
import { dull } from '#test/support/looks';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { openWindows } from '#test/support/windows';

test('军团活跃: what a level gives, what is done, and where each deed leads', async () => {
  const view = 'gdHyUi';
  const client = await TestClient.veteranAt(view);
  const own = () => ['levLab', 'expBar', 'gainsLab', 'attr1', 'needLab'].flatMap((part) => client.texts(view, part));
  const events = [
    { type: 1, count: 1 },
    { type: 2, count: 3 },
  ];
  const gains = { daily_exp: 7, week_exp: 8 };
  expect(shown(view, 'getBtn_redDot')).toEqual(['getBtn_redDot']);
  // Level 2 needs 70 experience and the player has 0, so the red dot seen before must go out.
  await client.hearChanged(18025, { lev: 2, exp: 0, events, ...gains });
  expect(shown(view, 'getBtn_redDot')).toEqual([]);
  const today = '今日已获活跃：7　本周已获活跃：8';
  expect(own()).toEqual(['活跃等级：2', '0/70', today, '生命：120 +60', '活跃等级3级领取']);
  expect(client.texts(view, 'rewards')).toEqual(['140', '20']);
  expect(client.texts(view, 'list_countLab').slice(0, 3)).toEqual(['次数限制：1/2', '次数限制：3/3', '次数限制：0/2']);
  expect(client.texts(view, 'list_item2')).toEqual(['提升军团技能', '次数限制：3/3', '单次活跃：5', '前往']);
  const parts = (name: string) => [1, 2, 3].map((row) => `list_item${row}_${name}`);
  expect(shown(view, ...parts('doneImg'))).toEqual(['list_item2_doneImg']);
  expect(dull(view, 'getBtn', ...parts('goBtn'))).toEqual(['getBtn', 'list_item2_goBtn']);
  // Level 40 is the last one, so the gain disappears and no further level is offered, however much
  // experience there is.
  await client.hearChanged(18025, { lev: 40, exp: 9999, ...gains });
  expect(own()).toEqual(['活跃等级：40', '9999/830', today, '生命：2400', '已达最高等级']);

  await client.tap(view, 'previewLab');
  const second = ['活跃达到 2 级领取', '120', '20'];
  expect(client.texts('gdHyAwUi').slice(3, 6)).toEqual(second);

  // The places follow `Activeness.go`: deeds 1 and 3 fall through to the dungeon, and the last
  // three share the rites.
  const places: ViewId[] = ['gdDgnUi', 'gdSkillUi', 'gdDgnUi', 'shopUi', 'gdFeteUi', 'gdFeteUi', 'gdFeteUi'];
  for (const [index, place] of places.entries()) {
    // Each tap closes the popup, so it has to be shown again for the next deed.
    await client.show(view);
    await client.tap(view, `list_item${index + 1}_goBtn`);
    const open = openWindows();
    expect(open, `deed ${index + 1}`).toContain(place);
    expect(open).not.toContain(view);
  }
});
