/*
 * Checks where the layouts put things by building small skins, letting the clock step once so that
 * the stage is laid out, and reading positions and sizes back. Some tests then change a part and
 * step again, to see the layout follow.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { clock, Shape, stage } from '#engine';
import { Component, column, defineSkin, group, label, rect, repeat, row, spacer, tiles, type UiElement } from '#ui';
import type { Placement } from '../skin/props';
import type { Skin } from '../skin/Skin';

const boxOf = (element: UiElement) => Object.values(element.getGlobalBounds());

function shown<S extends Skin>(skin: S) {
  const view = stage.addChild(new Component(skin));
  clock.step();
  return view;
}

afterEach(() => stage.removeChildren());

describe('pins', () => {
  // Boxes are x, y, width and height in stage coordinates, after scaling. In the fourth case `top`
  // overrides one side of `fill`, so the height is 100 - 30 - 10 = 60.
  it.each<[Placement, number[]]>([
    [{ x: 5, y: 6, size: 20 }, [5, 6, 20, 20]],
    [{ right: 10, bottom: 5, size: 20 }, [170, 75, 20, 20]],
    [{ center: true, centerY: -10, size: 20 }, [90, 30, 20, 20]],
    [{ fill: 10, top: 30 }, [10, 30, 180, 60]],
    [{ left: 0, right: 0, maxWidth: 50, height: '25%' }, [0, 0, 50, 25]],
    [{ right: 0, bottom: 0, size: 40, scale: 0.5 }, [180, 80, 20, 20]],
    [{ right: 0, top: 0, size: 40, anchorCenter: true, scaleX: -1 }, [160, 0, 40, 40]],
  ])('%j', (props, box) => {
    expect(boxOf(shown(defineSkin('t', { width: 200, height: 100 }, rect('a', props))).parts.a)).toEqual(box);
  });

  it('gives sizes at once, off the stage too, and positions at layoutNow', () => {
    const skin = defineSkin('t', { size: 200 }, group({ fill: 10 }, rect('a', { fill: 10 }), rect('b', { right: 0 })));
    const view = new Component(skin);
    view.width = 300;
    // No clock step is needed to read a size: 300 loses 10 on each side twice, once for the group
    // and once for the rect.
    expect(view.parts.a.width).toBe(260);
    view.width = 400;
    view.parts.b.layoutNow();
    expect(view.parts.b.x).toBe(380);
  });

  it('lets a placed child be tweened, and passes over effects', () => {
    const { parts } = shown(defineSkin('t', row('line', rect('a', { size: 20 }), rect('b', { size: 20 }))));
    // The shape is no UI element, so the row must neither grow to 500 nor give it a place.
    parts.line.addChildAt(new Shape().rect(0, 0, 500, 500), 0);
    parts.a.scale = 2;
    parts.b.y = -7;
    clock.step();
    expect([parts.line.width, parts.b.x, parts.b.y]).toEqual([40, 20, -7]);
  });
});

describe('rows, columns and tiles', () => {
  it('closes up round a hidden child, and floats a pinned one', () => {
    const cell = { size: 40 };
    const { parts } = shown(
      defineSkin(
        't',
        row(
          { width: 200, padding: 10, gap: 20, justify: 'center' },
          rect('ground', { fill: true }),
          rect('no', cell),
          rect('ok', cell),
        ),
      ),
    );
    // Inside the padding there is room for 180, and the two cells with their gap take 100. Half of
    // the spare 80 plus the padding puts the first at 50. The ground is pinned, so it takes no
    // place in the row and covers the padding too.
    expect([boxOf(parts.ground), parts.no.x, parts.ok.x]).toEqual([[0, 0, 200, 60], 50, 110]);
    parts.no.visible = false;
    clock.step();
    expect(parts.ok.x).toBe(80);
    parts.no.keepSpace = true;
    clock.step();
    expect(parts.ok.x).toBe(110);
  });

  it('shares what is left between percent sizes', () => {
    const skin = defineSkin(
      't',
      { layout: 'row', width: 300, height: 10, gap: 10 },
      rect('a', { width: 70 }),
      rect('b', { width: '100%' }),
      spacer(),
      rect('c', { width: 40 }),
    );
    const { parts } = shown(skin);
    // The fixed widths and three gaps leave 160, which the 100% rect and the spacer halve.
    expect([parts.b.x, parts.b.width, parts.c.x]).toEqual([80, 80, 260]);
  });

  it('grows round text that wraps, and stays centred', () => {
    const style = { fontSize: 20, lineSpacing: 0 };
    const window = column('window', { width: 120, padding: 10, center: true }, label('words', '一', style));
    const { parts } = shown(defineSkin('t', { size: 400 }, window));
    expect(boxOf(parts.window)).toEqual([140, 180, 120, 40]);
    // A line holds 100 / 20 = 5 characters, so these 11 take three lines. The window grows from 40
    // to 80 and moves up by 20 to stay centred.
    parts.words.text = '一二三四五六七八九十百';
    clock.step();
    expect(boxOf(parts.window)).toEqual([140, 160, 120, 80]);
    parts.words.text = '一二';
    clock.step();
    expect(boxOf(parts.words)).toEqual([180, 190, 40, 20]);
  });

  // The last column is the position of the fifth tile. Centring moves its line of two in by (140 -
  // 90) / 2 = 25, while "between" adds half of the spare 60 to each gap.
  it.each([
    [{ columns: 3 }, [140, 90], [50, 50]],
    [{ width: 100 }, [100, 140], [0, 100]],
    [{ columns: 3, justify: 'center' }, [140, 90], [75, 50]],
    [{ columns: 3, width: 200, justify: 'between' }, [200, 90], [80, 50]],
  ] as const)('tiles %j', (props, size, fifth) => {
    const cells = repeat('cell', 5, (name) => rect(name, { size: 40 }));
    const { parts } = shown(defineSkin('t', tiles('grid', { gap: 10, ...props }, cells)));
    expect([parts.grid.width, parts.grid.height]).toEqual(size);
    expect([parts.cell[4]?.x, parts.cell[4]?.y]).toEqual(fifth);
  });
});
