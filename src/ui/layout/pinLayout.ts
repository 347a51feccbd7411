/*
 * Sizes and places children by their distances from the edges or centre of the area. Measuring
 * asks how much room each child needs and takes the largest, since pinned children may overlap.
 * Arranging then turns pins into given sizes first and positions second, because right, bottom and
 * centre pins depend on the final size.
 */
import type { UiElement } from '../UiElement';
import { type Layout, largest } from './Layout';

type Pin = number | undefined;

function stretched(start: Pin, end: Pin, percent: Pin, room: number): number | undefined {
  if (start !== undefined && end !== undefined) return Math.max(0, room - start - end);
  return percent === undefined ? undefined : Math.round((room * percent) / 100);
}

/**
 * A centre pin wins over the edges, and the start wins over the end, which matters when a size
 * limit keeps a child from filling the space between both.
 */
function pinnedAt(start: Pin, end: Pin, center: Pin, size: number, room: number): number | undefined {
  if (center !== undefined) return Math.round((room - size) / 2 + center);
  if (start !== undefined) return start;
  return end === undefined ? undefined : room - end - size;
}

function roomNeeded(start: Pin, end: Pin, center: Pin, free: number, size: number): number {
  if (start !== undefined || end !== undefined) return (start ?? 0) + size + (end ?? 0);
  // An offset from the centre needs room on both sides: size 20 with offset -10 needs 40, which
  // puts the child exactly at 0.
  return center === undefined ? free + size : size + 2 * Math.abs(center);
}

const widthIn = (child: UiElement, room: number) => stretched(child.left, child.right, child.percentWidth, room);

/**
 * An undefined position must stay undefined, so that a child without pins keeps its own x or y.
 */
const moved = (position: Pin, by: number) => (position === undefined ? undefined : position + by);

/** Places each child by its own pins, or leaves it at its x and y. */
export const pinLayout: Layout = {
  width: (children) =>
    largest(
      children.map((child) =>
        roomNeeded(
          child.left,
          child.right,
          child.centerX,
          child.x - child.anchorX * child.layoutScale,
          child.boxWidth(),
        ),
      ),
    ),

  height: (children, width) =>
    largest(
      children.map((child) => {
        const height = child.boxHeight(child.boxWidth(widthIn(child, width)));
        return roomNeeded(child.top, child.bottom, child.centerY, child.y - child.anchorY * child.layoutScale, height);
      }),
    ),

  arrange(children, area) {
    for (const child of children) {
      const givenWidth = widthIn(child, area.width);
      const givenHeight = stretched(child.top, child.bottom, child.percentHeight, area.height);
      const width = child.boxWidth(givenWidth);
      const height = child.boxHeight(width, givenHeight);
      child.place(
        moved(pinnedAt(child.left, child.right, child.centerX, width, area.width), area.x),
        moved(pinnedAt(child.top, child.bottom, child.centerY, height, area.height), area.y),
        givenWidth,
        givenHeight,
      );
    }
  },
};
