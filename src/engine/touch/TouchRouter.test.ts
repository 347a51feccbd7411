/*
 * Sends presses at fixed points of the one shared stage and checks which object is hit, which
 * events follow, and which taps are ignored because something new has come beneath the finger. The
 * later tests depend on time: the clock moves between taps, and the expected moments follow from
 * the limits in `TapGuard`. Both stage and guard keep their state between tests, so each test ends
 * with a cleanup.
 */
import { afterEach, expect, test } from 'vitest';
import { assign } from '../assign';
import { Container } from '../display/Container';
import { Shape } from '../display/Shape';
import { stage } from '../display/Stage';
import { clock } from '../time/Clock';

const block = (name: string, values: Partial<Shape> = {}) =>
  Object.assign(assign(new Shape().rect(0, 0, 100, 100), { name, touchable: true }), values);

afterEach(() => {
  stage.removeChildren();
  // Wait until the guard no longer watches the place that this test has tapped.
  clock.step(6000);
});

test.each<[string, Partial<Container>, Partial<Shape>, string]>([
  ['the front child', {}, {}, 'child'],
  ['what is behind an empty area', { touchable: true, width: 100, height: 100 }, { x: 60 }, 'back'],
  ['a solid container', { touchable: true, solid: true, width: 100, height: 100 }, { x: 60 }, 'group'],
  ['what is behind a child that takes no touches', {}, { touchable: false }, 'back'],
  ['the container of such a child', { touchable: true }, { touchable: false }, 'group'],
  ['a container that keeps touches from its children', { touchable: true, touchChildren: false }, {}, 'group'],
  ['what is behind a hidden child', {}, { visible: false }, 'back'],
  ['what is behind a child of scale 0', {}, { scale: 0 }, 'back'],
  ['a mirrored child', {}, { x: 100, scaleX: -1 }, 'child'],
  ['what is behind a clipped part', { clip: { x: 0, y: 0, width: 40, height: 100 } }, {}, 'back'],
  ['what is behind a masked part', {}, { mask: new Shape().sector(40, 40, 40, 90, 360) }, 'back'],
  ['a child within its mask', {}, { x: 30, mask: new Shape().sector(40, 40, 40, 0, 90) }, 'child'],
])('a touch lands on %s', (_, groupValues, childValues, expected) => {
  // `back` is added first, so it lies behind the group. It covers the tested point in every row
  // and is found whenever group and child let the touch through.
  stage.addChild(block('back'));
  stage
    .addChild(Object.assign(assign(new Container(), { name: 'group' }), groupValues))
    .addChild(block('child', childValues));
  expect(stage.hitTest(50, 50).name).toBe(expected);
});

function pair() {
  const group = stage.addChild(assign(new Container(), { name: 'group' }));
  const left = group.addChild(block('left'));
  group.addChild(block('right', { x: 100 }));
  const heard: string[] = [];
  for (const type of ['touchBegin', 'touchMove', 'touchEnd', 'tap', 'releaseOutside', 'touchCancel'] as const) {
    group.on(type, ({ target }) => heard.push(`${type}:${target.name}`));
  }
  return { left, heard };
}

// `left` ends at 100. At 105 the finger has slipped 10 units, within the 20 allowed, so the common
// parent gets the tap. At 180 it has slipped 85, and no tap follows.
test.each([
  [90, 'touchMove:left touchEnd:left tap:left'],
  [105, 'touchMove:right touchEnd:right releaseOutside:left tap:group'],
  [180, 'touchMove:right touchEnd:right releaseOutside:left'],
])('a press at 95 that lifts at %i', (x, expected) => {
  const { heard } = pair();
  stage.touch.begin(95, 50);
  stage.touch.move(x, 50);
  stage.touch.end(x, 50);
  expect(heard.slice(1).join(' ')).toBe(expected);
});

test('a cancelled press still ends but does not tap, and a stopped event does not bubble', () => {
  const { left, heard } = pair();
  left.on('touchBegin', (touch) => touch.stopPropagation());
  stage.touch.begin(50, 50);
  stage.touch.cancel();
  stage.touch.end(50, 50);
  expect(heard).toEqual(['touchCancel:left', 'touchEnd:left']);
});

test('deferred layout runs before a hit test', () => {
  const { left } = pair();
  // The inner work is queued only while the outer one runs, so the hit test has to wait for both.
  stage.defer(() => stage.defer(() => assign(left, { y: 300 })));
  expect(stage.hitTest(50, 350)).toBe(left);
});

test('a double tap that closes or opens a layer does not reach the other', () => {
  const beneath = stage.addChild(block('beneath'));
  const layer = assign(new Container(), { isLayer: true });
  const button = layer.addChild(block('button'));
  const tapped: string[] = [];
  beneath.on('tap', () => {
    if (tapped.push('beneath')) stage.addChild(layer);
  });
  button.on('tap', () => {
    if (tapped.push('button')) layer.removeFromParent();
  });
  const tap = () => stage.touch.tap(50, 50);
  // The taps come at 0, 300, 400, 600 and 600 ms. The second finds a layer that is 300 ms old,
  // which is just enough. The third comes 100 ms after the layer has closed and is ignored. The
  // fourth is hasty, but the player's own tap closed the layer, so 300 ms are enough again. The
  // last meets a layer that has only just opened.
  for (const pause of [0, 300, 100, 200, 0]) {
    clock.step(pause);
    tap();
  }
  expect(tapped).toEqual(['beneath', 'button', 'beneath']);
});

test('what a late answer has put under the finger takes no tap for a moment', () => {
  const beneath = stage.addChild(block('beneath'));
  const layer = stage.addChild(assign(new Container(), { isLayer: true }));
  const button = layer.addChild(block('button'));
  const tapped: string[] = [];
  for (const each of [beneath, button]) each.on('tap', () => tapped.push(each.name));
  const tapAfter = (ms: number) => {
    clock.advance(ms);
    stage.touch.tap(50, 50);
  };
  for (const pause of [300, 100, 100]) tapAfter(pause);
  // It is 500 ms now, so the layer goes at 1200. The tap at 1150 still reaches the button, those
  // at 1250 and 1350 come too soon, and the one at 1600 follows a pause of 250 ms, so it isn't
  // hasty.
  clock.after(700, () => layer.removeFromParent());
  for (const pause of [650, 100, 100, 250]) tapAfter(pause);
  expect(tapped.join(' ')).toBe('button button button button beneath');
});

// Taps 140 ms apart are hasty, so in the second row the one at 980 is still ignored and the one at
// 1120 counts. Without a pause that limit isn't set again, so the next layer needs only its 300
// ms: 1260 and 1400 are too soon, 1540 is not.
test.each([
  ['a tap after each pause reaches what an answer has brought', 250, 50, [0, 500, 1000]],
  ['who taps on without one waits a second for it, but only once', 140, 50, [0, 1120, 1540]],
  ['what the taps themselves uncover holds nobody up', 140, 0, [0, 420, 840]],
])('%s', (_, gap, answerMs, expected) => {
  const reached: number[] = [];
  let start = 0;
  const show = (left: number) => {
    const layer = assign(new Container(), { isLayer: true });
    stage.removeChildren();
    stage.addChild(layer).addChild(block('button'));
    layer.on('tap', () => {
      reached.push(clock.now() - start);
      // An answer comes after the tap has been handled. Without one, the next layer appears while
      // the listeners run, so the guard takes it as expected and doesn't hold up hasty taps.
      if (answerMs) clock.after(answerMs, () => show(left - 1));
      else show(left - 1);
    });
  };
  const series = () => {
    show(3);
    clock.advance(1000);
    start = clock.now();
    while (reached.length < 3 && clock.now() < start + 3000) {
      stage.touch.tap(50, 50);
      clock.advance(gap, 10);
    }
    // Emptying the list lets the second series count from zero. Its times must be the same, so no
    // haste may outlast the pause before it.
    return reached.splice(0);
  };
  expect([series(), series()]).toEqual([expected, expected]);
});

/**
 * Shows the layers of `comes` at their times, and taps the same place once after each pause. Returns which layers have
 * heard a tap, and when.
 */
function tapOn(pauses: readonly number[], comes: readonly [number, string, Partial<Container>?][]): string {
  const heard: string[] = [];
  const start = clock.now();
  const show = (name: string, values: Partial<Container> = {}) => {
    const layer = stage.addChild(Object.assign(assign(new Container(), { isLayer: true }), values));
    layer.addChild(block(name));
    layer.on('tap', () => heard.push(`${name} ${clock.now() - start}`));
  };
  for (const [after, name, values] of comes) clock.after(after, () => show(name, values));
  for (const pause of pauses) {
    clock.advance(pause, 10);
    stage.touch.tap(50, 50);
  }
  return heard.join(', ');
}

// The taps come at 10, 410 and 810 ms. By 410 the wheel's 300 ms would be over, but the dialog
// came at 350 and starts a new wait.
test('what comes in place of something new has a moment of its own', () => {
  stage.addChild(block('beneath'));
  expect(
    tapOn(
      [10, 400, 400],
      [
        [100, 'wheel'],
        [350, 'dialog'],
      ],
    ),
  ).toBe('dialog 810');
});

const final = { isFinal: true };

// In the first row the taps are 400 ms apart, so the full 1000 ms apply, and only the tap at 1210
// comes late enough. In the second row a pause of 1400 ms precedes the tap, so 300 ms are enough,
// and 360 have passed.
test.each<[string, number[], Parameters<typeof tapOn>[1], string]>([
  ['is kept from who taps on until it has been read', [10, 400, 400, 400], [[100, 'pay', final]], 'pay 1210'],
  ['is there at once for who has waited for it', [10, 1400], [[1050, 'pay', final]], 'pay 1410'],
])('a tap that cannot be taken back %s', (_, pauses, comes, expected) => {
  stage.addChild(block('beneath'));
  expect(tapOn(pauses, comes)).toBe(expected);
});
