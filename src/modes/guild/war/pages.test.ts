/*
 * Plays through the screens of the guild war as a player would, with a test client that taps,
 * waits and reads what is shown. Requests made through `player` change the state on the server's
 * side, while `hear` and `hearChanged` hand the client a message directly, to bring about cases
 * that are hard to reach by play. Steps within a test build on each other, so moving one can
 * change what later ones expect.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { convertNumber } from '#framework/util/StringUtil';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { lastRequest } from '#test/support/asked';
import { figures } from '#test/support/figures';
import { pictureOf, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { backTo, isOpen } from '#test/support/windows';
import { totalOf } from '../guildRules';
import { GldWrCtrl } from './GldWrCtrl';

test("军团战排行: the boards have the own guild's line and the player's", async () => {
  const view = 'gldWrRank';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  client.command('开启跨服军团战');
  // Three attacks on different cities, so that the board has to show their sum. A line with the
  // last damage alone would not match `total`.
  const damages = [1, 2, 3].map((city_id) => player.request(18133, { city_id }).damage.dataNum);
  const total = convertNumber(totalOf(damages), 1);
  await client.tap(view, { path: 'tabs', text: '个人排名' });
  expect([client.texts(view, 'own_valueLab'), client.texts(view, 'valueTitle')]).toEqual([
    [`总伤害：${total}`],
    ['伤害'],
  ]);
  expect(client.texts(view, 'list')).toContain(total);
  await client.tap(view, { path: 'tabs', text: '军团排名' });
  const [name = '', note = '', damage = ''] = client.texts(view, 'own');
  // The own line has a prefix before the damage that the rows lack, so it is cut off first.
  // Joining the texts makes the test look for name, note and damage side by side, as they stand in
  // one row.
  expect(client.texts(view, 'list').join()).toContain([name, note, damage.replace('总伤害：', '')].join());
});

test('军团战: the map shows whose a city is, and its window the city that was tapped', async () => {
  const view = 'gldWrUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  // These parts belong to the cross-server war or need an open one, so none may show before the
  // command.
  expect(shown(view, 'btAwKf', 'gpNums', 'lbServers')).toEqual([]);
  client.command('开启跨服军团战');
  await client.show(view);
  const { guild_id, name } = player.request(18000);
  const own = { guild_id, guild_name: name };
  const { city_occupy } = player.request(18126);
  // Gives city 2 to the player's guild; for the other cities the spread of `false` adds nothing.
  // Only the client is told, so the next real answer to 18126 brings back the previous holder,
  // which the check after the wait relies on.
  await client.hearChanged(18126, {
    city_occupy: city_occupy.map((city) => ({ ...city, ...(city.city_id === 2 && own) })),
  });
  await client.hearChanged(18135, { my_zone_id: 1, zone_list: [{ zone_id: 3 }, { zone_id: 1 }] });
  // One of three tries is used, which leaves the 2 expected below.
  await client.hearChanged(18125, { challenge_times: 1 });
  expect(shown(view, 'btAwKf', 'gpNums')).toEqual(['btAwKf', 'gpNums']);
  await client.tap(view, 'btAwKf');
  expect(client.texts('rankRwUi')).toContain('暂无奖励');
  backTo(view);
  expect(await client.ways(view, 'btRank')).toEqual(['gldWrRank']);
  expect(client.texts(view, 'lbServers')).toEqual(['跨服参战：S3　S1（本服）']);
  expect(client.texts(view, 'lbNums')).toEqual(['挑战剩余次数：2']);
  const flag = (at: number) => pictureOf(view, `gpCity${at}_flag_flagImg`);
  // A held city shows the flag's two characters, its name and the holder's server. City 7 has no
  // holder, so its name stands alone.
  expect(client.texts(view, 'gpCity2')).toEqual(['汉\n室', '长安', 'S1']);
  expect(client.texts(view, 'gpCity7')).toEqual(['合肥']);
  expect([1, 2, 7].map((at) => pictureOf(view, `gpCity${at}_imgCity`))).toEqual(
    [3, 2, 1].map((kind) => `jt_pic_cheng${kind}`),
  );
  // The three cases of the flag picture: another guild's city, the own guild's, and one that
  // nobody holds.
  expect([flag(1), flag(2), flag(7)]).toEqual(['jt_pic_qi1', 'jt_pic_qi2', '']);
  // The map keeps asking for the cities, and so learns that another guild has taken the city.
  await client.wait(10_000, 1000);
  expect(flag(2)).toBe('jt_pic_qi1');
  await client.tap(view, 'gpCity2');
  figures();
  await client.show('gldWrCtInfo');
  expect(figures()).toEqual([405010]);
  const city = ['titleLabel', 'holderLab', 'triesLab', 'guardLab'].flatMap((part) => client.texts('gldWrCtInfo', part));
  expect(city).toEqual(['长安', '目前占领军团：S1.白马义从', '剩余可攻打次数：2', '长安守城将']);
  await client.hearChanged(18125, { challenge_times: 2 });
  expect(client.texts('gldWrCtInfo', 'triesLab')).toEqual(['剩余可攻打次数：1']);
  await client.hearChanged(18126, { city_occupy: city_occupy.map((each) => ({ ...each, ...own, zone_id: 4 })) });
  expect(client.texts('gldWrCtInfo', 'holderLab')).toEqual([`目前占领军团：S4.${name}`]);
  await client.tap('gldWrCtInfo', 'btFight');
  expect(client.texts('gldWrFight', 'titleLabel')).toEqual(['长安']);
  expect(client.texts('gldWrFight', 'rewards')).toEqual(['100', '2.0万', '5000']);
  expect(client.texts('gldWrFight', 'defenders')).toEqual(expect.arrayContaining(['西凉铁卫', '董卓', '公孙瓒']));
  // Each case meets one refusal of `chanllenge`. With 3 tries used none is left, though the player
  // joined in time. With 2 used one is left, so the check of the tries passes and the late joining
  // is what stops the attack.
  for (const [times, is_before, bar] of [
    [3, 1, '剩余挑战次数不足'],
    [2, 0, '需在挑战阶段前加入军团才能挑战'],
  ] as const) {
    await client.hearChanged(18125, { challenge_times: times });
    await client.hearChanged(18134, { is_before });
    await client.tap('gldWrFight', 'btFight');
    expect(client.texts()).toContain(bar);
  }
  await client.tap('gldWrFight', 'btClose');
  await client.tap('gldWrCtInfo', { path: 'board_tabs', text: '个人排名' });
  const { damage } = player.request(18133, { city_id: 2 });
  // Drops what the server has sent on its own, so the window can learn of the attack only by
  // asking again during the wait.
  player.inbox = [];
  await client.wait(5000, 1000);
  // This was the player's first attack on the city, so the total equals its damage.
  expect(client.texts('gldWrCtInfo', 'own_valueLab')).toEqual([`总伤害：${convertNumber(damage.dataNum, 1)}`]);
  player.request(18133, { city_id: 3 });
  player.inbox = [];
  await client.show(view);
  // The attack has won city 3 for the own guild. With the inbox emptied, the map must have asked
  // for the cities when it was shown.
  expect(flag(3)).toBe('jt_pic_qi2');
  // The player follows a link back to the map and chooses another city. Its window must not show the ranking of the
  // previous city.
  const ranked = () => client.texts('gldWrCtInfo', 'board_list').length > 0;
  await client.tap(view, 'gpCity2');
  await client.wait(1000);
  // Makes sure that there was a ranking to get rid of. Without it, the empty list at the end would
  // prove nothing.
  const wasRanked = ranked();
  GldWrCtrl.gInst().showFightUi();
  ViewMgr.gInst().followLink(() => GldWrCtrl.gInst().showMainUi());
  await client.wait(1000);
  // The argument is an index from 0, so this is the third city, not the one just shown. The check
  // follows without a wait, because a new ranking could arrive and fill the list again.
  GldWrCtrl.gInst().showCtInfo(2);
  expect([wasRanked, ranked(), isOpen('gldWrFight')]).toEqual([true, false, false]);
});

test("战利宝箱: the boxes are named after the guild's rank, and the opened ones show what was in them", async () => {
  const view = 'gldWrAward';
  const client = await TestClient.veteranAt(view);
  expect(shown(view, 'gpNull_modelGroup', 'lbTime')).toEqual(['gpNull_modelGroup']);
  await client.hearChanged(18125, { box_etime: NetMgr.gInst().getTime() + 3600 });
  const opened = { pos: 2, award_id: 10, role_id: 1, role_name: '甲' };
  await client.hearChanged(18131, { all_num: 3, type: 1 });
  expect(shown(view, 'gpNull')).toEqual([]);
  const titles: string[] = [];
  const closed: string[] = [];
  // The types 1 to 3 have titles of their own, while 4 and 9 share the last one. Type 9 has no
  // picture either, which gives the empty string.
  for (const type of [1, 2, 3, 4, 9]) {
    await client.hearChanged(18131, { all_num: 3, type, award_list: [opened] });
    titles.push(...client.texts(view, 'lbTitle'));
    closed.push(pictureOf(view, 'list_item1_boxImg'));
  }
  expect(closed).toEqual(['jt_pic_bx2', 'jt_pic_bx01', 'jt_pic_bx1', 'jt_pic_bx0', '']);
  expect(titles).toEqual(['冠军', '亚军', '季军', '激励', '激励'].map((rank) => `军团战${rank}宝箱`));
  const boxes = [1, 2, 3].map((at) => `list_item${at}_boxImg`);
  // Box 2 has been opened, so its closed picture is gone while 1 and 3 keep theirs.
  expect(shown(view, 'gpNull', ...boxes)).toEqual([boxes[0], boxes[2]]);
  expect([1, 2].map((at) => client.texts(view, `list_item${at}`))).toEqual([[], ['600', '甲']]);
  await client.tap(view, 'list_item3_boxImg');
  expect(lastRequest()).toEqual([18132, { pos: 3 }]);
  // `pos` and `role_name` come after the spread because they must replace those of `opened`. The
  // reply is added to the known boxes, so box 2 still has to show its first name.
  await client.hear(18132, { code: 1, msg: '', ...opened, pos: 3, role_name: '乙' });
  expect([2, 3].map((at) => client.texts(view, `list_item${at}`)[1])).toEqual(['甲', '乙']);
  // Some of the hour has already run down, so the minutes are fixed and the seconds are left open.
  expect(client.texts(view, 'lbTime').join()).toMatch(/^请在0?0:59:\d\d内领取宝箱$/);
});

test('军团战: each screen explains itself', async () => {
  const client = await TestClient.veteranAt('gldWrUi');
  client.command('开启跨服军团战');
  await client.show('gldWrUi');
  // The war is closed but starts in two seconds. The wait of three goes past that moment, and the
  // text must turn from the days of opening to the time that is left.
  await client.hearChanged(18125, { status: 0, challenge_stime: NetMgr.gInst().getTime() + 2 });
  expect(client.texts('gldWrUi', 'lbTime').join()).toContain('每周一、三、五开启');
  await client.wait(3000, 500);
  expect(client.texts('gldWrUi', 'lbTime').join()).toContain('挑战剩余时间：11:59');
  // Chooses a city first, since `gldWrCtInfo` in the loop shows the one chosen last.
  await client.tap('gldWrUi', 'gpCity1');
  const titles: (string | undefined)[] = [];
  for (const view of ['gldWrUi', 'gldWrCtInfo', 'gldWrAward'] as const) {
    await client.show(view);
    await client.tap(view, 'btHelp');
    titles.push(client.texts('eTDescUi')[0]);
  }
  expect(titles).toEqual(['一、开战时间', '攻打城池', '战利宝箱']);
  ViewMgr.gInst().closeAllView();
  // Replaces the real change of tab, so the test just records where closing the map leads. It must
  // be the guild's tab, because `openFrom` was told so.
  const turn = vi.spyOn(MainCtrl.gInst(), 'selectMainFunc').mockReturnValue(undefined);
  GldWrCtrl.gInst().openFrom('guild');
  await client.wait(1000);
  await client.tap('gldWrUi', 'btClose');
  expect(turn).toHaveBeenCalledWith(funcGroup.guild);
});
