/*
 * Plays through the help screen with a test client: asking for fragments, claiming, aiding others,
 * reading the records and taking the final chest. The tests feed changed replies to the client
 * with hearChanged, or messages with hear, then read texts and pictures and compare the requests
 * sent. Steps build on the state left by earlier ones, so their order matters.
 */
import { expect, test, vi } from 'vitest';
import { int64, type ReplyRecord } from '#net/protocol';
import { DONE } from '#server/core';
import { requests } from '#test/support/asked';
import { dull } from '#test/support/looks';
import { pictureOf, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { backTo } from '#test/support/windows';
import { HELP_FRAGMENTS } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';

test('军团互助: a plea is for another fragment than the first, and says how far it is', async () => {
  const view = 'gdHpUi';
  const client = await TestClient.veteranAt(view);
  await client.tap(view, 'myItem1_add');
  // The second tap must move the mark from the first item, as one fragment can be chosen at a
  // time.
  for (const item of ['item1', 'item2']) await client.tap('gdHpSelUi', item);
  expect(shown('gdHpSelUi', 'item1_gouGroup', 'item2_gouGroup')).toEqual(['item2_gouGroup']);
  expect(pictures('gdHpSelUi', 'realmImg')).toEqual([1, 2, 3, 4].map((realm) => `sys_icon_zy${realm}`));
  await client.tap('gdHpSelUi', 'callBox');
  const request = vi.spyOn(GuildCtrl.gInst(), 'request');
  await client.tap('gdHpSelUi', 'okBtn');
  const plead = [18041, { pos: 1, base_id: HELP_FRAGMENTS[1] }];
  // Ticking callBox adds 18046 after the plea itself. The slice leaves out whatever the client
  // asks for afterwards.
  expect(request.mock.calls.slice(0, 2)).toEqual([plead, [18046]]);
  await client.tap(view, 'myItem2_add');
  // The second fragment was used for the first plea, so it is locked now. Tapping it selects
  // nothing, and the confirmation asks for a choice instead of sending a plea.
  expect(shown('gdHpSelUi', ...[1, 2, 3, 4].map((at) => `item${at}_imgLock`))).toEqual(['item2_imgLock']);
  await client.tap('gdHpSelUi', 'item2');
  await client.tap('gdHpSelUi', 'okBtn');
  expect(client.texts()).toContain('请选择需要援助的碎片');
  await client.tap('gdHpSelUi', 'closeBtn');

  const plea = { base_id: HELP_FRAGMENTS[1] ?? 0, max_count: 5 };
  // The first has 5 received and 2 claimed, which leaves 3 to claim. The second is claimed in
  // full, so its button and state text are gone.
  const my_list = [
    { ...plea, pos: 1, be_count: 5, reward_count: 2 },
    { ...plea, pos: 2, be_count: 5, reward_count: 5 },
  ];
  await client.hearChanged(18040, { my_list });
  const texts = [1, 2].map((pos) => client.texts(view, `myItem${pos}`));
  expect(texts).toEqual([
    ['5星蜀国随机碎片', '收到援助：5/5', '可领取:3', '领取'],
    ['5星蜀国随机碎片', '收到援助：5/5'],
  ]);
  expect(shown(view, 'myItem1_compImg', 'myItem2_compImg')).toEqual(['myItem2_compImg']);
  expect(client.texts(view, 'finalLab').join()).toContain('1/2');
  // Nothing is waiting at 2 received and 2 claimed, so the button stays in sight but dull.
  await client.hearChanged(18040, { my_list: [{ ...plea, pos: 1, be_count: 2, reward_count: 2 }] });
  expect([client.texts(view, 'myItem1_stateLab'), dull(view, 'myItem1_hpBtn')]).toEqual([
    ['等待援助'],
    ['myItem1_hpBtn'],
  ]);
  // 3 - pos swaps the places 1 and 2 while the list keeps its order. The claim must therefore
  // follow pos, not the index in the list.
  await client.hearChanged(18040, { my_list: my_list.map((own) => ({ ...own, pos: 3 - own.pos })) });
  await client.tap(view, 'myItem2_hpBtn');
  expect(request).toHaveBeenCalledWith(18043, { pos: 2 });
  backTo(view);
  await client.tap(view, 'tabs_tab2');
  // Returns the first aid button's caption and the line with the aids left. Free aids go first: 2
  // of 3 used leaves 1, and at 3 the VIP aids take over, where 2 of 3 used leaves 1 again.
  const aid = async (count: number, vip_count: number) => {
    await client.hearChanged(18040, { count, vip_count, max_vip_count: 3 });
    return [client.texts(view, 'list_aidBtn')[0], ...client.texts(view, 'countLab')];
  };
  expect([await aid(2, 0), await aid(3, 2), await aid(3, 3)]).toEqual([
    ['免费援助', '今日免费援助次数：1/3'],
    ['VIP援助', '今日VIP援助次数：1/3'],
    ['不可援助', '今日VIP援助次数：0/3'],
  ]);
  // Both requests have the same id and differ in pos, so the tap on the second row shows that pos
  // is sent too.
  const other = { ...plea, id: int64.from(7), name: '甲', be_count: 1, reward_count: 0 };
  await client.hearChanged(18040, { list: [1, 2].map((pos) => ({ ...other, pos })) });
  expect(client.texts(view, 'list_item2')).toEqual(['甲', '5星蜀国随机碎片', '1/5', '免费援助']);
  expect(new Set(pictures(view, 'list_realmImg'))).toEqual(new Set(['sys_icon_zy2']));
  await client.tap(view, 'list_item2_aidBtn');
  expect(request).toHaveBeenCalledWith(18042, { id: other.id, pos: 2 });
  // Somebody else has completed the request, so the client asks for the state again.
  expect(request).toHaveBeenLastCalledWith(18040);
  await client.hearChanged(18040, { list: [] });
  expect(client.texts(view, 'othersPage')[0]).toBe('暂时无人求助');
  await client.tap(view, 'tabs_tab3');
  const names = { role_name1: '甲', role_name2: '乙', vip_lev: 1, vip_lev2: 1 };
  // The two values of opera_type give the two directions: the player helped, then the player was
  // helped.
  await client.hear(18047, {
    my_list: [1, 2].map((opera_type) => ({ ...names, time: 0, opera_type, base_id: plea.base_id, num: 1 })),
    other_list: [{ ...names, time: 0, opera_type: 1, base_id: plea.base_id, num: 2 }],
  });
  // The bracketed times are cut out, so the comparison does not depend on how a time is written.
  expect(
    client
      .texts(view, 'records')
      .join()
      .replace(/\[.*?\]/g, ''),
  ).toBe(
    '我的记录,您援助了  甲 5星蜀国随机碎片*1\n甲  援助了您 5星蜀国随机碎片*1,同袍的记录,甲  援助了  乙 5星蜀国随机碎片*2',
  );

  const pages = () => shown(view, 'ownPage', 'othersPage', 'recordsPage');
  for (const [place, page] of [
    ['guildHelp', 'ownPage'],
    ['guildHelpOthers', 'othersPage'],
  ] as const) {
    await client.visit(place);
    expect(pages()).toEqual([page]);
  }
});

test('军团互助: the chest shows what is in it, until both pleas have been filled', async () => {
  const view = 'gdHpUi';
  const client = await TestClient.veteranAt(view);
  // Received and claimed are equal, so no fragment is left to claim and the chest alone can call
  // for attention.
  const pleas = (...counts: number[]) =>
    counts.map((count, index) => ({
      pos: index + 1,
      base_id: HELP_FRAGMENTS[index] ?? 0,
      be_count: count,
      reward_count: count,
      max_count: 5,
    }));
  // Tapping the chest either opens the preview or claims. The windows are closed again afterwards,
  // so that the next call starts from the same view.
  const chest = async (changes: Partial<ReplyRecord<18040>>) => {
    await client.hearChanged(18040, changes);
    const picture = pictureOf(view, 'chestImg');
    await client.tap(view, 'chestBtn');
    const isPreview = client.texts('comAwardPreUi').includes('求援最终奖励');
    backTo(view);
    return [picture, isPreview];
  };
  // At 5 and 4 the tap shows the preview; at 5 and 5 it sends 18044 instead. Once the reward is
  // taken the picture changes and the tap is a preview again.
  expect(await chest({ my_list: pleas(5, 4) })).toEqual(['jt_icon_baoxiang1', true]);
  expect(await chest({ my_list: pleas(5, 5) })).toEqual(['jt_icon_baoxiang1', false]);
  expect(requests()).toHaveBeenCalledWith(18044);
  expect(await chest({ my_list: pleas(5, 5), is_final_reward: 1 })).toEqual(['jt_icon_baoxiang2', true]);
  expect(shown(view, 'tabs_tab1_redDot', 'tabs_tab2_redDot')).toEqual(['tabs_tab2_redDot']);
  for (const count of [4, 5]) {
    await client.hearChanged(18040, { my_list: pleas(5, count) });
    await client.tap(view, 'callBtn');
    expect(client.texts().includes('两项求助都已完成')).toBe(count === 5);
  }
  // Success makes the client ask for the state again, so the counts put in above give way to the
  // server's answer.
  await client.hear(18044, DONE);
  expect(client.texts(view, 'finalLab').join()).toContain('0/2');
  // Without this, an earlier 18040 would satisfy the check below.
  requests().mockClear();
  await client.hear(18045, { time: 0 });
  expect(requests()).toHaveBeenCalledWith(18040);
  await client.hearChanged(18040, { my_list: [] });
  await client.tap(view, 'myItem2_add');
  await client.tap('gdHpSelUi', 'item3');
  requests().mockClear();
  await client.tap('gdHpSelUi', 'okBtn');
  const plead = [18041, { pos: 2, base_id: HELP_FRAGMENTS[2] }];
  // The box for calling was not ticked this time, so no 18046 goes with the plea. Requests for the
  // state are filtered out.
  expect(requests().mock.calls.filter(([id]) => id !== 18040)).toEqual([plead]);
});
