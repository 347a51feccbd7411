import { clock, stage } from '#engine';
import { inFlight } from '#engine/inFlight';
import { EntityMgr } from '#render/EntityMgr';
import { bareScene, timeFrame } from './drawing.page';
import { median } from './measure';

const FRAMES = 400;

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
  let [own, baseline] = [0, 0];
  for (let frame = 0; frame < FRAMES; frame++) {
    do await new Promise(requestAnimationFrame);
    while (inFlight() > 0);
    own += timeFrame(fight, frame, false);
    drawCalls.push(stats().drawCalls);
    baseline += timeFrame(bare, frame, true);
  }
  if (!EntityMgr.gInst().getIsFighting()) throw new Error('The fight ended before it was measured');
  return { ratio: own / baseline, drawCalls: median(drawCalls) };
}
