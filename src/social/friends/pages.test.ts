import { expect, test } from 'vitest';
import { RoleCtrl } from '#framework';
import { giftsToday, relations } from '#server/social/relations';
import { loseNextRequest, requests } from '#test/support/asked';
import { areGrey } from '#test/support/looks';
import { isShown, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import { friendType, GET_VIGOR_MAX_NUM } from './FriendConst';
import { FriendCtrl } from './FriendCtrl';

const FRIENDS = 'friendSystemUi';

test('好友: who is here comes first, then those who have left last', async () => {
  const player = new TestServer().enter('veteran');
  // Two gifts wait, and one more can be taken today.
  player.act((self) => {
    relations.of(self).gifts = relations.of(self).friends.slice(0, 2);
    giftsToday.of(self).taken = Array.from({ length: GET_VIGOR_MAX_NUM - 1 }, (_, index) => index);
  });
  const client = new TestClient(player);
  await client.show(FRIENDS);
  expect(client.texts('onlineLabel', FRIENDS)).toEqual(['在线', '离线1小时', '离线1小时', '离线2小时', '离线3小时']);
  expect(isShown(FRIENDS, 'loveRed')).toBe(true);
  await client.tap('list_item4_getBtn', FRIENDS);
  await client.tap('list_item3_giveBtn', FRIENDS);
  expect(isShown(FRIENDS, 'loveRed')).toBe(false);
  const [given] = FriendCtrl.gInst().friends;
  await client.hear(11812, { res: 0, code: 1180005, ids: [{ id: given!.id }], energy_give_count: 1 });
  const greyRows = (button: string) => [1, 2, 3, 4].filter((row) => areGrey(FRIENDS, `list_item${row}_${button}`)[0]);
  expect([greyRows('getBtn'), greyRows('giveBtn')]).toEqual([[4], [3]]);
  const [, second] = FriendCtrl.gInst().friends;
  await client.hear(11802, { type: friendType.update, attrs: [{ ...second!, online: 1 }] });
  expect(client.texts('onlineLabel', FRIENDS).slice(0, 3)).toEqual(['在线', '在线', '离线1小时']);
});

test('好友, 玩家信息: a card offers what fits how its player stands to one, and each row says who it is', async () => {
  const [CARD, CHAT] = ['roleInfoUi', 'chatMainUi'] as const;
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const openTab = (tab: string) => client.tap({ path: 'tabList', text: tab }, FRIENDS);
  await client.show(FRIENDS);
  const row = client.texts('list_item2', FRIENDS);
  const { name, guild, fc, lev } = player.request(11801).list.find((friend) => friend.name === row[1])!;
  expect(row).toEqual([`${lev}`, name, `军团：${guild}`, `战力：${fc}`, '离线1小时', '赠送', '私聊']);
  expect(client.texts('list_item1_guildLabel', FRIENDS)).toEqual(['军团：无']);
  expect(isShown(FRIENDS, 'loveRed')).toBe(false);

  const power = client.texts('list_item1_fightLabel', FRIENDS);
  const offers = async () => {
    await client.tap('list_item1_head', FRIENDS);
    return client.texts('btnGroup', CARD);
  };
  expect(await offers()).toEqual(['举报', '加黑名单', '删除好友', '切磋']);
  expect(client.texts('fightLabel', CARD)).toEqual(power);
  const details = ['window_head', 'guildLabel', 'danLabel', 'lineUpLabel', 'artifactGroup'];
  expect(details.map((part) => client.texts(part, CARD).slice(0, 2).join())).toEqual([
    ...['155', '军团：暂无', '段位：翡翠领军II', '战斗阵容', '神器,76'],
  ]);
  await client.tap('blockBtn', CARD);
  await client.tap({ text: '确定' }, 'aletNormalUi');
  await openTab('黑名单');
  expect(client.texts('emptyGroup', FRIENDS)).toEqual([]);
  const [other] = FriendCtrl.gInst().friends;
  await client.hear(11802, { type: friendType.add, attrs: [{ ...other!, type: 1 }] });
  loseNextRequest();
  await client.tap('list_item2_removeBtn', FRIENDS);
  expect(requests()).toHaveBeenLastCalledWith(11807, expect.objectContaining({ id: other!.id }));
  FriendCtrl.gInst().send11801Msg();
  await client.wait(300);
  expect(await offers()).toEqual(['举报', '黑名单', '加好友', '切磋']);
  await client.tap('unblockBtn', CARD);
  expect(client.texts('numLabel', FRIENDS)).toEqual(['黑名单数：0']);
  await openTab('添加好友');
  expect(await offers()).toEqual(['举报', '加黑名单', '加好友', '切磋']);
  await client.tap('addBtn', CARD);
  backTo(FRIENDS);
  await client.tap('list_item3_applyBtn', FRIENDS);
  const refused = FriendCtrl.gInst().m_tuijian_list[1]!;
  await client.hear(11804, { res: 0, code: 1180005, id: refused.id });
  const applied = () => [1, 2, 3].map((row) => client.texts(`list_item${row}`, FRIENDS).includes('已申请'));
  expect(applied()).toEqual([true, false, true]);
  await client.tap('refreshBtn', FRIENDS);
  expect(applied()).toEqual([false, false, false]);
  await openTab('申请列表');
  const [, second] = client.texts('list_playerName', FRIENDS);
  const applicant = player.request(11811).friend_request.find((each) => each.name === second)!;
  await client.tap('list_item2_refuseBtn', FRIENDS);
  expect(client.texts('list_playerName', FRIENDS)).toHaveLength(2);
  expect(client.texts('', FRIENDS)).not.toContain(second);
  const [waiting] = client.texts('list_playerName', FRIENDS);
  await client.tap('list_item2_agreeBtn', FRIENDS);
  expect(client.texts('list_playerName', FRIENDS)).toEqual([waiting]);
  await client.tap('refuseAllBtn', FRIENDS);
  expect(client.redTabs(FRIENDS)).toEqual([]);
  await client.hear(11809, applicant);
  expect([client.redTabs(FRIENDS), client.texts('list_playerName', FRIENDS)]).toEqual([['申请列表'], [second]]);

  await openTab('好友');
  await client.tap({ text: '删除好友' }, FRIENDS);
  expect(client.texts('list_item1', FRIENDS).slice(-2)).toEqual(['离线16分钟', '删除']);
  const [doomed = ''] = client.texts('list_item3_playerName', FRIENDS);
  await client.tap('list_item3_deleteBtn', FRIENDS);
  expect(client.texts('', 'aletNormalUi').join()).toContain(`与${doomed}断交`);
  await client.tap({ text: '取消' }, 'aletNormalUi');
  await client.tap({ text: '取消删除' }, FRIENDS);
  await client.tap({ text: '删除好友' }, FRIENDS);
  await openTab('黑名单');
  await openTab('好友');
  expect(client.texts('list_item1', FRIENDS).at(-1)).toBe('私聊');
  const [, left, third] = client.texts('list_playerName', FRIENDS);
  await client.tap('list_item2_head', FRIENDS);
  await client.tap('deleteBtn', CARD);
  expect(client.texts('', 'aletNormalUi')).toContain('删除好友');
  await client.tap({ text: '确定' }, 'aletNormalUi');
  expect(client.texts('list_playerName', FRIENDS)).not.toContain(left);
  await client.tap('list_item2_chatBtn', FRIENDS);
  expect(client.texts('partnerList_nameLabel', CHAT)).toEqual([third]);
  await client.show(FRIENDS);
  await client.tap('list_item3_chatBtn', FRIENDS);
  expect(pictures(CHAT, 'partnerList_normalBgImg')).toEqual(['ui_card_dim', 'ui_card_lit']);

  // Across the servers there are no friends.
  await client.tap({ path: 'tabList', text: '跨服' }, CHAT);
  await client.tap('messages_head', CHAT);
  expect(client.texts('btnGroup', CARD)).toEqual(['举报', '切磋']);
  const [stranger] = client.texts('nameLabel', CARD);
  const [friend] = FriendCtrl.gInst().friends;
  RoleCtrl.gInst().Send12064(friend!.id);
  await client.wait(500);
  await client.tap('reportBtn', CARD);
  expect([client.texts('targetTxt', 'roleInformUi'), stranger]).toEqual([
    [friend!.name],
    expect.not.stringMatching(friend!.name),
  ]);
  // Whoever was fought last comes back.
  for (const { id } of FriendCtrl.gInst().friends.slice(0, 2)) {
    loseNextRequest();
    FriendCtrl.gInst().send14030Msg(id);
  }
  FriendCtrl.gInst().qieCuoEndHandler();
  expect(requests()).toHaveBeenLastCalledWith(12064, { role_id: FriendCtrl.gInst().friends[1]?.id, type: 1 });
});
