/*
 * Checks what the arena, the ring and the team arena have in common, through a simulated client
 * and server. Each test logs in, feeds in server messages with `hear`, taps named parts of the
 * windows and compares the requests or texts that follow. Requests are written as a message id
 * with its payload.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { FightCtrl } from '#fight/FightCtrl';
import { TeamTypes } from '#formation/EmbattleConst';
import { EPromptType } from '#hub/city/NCityConst';
import { requests } from '#test/support/asked';
import { DUEL } from '#test/support/ladders';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import { ArenaCtrl, ERsl } from './local/ArenaCtrl';
import { SwdCtrl } from './ring/SwdCtrl';

test('竞技场·擂台: whoever opens a ladder has answered its prompt in the city, and whoever opens its log has read it', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  for (const [place, type, view, read] of [
    ['arena', EPromptType.arena, 'arenaUi', 14208],
    ['ring', EPromptType.ring, 'swdMain', 14224],
    ['teamArena', EPromptType.teamArena, 'dzrUi', 31808],
  ] as const) {
    await client.hear(11203, { type_list: [{ type, msg: '' }] });
    // Forgets the requests made so far, so that the two expected below must come from this visit
    // and from the tap on the log button.
    requests().mockClear();
    await client.visit(place);
    expect(requests()).toHaveBeenCalledWith(11204, { type });
    await client.tap(view, 'recordBtn');
    expect(requests()).toHaveBeenCalledWith(read);
  }
});

test('竞技场·擂台: in each ladder the opponent is fought who was tapped last', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  await client.visit('arena');
  const { enemy_list: rivals } = player.request(14201);
  const rival = (order: number) => ({ order, id: rivals.find((each) => each.order === order)?.id });
  // The button on the card challenges at once, whereas a tap on the figure, as in the loop below,
  // goes through the details window first.
  expect(await client.requestOf('arenaUi', 'card3_actionBtn')).toEqual([14202, rival(3)]);
  // Two opponents in a row show that the second tap replaces the first choice.
  for (const order of [2, 1]) {
    await client.tap('arenaUi', `card${order}_roleGroup`);
    expect(await client.requestOf('arenaInfoUi', 'chanllageBtn')).toEqual([14202, rival(order)]);
    backTo('arenaUi');
  }

  await client.visit('ring');
  for (const card of [2, 4]) {
    // Cards are numbered from 1 and the list from 0, so card 2 is `clgLs[1]`. The challenger is
    // read before the tap, while the list is still the one on the screen.
    const { index, id } = SwdCtrl.gInst().clgLs[card - 1] ?? {};
    await client.tap('swdMain', `card${card}_roleGroup`);
    expect(await client.requestOf('swdFight', 'chanllageBtn')).toEqual([14212, { index, id }]);
    backTo('swdMain');
  }

  await client.visit('teamArena');
  const { enemy_list: teams } = player.request(31801);
  for (const card of [3, 2]) {
    // The team's `index` is sent under the name `order`.
    const { index: order, id } = teams[card - 1] ?? {};
    await client.tap('dzrUi', `card${card}_actionBtn`);
    expect(await client.requestOf('dzrTzUi', 'chanllageBtn')).toEqual([31802, { order, id }]);
    backTo('dzrUi');
  }
  // The first swap button exchanges a team with the next one, so the request must carry two
  // neighbouring types.
  const [type1] = TeamTypes.arenaAttack;
  await client.tap('dzrUi', 'card1_actionBtn');
  expect(await client.requestOf('dzrTzUi', 'swapBtn1')).toEqual([31817, { type1, type2: type1 + 1 }]);
});

test('竞技场·擂台: a result counts points here and places for the ring, and leads back there', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const ctrl = ArenaCtrl.gInst();
  const closed = vi.spyOn(FightCtrl.gInst().results, 'viewClosed').mockClear();
  const award = [{ base_id: Item.arenaOrder, num: 2 }];
  const ranks = { s_rank: 4, s_rank_change: 3, t_rank: 7, t_rank_change: -3 };
  // The message only stores the result. It has to come before `showChnlgeSuc`, which opens the
  // window on what was stored.
  await client.hear(14219, { ...DUEL, ...ranks, res: 1, msg: '', award });
  ctrl.showChnlgeSuc(ERsl.swd);
  await client.wait(1000);
  expect(client.texts('arenaFightSucUi', 'duelists').join(' ')).toBe('11 甲 排名:4 +3 对阵 22 乙 排名:7 -3');
  // Replaced by a stub, so that the tap is counted but no statistics open over the result.
  const count = vi.spyOn(FightCtrl.gInst(), 'showFightCountUi').mockReturnValue(undefined);
  await client.tap('arenaFightSucUi', 'countBtn');
  expect(count).toHaveBeenCalledOnce();
  const replay = vi.spyOn(FightCtrl.gInst(), 'replayCurRoundFight').mockReturnValue(undefined).mockClear();
  await client.tap('arenaFightSucUi', 'replayBtn');
  expect(replay).toHaveBeenCalledOnce();
  await client.tap('arenaFightSucUi', 'backBtn');
  expect(isOpen('swdMain')).toBe(true);
  await client.hear(14206, { ...DUEL, award });
  // Without a kind the result belongs to the arena, so the standings are points and the back
  // button leads to `arenaUi`.
  ctrl.showChnlgeFail();
  await client.wait(1000);
  expect(client.texts('arenaFightFailUi', 'duelists').join(' ')).toBe('11 甲 积分:1100 +12 对阵 22 乙 积分:900 -9');
  await client.tap('arenaFightFailUi', 'backBtn');
  expect(isOpen('arenaUi')).toBe(true);
  // One call for each of the two result windows, made when it is destroyed.
  expect(closed).toHaveBeenCalledTimes(2);
});
