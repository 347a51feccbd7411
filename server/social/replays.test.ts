/*
 * Drives the replay hall by numbered requests to a `TestServer`: likes, views and shares in the
 * public lists, then collections, then the cap per challenger. Each test has its own server, but
 * within a test the order matters, since daily counts and list places carry over.
 */
import { expect, test } from 'vitest';
import { DAY } from '#server/core';
import { ChatChannel } from '#social/chat/MsgEumn';
import { videoLists } from '#social/replays/tables';
import { TestServer } from '#test/support/TestServer';

const HOT = 101;
const ARENA = 201;
const SPARS = 401;
const OWN = 701;
const COLLECTION = 801;

test('no public list is empty, and a liked record climbs the hot list', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 20');
  for (const { id } of videoLists.rows().filter(({ type }) => type < 7)) {
    expect(player.request(14040, { id }).record_list.length, `list ${id}`).toBeGreaterThan(0);
  }
  // `reverse` puts the record at the bottom of the hot list first. One like adds 3 to its heat,
  // enough to lift it over records without likes, views or shares.
  const [first, ...others] = player.request(14040, { id: HOT }).record_list.reverse();
  const like = ({ record_id }: typeof first & object) => player.request(14041, { id: HOT, record_id }).res;
  expect([like(first!), like(first!)]).toEqual([1, 0]);
  expect(player.request(14040, { id: HOT }).record_list[0]).toMatchObject({
    record_id: first!.record_id,
    had_liked: 1,
  });
  // Three likes a day: `first` used one and its refused repeat none, so two more pass and the next
  // fails.
  expect(others.slice(0, 3).map(like)).toEqual([1, 1, 0]);
  // One view gives a heat of 1, below the three liked records at 3 and above the rest at 0, hence
  // index 3.
  player.send(14044, { id: HOT, record_id: others[3]!.record_id });
  expect(player.request(14040, { id: HOT }).record_list[3]).toMatchObject({ record_id: others[3]!.record_id });
  server.advance(DAY);
  player.send(10010);
  expect(player.last(14046).like_num).toBe(3);
  for (const { fighter_list } of player.request(14040, { id: ARENA }).record_list) {
    expect(new Set(fighter_list.map(({ rank_1 }) => rank_1)).size).toBe(2);
  }

  const share = () => player.request(14043, { id: HOT, record_id: first!.record_id }).share_num;
  expect(share()).toBe(0);
  player.send(10400, { channel: ChatChannel.World, msg: `{video,切磋,${first!.record_id.dataStr},甲,乙}` });
  expect([share(), share()]).toEqual([1, 0]);
});

test('a collected record stays when its list has moved on, and goes when it is let go', () => {
  const player = new TestServer().enter('tester', '设等级 20');
  const { record_id } = player.request(14030, { id: 90001 });
  const about = { id: SPARS, record_id };
  expect(player.request(14041, about).msg).toBe('不能给自己的录像点赞');
  const second = player.request(14030, { id: 90001 });
  for (const each of [record_id, second.record_id]) player.send(14042, { ...about, record_id: each, type: 1 });
  // A list keeps five spars of one challenger, so these push both records out of it. Only the
  // collection still pins them.
  for (let count = 0; count < 31; count++) player.request(14030, { id: 90001 });

  const collected = player.request(14040, { id: COLLECTION }).record_list;
  expect(collected).toMatchObject([{ record_id: second.record_id }, { record_id, had_stored: 1 }]);
  expect(player.request(14044, about).share_num).toBe(1);
  expect(player.last(14002).type).toBe(99);
  player.request(14042, { ...about, type: 2 });
  expect(player.request(14009, { record_id }).res).toBe(0);
});

test('the spars of one challenger share a few places in every list', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 20');
  const { record_id } = player.request(14030, { id: 90001 });
  const rival = server.enter('rival', '设等级 20');
  // Uncapped, 21 fights would fill all 20 places. With the cap, five stay beside the player's
  // older spar, which makes 6.
  for (let count = 0; count < 21; count++) rival.request(14030, { id: player.role.rid });
  for (const id of [OWN, SPARS]) {
    const { record_list } = player.request(14040, { id });
    expect(record_list).toHaveLength(6);
    expect(record_list.at(-1)).toMatchObject({ record_id });
  }
});
