/*
 * Checks how containers handle geometry, child order, stage events and leak reports. The tests
 * share one global stage, so each that adds something to it takes it off again, and the leak test
 * also drops its listener, timer and tween.
 */
import { expect, test } from 'vitest';
import { assign } from '../assign';
import { EventDispatcher } from '../EventDispatcher';
import { leftBehind, liveCounts } from '../leaks';
import { clock } from '../time/Clock';
import { Tween } from '../time/Tween';
import { Container } from './Container';
import { Shape } from './Shape';
import { stage } from './Stage';

const named = (name: string) => assign(new Container(), { name });

test('points and sizes follow anchors, turns and mirrors', () => {
  const outer = assign(new Container(), { x: 100, scaleX: -2 });
  const inner = outer.addChild(new Shape().rect(0, 0, 40, 20));
  assign(inner, { x: 10, y: 50, anchorX: 20, anchorY: 10, rotation: 90 });
  // The corner lies (-20, -10) from the anchor. A quarter turn makes that (10, -20), and adding
  // (10, 50) gives (20, 30). The outer container then maps x to 100 - 2 * 20 = 60.
  expect(inner.localToGlobal(0, 0)).toEqual({ x: expect.closeTo(60), y: expect.closeTo(30) });
  expect(inner.globalToLocal(80, 50)).toEqual({ x: expect.closeTo(20), y: expect.closeTo(10) });
  expect([outer.width, outer.height]).toEqual([expect.closeTo(20), expect.closeTo(40)]);
});

test('children keep exact places, and moving one does not take it off the stage', () => {
  const holder = stage.addChild(new Container());
  const a = holder.addChild(named('a'));
  const b = holder.addChild(named('b'));
  const c = named('c');
  a.on('removedFromStage', () => assign(a, { name: 'removed' }));
  holder.addChildAt(c, holder.getChildIndex(b));
  // `a` is already a child, so a, c, b just becomes c, b, a. If this took it off the stage, the
  // listener would rename it and the check of the names would fail.
  holder.addChild(a);
  holder.setChildIndex(b, 0);
  expect(holder.children.map((child) => child.name)).toEqual(['b', 'c', 'a']);
  expect(() => a.addChild(holder)).toThrow();
  holder.removeFromParent();
});

test('each object hears of the stage once, also when a listener changes the tree', () => {
  const heard: string[] = [];
  const view = named('view');
  const kept = named('kept');
  const dropped = named('dropped');
  const late = named('late');
  for (const node of [view, kept, dropped, late]) {
    node.on('addedToStage', () => heard.push(`+${node.name}`));
    node.on('removedFromStage', () => heard.push(`-${node.name}`));
  }
  // `kept` comes first, so `dropped` is gone before its turn and hears neither event.
  view.addChild(kept).on('addedToStage', () => dropped.removeFromParent());
  view.addChild(dropped);
  // `view` already counts as on the stage here, so `late` hears at once, ahead of `kept`, and is
  // not told again when its turn comes.
  view.on('addedToStage', () => view.addChild(late));
  stage.addChild(view).removeFromParent();
  expect(heard.join(' ')).toBe('+view +late +kept -view -kept -late');
});

test('what a closed view leaves behind is named and counted', () => {
  const before = liveCounts();
  const model = new EventDispatcher<{ change: undefined }>();
  const view = stage.addChild(named('view'));
  const icon = view.addChild(named('icon'));
  icon.on('tap', () => {}, view);
  model.on('change', () => {}, view);
  model.once('change', () => {}, view);
  // Uses up the `once` listener, which leaves one listener on the model to report.
  model.emit('change');
  clock.every(1000, () => {}, view);
  Tween.of(icon, { loop: true }).wait(1);
  view.removeFromParent();
  expect(leftBehind(view)).toEqual(['timer of view', '"change" listener on EventDispatcher of view', 'tween of icon']);
  expect(liveCounts()).toEqual({ ...before, listeners: before.listeners + 1, timers: 1, tweens: 1 });
  model.offOwner(view);
  clock.offOwner(view);
  Tween.remove(icon);
  expect([leftBehind(view), liveCounts()]).toEqual([[], before]);
});
