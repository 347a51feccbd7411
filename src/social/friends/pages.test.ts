/*
 * Drives the friends window through a test client and server, and checks what the player sees
 * after taps, replies and pushes. Taps lead to requests through FriendCtrl, while client.hear
 * delivers a message that the test itself has composed, such as a refusal. Within a test the steps
 * share one session: later rows and names depend on who was blocked, deleted or accepted before,
 * so the steps cannot be reordered freely.
 */
import { expect, test } from 'vitest';
import { RoleCtrl, ViewMgr } from '#framework';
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
  // Two gifts wait, but today the player can take only one more.
  player.act((self) => {
    relations.of(self).gifts = relations.of(self).friends.slice(0, 2);
    // With 99 gifts taken, takeableGifts has room for 100 - 99 = 1 of the two that wait.
    giftsToday.of(self).taken = Array.from({ length: GET_VIGOR_MAX_NUM - 1 }, (_, index) => index);
  });
  const client = new TestClient(player);
  await client.show(FRIENDS);
  // This order comes from keepFriends, which puts those online first and sorts the others by
  // falling online_time.
  expect(client.texts(FRIENDS, 'onlineLabel')).toEqual(['在线', '离线1小时', '离线1小时', '离线2小时', '离线3小时']);
  expect(isShown(FRIENDS, 'loveRed')).toBe(true);
  await client.tap(FRIENDS, 'list_item4_getBtn');
  await client.tap(FRIENDS, 'list_item3_giveBtn');
  // One gift still waits, but the count has reached 100, so the room is 0 and no gift is takeable.
  expect(isShown(FRIENDS, 'loveRed')).toBe(false);
  const [given] = FriendCtrl.gInst().friends;
  // A refusal that still names a friend. Row 1 must not turn grey below, since only accepted
  // replies may change a friend's gift status.
  await client.hear(11812, { res: 0, code: 1180005, ids: [{ id: given!.id }], energy_give_count: 1 });
  const greyRows = (button: string) => [1, 2, 3, 4].filter((row) => areGrey(FRIENDS, `list_item${row}_${button}`)[0]);
  expect([greyRows('getBtn'), greyRows('giveBtn')]).toEqual([[4], [3]]);
  const [, second] = FriendCtrl.gInst().friends;
  // An update swaps the entry in place, without sorting the list again.
  await client.hear(11802, { type: friendType.update, attrs: [{ ...second!, online: 1 }] });
  expect(client.texts(FRIENDS, 'onlineLabel').slice(0, 3)).toEqual(['在线', '在线', '离线1小时']);
});

test('好友, 玩家信息: a card offers what fits how its player stands to one, and each row says who it is', async () => {
  const [CARD, CHAT] = ['roleInfoUi', 'chatMainUi'] as const;
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const openTab = (tab: string) => client.tap(FRIENDS, { path: 'tabList', text: tab });
  await client.show(FRIENDS);
  const row = client.texts(FRIENDS, 'list_item2');
  // Looks the friend up by name, because the client sorts the list and its row numbers need not
  // match the server's order.
  const { name, guild, fc, lev } = player.request(11801).list.find((friend) => friend.name === row[1])!;
  expect(row).toEqual([`${lev}`, name, `军团：${guild}`, `战力：${fc}`, '离线1小时', '赠送', '私聊']);
  expect(client.texts(FRIENDS, 'list_item1_guildLabel')).toEqual(['军团：无']);
  expect(isShown(FRIENDS, 'loveRed')).toBe(false);

  const power = client.texts(FRIENDS, 'list_item1_fightLabel');
  // Opens the card of the first row in whichever tab is showing and returns its button texts. The
  // card stays open, so the steps after a call can tap its buttons.
  const offers = async () => {
    await client.tap(FRIENDS, 'list_item1_head');
    return client.texts(CARD, 'btnGroup');
  };
  expect(await offers()).toEqual(['举报', '加黑名单', '删除好友', '切磋']);
  expect(client.texts(CARD, 'fightLabel')).toEqual(power);
  const details = ['window_head', 'guildLabel', 'danLabel', 'lineUpLabel', 'artifactGroup'];
  expect(details.map((part) => client.texts(CARD, part).slice(0, 2).join())).toEqual([
    ...['155', '军团：暂无', '段位：翡翠领军II', '战斗阵容', '神器,76'],
  ]);
  await client.tap(CARD, 'blockBtn');
  await client.tap('aletNormalUi', { text: '确定' });
  await openTab('黑名单');
  expect(client.texts(FRIENDS, 'emptyGroup')).toEqual([]);
  const [other] = FriendCtrl.gInst().friends;
  // Turns a friend into a blocked player on the client alone. The add branch drops the held entry
  // and pushes the new one to the end, which makes it row 2 of the black list.
  await client.hear(11802, { type: friendType.add, attrs: [{ ...other!, type: 1 }] });
  loseNextRequest();
  await client.tap(FRIENDS, 'list_item2_removeBtn');
  expect(requests()).toHaveBeenLastCalledWith(11807, expect.objectContaining({ id: other!.id }));
  // Fetches the server's list again, which replaces the pushed entry. Without this the count after
  // unblocking would not be 0.
  FriendCtrl.gInst().send11801Msg();
  await client.wait(300);
  expect(await offers()).toEqual(['举报', '黑名单', '加好友', '切磋']);
  await client.tap(CARD, 'unblockBtn');
  expect(client.texts(FRIENDS, 'numLabel')).toEqual(['黑名单数：0']);
  await openTab('添加好友');
  expect(await offers()).toEqual(['举报', '加黑名单', '加好友', '切磋']);
  await client.tap(CARD, 'addBtn');
  backTo(FRIENDS);
  await client.tap(FRIENDS, 'list_item3_applyBtn');
  const refused = FriendCtrl.gInst().m_tuijian_list[1]!;
  await client.hear(11804, { res: 0, code: 1180005, id: refused.id });
  const applied = () => [1, 2, 3].map((row) => client.texts(FRIENDS, `list_item${row}`).includes('已申请'));
  // Row 2 stays unmarked because a reply whose res is not 1 shows an error and returns before any
  // candidate gets its ysq.
  expect(applied()).toEqual([true, false, true]);
  await client.tap(FRIENDS, 'refreshBtn');
  expect(applied()).toEqual([false, false, false]);
  // The player that a search has found stays in the list, after a reconnect and after looking at another tab.
  const wanted = FriendCtrl.gInst().m_tuijian_list[2]!.name;
  client.type(FRIENDS, 'nameInput', wanted);
  await client.tap(FRIENDS, 'searchBtn');
  ViewMgr.gInst().renew(ViewMgr.gInst().systemViews);
  await client.wait(500);
  expect(client.texts(FRIENDS, 'list_playerName')).toEqual([wanted]);
  // Leaves the tab and returns to it, so that the page has to show the found player again.
  for (const tab of ['申请列表', '添加好友']) await openTab(tab);
  expect(client.texts(FRIENDS, 'list_playerName')).toEqual([wanted]);
  await openTab('申请列表');
  const [, second] = client.texts(FRIENDS, 'list_playerName');
  // Must be read before the refusal below, since the same application is pushed again later on.
  const applicant = player.request(11811).friend_request.find((each) => each.name === second)!;
  await client.tap(FRIENDS, 'list_item2_refuseBtn');
  expect(client.texts(FRIENDS, 'list_playerName')).toHaveLength(2);
  expect(client.texts(FRIENDS)).not.toContain(second);
  const [waiting] = client.texts(FRIENDS, 'list_playerName');
  await client.tap(FRIENDS, 'list_item2_agreeBtn');
  // Of three applications one was refused and one accepted, so just the first is left.
  expect(client.texts(FRIENDS, 'list_playerName')).toEqual([waiting]);
  await client.tap(FRIENDS, 'refuseAllBtn');
  expect(client.redTabs(FRIENDS)).toEqual([]);
  await client.hear(11809, applicant);
  // The pushed application is the sole one after refusing all, and it brings the red mark back.
  expect([client.redTabs(FRIENDS), client.texts(FRIENDS, 'list_playerName')]).toEqual([['申请列表'], [second]]);

  await openTab('好友');
  await client.tap(FRIENDS, { text: '删除好友' });
  expect(client.texts(FRIENDS, 'list_item1').slice(-2)).toEqual(['离线16分钟', '删除']);
  const [doomed = ''] = client.texts(FRIENDS, 'list_item3_playerName');
  await client.tap(FRIENDS, 'list_item3_deleteBtn');
  expect(client.texts('aletNormalUi').join()).toContain(`与${doomed}断交`);
  await client.tap('aletNormalUi', { text: '取消' });
  await client.tap(FRIENDS, { text: '取消删除' });
  await client.tap(FRIENDS, { text: '删除好友' });
  await openTab('黑名单');
  await openTab('好友');
  // Leaving the tab has ended the delete mode, so the row ends with the chat button again.
  expect(client.texts(FRIENDS, 'list_item1').at(-1)).toBe('私聊');
  // Read before the deletion: once the second friend is gone, the third moves up to row 2.
  const [, left, third] = client.texts(FRIENDS, 'list_playerName');
  await client.tap(FRIENDS, 'list_item2_head');
  await client.tap(CARD, 'deleteBtn');
  expect(client.texts('aletNormalUi')).toContain('删除好友');
  await client.tap('aletNormalUi', { text: '确定' });
  expect(client.texts(FRIENDS, 'list_playerName')).not.toContain(left);
  await client.tap(FRIENDS, 'list_item2_chatBtn');
  expect(client.texts(CHAT, 'partnerList_nameLabel')).toEqual([third]);
  await client.show(FRIENDS);
  await client.tap(FRIENDS, 'list_item3_chatBtn');
  // The newly opened thread is the selected one, so the earlier partner's row turns dim.
  expect(pictures(CHAT, 'partnerList_normalBgImg')).toEqual(['ui_card_dim', 'ui_card_lit']);

  // Players of other servers cannot become friends.
  await client.tap(CHAT, { path: 'tabList', text: '跨服' });
  await client.tap(CHAT, 'messages_head');
  expect(client.texts(CARD, 'btnGroup')).toEqual(['举报', '切磋']);
  const [stranger] = client.texts(CARD, 'nameLabel');
  const [friend] = FriendCtrl.gInst().friends;
  // Requests a friend's card while the stranger's is open. The report must then name the friend,
  // and the last check makes sure that the two names differ.
  RoleCtrl.gInst().Send12064(friend!.id);
  await client.wait(500);
  await client.tap(CARD, 'reportBtn');
  expect([client.texts('roleInformUi', 'targetTxt'), stranger]).toEqual([
    [friend!.name],
    expect.not.stringMatching(friend!.name),
  ]);
  // After a spar the last opponent's card opens again.
  for (const { id } of FriendCtrl.gInst().friends.slice(0, 2)) {
    loseNextRequest();
    // The opponent is stored as soon as the request is sent, without waiting for a reply, so the
    // second friend overwrites the first.
    FriendCtrl.gInst().send14030Msg(id);
  }
  FriendCtrl.gInst().qieCuoEndHandler();
  expect(requests()).toHaveBeenLastCalledWith(12064, { role_id: FriendCtrl.gInst().friends[1]?.id, type: 1 });
});
