import { afterEach, beforeEach, expect, expectTypeOf, test, vi } from 'vitest';
import { loader, stage } from '#engine';
import { assign } from '#engine/assign';
import { Component } from '../Component';
import { Rect } from '../Rect';
import { group } from '../skin/builders';
import { defineSkin, type Skin, type SkinParts } from '../skin/Skin';
import { button } from './buttons';
import { MAIN_BOTTOM_HEIGHT, MAIN_TOP_HEIGHT } from './metrics';
import { panel } from './panels';
import { dialog, screenFrame } from './windows';

beforeEach(() => {
  vi.spyOn(loader, 'load').mockResolvedValue(undefined);
  vi.spyOn(loader, 'loadUrl').mockResolvedValue(undefined);
});

afterEach(() => {
  for (const child of [...stage.children]) child.removeFromParent();
  vi.restoreAllMocks();
});

function show<S extends Skin>(skin: S, height = 1280): Component<S> {
  const view = stage.addChild(assign(new Component(skin), { width: 720, height }));
  stage.settle();
  return view;
}

test('a dialog keeps taps from the view beneath, but not from its own mask', () => {
  const beneath = show(defineSkin('beneath', button('okBtn', '确定', { left: 0, top: 0 })));
  expect(stage.hitTest(20, 20)).toBe(beneath.parts.okBtn);
  const view = show(defineSkin('over', dialog({ title: '提示', close: 'cp2' })));
  expect(stage.hitTest(20, 20)).toBe(view);
  const mask = view.addChildAt(assign(new Rect(), { width: 720, height: 1280, solid: true }), 0);
  expect(stage.hitTest(20, 20)).toBe(mask);
  expect(Object.keys(view.parts).sort()).toEqual(['cp2', 'titleLabel', 'window']);
});

test.each([1280, 1600])('a frame on a screen %i high keeps its content and back button between the bars', (height) => {
  const { body, backBtn } = show(
    defineSkin('screen', screenFrame({}, panel('body', { height: '100%' }))),
    height,
  ).parts;
  expect(body.localToGlobal(0, 0).y).toBeGreaterThan(MAIN_TOP_HEIGHT);
  expect(body.height).toBe(852 + height - 1280);
  expect(backBtn.localToGlobal(0, backBtn.height).y).toBeLessThanOrEqual(height - MAIN_BOTTOM_HEIGHT);
});

test('a dialog with a list keeps its share of a taller screen, and a small one its height', () => {
  const heightOf = (height: number, screen: number) =>
    show(defineSkin('dialog', dialog({ height })), screen).parts.window.height;
  expect([heightOf(1024, 1280), heightOf(1024, 1600), heightOf(500, 1600)]).toEqual([1024, 1280, 500]);
});

test('the compiler knows the parts of a frame by name', () => {
  const skin = defineSkin('screen', screenFrame({ titleName: 'cp0', footer: button('okBtn') }, panel('body')));
  expectTypeOf<keyof SkinParts<typeof skin>>().toEqualTypeOf<'window' | 'cp0' | 'backBtn' | 'okBtn' | 'body'>();
  expect(Object.keys(show(skin).parts).sort()).toEqual(['backBtn', 'body', 'cp0', 'okBtn', 'window']);
  const nested = defineSkin('nested', group('outer', {}, dialog({ close: false })));
  expectTypeOf<keyof SkinParts<typeof nested>>().toEqualTypeOf<'outer' | 'window' | 'titleLabel'>();
});
