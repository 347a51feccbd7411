import { SeededRandom } from '#framework/util/SeededRandom';
import type { Player } from '#test/support/Player';
import { enterGame, selectTab } from '#test/support/routes';
import { grown, heapGrowth, weigh } from './heap';
import { none, type Run } from './run';
import { type SoakPage, withVeteran } from './veteran';

const MINUTE = 60_000;
const FIGHTS = 100;
const LOGOUTS = 20;
/** The time of one fight and the walk after it. A hundred of them make two hours. */
const ROUND_MS = (120 * MINUTE) / FIGHTS;
const WARM_UP_FIGHTS = 12;
const FRAME_MS = 100;
/** A pause after which the game has released every file that it no longer uses. */
const REST_MS = 11 * MINUTE;
/** Stages on several maps. The last stage is left out: after it nothing is left to challenge. */
const STAGES = [3, 27, 64, 88, 104, 118];

const COUNTS = {
  displayObjects: 'display objects on the stage',
  kept: 'display objects in memory',
  textures: 'textures',
  listeners: 'listeners',
  tweens: 'tweens',
  timers: 'timers',
  ticks: 'tick functions',
} as const;

/**
 * Counts objects in the city, with the heroes halted at the start of a map. During a walk the counts would always
 * differ.
 */
export async function measure(page: SoakPage, player: Player) {
  await page.goHome();
  for (const stage of STAGES.slice(0, 2)) await player.command(`主线关卡跳关 ${stage}`);
  await page.haltMap();
  await player.wait(REST_MS, 1000);
  return { ...(await page.counts()), ...(await weigh(player.page)) };
}

async function fight(page: SoakPage, player: Player, skips: boolean): Promise<void> {
  await player.tap('hangupUi', 'challengeBtn');
  await player.tap('embattleUi', 'chanllageBtn');
  for (let waits = 0; ; waits++) {
    await player.wait(3000, FRAME_MS);
    if (waits === 2) await page.draw();
    if (skips && (await player.canTap('stage', 'passBtn'))) await player.tap('stage', 'passBtn');
    const result = (await player.views()).find((id) => id === 'fightSuccessUi' || id === 'fightFailUi');
    if (result) return;
    if (waits > 200) throw new Error('The fight does not end');
  }
}

/**
 * Two hours on the idle map. All logouts fall into the first 40 rounds, because a logout would hide the leaks of a long
 * stay.
 */
export const idle: Run = (seed) =>
  withVeteran('idle', seed, async (page, player) => {
    const random = new SeededRandom(seed);

    async function round(name: string, stage: number, logsOut: boolean): Promise<void> {
      const start = await page.now();
      await page.note(`${name}: stage ${stage}${logsOut ? ', after a logout' : ''}`);
      if (logsOut) {
        await page.logOut();
        await enterGame(player);
      }
      await player.command(`主线关卡跳关 ${stage}`);
      if (!(await player.views()).includes('hangupUi')) await selectTab(player, 'fight');
      await player.wait(1000, FRAME_MS);
      await fight(page, player, random.chance(0.4));
      await page.dismiss();
      await player.wait(Math.max(0, start + ROUND_MS - (await page.now())), FRAME_MS);
      await page.draw();
    }

    const stageOf = (count: number) => STAGES[count % STAGES.length] ?? 1;
    // Any fight may trigger a gift offer, and the first offer adds a button to the city. So trigger two offers now,
    // before the objects are first counted.
    await player.command('设等级 200', '推送礼包 1702', '推送礼包 15');
    await player.wait(3000, FRAME_MS);
    await page.dismiss();
    for (let count = 0; count < WARM_UP_FIGHTS; count++) await round('warm-up', stageOf(count), count % 6 === 1);
    const before = await measure(page, player);
    const start = await page.now();
    for (let count = 1; count <= FIGHTS; count++) {
      await round(`round ${count}`, random.pick(STAGES), count % 2 === 0 && count <= 2 * LOGOUTS);
    }
    const minutes = Math.round(((await page.now()) - start) / MINUTE);
    const after = await measure(page, player);

    const { problems, deadEnds } = await page.findings();
    const names = Object.keys(COUNTS) as (keyof typeof COUNTS)[];
    return {
      done: [
        `${minutes} minutes, ${FIGHTS} fights, ${LOGOUTS} logouts; the heap began at ${before.megabytes.toFixed(1)} MB`,
        `classes that grew: ${grown(before.classes, after.classes).join(', ') || 'none'}`,
      ],
      figures: [
        heapGrowth(before, after),
        ...names.map((name) => ({ name: COUNTS[name], value: after[name], atMost: before[name], unit: '' })),
        none('exceptions and other problems', problems + deadEnds),
      ],
    };
  });
