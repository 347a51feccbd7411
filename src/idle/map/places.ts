import type { PosData } from '#framework/util/TwVector';
import { EMovieClipDir } from '#render/EntityConst';
import type { Facing } from '#render/facing';

export const GROUP_SIZE = 6;
/** The slot in the middle of the front row, counted from 0. */
export const CENTRE_SLOT = 1;

type Offsets = Record<'upLeft' | 'upRight' | 'downLeft' | 'downRight', readonly (readonly [x: number, y: number])[]>;

/**
 * The offsets of the six slots from the group's point. They form two rows of three across the direction of the march.
 * The first row goes through the point, the second is behind it.
 */
// biome-ignore format: one facing to a line
const SLOTS: Offsets = {
  upLeft: [[-77, 44], [0, 0], [77, -44], [9, 93], [86, 49], [163, 5]],
  upRight: [[-77, -44], [0, 0], [77, 44], [-164, 5], [-87, 49], [-10, 93]],
  downLeft: [[77, 44], [0, 0], [-77, -44], [163, -6], [86, -50], [9, -94]],
  downRight: [[77, -44], [0, 0], [-77, 44], [-10, -94], [-87, -50], [-164, -6]],
};

/** The offset that moves a group one row forward. */
const ADVANCE: Offsets = { upLeft: [[-87, -50]], upRight: [[86, -50]], downLeft: [[-87, 49]], downRight: [[86, 49]] };

/** The offsets of the soldiers, who follow their hero in two rows of three. */
// biome-ignore format: one facing to a line
const SOLDIERS: Offsets = {
  upLeft: [[-3, 23], [14, 14], [31, 5], [11, 37], [28, 28], [45, 19]],
  upRight: [[-31, 5], [-14, 14], [3, 23], [-46, 19], [-29, 28], [-12, 37]],
  downLeft: [[31, -5], [14, -14], [-3, -23], [45, -20], [28, -29], [11, -38]],
  downRight: [[3, -23], [-14, -14], [-31, -5], [-12, -38], [-29, -29], [-46, -20]],
};

function shifted(from: PosData, offsets: Offsets, { dir, isRight }: Facing, index: number): PosData {
  const line = offsets[`${dir === EMovieClipDir.up ? 'up' : 'down'}${isRight ? 'Right' : 'Left'}`];
  const [x, y] = line[index] ?? [0, 0];
  return { x: from.x + x, y: from.y + y };
}

export const slotPlace = (group: PosData, facing: Facing, slot: number, isAdvanced: boolean): PosData =>
  shifted(isAdvanced ? shifted(group, ADVANCE, facing, 0) : group, SLOTS, facing, slot);

export const soldierPlace = (hero: PosData, facing: Facing, place: number): PosData =>
  shifted(hero, SOLDIERS, facing, place);
