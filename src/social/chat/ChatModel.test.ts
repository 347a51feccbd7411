/*
 * Checks how ChatModel files chat lines, counts the unread ones and deletes them, and how a Draft
 * puts an item's token into a message. The role and the friends come from spies, so a sender's
 * number decides whether a line is the player's own, a friend's, blocked or a stranger's. Each
 * test starts with a new model and cleared read times. A second model within a test stands for the
 * next login: it knows what was read only from the device storage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { storage } from '#engine';
import { RoleCtrl } from '#framework';
import type { RoleInfo } from '#framework/role/RoleInfo';
import { MainCtrl } from '#hub/main/MainCtrl';
import { int64, type RecvRecord } from '#net/protocol';
import type { FriendEntry } from '../friends/FriendConst';
import { FriendCtrl } from '../friends/FriendCtrl';
import { playerMessage } from './ChatData';
import { ChatModel } from './ChatModel';
import { Draft } from './Draft';
import { ChatChannel, NoticeType, THREAD_LENGTH } from './MsgEumn';

const { World, Guild, Private, System } = ChatChannel;
const OWN = 1;
const FRIEND = 2;
const BLOCKED = 3;
const STRANGER = 4;
const OTHER_FRIEND = 5;

type History = RecvRecord<10413>;

useBuiltTables();
// With guild id 0, setChatNum holds the Guild channel's count at 0. A role must exist, since
// fileInChannel drops every line without one.
vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue({
  rid: int64.from(OWN),
  guild_id: int64.from(0),
} as RoleInfo);
// BLOCKED gets type 1 and the friends 0, which must match `friendRelationType`. A stranger has no
// entry and so never becomes a partner.
vi.spyOn(FriendCtrl.gInst(), 'getFriendDataByRoleId').mockImplementation((id) =>
  [FRIEND, BLOCKED, OTHER_FRIEND].includes(id.dataNum)
    ? ({ id, type: Number(id.dataNum === BLOCKED) } as FriendEntry)
    : undefined,
);
const scrolled = vi.spyOn(MainCtrl.gInst().model, 'showNotice');

/**
 * The send time doubles as the text, so a list of texts shows which lines were kept and in what
 * order.
 */
const said = (from: number, sendtime: number, more = {}) =>
  ({
    rid: int64.from(from),
    t_id: int64.from(OWN),
    channel: World,
    msg: `${sendtime}`,
    sendtime,
    ...more,
  }) as History['arr1'][0] & History['arr2'][0];

let model: ChatModel;
beforeEach(() => {
  model = new ChatModel();
  // Stored read times outlive a model and would make the small send times of a later test count as
  // read.
  for (const place of [World, Private, `${Private}.${FRIEND}`]) storage.remove(`chatRead.${OWN}.${place}`);
});

const textsOf = (channel: number) => model.GetHistoryMsg(channel).map(({ msgData }) => msgData.sourceString);
/**
 * A channel that was never counted has no key, while one that went back to 0 keeps its key.
 */
const unread = () => Object.fromEntries(model.chat_num_dic);

test('only what others say outside the shown channel is unread, and the black list is not heard', () => {
  for (const from of [OWN, FRIEND, BLOCKED]) model.ShowMsg(playerMessage(said(from, from), World, 0));
  // The count of 1 becomes 0 for want of a guild, which equals the missing entry's 0, so no Guild
  // key appears.
  model.ShowMsg(playerMessage(said(FRIEND, 9), Guild, 0));
  model.viewIsOpen = true;
  model.curChannel = World;
  model.ShowMsg(playerMessage(said(STRANGER, STRANGER), World, 0));
  expect([textsOf(World), unread()]).toEqual([['1', '2', '4'], { [World]: 1 }]);

  model.scmd10412Handler({ rid: int64.from(FRIEND) });
  expect(textsOf(World)).toEqual(['1', '4']);
});

test('a long history keeps its newest lines, and when it comes again nothing is doubled or unread anew', () => {
  // The newest line comes first, so the handler must sort before it cuts: times 11 to 30 stay.
  const arr1 = Array.from({ length: 30 }, (_, index) => said(STRANGER, 30 - index));
  const arr2 = [FRIEND, BLOCKED].map((from) => said(from, 5, { is_offline: 1 }));
  model.scmd10413Handler({ arr1, arr2 });
  expect(textsOf(World)).toEqual(Array.from({ length: 20 }, (_, index) => `${11 + index}`));
  expect(unread()).toEqual({ [World]: 20, [Private]: 1 });
  expect(model.getPrivateChatList()).toMatchObject([{ id: int64.from(FRIEND), isUnread: true }]);

  // Stores 30 + 2 = 32 as the read time, so only the line at 40 is news afterwards.
  model.readChannel(World);
  // The new history has no Guild lines, but channels that already have a count are recounted too,
  // which resets this 5.
  model.chat_num_dic.set(Guild, 5);
  model.scmd10413Handler({ arr1: [...arr1, said(STRANGER, 40)], arr2: [said(FRIEND, 5, { is_offline: 0 })] });
  expect(unread()).toEqual({ [World]: 1, [Private]: 1, [Guild]: 0 });
  expect(model.GetPrivateMsgList(int64.from(FRIEND))).toHaveLength(1);
  model.upPriCList([{ id: int64.from(FRIEND), online: 1 } as FriendEntry]);
  expect(model.getPrivateChatList()).toMatchObject([{ online: 1 }]);
  // If the friendship ended while the connection was lost, the private thread is deleted.
  model.upPriCList([]);
  expect(model.getPrivateChatList()).toEqual([]);
});

test('the next login counts only what the last one has not read', () => {
  const history = (time: number) => ({
    arr1: [said(STRANGER, 10), said(STRANGER, time)],
    arr2: [said(FRIEND, 10, { is_offline: 0 }), said(FRIEND, time, { is_offline: 0 })],
  });
  // No private read time is stored yet, so it becomes 10, from the last line with `is_offline` 0.
  // Both private lines at 10 are then old, and Private gets no key.
  model.scmd10413Handler(history(10));
  expect(unread()).toEqual({ [World]: 2 });
  model.readChannel(World);
  model.GetPrivateMsgList(int64.from(FRIEND));
  model = new ChatModel();
  model.scmd10413Handler(history(50));
  expect(unread()).toEqual({ [World]: 1, [Private]: 1 });
  expect(model.unreadPartner?.id.dataNum).toBe(FRIEND);
});

test('looking at one private thread leaves the others unread, also for the next login', () => {
  const arr2 = [FRIEND, OTHER_FRIEND, OTHER_FRIEND].map((from) => said(from, 5, { is_offline: 1 }));
  const unreadAfter = () => {
    model.scmd10413Handler({ arr1: [], arr2 });
    const before = unread();
    // This leaves Private at 3. Only fetching FRIEND's thread takes its one line off, and stores 5
    // + 2 = 7 for that thread alone.
    model.readChannel(Private);
    model.GetPrivateMsgList(int64.from(FRIEND));
    return [before, unread(), model.unreadPartner?.id.dataNum];
  };
  expect(unreadAfter()).toEqual([{ [Private]: 3 }, { [Private]: 2 }, OTHER_FRIEND]);
  model = new ChatModel();
  expect(unreadAfter()).toEqual([{ [Private]: 2 }, { [Private]: 2 }, OTHER_FRIEND]);
  model.deletePrivatePerson(int64.from(OTHER_FRIEND));
  expect(unread()).toEqual({ [Private]: 0 });
});

test('both directions of a private talk are one thread, of a bounded length', () => {
  for (let time = 0; time < 100; time++) {
    // The player's own lines are filed under `t_id`, the others under `rid`, so both end up in
    // FRIEND's thread.
    const line = time % 2 ? said(OWN, time, { t_id: int64.from(FRIEND) }) : said(FRIEND, time);
    model.AppendPrivateMsg(playerMessage(line, Private, time));
  }
  expect(unread()).toEqual({ [Private]: 50 });
  const thread = model.GetPrivateMsgList(int64.from(FRIEND));
  expect([thread.length, thread.at(-1)?.timeInfo, unread()]).toEqual([THREAD_LENGTH, 99, { [Private]: 0 }]);
});

test.each([
  [NoticeType.RollNotice, System, true],
  [NoticeType.ChuanwenII, System, true],
  [NoticeType.ChuanwenI, System, false],
  [NoticeType.ChuanwenWorld, World, false],
  [NoticeType.GuildNotice, Guild, false],
  [NoticeType.FloatAndSystem, undefined, false],
  [NoticeType.Float, undefined, false],
  [99, undefined, false],
])('a notice of type %i is filed in channel %s', (type, channel, scrolls) => {
  scrolled.mockClear();
  model.Dispatch({ type, msg: '告', limit: [] });
  const filedIn = Object.values(ChatChannel).filter((each) => textsOf(each).length > 0);
  expect([filedIn, scrolled.mock.calls.length]).toEqual([channel ? [channel] : [], Number(scrolls)]);
});

test('a draft shows one item', () => {
  const draft = new Draft();
  const first = draft.withItem('看', '[1.剑]');
  draft.show('[1.剑]', '{a}');
  const typed = draft.withItem(`${first}好`, '[2.刀]');
  // As a plain replacement string, "$&" would expand to the matched placeholder and give
  // "看{b[2.刀]}好".
  draft.show('[2.刀]', '{b$&}');
  expect([typed, draft.messageOf(typed), draft.messageOf('不看')]).toEqual(['看[2.刀]好', '看{b$&}好', '不看']);
});

test('what a role has said is struck out, and nothing else', () => {
  for (const from of [FRIEND, STRANGER]) model.ShowMsg(playerMessage(said(from, from), World, 0));
  for (const from of [FRIEND, OTHER_FRIEND]) model.AppendPrivateMsg(playerMessage(said(from, from), Private, 0));
  model.scmd10412Handler({ rid: int64.from(FRIEND) } as RecvRecord<10412>);
  expect(textsOf(World)).toEqual([`${STRANGER}`]);
  expect(model.getPrivateChatList().map(({ id }) => id.dataNum)).toEqual([OTHER_FRIEND]);
});
