/*
 * Feeds random requests and awkward command words to each feature on a `TestServer`, and fails
 * when `server.problems` gains an entry. Both players and all commands of a feature share one
 * server, so later inputs meet the state that earlier ones left.
 */
import fc from 'fast-check';
import { expect, test } from 'vitest';
import { writeFrame } from '#net/frames';
import { GProtoSendMsg } from '#net/protocol';
import { arbitraryMessage } from '#test/support/arbitraryMessages';
import { TestServer } from '#test/support/TestServer';
import { CURRENCY_NAMES, type Currency } from './core';
import { features } from './features';

const RUNS = 25;

// This also covers each new feature, as soon as `features` lists it.
test.each(features)('$name answers any request or command without an exception', ({ requests = {}, commands = {} }) => {
  const server = new TestServer();
  for (const player of [server.enter('veteran'), server.enter('novice')]) {
    for (const id of Object.keys(requests).map(Number)) {
      const schema = GProtoSendMsg[id]!;
      // Seeding with the request id makes each run draw the same messages, so a failure can be
      // repeated.
      for (const request of fc.sample(arbitraryMessage(schema), { numRuns: RUNS, seed: id })) {
        player.session.receive(writeFrame(id, schema, request)!);
        // `splice(0)` also empties the list, so a problem is blamed on the request that caused it.
        expect(server.problems.splice(0), `${id} ${JSON.stringify(request)}`).toEqual([]);
      }
    }
    for (const currency of Object.keys(CURRENCY_NAMES) as Currency[])
      expect(player.role[currency]).toBeGreaterThanOrEqual(0);
  }
  for (const name of Object.keys(commands)) {
    for (const words of ['', 'x', '-1 -1', '1 1', '2147483647 2147483647']) {
      server.enter('developer').send(10110, { cmd: `${name} ${words}` });
      expect(server.problems.splice(0), `${name} ${words}`).toEqual([]);
    }
  }
});
