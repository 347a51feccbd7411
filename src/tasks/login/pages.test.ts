/*
 * Plays through the three login reward windows with a test client against a test server. The first
 * half claims day one in the seven-day window, then feeds hand-made 30801 and 19180 records to
 * reach states that would otherwise take days. The second half moves the server clock one day on
 * and enters again for the eight-day window. A spy on the city controller records the caption
 * under the login button, which has to keep step with what has been claimed.
 */
import { expect, test, vi } from 'vitest';
import { numbers } from '#framework/util/numbers';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { DAY } from '#server/core';
import { requests } from '#test/support/asked';
import { hasCityDot, isInCity } from '#test/support/city';
import { areGrey } from '#test/support/looks';
import { count, pictures, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { ETaskState } from '../AcvConst';

test('七日登录, 八日登录, 签到有礼: name the day that comes, and show its hero', async () => {
  const [SEVEN, EIGHT, CITY] = ['sevenLoginUi', 'sevenLoginNewUi', 'qtLoginUi'] as const;
  const server = new TestServer();
  const player = server.enter();
  const label = vi.spyOn(CityCtrl.gInst(), 'setActivyBtnDesc');
  const client = new TestClient(player, '设等级 60', '开启活动 5301', '设登录奖励天数 7');
  // Reads the second argument of the latest call, so it gives the caption as it stands at the
  // moment of asking.
  const captions = () => label.mock.lastCall?.[1];
  const chosen = () => client.texts(SEVEN, 'dayLab').at(-1);
  await client.show(SEVEN);
  expect([captions(), chosen(), areGrey(SEVEN, 'getBtn')]).toEqual(['领取元宝', '第1天登录奖励', [false]]);
  await client.tap(SEVEN, 'getBtn');
  await takeRewards(client, SEVEN);
  expect([captions(), chosen()]).toEqual(['明日领貂蝉', '第2天登录奖励']);
  const offer = () => [client.texts(SEVEN, 'goodsGroup'), client.texts(SEVEN, 'getBtn'), areGrey(SEVEN, 'getBtn')];
  expect(offer()).toEqual([['50', '100', '3.0万', '40'], ['领取'], [true]]);
  expect(client.texts(SEVEN, 'days_item2')).toEqual(['第2天', '50', '五星貂蝉']);
  // Selecting a claimed day must switch both the rewards and the button, and the button still
  // answers a tap with a notice.
  await client.tap(SEVEN, 'days_item1');
  expect(offer()).toEqual([['300', '3', '2.0万', '8000'], ['已领取'], [true]]);
  await client.tap(SEVEN, 'getBtn');
  expect(client.texts()).toContain('该奖励已领取');
  // A missed day is claimed with its own number, not with today's.
  await client.hear(30801, { is_new: 0, day: 3, day_list: [{ day: 1 }] });
  // Today is day 3 and just day 1 is claimed, so the window selects day 2, the earlier of the two
  // open days.
  await client.tap(SEVEN, 'getBtn');
  expect(requests()).toHaveBeenCalledWith(30802, { day: 2 });
  // The position in this array serves as `is_new`: 0 for the seven-day list, 1 for the eight-day
  // list. Each word is the caption expected after that many claimed days.
  for (const [is_new, promises] of [
    '领取元宝 领五星貂蝉 领五星大乔 领取神兵 领取橙武 领取藏宝图 领取招贤令',
    '领取元宝 领五星貂蝉 领十连招募 领全套橙装 领高级宝图 领典韦锦囊 领取招贤令 五星诸葛亮',
  ].entries()) {
    // With `claimed` 2, for example, days 1 and 2 are in the list, today is day 3, and the caption
    // has to be the third word.
    for (const [claimed, promise] of promises.split(' ').entries()) {
      const day_list = numbers(1, claimed).map((day) => ({ day }));
      await client.hear(30801, { is_new, day: claimed + 1, day_list });
      expect(captions(), `after ${claimed} days`).toBe(promise);
    }
  }

  await client.show(CITY);
  expect(client.texts(CITY, 'timeLab')).toEqual(['活动时间：2026-01-05-2026-01-15']);
  expect(client.texts(CITY, 'days_item1')).toEqual(['第1天', '200', '可领取']);
  await client.tap(CITY, 'days_item1');
  await takeRewards(client, CITY);
  expect(client.texts(CITY, 'days_item1')).not.toContain('可领取');
  const signIn = player.request(19180, { activity_id: 5301 });
  // Makes days 1 to 3 claimable, so that a tap on day 2 shows which day number the request
  // carries.
  const list = signIn.list.map((row) => ({ ...row, status: row.day <= 3 ? ETaskState.finish : ETaskState.doing }));
  await client.hear(19180, { ...signIn, day: 3, list });
  await client.tap(CITY, 'days_item2');
  expect(requests()).toHaveBeenCalledWith(19181, { day: 2 });

  server.advance(DAY);
  const later = new TestClient(server.enter(), '设登录奖励天数 8');
  expect([isInCity(EActivityId.cityQd), hasCityDot(EActivityId.cityQd)]).toEqual([true, true]);
  await later.show(EIGHT);
  expect(captions()).toBe('领五星貂蝉');
  expect(later.texts(EIGHT, 'days_item3')).toEqual([expect.stringMatching(/^11:59:/), '10', '十连招募']);
  // Today is day 2. Day 3 shows a countdown and is filtered out by its colon, and day 4 reads as
  // two days ahead.
  expect(later.texts(EIGHT, 'days_dayLab').filter((text) => !text.includes(':'))).toEqual([
    ...['第1天', '第2天', '2天后', '3天后', '4天后', '5天后', '6天后'],
  ]);
  for (const [day, picture, looks] of [
    [2, 'diaochan', 1],
    [3, 'tenDraws', 0],
    [4, 'zhugeliang', 1],
  ] as const) {
    // Days 3 and 4 cannot be claimed yet, but a tap still selects them and changes the picture.
    await later.tap(EIGHT, `days_item${day}`);
    await takeRewards(later, EIGHT);
    expect(pictures(EIGHT, 'bg')).toEqual([`assets/ui/sevenLogin/${picture}.webp`]);
    expect(count(EIGHT, 'lookBtn')).toBe(looks);
  }
  // Day 4 is still selected from the loop, so the button must open the hero of the later days.
  await later.tap(EIGHT, 'lookBtn');
  expect(later.texts('heroHandBookMainUi')).toContain('诸葛亮');
});
