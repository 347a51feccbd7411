import { BitmapText, Container, type DisplayObject, type Point, stage, TextField } from '#engine';
import { isUnread } from '#engine/touch/TapGuard';
import type { ViewId } from '#framework/view/ViewConst';
import { ViewMgr } from '#framework/view/ViewMgr';
import { noteQuestion } from './unknownParts';

/** The id of an open view, or "stage" for the whole screen: floating tips, the map, a fight. */
export type Scope = ViewId | 'stage';

export interface Target {
  scope: Scope;
  /** Child names joined by "_". Each child may lie at any depth below the one before. Empty for the view itself. */
  path?: string;
  /** The text of a label below the path. Labels with exactly this text come before those that only contain it. */
  text?: string;
  /** Which of several matches to take, from 0, in the order of the display list. */
  nth?: number;
}

export const openViews = () => ViewMgr.gInst().openViews;

/** Adds the object and its visible descendants to `found`. */
export function shownIn(object: DisplayObject, found: DisplayObject[] = []): DisplayObject[] {
  if (!object.visible) return found;
  found.push(object);
  if (object instanceof Container) for (const child of object.children) shownIn(child, found);
  return found;
}

function matchPath(root: DisplayObject, path: string): DisplayObject[] {
  if (!path) return [root];
  return shownIn(root)
    .slice(1)
    .filter(({ name }) => name && `${path}_`.startsWith(`${name}_`))
    .flatMap((child) => matchPath(child, path.slice(child.name.length + 1)));
}

const textOf = (object: DisplayObject) =>
  object instanceof TextField || object instanceof BitmapText ? object.text : '';

export const textsIn = (object: DisplayObject): string[] => shownIn(object).map(textOf).filter(Boolean);

export function findAll({ scope, path = '', text }: Target): DisplayObject[] {
  stage.settle();
  const root = scope === 'stage' ? stage : openViews().find((view) => view.viewId === scope && view.visible);
  const found = [...new Set(root ? matchPath(root, path) : [])];
  noteQuestion(scope, path, root, found.length > 0);
  if (text === undefined) return found;
  const labels = found.flatMap((object) => shownIn(object)).filter((object) => textOf(object).includes(text));
  const exact = labels.filter((object) => textOf(object) === text);
  return exact.length > 0 ? exact : labels;
}

export const find = (target: Target) => findAll(target)[target.nth ?? 0];

/** The names of all parts from the stage down to the object, joined by "_". */
export const describe = (object: DisplayObject) =>
  object
    .lineage()
    .map((node) => openViews().find((view) => view === node)?.viewId ?? node.name)
    .filter(Boolean)
    .reverse()
    .join('_');

/** The points of an object at which a press is tried, as shares of its size. */
const SPOTS = [0.5, 0.3, 0.7].flatMap((y) => [0.5, 0.3, 0.7].map((x) => ({ x, y })));

/** A point of the stage at which a press reaches the object, or the reason why there is none. */
export function pressPoint(object: DisplayObject): Point | string {
  if (isUnread(object)) return 'it has come up by itself, and has to be read first';
  const box = object.getGlobalBounds();
  const line = object.lineage();
  let obstacle = 'it is off the screen';
  for (const spot of SPOTS) {
    const x = box.x + box.width * spot.x;
    const y = box.y + box.height * spot.y;
    if (x < 0 || y < 0 || x >= stage.width || y >= stage.height) continue;
    const hit = stage.hitTest(x, y);
    // A label or picture takes no press itself; the button or row around it does.
    const holder = hit !== stage && line.includes(hit) && line.every((node) => !isClipped(node, x, y));
    if (holder || hit.lineage().includes(object)) return { x, y };
    obstacle = `a press there lands on "${describe(hit)}"`;
  }
  return obstacle;
}

const isClipped = (node: DisplayObject, x: number, y: number) => node.clip !== undefined && !node.hitTestPoint(x, y);
