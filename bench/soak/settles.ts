import { cpSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import Database from 'libsql';
import { useBuiltTables } from '#content/build/builtTables';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { SeededRandom } from '#framework/util/SeededRandom';
import { storageTypeGroup } from '#items/bag/BackpackConst';
import type { SendId, SendRecord } from '#net/protocol';
import { DAY } from '#server/core';
import { GameServer } from '#server/core/GameServer';
import { POPULATION, Population } from '#server/core/population/Population';
import { features } from '#server/features';
import { placesOf } from '#server/formation/lineUps';
import { TestPlayer } from '#test/support/TestPlayer';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { differences } from './differences';
import { Log, none, type Run } from './run';
import { kill, withServer } from './serverProcess';

const ACCOUNT = 'veteran';
/** A week that has every weekly mode, and in which the seasons of the arenas and of the siege end. */
const DAYS = 7;
const START = Date.parse('2030-03-20T23:30:00+08:00') / 1000;
const MOST_KILLS_A_DAY = 3;
/**
 * The longest time, in ms, after which the server is killed. It needs less to settle a day and to handle all claims.
 */
const LONGEST_LIFE_MS = 1500;

/** The command of each day's last request. Its answer means that all earlier requests have been handled. */
const LAST = 17000;

interface Document {
  kind: string;
  id: number;
  json: string;
}

type Request = { [Id in SendId]: [id: Id, record: SendRecord<Id>] }[SendId];

const times = (count: number, request: (number: number) => Request) =>
  Array.from({ length: count }, (_, index) => request(index + 1));

/**
 * Moves the clock to the given day, so that the server settles everything that is due, and claims all rewards. Sending
 * these requests a second time must change nothing.
 */
const requestsOf = (today: number): Request[] => [
  [10110, { cmd: `设服务器时间 ${START + today * DAY}` }],
  ...times(8, (day) => [30802, { day }]),
  ...times(7, (day) => [19181, { day }]),
  ...times(20, (id) => [14104, { id }]),
  ...times(5, (index) => [30504, { index }]),
  [16007, {}],
  [LAST, { storagetype: storageTypeGroup.backpack }],
];

/** Creates a save whose player takes part in the modes that are settled. */
function prepare(dataDir: string): void {
  mkdirSync(dataDir);
  const game = new GameServer({ file: join(dataDir, 'game.sqlite'), features, now: () => START * 1000 });
  const player = new TestPlayer(game);
  player.enter(ACCOUNT);
  player.request(31901, { type: 1 });
  const [first, ...others] = TeamTypes.siege;
  const pos_list = player.act((self) => [...placesOf(self, embattleType.base)]);
  const list = [
    { type: first ?? 0, pos_list, city_id: 0 },
    ...others.map((type) => ({ type, pos_list: [], city_id: 0 })),
  ];
  player.request(31911, { list });
  game.close();
}

/**
 * All saved documents except those of the simulated players, which depend on when somebody last looked at these
 * players.
 */
function documentsOf(dataDir: string): Record<string, unknown> {
  const database = new Database(join(dataDir, 'game.sqlite'));
  const rows = database.prepare('SELECT kind, id, json FROM documents').all() as Document[];
  database.close();
  const simulated = new Population(0, POPULATION);
  const own = rows.filter(({ id }) => !simulated.has(id));
  return Object.fromEntries(own.map(({ kind, id, json }) => [`${kind} ${id}`, JSON.parse(json)]));
}

/**
 * Runs two servers through the same week. One of them is killed again and again, while it settles seasons, battles and
 * activities or while the player claims rewards. After each kill it gets the same requests again. In the end, both
 * saves must be equal.
 */
export const settles: Run = async (seed) => {
  useBuiltTables();
  const random = new SeededRandom(seed);
  const log = new Log('settles');
  const root = makeTempFolder();
  const calm = join(root, 'calm');
  const killed = join(root, 'killed');
  let kills = 0;

  /** Logs in and sends the day's requests, until the server is killed after `life` ms or has answered all. */
  const live = (dataDir: string, day: number, life?: number) =>
    withServer({ dataDir, time: START * 1000 }, async (player, server) => {
      await player.enter(ACCOUNT);
      for (const [id, record] of requestsOf(day)) player.send(id, record as never);
      const answered = player.next(LAST);
      if (life === undefined) return void (await answered);
      const isLate = await Promise.race([answered.then(() => false), wait(life, true)]);
      if (!isLate) return;
      kills++;
      await Promise.all([kill(server), answered.catch(() => {})]);
    });

  try {
    prepare(calm);
    cpSync(calm, killed, { recursive: true });
    for (let day = 1; day <= DAYS; day++) {
      // The server that is killed gets each day's requests at least twice. So the other one gets them twice, too,
      // because each login leaves traces in the save.
      for (const _ of [1, 2]) await live(calm, day);
      for (let left = random.int(1, MOST_KILLS_A_DAY); left > 0; left--)
        await live(killed, day, random.int(0, LONGEST_LIFE_MS));
      await live(killed, day);
    }
    const due = documentsOf(calm);
    const found = documentsOf(killed);
    // Some documents, and some daily states, are created only when somebody first asks for them. So only those that
    // both saves have are compared.
    const kept = Object.keys(due).filter((key) => key in found);
    const changes = kept
      .flatMap((key) => differences(key, found[key], due[key]))
      .filter(({ path }) => !path.endsWith('.$day'));
    log.fail(...changes.map((change) => `${change.path} is ${change.found}, and without the kills ${change.due}`));
    return {
      done: [`${DAYS} days with ${kills} kills; ${Object.keys(due).length} saved documents compared`],
      figures: [none('values lost, doubled or changed by a kill', changes.length)],
    };
  } finally {
    removeTempFolder(root);
  }
};
