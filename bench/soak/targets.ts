/** In the page: finds the things on the screen that take touches. */
import { Container, type DisplayObject, type Point, stage } from '#engine';
import type { SeededRandom } from '#framework/util/SeededRandom';
import { ViewBase } from '#framework/view/ViewBase';
import { openViews } from '#test/support/page/find';
import { Image, List, Scroller } from '#ui';

export interface Target {
  object: DisplayObject;
  /** The names of all parts from the view down to the object. */
  path: string;
  /** Whether it can be scrolled by dragging. */
  scrolls: boolean;
  /** Whether it has a red dot. */
  isRed: boolean;
}

export interface Survey {
  /** The names of the front view and of the pages that it shows. */
  screen: string;
  targets: Target[];
}

const SPOTS_TRIED = 5;
const RED_DOT = 'ui_red_dot';

const hasMask = (view: Container) => view.getChildByName('mask')?.touchable === true;

export const shownViews = () => openViews().filter((view) => view.visible);

/**
 * Lists the possible targets, without those behind a dialog's mask. Use `pointOn` to learn whether a finger can reach a
 * target.
 */
export function survey(): Survey {
  stage.settle();
  const views = shownViews();
  const dialog = views.findLastIndex(hasMask);
  const targets: Target[] = [];
  const screens: string[] = [];

  function visit(object: DisplayObject, above: string, around?: Target): void {
    if (!object.visible) return;
    if (around && object instanceof Image && object.source === RED_DOT) around.isRed = true;
    const isView = object instanceof ViewBase;
    if (isView) screens.push(object.viewId ?? object.constructor.name);
    const own = (isView && (object.viewId ?? object.constructor.name)) || object.name;
    const path = [above, own].filter(Boolean).join('_');
    const listens = object.hasListener('tap') || object.hasListener('touchBegin');
    let target = around;
    if (object.parent instanceof List || (listens && !(object instanceof List))) {
      target = {
        object,
        path: own ? path : `${path}_${object.constructor.name}`,
        scrolls: object instanceof Scroller,
        isRed: false,
      };
      targets.push(target);
    }
    if (object instanceof Container) for (const child of object.children) visit(child, path, target);
  }

  for (const root of dialog < 0 ? stage.children : views.slice(dialog)) visit(root, '');
  return { screen: screens.join(' '), targets };
}

/** A point of the stage at which a finger reaches the object, if there is one. */
export function pointOn(object: DisplayObject, random: SeededRandom): Point | undefined {
  const box = object.getGlobalBounds();
  const left = Math.max(0, box.x);
  const right = Math.min(stage.width, box.x + box.width);
  const top = Math.max(0, box.y);
  const bottom = Math.min(stage.height, box.y + box.height);
  if (left >= right || top >= bottom) return undefined;
  for (let tries = 0; tries < SPOTS_TRIED; tries++) {
    const point = { x: random.between(left, right), y: random.between(top, bottom) };
    if (stage.hitTest(point.x, point.y).lineage().includes(object)) return point;
  }
  return undefined;
}
