import { expect, test, vi } from 'vitest';
import { MAXID_SGC } from '#modes/trials/endless/ETConst';
import { GProtoSendMsg, type RecvId, type RecvRecord, type SendArgs, type SendId } from '#net/protocol';
import { RECORD_DEEDS } from '#tasks/deeds';
import { carryOut, foresee, hasSpent, holdingsOf, type Request, watch } from '#test/support/deals';
import { FreePlayer } from '#test/support/FreePlayer';
import { TestServer } from '#test/support/TestServer';
import type { Player } from './core';
import { features } from './features';
import * as bouts from './fight/bout';

/** How often the test repeats a request. No daily limit allows that many. */
const MANY = 40;
/** How many times each command is audited at most. */
const MOST = 10;

const fights = { areLost: false };

/** While `fights.areLost` is set, every attacker dies and the fight counts as lost. */
function loseFights(): void {
  const { fightOut } = bouts;
  vi.spyOn(bouts, 'fightOut').mockImplementation((bout, seed) => {
    const { outcome, record } = fightOut(bout, seed);
    if (!fights.areLost) return { outcome, record };
    const heroes = outcome.attacker.heroes.map((hero) => ({ ...hero, hp: 0 }));
    return { outcome: { ...outcome, won: false, attacker: { ...outcome.attacker, heroes } }, record };
  });
}

/**
 * Guesses which requests could undo this one: the others of its feature whose fields all occur in this request, too.
 */
function undoings({ command, request }: Request): Request[] {
  const { requests = {} } = features.find((feature) => command in (feature.requests ?? {})) ?? {};
  return Object.keys(requests)
    .map(Number)
    .filter(
      (id) => id !== command && GProtoSendMsg[id]?.length && GProtoSendMsg[id].every(({ name }) => name in request),
    )
    .map((id) => ({ command: id, request }));
}

/**
 * Repeats a request many times. If it never costs anything, returns the deeds that even the last repetition has counted
 * towards the player's goals.
 */
function repeated(player: Player, request: Request): string[] {
  let counted: string[] = [];
  for (let times = 0; times < MANY; times++) {
    const deal = watch(player, carryOut(request));
    // Skip deeds that record how far somebody has come: repeating them has no effect.
    counted = deal.counted.filter((deed) => !(deed in RECORD_DEEDS));
    if (deal.isPaid || counted.length === 0) return [];
  }
  return counted;
}

/**
 * Makes a request and undoes it, twice. Returns the deeds that were counted again the second time, although everything
 * had been refunded.
 */
function redone(player: Player, request: Request, undoing: Request): string[] {
  const before = holdingsOf(player);
  if (!watch(player, carryOut(request)).isPaid) return [];
  watch(player, carryOut(undoing));
  const { counted } = watch(player, carryOut(request));
  watch(player, carryOut(undoing));
  return hasSpent(player, before) ? [] : counted;
}

/** Before each request, this player checks whether repeating or undoing it would count deeds for nothing. */
class Auditor extends FreePlayer {
  readonly faults: string[] = [];
  readonly deeds = new Set<string>();
  private readonly made = new Map<number, number>();

  override ask<Id extends SendId>(command: Id, ...record: SendArgs<Id>): boolean {
    return this.audits({ command, request: record[0] ?? {} }) && super.ask(command, ...record);
  }

  override fight<Id extends SendId>(command: Id, ...record: SendArgs<Id>): boolean | undefined {
    return this.audits({ command, request: record[0] ?? {} }) ? super.fight(command, ...record) : undefined;
  }

  override look<Id extends SendId & RecvId>(command: Id, ...record: SendArgs<Id>): RecvRecord<Id> {
    this.audits({ command, request: record[0] ?? {} });
    return super.look(command, ...record);
  }

  /** Stops auditing a command after `MOST` times, which saves most of the test's time. */
  private audits(request: Request): boolean {
    const times = (this.made.get(request.command) ?? 0) + 1;
    this.made.set(request.command, times);
    if (times > MOST) return false;
    const { counted } = foresee(this.player, carryOut(request));
    if (counted.every((deed) => this.deeds.has(deed))) return true;
    for (const deed of counted) this.deeds.add(deed);
    for (const undoing of undoings(request))
      this.note(request, `after ${undoing.command}`, (player) => redone(player, request, undoing));
    this.note(request, 'time and again', (player) => repeated(player, request));
    fights.areLost = true;
    this.note(request, 'though lost', (player) => repeated(player, request));
    fights.areLost = false;
    return true;
  }

  private note({ command }: Request, how: string, work: (player: Player) => string[]): void {
    let counted: string[] = [];
    foresee(this.player, (player) => {
      counted = work(player);
    });
    if (counted.length > 0) this.faults.push(`${command} ${how}: ${counted.join(', ')}`);
  }
}

test('no deed counts again without a success or a cost that stays', () => {
  loseFights();
  const server = new TestServer();
  // Start near the end of the endless trial, so that it is short.
  server.enter('veteran', `设试炼关数 ${MAXID_SGC}`);
  const bots = ['novice', 'veteran'].map((account) => new Auditor(server, account));
  for (const bot of bots) bot.visit();
  const deeds = new Set(bots.flatMap((bot) => [...bot.deeds]));
  expect([...deeds]).toEqual(
    expect.arrayContaining(['heroLevelUp', 'stageFight', 'dungeon', 'mazeFight', 'guildHelp']),
  );
  expect(bots.flatMap(({ faults }) => faults)).toEqual([]);
});
