import { grown, heapGrowth, weigh } from './heap';
import { none, type Run } from './run';
import { withVeteran } from './veteran';

const STEP_MS = 2000;
const STEPS_AN_HOUR = 3_600_000 / STEP_MS;
/** Enough messages to fill every list to its limit and to show every face. */
const WARM_UP_STEPS = 300;
const STEPS_ON_A_TAB = 60;
const TABS = ['世界', '私聊', '系统'];

/** An hour in the open chat window, with several messages every two seconds. */
export const chat: Run = (seed) =>
  withVeteran('chat', seed, async (page, player) => {
    async function talk(steps: number) {
      for (let step = 0; step < steps; step++) {
        if (step % STEPS_ON_A_TAB === 0) {
          await player.tap('chatMainUi', { path: 'tabList', text: TABS[(step / STEPS_ON_A_TAB) % TABS.length] });
        }
        await page.chatter(step);
        await player.wait(STEP_MS, 500);
        if (step % 20 === 0) await page.draw();
      }
      await player.tap('chatMainUi', { path: 'tabList', text: TABS[0] });
      await page.counts();
      return weigh(player.page);
    }

    await player.tap('stage', 'chatGroup');
    await player.wait(5000, 100);
    await page.stopTheMap();
    const before = await talk(WARM_UP_STEPS);
    const after = await talk(STEPS_AN_HOUR);
    const { problems } = await page.findings();
    return {
      done: [
        `an hour with ${await player.timesSent(10402)} whispers; the heap began at ${before.megabytes.toFixed(1)} MB`,
        `classes that grew: ${grown(before.classes, after.classes).join(', ') || 'none'}`,
      ],
      figures: [
        heapGrowth(before, after),
        // Allow a tenth more display objects than before, because their number varies with the visible rows and the
        // faces in them.
        { name: 'display objects in memory', value: after.kept, atMost: Math.round(before.kept * 1.1), unit: '' },
        none('exceptions and other problems', problems),
      ],
    };
  });
