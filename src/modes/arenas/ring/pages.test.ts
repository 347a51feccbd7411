/*
 * Plays through the screens of the ring with a simulated client and server. The first test changes
 * the player's state, message 14211, and follows its effect on the texts, the buttons and the
 * challenge dialog. The second follows the red dots, the fight log and the likes for the top
 * three. Many steps depend on the state left by the step before, so their order matters.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { int64 } from '#net/protocol';
import { DAY } from '#server/core';
import { lastRequest, requests } from '#test/support/asked';
import { verdicts } from '#test/support/looks';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import { SwdCtrl } from './SwdCtrl';

test('剑门论剑: it tells who may fight, how often and until when', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'swdMain';
  await client.visit('ring');
  const base = player.request(14211);
  const rare = { ...base, my_rank_lev: 17, remain_count: 4, remain_buy_count: 6 };
  // The second text of `rankLink` is the time label. Its first seven characters are the caption,
  // so the running clock after them can't disturb the comparison.
  const told = () => [client.texts(view, 'rankLink')[1]?.slice(0, 7), ...client.texts(view, 'tries')];
  await client.hear(14211, rare);
  expect(told()).toEqual(['活动结束时间：', '剩余挑战次数：4', '（剩余购买次数：6）']);
  await client.tap(view, 'card2_roleGroup');
  const [, facts = ''] = client.texts(view, 'card2');
  const { rank, fc: power } = SwdCtrl.gInst().clgLs[1] ?? {};
  expect(facts).toBe(`排名 ${rank}\n战力：${power}`);
  // The card writes the rank with a space and the dialog with a colon, hence the replacement.
  expect(client.texts('swdFight', 'detail_linesLab').join()).toContain(facts.replace('排名 ', '排名：'));
  expect(client.texts('swdFight', 'tries')).toEqual(['剩余挑战次数：4', '（剩余购买次数：6）']);
  expect(client.texts('swdFight', 'detail_lineUp')).toHaveLength(12);
  const opponent = { id: SwdCtrl.gInst().clgLs[1]?.id ?? int64.from(0) };
  // Gives the opponent an artifact with a level of 37, which the next line looks for among the
  // dialog's texts.
  await client.hearChanged(14220, { ga_list: [{ base_id: Item.xuanyuanSword, lev: 37, star: 3 }] }, opponent);
  expect(client.texts('swdFight', 'detail_artifacts')).toContain('37');
  expect(await client.ways('swdFight', 'tries_buyBtn')).toEqual(['aletNormalUi']);
  // If the server refuses the challenge, the dialog closes: somebody else has beaten the opponent.
  await client.hear(14212, { res: 0, msg: '' });
  // The refusal must also ask for the state again, which makes 14211 the last request.
  expect([isOpen('swdFight'), lastRequest()?.[0]]).toEqual([false, 14211]);
  requests().mockClear();
  await client.hear(14221, { res: 1, msg: '' });
  expect(lastRequest()).toEqual([14211]);
  // The request just made brings the server's own state, so the edited one is set again for the
  // steps below.
  await client.hear(14211, rare);
  const challengers = () => client.texts(view, 'playerName');
  const before = challengers();
  await client.tap(view, 'freshBtn');
  expect(challengers()).not.toEqual(before);
  // With 15 purchases in all and 6 left, 9 have been made. The 4 remaining challenges are not more
  // than those 9, so `hasFree` is false and the question names a price.
  await client.tap(view, 'tries_buyBtn');
  // The price of the tenth purchase of the day.
  expect(client.texts('aletNormalUi')).toContain('是否花费80元宝购买1次挑战次数？');
  backTo(view);
  await client.tap(view, 'awardBtn');
  expect(client.texts('rankRwUi')).toContain('17');
  backTo(view);
  await client.tap(view, 'rankLink');
  const board = player.request(14215);
  // The window must take its own row from this reply, so the best rank and the power are set to
  // numbers that are easy to recognise.
  await client.hear(14215, { ...board, my_rank: 17, my_max_rank: 9, my_fc: 4321 });
  expect(client.texts('swdRank', 'own')).toEqual(['17', '155', 'veteran', '历史最高排名：9', '战力', '4321']);
  const { lev, name, fc } = board.rank_list[1] ?? {};
  // Here `item1` is the second entry of the ranking.
  expect(client.texts('swdRank', 'list_item1')).toEqual([`${lev}`, `[S1]${name}`, '战力', `${fc}`]);
  backTo(view);
  // Without the right to challenge, the counts give way to the condition for taking part, and the
  // buttons for new challengers and for buying disappear.
  await client.hear(14211, { ...rare, can_challenge: 0 });
  expect(told()).toEqual(['活动结束时间：', '参赛资格：', '擂台排名前100']);
  expect(shown(view, 'freshBtn', 'tries_buyBtn')).toEqual([]);
  await client.tap(view, 'card2_roleGroup');
  // The card can still be tapped, but `chanllenge` answers with a tip and opens nothing.
  expect(isOpen('swdFight')).toBe(false);
  // When a new round of the ring begins, all challenges are available again.
  await client.hear(14225, { res: 1, msg: '' });
  // The open screen has asked for the state again, so the server's own numbers replace those of
  // `rare`.
  expect(client.texts(view, 'tries')).toEqual(['剩余挑战次数：10', '（剩余购买次数：15）']);
  await client.hear(14211, {
    ...rare,
    next_time: client.now + DAY,
    end_time: client.now + 2 * DAY,
  });
  // Just under a day is left, so the label counts to `next_time` and not to `end_time`, which is
  // two days ahead.
  expect(client.texts(view, 'rankLink')[1]).toMatch('活动开始时间：23:59');
  await client.hear(14211, {
    ...rare,
    next_time: client.now + 60,
    end_time: client.now + 2 * DAY,
  });
  expect(client.texts(view, 'rankLink')[1]).toMatch('活动开始时间：');
  // Once the start is reached, the client asks for the state again, and the label changes over to
  // the end of the ring.
  await client.wait(60_000, 1000);
  expect(client.texts(view, 'rankLink')[1]).toMatch('活动结束时间：');
});

test('剑门论剑: the dots go with the last like and with a look at the log', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'swdMain';
  await client.visit('ring');
  const top = player.request(14216);
  // Sends the top three with the given like flags, where a missing flag counts as not liked. The
  // place also sets the other values: the first has no guild and 3 likes, the third a guild name
  // of two characters and 5 likes.
  const like = (...liked: number[]) =>
    client.hear(14216, {
      ...top,
      top_rank_list: top.top_rank_list.map((place, index) => ({
        ...place,
        guild_name: '汉'.repeat(index),
        thumb_num: 3 + index,
        is_thumb: liked[index] ?? 0,
      })),
    });
  const dots = () => shown(view, 'topRed', 'recordRed');
  // One place without a like is enough for the dot.
  await like(1, 0, 1);
  expect(dots()).toEqual(['topRed']);
  const leaders = top.top_rank_list.map(({ name }) => `[S1]${name}`);
  expect([1, 2, 3].flatMap((place) => client.texts(view, `leader${place}`))).toEqual(leaders);
  await like(1, 1, 1);
  await client.hear(14223, { res: 1, msg: '' });
  expect(dots()).toEqual(['recordRed']);
  await client.tap(view, 'recordBtn');
  expect(dots()).toEqual([]);
  const atk = { atk_name: '甲', atk_rank: 3, atk_zone_id: 1, atk_id: int64.from(1), atk_looks: [] };
  const def = { def_name: '乙', def_rank: 0, def_zone_id: 2, def_id: int64.from(2), def_looks: [] };
  // The fight that the attacker won has record id 1, the lost one has record id 0.
  const fights = [1, 0].map((is_atk_win) => ({
    ...atk,
    ...def,
    is_atk_win,
    time: client.now,
    record_id: int64.from(is_atk_win),
  }));
  await client.hear(14217, { res: 1, msg: '', type: 1, my_list: fights });
  // A rank of 0 means unranked and is written as a text, not as a number.
  expect(client.texts('swdVdo', 'list_item1_noteLab')).toEqual(['排名：3', '排名：未上榜']);
  expect(client.texts('swdVdo', 'list_item1')).toEqual(
    expect.arrayContaining([expect.stringMatching(/^2026-01-05 12:/), '[S1]甲', '[S2]乙']),
  );
  // Two marks for each fight, the attacker's first: `+-` for the one won, `-+` for the one lost.
  expect(verdicts('swdVdo', 'list_resultImg')).toBe('+--+');
  const replay = vi.spyOn(SwdCtrl.gInst(), 'replayVdo').mockReturnValue(undefined);
  await client.tap('swdVdo', 'list_item2_actionBtn');
  expect(replay).toHaveBeenCalledWith(int64.from(0));
  expect(await client.requestOf('swdVdo', 'tabs_tab2')).toEqual([14217, { type: 2 }]);
  backTo(view);
  await client.tap(view, 'topBtn');
  // Sent after the window has opened, because opening it asks for the top three and the server's
  // answer would replace these flags.
  await like(1, 0, 1);
  expect(client.texts('swdInfo', 'actionBtn')).toEqual(['赞 3', '赞 4', '赞 5']);
  expect(client.texts('swdInfo', 'detailLab')).toEqual(['军团：暂无', '军团：汉', '军团：汉汉']);
  await client.tap('swdInfo', 'item1_actionBtn');
  // The first place is already liked, so its button is disabled and sends nothing.
  expect(requests()).not.toHaveBeenCalledWith(14218, expect.anything());
  // A refused like must leave the count at 4.
  await client.hear(14218, { res: 0, msg: '', rank: top.top_rank_list[1]?.rank ?? 0 });
  expect(client.texts('swdInfo', 'item2_actionBtn')).toEqual(['赞 4']);
  const { index, rank, id } = top.top_rank_list[1] ?? {};
  await client.tap('swdInfo', 'item2_actionBtn');
  expect(requests()).toHaveBeenCalledWith(14218, { index, rank, id });
  // The accepted like raises the count from 4 to 5. As it was the last one open, the dot goes too.
  expect([client.texts('swdInfo', 'item2_actionBtn'), dots()]).toEqual([['赞 5'], []]);
  // On the server only the second place is liked, since the other two flags were set just in the
  // messages to the client.
  expect(player.request(14216).top_rank_list.map(({ is_thumb }) => is_thumb)).toEqual([0, 1, 0]);
});
