/*
 * Plays one long dispatch story through a test client and a test server: choosing heroes, sending
 * them, speeding an event up, collecting it and refreshing the offers. Each step builds on the
 * state left by the one before, so steps can't be reordered or removed on their own. Where a
 * situation is hard to reach by tapping, the test feeds the client an altered 30201 or 30202 reply
 * through `hear`.
 */
import { expect, test, vi } from 'vitest';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';
import { NetMgr } from '#net/NetMgr';
import { DONE, HOUR } from '#server/core';
import { requests } from '#test/support/asked';
import { count, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import { Rarity } from './dispatchRules';
import { TravelCtrl } from './TravelCtrl';
import { travelEvents } from './tables';

test('游历: who is away goes last in the choice for another dispatch', async () => {
  const recruits = [205040, 305020].map((kind) => `激活武将 ${kind}`);
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 12', ...recruits);
  // Dropping the level text leaves the heroes' names and the mark on a card whose hero is away.
  const heroes = () => client.texts('travelDispatchUi', 'heroList').filter((text) => text !== 'Lv.1');
  await client.show('travelPrivilegeUi');
  expect(client.texts('travelPrivilegeUi', 'privilege1')).toEqual(['游历特权', '（未激活）', '游历每日多2次免费刷新']);
  expect(client.texts('travelPrivilegeUi', 'privilege2_descLab')).toEqual(['每次刷新必有紫色或更好的游历']);
  await client.show('travelUi');
  expect(await client.ways('travelUi', 'helpBtn', 'tequanBtn')).toEqual(['stringTips', 'travelPrivilegeUi']);
  await client.tap('travelUi', 'item1_excuteGroup');
  // Among heroes of one rank the strongest comes first.
  expect(heroes()).toEqual(['张飞', '赵云', '周瑜']);
  const { conditions = [] } = TravelCtrl.gInst().travelInfo?.events[0] ?? {};
  const stars = conditions.flatMap(({ star }) => (star > 0 ? String(star) : []));
  // The length check keeps the comparison from passing with two empty lists if the event had no
  // star condition.
  expect([stars.length > 0, client.texts('travelDispatchUi', 'starLab')]).toEqual([true, stars]);
  const offered = TravelCtrl.gInst().travelInfo?.events ?? [];
  const rarities = offered.map(({ rarity }) => `yl_pic_pinzhi${rarity.rare_id}`);
  expect([pictures('travelUi', 'rareImg'), count('travelUi', 'emptyLab')]).toEqual([rarities, 0]);
  const errand = [String(offered[0]?.reward?.num), offered[0]?.name];
  expect(['award', 'nameLab'].flatMap((part) => client.texts('travelDispatchUi', part))).toEqual(errand);
  expect(client.texts('travelUi', 'travelList_item1').slice(0, 2)).toEqual(errand);
  expect(client.texts('travelUi', 'refreshCost')).toEqual([]);
  expect(shown('travelDispatchUi', 'head1', 'head2', 'head3', 'head4')).toEqual(['head1', 'head2']);
  // The event has two slots. The third tap finds none empty, so only two cards are ticked below.
  for (const card of [1, 2, 3]) await client.tap('travelDispatchUi', `heroList_item${card}`);
  expect(count('travelDispatchUi', 'heroList_gouGroup')).toBe(2);
  await client.tap('travelDispatchUi', 'oneKeyBtn');
  await client.tap('travelDispatchUi', 'excuteBtn');
  const prices = () => [...client.texts('travelUi', 'item1_price'), ...client.texts('travelUi', 'item2_cost')];
  expect(prices()).toEqual(['20', '2000']);
  // The speed-up is free in the last hour before the heroes return. An activity lowers the price of each event.
  const state = player.request(30201);
  // Moving the finish time back by an hour brings the running event into the free period. An event
  // that hasn't started has 0 here, and `Math.max` keeps it at 0, which means that nobody has been
  // sent.
  const event_list = state.event_list.map((event) => ({
    ...event,
    finish_time: Math.max(0, event.finish_time - HOUR),
  }));
  await client.hear(30201, { ...state, event_list, is_activity_open: 1 });
  // The activity takes a tenth off: 2000 × 0.9 = 1800.
  expect(prices()).toEqual(['0', '1800']);
  await client.tap('travelUi', 'item2_excuteGroup');
  expect(heroes()).toEqual(['赵云', '周瑜', '张飞', '派遣中']);
  // Taps one part and returns the positions of the cards that are ticked afterwards.
  const chosen = async (part: string) => {
    await client.tap('travelDispatchUi', part);
    return [1, 2, 3].filter((card) => count('travelDispatchUi', `heroList_item${card}_gouGroup`));
  };
  // The next hero that is chosen takes the first free place.
  const taps = ['heroList_item3', 'heroList_item1', 'heroList_item2', 'head1', 'heroList_item1', 'head2'];
  const marks: number[][] = [];
  for (const part of taps) marks.push(await chosen(part));
  // Card 3 is away, so its tap changes nothing. Cards 1 and 2 then fill the two slots. `head1`
  // empties the first slot and unticks card 1, which returns to that slot on the next tap. `head2`
  // finally removes card 2.
  expect(marks).toEqual([[], [1], [1, 2], [2], [1, 2], [1]]);
  await client.tap('travelDispatchUi', 'realms_item3');
  expect(heroes()).toEqual(['周瑜']);
  client.command('激活武将 204010');
  // Changing the tab draws the list afresh from the roster, so the hero recruited while the dialog
  // was open is included.
  await client.tap('travelDispatchUi', 'realms_item2');
  expect(heroes()).toEqual(['赵云', '魏延', '张飞', '派遣中']);
  const titles = client.texts('travelUi', 'item2');
  const { id } = TravelCtrl.gInst().travelInfo?.events.find(({ name }) => titles.includes(name)) ?? {};
  const [chosenHero] = HeroCtrl.gInst().getHeroDataByRealm(2);
  await client.tap('travelDispatchUi', 'excuteBtn');
  expect(requests()).toHaveBeenCalledWith(30202, { id, hero_id_list: [{ id: chosenHero?.id }] });
  // This hero alone does not meet the event's conditions, so the dialog stays open for the player to choose others.
  expect(isOpen('travelDispatchUi')).toBe(true);
  // The made-up reply gives the event a finish time but names no heroes, so the client adds nobody
  // to those who are away.
  const left = { ...DONE, id: id ?? 0, finish_time: client.now + HOUR, hero_id_list: [] };
  await client.hear(30202, left);
  await client.wait(3000, 100);
  await client.tap('travelUi', 'item2_excuteGroup');
  // The event now has a finish time, so the same button sends 30203 instead of opening the choice
  // of heroes.
  expect(requests()).toHaveBeenCalledWith(30203, { id });
  client.command('获得非绑元宝 500');
  const isHome = () => client.texts('travelUi').includes('已平安归来');
  const dot = vi.spyOn(HangupCtrl.gInst(), 'setTravelRed');
  const seen: unknown[] = [];
  for (const part of ['item1_excuteGroup', 'getBtn']) {
    await client.tap('travelUi', part);
    backTo('travelUi');
    seen.push([isHome(), dot.mock.lastCall]);
  }
  // After the first tap an event has ended and the red dot is on. Collecting it clears both.
  expect(seen).toEqual([
    [true, [true]],
    [false, [false]],
  ]);
  // The player must confirm a refresh that would replace an epic event.
  const { base_id = 0 } = travelEvents.rows().find(({ rare_id }) => rare_id === Rarity.epic) ?? {};
  // The confirmation depends on the rarity and on a finish time of 0, so both are set.
  const epic = event_list.slice(0, 1).map((event) => ({ ...event, base_id, finish_time: 0 }));
  await client.hear(30201, { ...state, event_list: epic });
  expect(await client.ways('travelUi', 'refreshBtn')).toEqual(['aletNormalUi']);
  // When the heroes return while the screen is open, the red dot lights by itself.
  const finish_time = NetMgr.gInst().getTime() + 2;
  await client.hear(30201, { ...state, event_list: epic.map((event) => ({ ...event, finish_time })) });
  const before = [isHome(), dot.mock.lastCall];
  // No further reply is fed in here. The wait passes the finish time two seconds ahead, so the
  // change must come from the client's own timers.
  await client.wait(4000);
  expect([before, [isHome(), dot.mock.lastCall]]).toEqual([
    [false, [false]],
    [true, [true]],
  ]);
});
