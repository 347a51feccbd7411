/*
 * Opens the tabs with goals through a test client and checks the order of their rows. The goals
 * with a number in the title must rise, and the festival tasks must begin with three given titles.
 */
import { expect, test } from 'vitest';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

const GIFTS = 'swingGiftMainUi';
const FESTIVAL = 'midAutumnActivityUi';

test('累充豪礼, 累计消费, 礼贤下士, 佳节任务: goals stand in their order', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '开启活动 4301');
  for (const [hub, tab] of [
    [GIFTS, '累充豪礼'],
    [GIFTS, '累计消费'],
    [FESTIVAL, '礼贤下士'],
  ] as const) {
    await client.openTab(hub, tab);
    const goals = client.texts(hub, 'rows_titleLab').map((title) => Number(/\d+/.exec(title)));
    // Asking for more than three goals as well keeps an empty or very short list from passing as
    // sorted.
    expect([goals.length > 3, goals], tab).toEqual([true, goals.toSorted((a, b) => a - b)]);
    expect(client.texts(hub, 'timeLab').join(), tab).toMatch(/^\D*\d+天\d+小时/);
  }
  await client.openTab(FESTIVAL, '佳节任务');
  expect(client.texts(FESTIVAL, 'rows_titleLab').slice(0, 3)).toEqual(['登录有礼', '富甲一方', '日理万机']);
});
