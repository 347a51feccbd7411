/*
 * Drives the chat window from outside: messages arrive through `client.hear` or server commands,
 * taps and typing act on the window, and the tests read back texts, pictures, scroll positions and
 * requests. The steps within a test build on each other, since the open tab, the unread counts and
 * the scroll position carry over from one to the next. Some steps also call `ChatCtrl` or
 * `followLink` directly, where only the outcome matters and not the tap that leads there.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { Bubble, lookType, Title } from '#looks/lookIds';
import { int64 } from '#net/protocol';
import { loseNextRequest, requests } from '#test/support/asked';
import { areGrey } from '#test/support/looks';
import { findAll, textsIn } from '#test/support/page/find';
import { count, icons, isShown, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { ChatCtrl } from './ChatCtrl';
import { followLink } from './links';
import { ChatChannel, NoticeType, THREAD_LENGTH } from './MsgEumn';

const CHAT = 'chatMainUi';
const FRIENDS = 'friendSystemUi';

/**
 * The fields that the tests' messages from a stranger have in common. Zone 3 is what later appears
 * as 【S3】 in front of the name.
 */
const line = {
  rid: 900,
  platform: 'local',
  zone_id: 3,
  name: '甲',
  sex: 0,
  classes: 0,
  lev: 40,
  guild_name: '',
  vip_lev: 0,
  looks: [],
  city: '',
};

test('聊天: it shows the time after a pause, the server of strangers, and what is unread', async () => {
  const server = new TestServer();
  // Other tests have already read messages on this device. Let more time pass, so that this test's messages are newer.
  server.advance(60);
  // Level 60 is above the 50 that the cross-server channel needs. The bag is emptied before the
  // two packets are added, so that they are the items that the test picks below.
  const client = new TestClient(
    server.enter(),
    '清空背包',
    '设等级 60',
    ...[Item.redPacket, Item.anniversaryRedPacket].map((packet) => `获得物品 ${packet}`),
  );
  await client.show(CHAT);
  const said = (channel: number, secondsAgo: number, msg: string) => ({
    ...line,
    channel,
    msg,
    sendtime: client.now - secondsAgo,
  });
  const { World, MixWorld } = ChatChannel;
  const own = { ...said(MixWorld, 5, '我'), rid: client.player.role.rid };
  const titled = {
    ...said(World, 900, '一'),
    looks: [
      { key: lookType.title, val: Title.rising, str: '' },
      { key: lookType.bubble, val: Bubble.moon, str: '' },
    ],
  };
  // The world messages are 900, 601 and 301 seconds old. The first gap is 299 seconds, just short
  // of `interval_time`, and the second is exactly 300, so only 三 gets a time above it.
  const arr1 = [own, titled, said(World, 601, '二'), said(World, 301, '三'), said(MixWorld, 0, '四')];
  await client.hear(10413, { arr1, arr2: [] });
  const texts = () => client.texts(CHAT, 'messages');
  await client.tap(CHAT, { path: 'tabList', text: '世界' });
  // The underscore keeps the date and the time of day together while the line is split at its
  // spaces. It becomes a space again afterwards.
  expect(texts()).toEqual(
    ['40 世界 甲 一', '40 世界 甲 二', '01-05_11:55:59 40 世界 甲 三']
      .flatMap((words) => words.split(' '))
      .map((word) => word.replace('_', ' ')),
  );
  // Two messages came in on 跨服, but the player's own does not count as unread. 世界 has no number,
  // because its tab is open.
  expect(client.texts(CHAT, 'tabList').slice(0, 4)).toEqual(['圈子', '跨服', '1', '世界']);
  // Counted now, while the world tab is shown, since the check after the switch to 跨服 also needs
  // to know that a title was there before.
  const titles = count(CHAT, 'messages_titleImg');
  expect(['titleImg', 'messageBgImg'].map((part) => icons(CHAT, `messages_${part}`)[0])).toEqual([
    ...[`designation/${Title.rising}`, `bubble/${Bubble.moon}`],
  ]);
  await client.tap(CHAT, { path: 'tabList', text: '跨服' });
  expect(texts().slice(-4)).toEqual(['40', '跨服', '【S3】甲', '四']);
  expect([titles, isShown(CHAT, 'messages_titleImg')]).toEqual([1, false]);
  // Show items from the bag in a message. Only the last one picked stays.
  await client.tap(CHAT, 'openFaceGroup');
  await client.tap(CHAT, { path: 'pageTabs', text: '道具' });
  await client.tap(CHAT, 'itemList_item1');
  await client.tap(CHAT, 'itemList_item2');
  expect(client.texts(CHAT, 'chatText')).toEqual(['[2.周年红包]']);
  await client.tap(CHAT, 'sendBtn');
  // The input showed the placeholder with its number. The token that was sent in its place is
  // drawn as the item's name alone.
  expect(client.texts(CHAT, 'messages_contentLabel').at(-1)).toBe('[周年红包]');
  expect(client.texts(CHAT, 'tabList').slice(0, 3)).toEqual(['圈子', '跨服', '世界']);
  // A message that was lost returns to the input, unless the history contains it.
  await client.tap(CHAT, { path: 'tabList', text: '世界' });
  client.type(CHAT, 'chatText', '可在');
  loseNextRequest();
  await client.tap(CHAT, 'sendBtn');
  // Read before the history arrives: at this point the input is empty and shows its prompt. The
  // empty history then proves that the message never got through, and the text comes back.
  const typed = client.texts(CHAT, 'chatText');
  await client.hear(10413, { arr1: [], arr2: [] });
  expect([typed, client.texts(CHAT, 'chatText')]).toEqual([['点击输入'], ['可在']]);
  // Each link requests what it refers to.
  for (const [link, ...request] of [
    ['handle_1,1,7', 18004, { id: int64.from(7) }],
    ['hero_share,5,local,3', 12091, { platform: 'local', zone_id: 3, query_id: 5 }],
    [`equip_show,7,${Item.redPacket},local,3,9`, 10417, { platform: 'local', zone_id: 3, query_id: 9 }],
    ['video,31', 14045, { record_id: int64.from(31) }],
  ] as const) {
    followLink(link);
    // The fields change places on the way: in `hero_share,5,local,3` the id comes first in the
    // link but is the request's `query_id`. For `equip_show` that is the last field, 9, and the
    // leading 7 is not sent.
    expect(requests(), link).toHaveBeenLastCalledWith(...request);
  }
  // This link asks for confirmation first, so the request only goes out after the tap on 确定.
  followLink('share_running,31');
  await client.wait(500);
  await client.tap('aletNormalUi', { text: '确定' });
  expect(requests()).toHaveBeenCalledWith(14009, { record_id: int64.from(31) });
  // Without a stored item's id the link cannot request anything, so the general tips for this kind
  // of item open instead.
  followLink(`item_show,7,${Item.redPacket}`);
  await client.wait(500);
  expect(client.texts('backpackNormalItemTips', 'nameLabel')).toContain('吉庆红包');
  // The floating button shows the total of unread messages.
  ViewMgr.gInst().closeAllView();
  const { model } = ChatCtrl.gInst();
  // The totals are 98 + 196 = 294, which is cut to 99+, then 0, which shows no number, and 1 + 2 =
  // 3.
  const counts = [98, 0, 1].map((unread) => {
    model.setChatNum(unread, ChatChannel.World);
    model.setChatNum(2 * unread, ChatChannel.MixWorld);
    return client.texts('stage', 'chatGroup');
  });
  expect(counts).toEqual([['99+'], [], ['3']]);
});

test('聊天: new lines move nothing for who reads further up, and old ones go once he follows again', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.show(CHAT);
  await client.tap(CHAT, { path: 'tabList', text: '系统' });
  const { messages } = ViewMgr.gInst().getViewByName(CHAT)!.parts;
  const announce = async (from: number, to: number) => {
    client.command(...numbers(from, to).map((number) => `发公告 第${number}条`));
    await client.wait(100);
  };
  await announce(1, 60);
  expect(messages.items).toHaveLength(THREAD_LENGTH);
  // Of 60 notices the last 50 remain, 11 to 60, so index 10 is 第21条.
  messages.scrollToIndex(10);
  const read = client.texts(CHAT, 'messages');
  expect(read).toContain('第21条');
  await announce(61, 70);
  expect(client.texts(CHAT, 'messages')).toEqual(read);
  await announce(71, 300);
  // While the player reads further up, old lines stay beyond the usual 50, but not without limit:
  // keeping all of them would make 290.
  expect(messages.items.length).toBeLessThanOrEqual(4 * THREAD_LENGTH);
  messages.scroller!.scrollToEnd();
  await announce(301, 301);
  expect([messages.items.length, client.texts(CHAT, 'messages').at(-1)]).toEqual([THREAD_LENGTH, '第301条']);
  // After a reconnect the history arrives again. The messages in sight must stay in place.
  await client.tap(CHAT, { path: 'tabList', text: '世界' });
  // `times` repeats each message with the same text and time, which gives copies that cannot be
  // told apart by their content.
  const history = async (from: number, to: number, times = 1) => {
    const said = (number: number) => ({ msg: `第${number}句`, sendtime: client.now + number });
    const arr1 = numbers(from, to).flatMap((number) =>
      Array.from({ length: times }, () => ({ ...line, channel: ChatChannel.World, ...said(number) })),
    );
    await client.hear(10413, { arr1, arr2: [] });
  };
  // The first number is the distance of the topmost drawn row from the upper edge of the view.
  // With the texts alone, a shift by a few pixels would go unnoticed.
  const inSight = () => [messages.rows[0]!.y - messages.scroller!.scrollY, ...client.texts(CHAT, 'contentLabel')];
  await history(1, 20);
  messages.scrollToIndex(8);
  messages.scroller!.scrollY += 30;
  const before = inSight();
  expect(before.slice(0, 2)).toEqual([-30, '第9句']);
  // In this history 第9句 has index 4 instead of 8. Keeping the index or the old scroll position
  // would therefore show other messages.
  await history(5, 24);
  expect(inSight()).toEqual(before);
  await history(1, 12, 2);
  // Of the 24 messages the last 20 remain, starting with the first copy of 第3句. Index 9 is thus
  // the second copy of 第7句, and jumping to the first copy would move the view by a row.
  messages.scrollToIndex(9);
  const fromSecondCopy = inSight();
  expect(fromSecondCopy.slice(0, 3)).toEqual([0, '第7句', '第8句']);
  await history(1, 12, 2);
  expect(inSight()).toEqual(fromSecondCopy);
});

test('私聊: it marks its sender until it is read, and a notice of the guild wears its badge', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  client.command('主城提示 1 有新的私聊');
  await client.show(FRIENDS);
  const [first, second] = client.texts(FRIENDS, 'list_playerName');
  await client.tap(FRIENDS, 'list_item1_chatBtn');
  const friend = player.request(11801).list.find(({ name }) => name === second)!;
  const unreadInGuild = () => ChatCtrl.gInst().model.chat_num_dic.get(ChatChannel.Guild) ?? 0;
  // The count may not start at zero, so the test later compares the difference.
  const unreadBefore = unreadInGuild();
  const to = { t_id: player.role.rid, t_platform: 'local', t_zone_id: 1 };
  const from = {
    rid: friend.id.dataNum,
    platform: 'local',
    zone_id: 1,
    name: friend.name,
    lev: friend.lev,
    looks: [],
  };
  await client.hear(10402, { ...to, ...from, face: 0, sex: 0, classes: 0, guild: '', msg: '见字如面' });
  await client.hear(10410, { type: NoticeType.GuildNotice, msg: '同心协力', limit: [] });
  // A red dot has no name of its own, so the last text in its parent tells whose it is.
  const marked = () => findAll({ scope: CHAT, path: 'partnerList_red' }).map((dot) => textsIn(dot.parent!).at(-1));
  expect([client.texts(CHAT, 'partnerList_nameLabel'), marked()]).toEqual([[first, second], [second]]);
  await client.tap(CHAT, 'partnerList_item2_contentGroup');
  expect([client.texts(CHAT, 'contentLabel'), marked()]).toEqual([['见字如面'], []]);
  expect(pictures(CHAT, 'partnerList_normalBgImg')).toEqual(['ui_card_dim', 'ui_card_lit']);
  // Enough messages to make the thread scroll, so that a jump would show in `scrollY`.
  for (const number of numbers(1, 20))
    await client.hear(10402, { ...to, ...from, face: 0, sex: 0, classes: 0, guild: '', msg: `${number}` });
  const { messages } = ViewMgr.gInst().getViewByName(CHAT)!.parts;
  messages.scrollToIndex(3);
  const { scrollY } = messages.scroller!;
  await client.hear(10412, { rid: line.rid });
  expect(messages.scroller!.scrollY, 'a stranger was struck out').toBe(scrollY);
  // Only the first friend is online.
  expect(areGrey(CHAT, 'partnerList_head')).toEqual([false, true]);
  expect(unreadInGuild()).toBe(unreadBefore + 1);
  expect(player.request(11203).type_list).toEqual([]);
  await client.tap(CHAT, { path: 'tabList', text: '军团' });
  expect(client.texts(CHAT, 'messages').at(-1)).toBe('同心协力');
  expect(pictures(CHAT, 'channelImg').at(-1)).toBe('lt_bg_juntuan');
  // The guild channel has no cooldown.
  expect(['诺', '来也'].map((words) => ChatCtrl.gInst().Send10400(ChatChannel.Guild, words))).toEqual([true, true]);

  const [hero] = HeroCtrl.gInst().reds.mainSzHeroList;
  ChatCtrl.gInst().send10411(hero!.id, ChatChannel.Guild);
  await client.wait(300);
  expect(client.texts(CHAT, 'messages_contentLabel').at(-1)).toContain(hero!.name);

  ChatCtrl.gInst().Send10402(friend, '别来无恙');
  expect(player.request(10413).arr2).toHaveLength(2);
  await client.tap(CHAT, { path: 'tabList', text: '私聊' });
  await client.tap(CHAT, 'partnerList_item2_closeBtn');
  await client.tap('aletNormalUi', { text: '确定' });
  // Closing the thread must also delete it on the server. Otherwise its two messages would return
  // with the next history.
  expect(player.request(10413).arr2).toEqual([]);
});
