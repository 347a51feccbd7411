/*
 * Checks the simulated players from the side of a real one: `census` lists them from the world,
 * `cardOf` asks for a card over the protocol, and `beats` fights one of them directly. Servers
 * with the same seed give the same census, so fixed indexes and levels can be expected.
 */
import { describe, expect, it } from 'vitest';
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { TeamTypes } from '#formation/EmbattleConst';
import { int64 } from '#net/protocol';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY, type Profile } from '../core';
import { fightOut } from '../fight/bout';
import { checkTeams, lineUpSide, placesOf } from '../formation/lineUps';

const census = (player: TestPlayer) => player.act(({ world }) => world.simulated);
const cardOf = (player: TestPlayer, { rid }: Profile) => player.request(12064, { role_id: int64.from(rid), type: 1 });

/**
 * The real player attacks with its current line-up and the simulated one defends. The result says
 * whether the attacker won.
 */
const beats = (player: TestPlayer, { rid }: Profile) =>
  player.act((self) => {
    const sides = { attacker: lineUpSide(self), defender: lineUpSide(self.world.player(rid)!) };
    return fightOut({ type: ERoundFightType.arena, ...sides }, rid).outcome.won;
  });

describe('simulated players', () => {
  it('follow from the seed, have names of their own, and grow while beginners remain', () => {
    const server = new TestServer();
    const player = server.enter();
    const first = census(player);
    expect(census(new TestServer().enter())).toEqual(first);
    // Another seed must change the names, here that of the first profile.
    expect(census(new TestServer(undefined, 2).enter())[0]!.name).not.toBe(first[0]!.name);
    expect(new Set(first.map(({ name }) => name)).size).toBe(first.length);
    expect(player.request(12072, { name: first[7]!.name }).msg).toBe('该名字已被使用');
    expect([first[0]!.lev, first.at(-1)!.lev]).toEqual([1, 185]);

    const middling = first[200]!;
    const before = cardOf(player, middling).hero_list[0]!.lev;
    server.advance(365 * DAY);
    const later = census(player);
    // Compared index by index, so the census must keep its order while the year passes.
    expect(later.every(({ lev, fc }, index) => lev > first[index]!.lev && fc > first[index]!.fc)).toBe(true);
    expect([later[0]!.lev, later.at(-1)!.lev]).toEqual([4, 200]);
    expect(cardOf(player, middling).hero_list[0]!.lev).toBeGreaterThan(before);
  });

  it('show a card whose heroes have the listed power, and field sound teams', () => {
    const player = new TestServer().enter();
    for (const profile of census(player).filter((_, index) => index % 23 === 0)) {
      const card = cardOf(player, profile);
      expect(card).toMatchObject({ name: profile.name, lev: profile.lev, fc: profile.fc });
      // The training bonus is rounded, so the sum of the heroes' powers may miss the listed power,
      // but by less than 5 %.
      expect(card.hero_list.reduce((sum, { fc }) => sum + fc, 0) / profile.fc).toBeCloseTo(1, 1);
      player.act(({ world }) => {
        const other = world.player(profile.rid)!;
        const teams = TeamTypes.arenaDefence.map((type) => placesOf(other, type));
        expect(teams.every(({ length }) => length > 0)).toBe(true);
        // Nothing is expected of its result, so a bad team has to make it throw.
        checkTeams(other, teams);
      });
    }
  });

  it('give a newcomer somebody to beat and the veteran somebody to lose to', () => {
    const server = new TestServer();
    const newcomer = server.enter();
    const veteran = server.enter('veteran');
    const byPower = census(newcomer).toSorted((a, b) => a.fc - b.fc);
    expect(byPower.slice(0, 5).some((profile) => beats(newcomer, profile))).toBe(true);
    // Takes the strongest profile below 70 % of the veteran's power, so that the win does not hang
    // on a close fight.
    expect(beats(veteran, byPower.findLast(({ fc }) => fc < 0.7 * veteran.role.fc)!)).toBe(true);
    expect(beats(veteran, byPower.at(-1)!)).toBe(false);
  });

  it('keep what a feature writes into their role, and do not count for the world level', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 7');
    const [profile] = census(player);
    // The write goes to the role itself, and the card that is requested afterwards must still show
    // it.
    player.act(({ world }) => assign(world.player(profile!.rid)!.role, { guild_name: '义军' }));
    expect(cardOf(player, profile!).guild_name).toBe('义军');

    player.send(12066);
    // The census reaches level 185, yet the world level is 7, that of the one real player. The
    // veteran then raises it to 155.
    expect(player.last(12067).world_lv).toBe(7);
    server.enter('veteran');
    expect(player.last(12067).world_lv).toBe(155);
  });
});
