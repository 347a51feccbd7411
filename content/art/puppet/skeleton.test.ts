/*
 * Builds real figures and animations, one weapon for each family, and checks what other parts
 * count on: the numbering of blows, a common pose between actions, and map pictures that leave
 * their edges empty.
 */
import { describe, expect, it } from 'vitest';
import { blowsOf } from './blows';
import { lookOf } from './look';
import { bakeMapFigure } from './mapFigure';
import { general, type Weapon } from './recipe';
import { buildRig } from './rig';
import { animationsOf } from './skeleton';

const lookWith = (weapon: Weapon) => lookOf(general('helmet', weapon, ['green', 'gold', 'red']));
/**
 * The list is kept by hand, so a new family is tested only once a weapon of it is added here.
 */
const oneOfEachFamily: Weapon[] = ['glaive', 'spear', 'sword', 'twinAxes', 'bow', 'featherFan', 'staff'];

describe.each(oneOfEachFamily)('a fighter with a %s', (weapon) => {
  it.each([false, true])('numbers its blows as skill rows expect (healer: %s)', (heals) => {
    const animations = animationsOf(lookWith(weapon), 205010, heals);
    for (const action of ['attack1', 'attack2'] as const) {
      const { event, count } = blowsOf(weapon, heals, action);
      const { events, frames } = animations[action]!;
      const blows = events!.filter(({ name }) => name === 'atk' || name === 'treat');
      // Blows are numbered from 1: a count of 3 must give 1, 2, 3 in order.
      expect(blows.map(({ name, ints }) => [name, ints])).toEqual(
        Array.from({ length: count }, (_, n) => [event, [n + 1]]),
      );
      expect(blows.at(-1)!.frame).toBeLessThan(frames);
      // Only the last blow may throw its target, or the remaining blows would miss.
      for (const blow of blows.slice(0, -1)) expect(blow.strings).toEqual(['0']);
    }
  });

  it('ends every action but the fall in the pose that standing starts from', () => {
    const { stand, hit, rise, free, attack1, attack2 } = animationsOf(lookWith(weapon), 205010, false);
    for (const action of [stand!, hit!, rise!, free!, attack1!, attack2!]) {
      for (const [bone, { rotation }] of Object.entries(action.bones)) {
        // A bone without rotation keys counts as unturned.
        const turned = (rotation?.at(-1)?.[1] ?? 0) - (stand!.bones[bone]?.rotation?.[0]?.[1] ?? 0);
        // The cosine treats 360 degrees like 0, and three digits allow a difference of nearly 2
        // degrees.
        expect(Math.cos((turned * Math.PI) / 180), bone).toBeCloseTo(1, 3);
      }
    }
  });

  it('is not cut off in any frame of its map figure', () => {
    // Plumes are added because they make the figure reach further out.
    const look = { ...lookWith(weapon), plumes: true };
    for (const [name, canvas] of Object.entries(bakeMapFigure(look, buildRig(look), 0.2).pictures)) {
      const { width, height } = canvas;
      const edges = [
        [0, 0, width, 1],
        [0, 0, 1, height],
        [width - 1, 0, 1, height],
        [0, height - 1, width, 1],
      ] as const;
      // Empty pixels are zero in all four bytes, so any other value on the border means that
      // something touches it.
      const inked = edges.filter(([x, y, w, h]) => canvas.getContext('2d').getImageData(x, y, w, h).data.some(Boolean));
      expect(inked, name).toEqual([]);
    }
  });
});
