/*
 * Plays clips and skeletons on the shared clock, which the tests move by hand, and checks the
 * events, frames and bounds that result. Two helpers build a new figure together with a log of its
 * events in order. Because the clock is shared, a test must leave its plays finished, stopped or
 * destroyed, or the check after it fails.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { atlas, clipFile, skeletonFile } from '#test/support/animationFiles';
import { Texture } from '../display/Texture';
import { onReport } from '../report';
import { clock } from '../time/Clock';
import { ClipFactory } from './ClipFactory';
import { SkeletonFactory } from './SkeletonFactory';

const image = Texture.fromImage({ width: 100, height: 50 } as ImageBitmap);

function makeClip() {
  const clip = new ClipFactory(clipFile, image).create('action')!;
  const events: string[] = [];
  clip.on('frameLabel', ({ frameLabel }) => events.push(frameLabel));
  clip.on('complete', () => events.push('complete'));
  return { clip, events };
}

function makeSkeleton() {
  const skeleton = new SkeletonFactory(skeletonFile(), atlas, image).create('Armature')!;
  const events: string[] = [];
  skeleton.on('frameEvent', ({ name, ints, strings }) => events.push([name, ...ints, ...strings].join(' ')));
  skeleton.on('complete', () => events.push('complete'));
  return { skeleton, events };
}

afterEach(() => expect(clock.owners().ticks).toEqual([]));

describe('a clip', () => {
  // A count of 0 plays once. A count of -1 never completes, so that clip still holds its tick
  // until it is destroyed.
  test.each([
    [0, ['hit', 'complete']],
    [2, ['hit', 'hit', 'complete']],
    [-1, ['hit', 'hit', 'hit']],
  ])('played %i times raises the same events in small ticks and in one jump', (times, expected) => {
    for (const tick of [10, 1200]) {
      const { clip, events } = makeClip();
      clip.play('run', times);
      clock.advance(1200, tick);
      expect(events).toEqual(expected);
      clip.destroy();
    }
  });

  test('keeps within its label, follows a changed rate and has the bounds of its frame', () => {
    const { clip, events } = makeClip();
    clip.play('rest', -1);
    const frames = [100, 100, 50].map((ms) => {
      clock.step(ms);
      return clip.currentFrame;
    });
    expect(frames).toEqual([6, 5, 5]);
    clip.play('run');
    clip.frameRate = 20;
    clock.step(100);
    expect(clip.getBounds()).toEqual({ x: 2, y: -5, width: 20, height: 20 });
    // At 20 frames per second, two steps of 100 ms make 4 frames, the label's whole length. The
    // clip caps the finished playhead at the label's last frame, 4.
    clock.step(100);
    expect([clip.currentFrame, events]).toEqual([4, ['hit', 'complete']]);
  });
});

test('a play that nobody looks at takes no ticks between its cues, yet keeps time through a change of pace', () => {
  const { clip, events } = makeClip();
  const touch = vi.spyOn(clip.visual, 'touch');
  clip.play('run', -1);
  // At 10 frames per second, 150 ms reach 1.5 frames. At the new rate, 490 ms add only 0.49, and
  // 1.99 still shows frame 2. Another 20 ms give 2.01, which shows frame 3 and makes its label
  // due.
  clock.advance(150, 10);
  clip.frameRate = 1;
  clock.advance(490, 10);
  expect([clip.currentFrame, events]).toEqual([2, []]);
  clock.advance(20, 10);
  expect([clip.currentFrame, events]).toEqual([3, ['hit']]);
  // The clock has made 66 steps of 10 ms by now. The few touches allowed include the one from
  // starting the play.
  expect(touch.mock.calls.length).toBeLessThan(6);
  clip.destroy();
});

describe('a skeleton', () => {
  test('places a picture through its eased bones, drawn or not', () => {
    const { skeleton } = makeSkeleton();
    skeleton.setBoneVisible('beishi', false);
    expect(skeleton.getBounds()).toEqual({ x: 35, y: -105, width: 10, height: 10 });
    skeleton.stopAt('attack1', 8);
    const { x, y } = skeleton.getBounds();
    const alphas: number[] = [];
    skeleton.paint({ resolution: 1, sees: () => true, patch() {}, patchAt: (_, __, alpha) => alphas.push(alpha) });
    // By frame 8 the body has moved 64 to the right, and the arm has turned by 90 degrees to point down.
    expect([x, y, ...alphas].map((value) => +value.toFixed(3))).toEqual([69, -75, 0.2]);
    // The 10 by 10 picture now spans y from -75 to -65, so -60 misses it.
    expect([skeleton.hitTestPoint(74, -70), skeleton.hitTestPoint(74, -60)]).toEqual([true, false]);
  });

  test('loses no event to a jump, and completes only a finite play', () => {
    const { skeleton, events } = makeSkeleton();
    const pass = ['begin', 'hit 7 blade', 'end'];
    skeleton.timeScale = 2;
    skeleton.play('attack1', 2);
    clock.step(5000);
    expect(events.splice(0)).toEqual([...pass, ...pass, 'complete']);
    skeleton.play('attack1', 0);
    // 600 ms at double speed and 900 ms at normal speed make 2100 ms of animation. Applying the
    // new speed to the whole play would count only 1500.
    clock.step(600);
    skeleton.timeScale = 1;
    clock.step(900);
    expect(events).toEqual([...pass, ...pass, 'begin']);
    skeleton.stop();
  });

  test('raises nothing more of a play that its own event replaced', () => {
    const { skeleton, events } = makeSkeleton();
    skeleton.on('frameEvent', ({ name }) => {
      // This runs inside the tick that is still handing out cues. That tick must notice the new
      // play and drop the old one's "end" and "complete".
      if (name === 'hit') skeleton.play('stand');
    });
    skeleton.play('attack1', 1);
    clock.advance(4000, 2000);
    expect(events).toEqual(['begin', 'hit 7 blade']);
    skeleton.stop();
  });
});

test('a missing label or animation is reported and still completes, so nothing waits for ever', () => {
  const reports: string[] = [];
  const stop = onReport(({ message }) => reports.push(message));
  const { clip, events: ofClip } = makeClip();
  const { skeleton, events: ofSkeleton } = makeSkeleton();
  clip.play('dance', 1);
  skeleton.play('dance', 1);
  clock.step(1000);
  stop();
  // Only the last event counts for each, since the whole movie plays in place of the missing label
  // and may raise labels on the way.
  expect([ofClip.at(-1), ofSkeleton.at(-1), reports.length]).toEqual(['complete', 'complete', 2]);
});
