/*
 * Drives an actor through walks, skills, a hit and a death on a clock that the tests advance by
 * hand. Before each test a fresh actor gets one body per action and side, all from one faked clip,
 * and stands idle once the files have loaded. A test then gives orders, moves the clock and
 * compares the visible bodies, the position or the number of callbacks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock } from '#engine';
import { assign } from '#engine/assign';
import type { ClipFile } from '#engine/formats';
import { McAni } from '#framework/anim/McAni';
import { atlas } from '#test/support/animationFiles';
import { useRemoteFiles } from '#test/support/remoteFiles';
import { EMovieClipDir } from './EntityConst';
import { LifeBar } from './LifeBar';
import { PlayerActor } from './PlayerActor';

const { up, down } = EMovieClipDir;
const { net, loadAll } = useRemoteFiles();

/** A clip of 400 ms whose blow lands after 200. */
const figure: ClipFile = {
  ...atlas,
  movies: {
    any: {
      frameRate: 10,
      frames: Array.from({ length: 4 }, () => ({ picture: 'small', x: 0, y: 0 })),
      labels: [{ name: 'action', frame: 1, end: 4 }],
      events: [{ name: '@normal', frame: 3 }],
    },
  },
};

let actor: PlayerActor;

/**
 * The sign of the scale tells left from right, so 'back run -2' is a figure that walks up and to
 * the left. The actor's other children, such as the effect containers, are no `McAni` and drop
 * out.
 */
const shown = () =>
  actor.children.flatMap((child) => (child instanceof McAni && child.visible ? `${child.name} ${child.scaleX}` : []));

beforeEach(async () => {
  net.add({ 'figure.json': figure, 'figure.png': 'image' });
  actor = new PlayerActor();
  for (const [side, dir] of Object.entries({ back: up, front: down })) {
    const body = (action: string) =>
      assign(new McAni('figure.json', 'figure.png', 'any'), { name: `${side} ${action}`, scale: 2 });
    actor.setIdleBody(body('idle'), dir);
    actor.setRunBody(body('run'), dir);
    actor.setHitBody(body('hit'), dir);
    actor.setDeadBody(body('dead'), dir);
    actor.updateSkillBody('attack', body('skill'), dir);
  }
  await loadAll();
  actor.playIdle();
});

// The test of interrupted walks has already destroyed its actor, so `destroy` must bear a second
// call.
afterEach(() => actor.destroy());

test('a walk goes by the clock, turns the actor and ends exactly on its target', () => {
  actor.moveToPos({ x: -180.5, y: -240 });
  expect(shown()).toEqual(['back run -2']);
  clock.step(500);
  expect(actor.getCurPos()).toEqual({ x: -90, y: -119 });
  clock.step(510);
  expect(actor.getCurPos()).toEqual({ x: -180.5, y: -240 });
  expect(shown()).toEqual(['back idle -2']);

  actor.moveToPos({ x: 100, y: -240 });
  expect(shown()).toEqual(['back run 2']);
  // The clock has stood still since the last order, so the actor is still at -180.5, -240. This
  // way leads straight down, which turns it to the front but keeps it facing right.
  actor.moveToPos({ x: -180.5, y: 0 });
  expect(shown()).toEqual(['front run 2']);
});

// A slope of 9 to 100 is about 5 degrees off an axis, so no angle hits 0, 90, 180 or 270, where
// `facingOf` keeps part of the old facing.
test('however steep or flat its way, an actor turns to the side that it walks to', () => {
  const looks = [
    [-9, -100],
    [9, -100],
    [-100, 9],
    [100, -9],
    [-9, 100],
    [9, 100],
  ].flatMap(([x = 0, y = 0]) => {
    actor.moveToPos({ x, y });
    return shown();
  });
  expect(looks).toEqual(['back run -2', 'back run 2', 'front run -2', 'back run 2', 'front run -2', 'front run 2']);
});

test('a body that has left the screen does not play on, also after a blow', () => {
  const playing = () => clock.owners().ticks.length;
  const standing = playing();
  actor.playSkill('attack');
  clock.advance(500);
  actor.moveToPos({ x: -30, y: -30 });
  // The walk must be over by now, or its own ticks would count too.
  clock.advance(1000);
  expect(playing()).toBe(standing);
});

test('a walk that is replaced, stopped or destroyed never arrives', () => {
  const arrive = vi.fn();
  for (const interrupt of [() => actor.moveToPos({ x: 0, y: 0 }), () => actor.stopMove(), () => actor.destroy()]) {
    actor.moveToPos({ x: 30, y: 30 }, arrive);
    interrupt();
    clock.advance(1000);
  }
  expect(arrive).not.toHaveBeenCalled();
});

test('a skill lands its blow and hides the body that played, also after a turn', () => {
  const blow = vi.fn();
  const end = vi.fn();
  actor.setAtkFrameCallback(blow);
  actor.playSkill('attack', end);
  // The turn comes in mid-skill. The front body plays on to its blow at 200 ms and its end at 400,
  // and only then does the back one appear.
  actor.setMovieClipDir(up);
  clock.advance(250);
  expect([shown(), blow.mock.calls.length, end.mock.calls.length]).toEqual([['front skill 2'], 1, 0]);
  clock.advance(200);
  expect([shown(), end.mock.calls.length]).toEqual([['back idle 2'], 1]);

  actor.playSkill('attack', end);
  actor.stopAttack();
  clock.advance(500);
  expect([shown(), end.mock.calls.length]).toEqual([['back idle 2'], 1]);
  actor.playSkill('unknown', end);
  expect(end).toHaveBeenCalledTimes(2);
});

test('a hit actor recovers; a dying one slides back and stays down', () => {
  actor.face({ dir: down, isRight: false });
  actor.playHit();
  expect(shown()).toEqual(['front hit -2']);
  clock.advance(450);
  expect(shown()).toEqual(['front idle -2']);

  const fallen = vi.fn();
  // The actor faces down and left, so 20 pixels backwards is 20 * cos 30° = 17.3 to the right and
  // 20 * sin 30° = 10 up.
  actor.backForDead();
  actor.playDead(fallen);
  clock.advance(1000);
  expect([Math.round(actor.x), Math.round(actor.y), actor.getIsDead()]).toEqual([17, -10, true]);
  expect(fallen).toHaveBeenCalledOnce();
});

test('a life bar shrinks with a blow, and is full again for the next enemy', () => {
  const bar = new LifeBar();
  const widths = () => bar.children.map(({ width }) => width);
  const full = widths();
  bar.shrinkTo(0.5);
  clock.advance(200);
  expect(widths()).toEqual(full.with(2, 24));
  // The clock doesn't move after this, so the refill must take effect at once, unlike the
  // shrinking.
  bar.refill();
  expect(widths()).toEqual(full);
});
