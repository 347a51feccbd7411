import { clock, stage } from '#engine';
import { inFlight } from '#engine/inFlight';
import { EntityMgr } from '#render/EntityMgr';
import { bareScene, timeFrame } from './drawing.page';
import { median } from './measure';

const WARM_UP = 300;
const FRAMES = 400;

/** Each of the two gets a frame of its own, so that neither runs on caches that the other has warmed. */
async function nextFrame(): Promise<void> {
  do await new Promise(requestAnimationFrame);
  while (inFlight() > 0);
}

/** The mean of the middle half: the timer is too coarse for a median, and a few frames wait for a texture's upload. */
function typical(times: number[]): number {
  const middle = times
    .slice(WARM_UP)
    .toSorted((a, b) => a - b)
    .slice(FRAMES / 4, -FRAMES / 4);
  return middle.reduce((sum, time) => sum + time) / middle.length;
}

/** Plays on in the running fight, taking turns with a bare renderer that moves as many sprites. */
export async function measureFight(): Promise<{ ratio: number; drawCalls: number }> {
  const stats = () => stage.screen?.stats ?? { quads: Number.NaN, drawCalls: Number.NaN };
  stage.draw();
  const bare = await bareScene(stats().quads);
  const fight = {
    sprites: [],
    draw() {
      clock.step();
      stage.draw();
    },
  };
  const drawCalls: number[] = [];
  const own: number[] = [];
  const baseline: number[] = [];
  for (let frame = 0; frame < WARM_UP + FRAMES; frame++) {
    await nextFrame();
    own.push(timeFrame(fight, frame, false));
    drawCalls.push(stats().drawCalls);
    await nextFrame();
    baseline.push(timeFrame(bare, frame, true));
  }
  if (!EntityMgr.gInst().getIsFighting()) throw new Error('The fight ended before it was measured');
  return { ratio: typical(own) / typical(baseline), drawCalls: median(drawCalls) };
}
