/*
 * Plays simulated campaigns on a test server to check how far a player gets: without training the
 * run soon stalls, with training it goes further, and idle gains carry it on from there. A
 * Campaigner owns one server with one player, and wait moves the server's clock and the minute
 * count together. push repeats claiming, optional training and one fight until a fight is not won,
 * while visit collects idle gains before it pushes.
 */
import { expect, test } from 'vitest';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { canLevelUp } from '#heroes/growth/levels';
import { bossAwards, openingTasks } from '#idle/tables';
import { compoundOf } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { MINUTE } from '#server/core';
import { ERecruitType } from '#shop/recruit/RecruitConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { type Hero, heroEntry, heroesOf, kindOf } from '../heroes/roster';
import { configOf, entriesOf } from '../items/bag';
import { wonStages } from './progress';

const LINE_UP = 6;

/**
 * Plays like a keen player, but only with the campaign's rewards and the draws that they pay for: no shop and no
 * star-ups.
 */
class Campaigner {
  private readonly server: TestServer;
  readonly player: TestPlayer;
  minutes = 0;

  constructor(seed: number) {
    this.server = new TestServer(undefined, seed);
    this.player = this.server.enter();
  }

  get won(): number {
    return this.player.act(wonStages);
  }

  /** Fights one stage a minute, until the player loses or needs a higher level. */
  push(grows: boolean): void {
    const { player } = this;
    for (;;) {
      const { need_to_active } = player.request(14101);
      if (need_to_active) player.send(14108, { chapter_id: need_to_active });
      this.claim();
      if (grows) {
        this.recruit();
        this.grow();
      }
      const { res } = player.request(14102);
      this.wait(1);
      if (res !== 1) return;
    }
  }

  wait(minutes: number): void {
    this.minutes += minutes;
    this.server.advance(minutes * MINUTE);
  }

  /** Collects the idle gains, takes the free quick idle of the day and goes on fighting. */
  visit(): void {
    this.player.send(14103);
    if (this.player.request(14101).left_free_count > 0) this.player.send(14105);
    this.push(true);
  }

  private claim(): void {
    const { player, won } = this;
    // Comparing with the latest win is enough, because push claims after each single win, so no
    // stage is jumped over. On a later visit at the same stage the claim is sent again and
    // refused.
    if (bossAwards.rows().some(({ stage_id }) => stage_id === won)) player.send(14104, { id: won });
    for (const { id, stage_id } of openingTasks.rows()) if (stage_id === won) player.send(14122, { id });
    player.send(14109);
    for (const { base_id, quantity } of player.act((self) => [...entriesOf(self)])) {
      const isHero = configOf(base_id).group === ItemGroup.heroFragment && !compoundOf(base_id)?.pool;
      if (isHero && quantity >= (compoundOf(base_id)?.num ?? 0)) player.send(17051, { id: base_id, num: 1 });
    }
    player.command('一键上阵');
  }

  /** Spends the free draws, the tickets and the gold. */
  private recruit(): void {
    for (const type of [ERecruitType.war, ERecruitType.famous]) {
      // The request is the whole step, so the body is empty; an answer other than 1 ends the draws
      // of this type.
      while (this.player.request(30402, { type, times: 1 }).res === 1);
    }
  }

  /** Levels up the lowest of the six best heroes for as long as the player can pay. */
  private grow(): void {
    const { player } = this;
    // The first sort chooses the team by stars and then level, the second puts its lowest level in
    // front. The team is worked out anew on each call, as levels change in between.
    const team = () =>
      player
        .act((self) => heroesOf(self).map((hero) => ({ ...hero, career: kindOf(hero.base_id).career, isDgn: false })))
        .sort((a, b) => b.star - a.star || b.lev - a.lev)
        .slice(0, LINE_UP)
        .sort((a, b) => a.lev - b.lev);
    for (;;) {
      // Request 20005 is sent just for a hero that cannot level up, and the hero stays in the list
      // if the answer is 1. The loop ends when no hero passes.
      const [lowest] = team().filter((hero) => canLevelUp(hero, player.role) || player.request(20005, hero).res === 1);
      if (!lowest) break;
      player.send(20004, lowest);
    }
    for (const hero of team()) this.dress(hero);
    player.command('一键上阵');
  }

  private dress(hero: Hero): void {
    const { player } = this;
    for (const { id, base_id } of player.act((self) => [...entriesOf(self)])) {
      const { group, type } = configOf(base_id);
      if (group !== ItemGroup.equipment) continue;
      // An equipment's type is also its slot. The worn piece is read again for each entry, so with
      // ids 3, 7 and 5 for one empty slot, 3 and then 7 are put on and 5 is left.
      const worn = player.act((self) => heroEntry(self, hero).eqm_list.find(({ pos }) => pos === type));
      if (base_id > (worn?.base_id ?? 0)) player.send(20010, { hero_id: hero.id, item_id: id });
    }
  }
}

test.each([1, 2, 3])('a new player who never trains wins the first stages and no more (seed %i)', (seed) => {
  const idler = new Campaigner(seed);
  idler.push(false);
  expect(idler.won).toBeGreaterThanOrEqual(4);
  expect(idler.won).toBeLessThan(7);
});

test('one who trains meets a boss that idle gains overcome, and the first hour unlocks the early features', () => {
  const keen = new Campaigner(1);
  keen.push(true);
  const atFirstDefeat = keen.won;
  expect(atFirstDefeat).toBeGreaterThanOrEqual(14);
  expect(atFirstDefeat).toBeLessThan(30);

  // Each turn takes at least 11 minutes, one for a fight and ten of waiting.
  for (; keen.minutes < 60; keen.wait(10)) keen.visit();
  const afterAnHour = keen.won;
  expect(afterAnHour).toBeGreaterThan(atFirstDefeat);
  expect(afterAnHour).toBeLessThan(40);
  expect(keen.player.role.lev).toBeGreaterThanOrEqual(EFunOpenLevel.lilian);

  keen.wait(12 * 60);
  keen.visit();
  expect(keen.won).toBeGreaterThanOrEqual(afterAnHour + 5);
}, 60_000);
