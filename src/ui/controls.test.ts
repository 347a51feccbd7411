/*
 * Puts controls with small skins on the shared stage, taps or drags them at stage coordinates, and
 * compares the events they raise with what the player should have caused. Some tests also change a
 * control from code, to check what it raises or where its parts end up. The later ones move the
 * shared clock, because there a tap counts or not depending on how lately a button has changed.
 * The stage is emptied after each test, but the clock runs on.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { clock, type DisplayObject, stage } from '#engine';
import { assign } from '#engine/assign';
import { Button, CheckBox, Component, defineSkin, group, Label, label, ProgressBar, rect, Slider, TabBar } from '#ui';

const plain = defineSkin('t', { size: 100 }, label('caption'));
const show = <Shown extends DisplayObject>(object: Shown) => stage.addChild(object);

afterEach(() => stage.removeChildren());

it('keeps a tap on a disabled button from the button', () => {
  const button = show(new Component()).addChild(new Button(plain));
  const tapped = vi.fn();
  button.on('tap', tapped);
  stage.touch.tap(90, 90);
  button.enabled = false;
  stage.touch.tap(90, 90);
  expect(tapped).toHaveBeenCalledOnce();
});

it('lets taps through empty room and through what is not touchable', () => {
  const button = show(new Button(plain));
  // This 300 square component lies over the button. At (10, 10) an untouchable rect is in the way,
  // and at (80, 80) there is just empty room.
  show(new Component(defineSkin('t', { size: 300 }, group({ touchable: false }, rect('', { size: 50 })))));
  expect([stage.hitTest(10, 10), stage.hitTest(80, 80)]).toEqual([button, button]);
});

it('raises change for the player alone', () => {
  const box = show(new CheckBox(plain));
  const changed = vi.fn();
  box.on('change', changed);
  box.selected = true;
  stage.touch.tap(5, 5);
  expect(changed.mock.calls).toEqual([[false]]);
});

it('selects a tab unless it is refused', () => {
  const bar = show(new TabBar(plain));
  const changed = vi.fn();
  bar.labels = ['一', '二', '三'];
  bar.canSelect = (index: number) => index !== 2;
  bar.on('change', changed);
  // Tabs are 100 wide, so these taps hit tab 0, which is already selected, tab 1 twice, and tab 2,
  // which `canSelect` refuses. That leaves one change.
  for (const x of [50, 150, 150, 250]) stage.touch.tap(x, 50);
  expect(changed.mock.calls).toEqual([[1]]);
  expect(bar.tabs.map((tab) => tab.selected)).toEqual([false, true, false]);
  bar.labels = ['四', '五'];
  expect(bar.children.map((tab) => tab instanceof Button && tab.label)).toEqual(['四', '五']);
});

it('snaps a dragged slider to its steps and bounds', () => {
  const skin = defineSkin('t', { width: 120, height: 20 }, rect('progress', { x: 4 }), rect('thumb', { size: 20 }));
  const slider = show(new Slider(skin));
  const changed = vi.fn();
  assign(slider, { minimum: 1, maximum: 11, value: 1 });
  slider.on('change', changed);
  // The thumb's centre travels 100 for a range of 10, so a step is 10 wide. A press at 42 is 3.2
  // steps in and snaps to the value 4; moving on to 43 stays on that step.
  stage.touch.begin(42, 10);
  for (const x of [43, 900, -900]) stage.touch.move(x, 300);
  stage.touch.end(-900, 300);
  // This press starts below the slider, which is 20 high, so it must not drag the thumb.
  stage.touch.begin(60, 200);
  stage.touch.move(60, 300);
  stage.touch.end(60, 300);
  expect(changed.mock.calls).toEqual([[4], [11], [1]]);
  slider.value = 6;
  slider.layoutNow();
  // The value 6 is halfway, so the thumb is at 50. The progress runs from its own x of 4 to the
  // thumb's centre at 60.
  expect(slider.children.map(({ x, width }) => [x, width])).toEqual([
    [4, 56],
    [50, 20],
  ]);
});

// Too high a value fills the bar but is still written out in full, and 0 of 0 gives an empty bar
// rather than NaN.
it.each([
  [25, 50, 100],
  [250, 50, 200],
  [0, 0, 0],
])('shows a progress of %i/%i', (value, maximum, width) => {
  const skin = defineSkin('t', { width: 200, height: 20 }, rect('fill', { fill: true }), label('caption'));
  const bar = show(new ProgressBar(skin));
  bar.setProgress(value, maximum);
  bar.layoutNow();
  expect(bar.children).toMatchObject([{ clip: { width } }, { text: `${value}/${maximum}` }]);
});

it('follows the links of a label, and keeps a colour over a new style', () => {
  const words = show(new Label());
  const followed = vi.fn();
  words.on('link', followed);
  assign(words, { color: 0x123456, style: 'large', markup: '看<a href="event:hero,7">关羽</a>' });
  stage.touch.tap(10, 10);
  stage.touch.tap(40, 10);
  expect(followed.mock.calls).toEqual([['hero,7']]);
  expect([words.format.color, words.format.size]).toEqual([0x123456, 26]);
});

it('keeps a second tap from another button in its place, but not from the same one drawn anew', () => {
  const tapped: string[] = [];
  const put = (name: string) => {
    const button = assign(new Button(plain), { name });
    button.on('tap', () => tapped.push(name));
    stage.removeChildren();
    show(button);
  };
  const tapAfter = (ms: number) => {
    clock.advance(ms);
    stage.touch.tap(50, 50);
  };
  put('swap');
  tapAfter(1000);
  put('swap');
  tapAfter(100);
  clock.after(700, () => put('keep'));
  // The button "keep" takes the place after 700 ms, so these taps come about 50, 250, 350 and 600
  // ms after its arrival. Exactly one of them may count.
  for (const pause of [750, 200, 100, 250]) tapAfter(pause);
  expect(tapped).toEqual(['swap', 'swap', 'keep']);
});

it('keeps a second tap from a button that has gone and is back with something new', () => {
  const again = show(assign(new Button(plain), { name: 'again' }));
  const tapped = vi.fn();
  again.on('tap', tapped);
  clock.advance(1000);
  stage.touch.tap(50, 50);
  for (const visible of [false, true]) {
    clock.advance(100);
    assign(again, { visible });
  }
  for (const pause of [50, 200, 250]) {
    clock.advance(pause);
    stage.touch.tap(50, 50);
  }
  expect(tapped).toHaveBeenCalledTimes(2);
});

it('takes a tap beside a button that has just turned grey, but none behind it', () => {
  const tapped: string[] = [];
  const row = show(new Component(defineSkin('t', { width: 200, height: 100, solid: true })));
  const give = row.addChild(assign(new Button(plain), { name: 'give' }));
  row.addChild(assign(new Button(plain), { name: 'take', x: 100 }));
  row.on('tap', ({ target }) => tapped.push(target.name));
  give.on('tap', () => clock.after(300, () => assign(give, { enabled: false })));
  clock.advance(1000);
  stage.touch.tap(90, 50);
  clock.advance(350);
  // The first button turned grey about 50 ms ago. A tap on it must not fall through to the solid
  // row, which would add another name to the list.
  for (const x of [90, 130]) stage.touch.tap(x, 50);
  expect(tapped).toEqual(['give', 'take']);
});

it('lets a press whose button goes meanwhile reach nothing behind it, nor the next tap', () => {
  const popup = show(new Component(defineSkin('t', { size: 100 })));
  const again = popup.addChild(assign(new Button(plain), { name: 'again' }));
  const closed = vi.fn();
  assign(popup, { solid: true }).on('tap', closed);
  clock.advance(1000);
  stage.touch.begin(50, 50);
  again.visible = false;
  stage.touch.end(50, 50);
  // No time has passed since the press ended, so this tap is swallowed too. After 300 ms the popup
  // takes taps again.
  stage.touch.tap(50, 50);
  expect(closed).not.toHaveBeenCalled();
  clock.advance(300);
  stage.touch.tap(50, 50);
  expect(closed).toHaveBeenCalledOnce();
});
