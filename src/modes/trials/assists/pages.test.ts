/*
 * Runs the assist window through one scenario for each of two help types, against a test server
 * and with replies fed in by hand. Opening the window must ask for the lists with 14020. The
 * scripted lists then give each offer a different state, and the test reads back the texts and
 * visible parts. It goes on to cancel the picked hero, switch to the second tab, lend a hero, and
 * finally empty `public_list`.
 */
import { expect, test, vi } from 'vitest';
import { embattleHelpType } from '#formation/EmbattleConst';
import { int64 } from '#net/protocol';
import { HOUR } from '#server/core';
import { lastRequest, requests } from '#test/support/asked';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { ETCtrl } from '../endless/ETCtrl';

// The last column is the text expected beneath the lent hero; it is empty for the trial, where the
// line has no note.
test.each([
  ['the trial', embattleHelpType.emdless, '选中的武将可在布阵时上阵，每次一名', []],
  ['a road', embattleHelpType.singCamp, '今日还可请2名武将助战', ['每日0点收回']],
])('支援我的: for %s a hero can be picked that is neither used nor too strong', async (_, type, note, lentNote) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'eTHelpSys';
  requests().mockClear();
  ETCtrl.gInst().assists.opEThelpSysUi(type);
  await client.wait(1000);
  expect(lastRequest()).toEqual([14020, { type }]);
  // biome-ignore format: a record
  const hero = {
    base_id: 405020, career: 1, lev: 9, name: '吕布', realm: 1, stage: 1, star: 5, skin_id: 0, wake_lev: 0,
    dragon_vein_status: 0, soul_id: 0,
  };
  // biome-ignore format: a record
  const of = (id: number, role_name: string, fc: number, return_end_time = 0) => ({
    ...hero, id, role_id: int64.from(id), role_name, fc, return_end_time,
  });
  // `id` doubles as the role id, so cancelling 甲 must send 1. A `return_end_time` an hour ahead
  // gives 乙 the 回归 tag.
  const lists = {
    res: 1,
    msg: '',
    type,
    select_list: [of(1, '甲', 100)],
    friend_list: [of(2, '乙', 300, client.now + HOUR), of(3, '丙', 9e7)],
    public_list: [of(5, '戊', 12_345)],
    use_list: [of(4, '丁', 200)],
  };
  await client.hear(14020, lists);
  // Drops the level, name and power that the offers share. 战力过高 survives because the pattern needs
  // the colon after 战力.
  const offers = client.texts(view, 'offers').filter((text) => !/^9$|吕布|战力：/.test(text));
  expect(offers.join(' ').replaceAll('来自好友:', '')).toBe('乙 选择 回归 丁 已出战 甲 取消 丙 战力过高');
  expect([client.texts(view, 'countLab'), shown(view, 'red', 'noOffers')]).toEqual([[note], []]);
  for (const button of ['offers_pickBtn', 'offers_cancelBtn']) await tapInVain(client, view, button);
  const cancel = vi.spyOn(ETCtrl.gInst().assists, 'sd14023');
  await client.tap(view, 'offers_cancelBtn');
  expect(cancel).toHaveBeenLastCalledWith(int64.from(1));
  await client.hear(14020, lists);
  await client.hear(14023, { res: 1, msg: '', type, role_id: int64.from(1) });
  expect(client.texts(view, 'offers')).not.toContain('取消');
  await client.tap(view, { path: 'tabs', text: '我支援的' });
  expect(client.texts(view, 'lent')).toEqual(['9', '吕布', '战力：12345', ...lentNote]);
  expect([client.texts(view, 'titleLabel'), shown(view, 'emptyLab')]).toEqual([['我支援的'], []]);
  expect(client.texts(view, 'heroes')).toContain('神·关羽');
  await client.tap(view, 'heroes_lendBtn');
  // Asks the test server itself, since the lists heard so far were scripted and would not show
  // that the tap lent a hero.
  expect(player.request(14020, { type }).public_list).toHaveLength(1);
  await client.hear(14020, { ...lists, public_list: [] });
  expect(shown(view, 'lent', 'emptyLab', 'red')).toEqual(['emptyLab', 'red']);
});
