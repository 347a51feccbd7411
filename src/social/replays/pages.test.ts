/*
 * Drives the replay hall and the windows it opens through a `TestClient`, then compares texts,
 * pictures and requests with what the player should get. The sharing and collecting tests work on
 * records that the `TestServer` itself supplies. The other two feed in hand-made data, through
 * `opRslt` or `hear`, so that exact values can be checked. Widgets are found by path, and a path
 * without an item number can match several rows.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import type { FightRecord } from '#fight/record';
import { ViewMgr } from '#framework';
import { EActType } from '#hub/city/NCityConst';
import { verdictPicture } from '#kit/replay/Versus';
import { lookType } from '#looks/lookIds';
import { int64 } from '#net/protocol';
import { requests } from '#test/support/asked';
import { hasSideDot } from '#test/support/city';
import { findAll, textsIn } from '#test/support/page/find';
import { count, icons, isShown, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { Image } from '#ui';
import { ChatChannel } from '../chat/MsgEumn';
import { EOpClct } from './VdoConst';
import { VdoCtrl } from './VdoCtrl';

const HALL = 'vdoMainUi';

test('录像馆: a record is shared in the chosen channel', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  // The first row is shared twice, so the record ids expected below are first, second, first: one
  // record may go to more than one channel.
  for (const [row, button] of [
    ['item1', 'worldBtn'],
    ['item2', 'guildBtn'],
    ['item1', 'crossBtn'],
  ] as const) {
    await client.show(HALL);
    await client.tap(HALL, `${row}_shareBtn`);
    await client.tap('vdoChat', button);
    await client.wait(11_000, 1000);
  }
  // Keeping just the messages with the player's own role id stops other speakers from disturbing
  // the order.
  const said = player.request(10413).arr1.filter(({ rid }) => rid.dataNum === player.role.rid);
  expect(said.map(({ channel }) => channel)).toEqual([ChatChannel.World, ChatChannel.Guild, ChatChannel.MixWorld]);
  const [first, second] = player.request(14040, { id: 101 }).record_list.map(({ record_id }) => record_id.dataStr);
  // A shared message is a comma-separated text whose third field is the record's id.
  expect(said.map(({ msg }) => msg.split(',')[2])).toEqual([first, second, first]);
});

test('个人收藏: of two records the one that is tapped goes', async () => {
  const SHELF = 'vdoClctUi';
  const server = new TestServer();
  const player = server.enter('tester', '设等级 60');
  // The records are collected by plain requests before any window opens, so the test depends only
  // on the tap that removes one.
  for (const { record_id } of player.request(14040, { id: 101 }).record_list.slice(0, 2))
    player.send(14042, { id: 101, type: EOpClct.add, record_id });
  // This must reach the player whose two records were stored above, or the count after the removal
  // would not be 1.
  const client = new TestClient(server.enter());
  await client.show(HALL);
  await client.tap(HALL, 'collectionBtn');
  // The rows have a `titleLabel` too, so the path matches several; the window's own title is the
  // last match.
  expect(client.texts(SHELF, 'titleLabel').at(-1)).toBe('个人收藏');
  // Taken before the tap: once the second row is gone, the texts of the first must be all that is
  // left.
  const kept = client.texts(SHELF, 'records_item1_versus');
  await client.tap(SHELF, 'item2_uncollectBtn');
  expect(client.texts(SHELF, 'numLabel')).toEqual(['收藏数:1/30']);
  expect(client.texts(SHELF, 'records_versus')).toEqual(kept);
});

test('战斗结果: a replay names its winner', async () => {
  const client = new TestClient(new TestServer().enter());
  const heads = ['关羽', '吕布'].map(heroId);
  const sides = ['甲', '乙'].map((name, side) => ({ name, looks: [{ key: lookType.head, val: heads[side] }] }));
  for (const [result, winner] of [
    [1, '甲'],
    [2, '乙'],
  ] as const) {
    // Closes the popup of the previous pass, so that the searches below cannot find its pictures.
    ViewMgr.gInst().closeAllView();
    VdoCtrl.gInst().opRslt({ result, role_list: sides } as unknown as FightRecord);
    await client.wait(500);
    // Starts from the winning picture and reads the name in the same column, which proves that the
    // two belong together. Checking the names alone would pass with the verdicts swapped.
    const won = findAll({ scope: 'vdoRslt', path: 'resultImg' }).find(
      (object) => object instanceof Image && object.source === verdictPicture(true),
    );
    expect(textsIn(won!.parent!)).toEqual([winner]);
    expect(icons('vdoRslt', 'head_iconImg')).toEqual(heads.map((head) => `hero/${head}`));
  }
});

test('录像馆: a record says who fought how, and is liked once, and not by its fighters', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.show(HALL);
  await client.tap(HALL, { path: 'tabList', text: '跨服段位' });
  // Nearly every value depends on `side`, so a mix-up of left and right shows: hero levels 61 and
  // 62, ranks 0 and 8, divisions 2 and 3.
  const fighters = ['甲', '乙'].map((name_1, side) => ({
    role_id_1: 900 + side,
    name_1,
    zone_id_1: 3 + side,
    lev_1: 160,
    fc_1: 1000 + side,
    rank_1: 8 * side,
    dan: 2 + side,
    hero_list_1: [{ pos: 2 + side, base_id: heroId('赵云'), star: 5, lev: 61 + side, wake_lev: 0 }],
    ga_list_1: [{ pos: 1 + side, base_id: Item.xuanyuanSword, star: 1, change_status: side }],
  }));
  const record = {
    record_id: 1,
    type: 6,
    combat_type: 2,
    time: 1767585600,
    round_now: 4,
    max_round: 15,
    result: 2,
    play_num: 5,
    share_num: 6,
    like_num: 7,
    had_liked: 0,
    had_stored: 1,
    fighter_list: fighters,
  };
  const ownId = client.player.role.rid;
  // biome-ignore format: a table
  for (const [change, category, ...marks] of [
    [{}, '跨服段位-王者赛', 1, '已收藏'],
    [{ combat_type: 1, had_liked: 1 }, '跨服段位-常规赛', 0, '已收藏'],
    [{ type: 3, had_stored: 0, fighter_list: fighters.map((each) => ({ ...each, rank_1: 4 })) }, '群雄逐鹿-半决赛', 1, '收藏'],
    [{ type: 2, own: true }, '擂台', 0, '已收藏'],
  ] as const) {
    // Giving both fighters the player's id makes the record the player's own, so the row must show
    // no red dot although `had_liked` is 0.
    const fighter_list = 'own' in change ? fighters.map((each) => ({ ...each, role_id_1: ownId })) : fighters;
    // `change` is spread last, so its `fighter_list` wins over the one built above. The id stays
    // 601 whatever the record's type, as the open page would ignore a list of another category.
    await client.hear(14040, { res: 1, msg: '', id: 601, record_list: [{ ...record, fighter_list, ...change }] });
    const [title, ...texts] = client.texts(HALL, 'records_item1');
    // The texts of a row end with the play count, the visible one of the two collect captions, the
    // share count and the like count; hence index -3.
    expect([title, count(HALL, 'likeRed'), texts.at(-3)]).toEqual([category, ...marks]);
    expect(texts.slice(1, 7)).toEqual(['甲[S3]', '160级 战力:1000', '61', '[S4]乙', '160级 战力:1001', '62']);
    expect([texts.at(-4), ...texts.slice(-2)]).toEqual(['播放 5', '分享 6', '点赞 7']);
    // `result` is 2, so the left side has lost and the right side has won.
    expect(pictures(HALL, 'resultImg')).toEqual([verdictPicture(false), verdictPicture(true)]);
    // The semi-final is left out because its rank field holds the round and the rank line is
    // hidden there.
    if (category !== '群雄逐鹿-半决赛') expect(client.texts(HALL, 'rankGroup')).toEqual(['未上榜', '排名:8']);
    expect(client.texts(HALL, 'noteLabel')[0]).toMatch(/^4\/15回合/);
    expect(pictures(HALL, 'imgGrad')).toEqual(category.startsWith('跨服段位') ? ['kf_artf_dws1', 'kf_artf_dws2'] : []);
    // Hero positions count from 1: position 2 on the left fills `item2`, position 3 on the right
    // fills `item3`.
    expect(['leftSide_item2', 'rightSide_item3'].flatMap((part) => client.texts(HALL, part))).toEqual(['61', '62']);
  }
  // Both sides carry the same artifact, but the right one has `change_status` 1, which selects the
  // icon with the next number.
  const artifacts = ['leftStanding_buff1_icon', 'rightStanding_buff2_icon'];
  expect(artifacts.flatMap((part) => icons(HALL, part))).toEqual([
    `item/${Item.xuanyuanSword}`,
    `item/${Item.xuanyuanSword + 1}`,
  ]);
  // One record is collected and the other is not, so each of the two collect buttons is visible in
  // just one row.
  const others = [record, { ...record, record_id: 2, had_stored: 0 }];
  await client.hear(14040, { res: 1, msg: '', id: 601, record_list: others });
  for (const [button, ...request] of [
    ['uncollectBtn', 14042, { id: 601, type: EOpClct.cancel, record_id: int64.from(1) }],
    ['item2_collectBtn', 14042, { id: 601, type: EOpClct.add, record_id: int64.from(2) }],
    ['item2_likeBtn', 14041, { id: 601, record_id: int64.from(2) }],
    ['item2_playBtn', 14044, { id: 601, record_id: int64.from(2) }],
  ] as const) {
    await client.tap(HALL, button);
    expect(requests(), button).toHaveBeenLastCalledWith(...request);
  }
  // The failed reply, `res` 0, has to come first: it must leave 7 in place, and after the
  // successful one the count would already be 8.
  const likes = [0, 1].map((res) => {
    client.act((self) => self.send(14041, { res, msg: '', id: 601, record_id: 2, new_like_num: 8 }));
    return client.texts(HALL, 'likeLabel');
  });
  expect(likes).toEqual([
    ['点赞 7', '点赞 7'],
    ['点赞 7', '点赞 8'],
  ]);
  await client.hear(14040, { res: 1, msg: '', id: 601, record_list: [record] });
  const seen = [isShown(HALL, 'likeRed')];
  // With no likes left the dot must go from the row and from the city's side button alike.
  await client.hear(14046, { res: 1, msg: '', like_num: 0 });
  expect([...seen, isShown(HALL, 'likeRed'), hasSideDot(EActType.video)]).toEqual([true, false, false]);
  // A list that arrives after the player has left its category is not shown.
  await client.hear(14040, { res: 1, msg: '', id: 101, record_list: [] });
  expect([...client.texts(HALL, 'sortBtn'), client.texts(HALL, 'records_item1')[0]]).toEqual([
    '跨服段位',
    '跨服段位-王者赛',
  ]);
});
