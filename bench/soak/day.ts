/*
 * Plays game hours with one account and compares the heap before and after them. `live` runs once
 * to warm up and once for the measured day, so that growth from first visits falls before the
 * first measurement. Within each hour it calls `talk` twice, with the activity open in the first
 * half and closed in the second.
 */
import { grown, heapGrowth } from './heap';
import { measure } from './idle';
import { none, type Run } from './run';
import { withVeteran } from './veteran';

const HOURS = 24;
const WARM_UP_HOURS = 3;
const MINUTE = 60_000;
const FRAME_MS = 5000;
/** Each hour one of these activities opens and closes. */
const ACTIVITIES = [1801, 1802, 1902, 2002, 2201, 2501, 2502, 1003, 801, 804, 1102, 3201];
const PLACES = ['limitedHub', 'giftHub', 'festival', 'chat', 'siege', 'guild'] as const;

/** 24 hours over midnight, in which players talk, mails arrive, and activities come and go. */
export const day: Run = (seed) =>
  withVeteran('day', seed, async (page, player) => {
    async function talk(minutes: number): Promise<void> {
      for (let minute = 0; minute < minutes; minute++) {
        await page.chatter(minute);
        await player.wait(MINUTE, FRAME_MS);
      }
    }

    async function live(hours: number): Promise<void> {
      for (let hour = 0; hour < hours; hour++) {
        // Each call of `live` starts at the first activity again: the warm-up takes 1801, 1802 and
        // 1902, and the day goes through all twelve twice.
        const activity = ACTIVITIES[hour % ACTIVITIES.length];
        await player.command('邮件发送测试', `开启活动 ${activity}`);
        for (const place of PLACES) {
          await page.visit(place);
          await page.goHome();
        }
        await talk(30);
        await player.command(`关闭活动 ${activity}`);
        await page.visit('mail');
        for (const button of ['claimAllBtn', 'deleteAllBtn']) {
          await player.tap('emailUi', button);
          await page.dismiss('emailUi');
        }
        await page.goHome();
        await talk(30);
        await page.draw();
        if ((hour + 1) % 6 === 0) console.log(`day: ${hour + 1} of ${HOURS} hours`);
      }
    }

    await live(WARM_UP_HOURS);
    const before = await measure(page, player);
    const start = await page.now();
    await live(HOURS);
    // The talks alone wait for 24 hours, and the visits between them can add to that, so the
    // duration is read from the page's clock.
    const hours = ((await page.now()) - start) / (60 * MINUTE);
    const after = await measure(page, player);
    const { problems, deadEnds } = await page.findings();
    return {
      done: [
        `${hours.toFixed(1)} hours; the heap began at ${before.megabytes.toFixed(1)} MB`,
        `classes that grew: ${grown(before.classes, after.classes).join(', ') || 'none'}`,
      ],
      figures: [heapGrowth(before, after), none('exceptions and other problems', problems + deadEnds)],
    };
  });
