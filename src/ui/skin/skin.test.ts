/*
 * Checks the skin builders by building small components from skins and comparing their parts,
 * states and layout with expected values. Some views are inspected straight after construction;
 * others go on the shared `stage`, because creation callbacks, touches and layout depend on it.
 * Where a position matters, `stage.settle()` runs before the values are read.
 */
import { afterEach, describe, expect, expectTypeOf, it } from 'vitest';
import { stage } from '#engine';
import { assign } from '#engine/assign';
import { onReport } from '#engine/report';
import {
  Button,
  type Child,
  Component,
  column,
  defineSkin,
  findByPath,
  fragment,
  group,
  Label,
  label,
  lateGroup,
  nested,
  pressable,
  type Rect,
  rect,
  repeat,
  scroller,
  widget,
} from '#ui';

// All tests share one stage, so a view left on it could take the touch at (5, 5) that a later test
// sends.
afterEach(() => stage.removeChildren());

describe('parts', () => {
  // Generic over its children, so that the part types of whatever is passed in survive the call.
  const framed = <C extends Child[]>(...children: C) => group(label('title'), column('body', ...children));
  const skin = defineSkin(
    'test/Skin',
    framed(
      fragment(rect('block', {})),
      scroller(
        'scroll',
        column(
          'page',
          repeat('tab', 2, (name, index) => nested(name, {}, label('word', `${index}`))),
        ),
      ),
      widget('made', () => new Label('做')),
    ),
  );

  it('are typed through pieces, and belong to one instance', () => {
    const { parts } = new Component(skin);
    // The `expectTypeOf` checks matter to the type checker; only the `expect` lines compare values
    // at run time.
    expectTypeOf<keyof typeof parts>().toEqualTypeOf<'title' | 'body' | 'block' | 'scroll' | 'page' | 'tab' | 'made'>();
    expectTypeOf(parts.block).toEqualTypeOf<Rect>();
    expect([parts.made.text, ...parts.tab.map((tab) => tab.parts.word.text)]).toEqual(['做', '0', '1']);
    expect(new Component(skin).parts.title).not.toBe(parts.title);
  });

  it('are found by name through scrollers and unnamed groups, but not past a named one', () => {
    const view = new Component(skin);
    // Names count from 1 but indexes from 0, so `tab2` is `parts.tab[1]`, whose word is "1".
    expect(findByPath(view, ['body', 'scroll', 'page', 'tab2', 'word'])).toBe(view.parts.tab[1]?.parts.word);
    // `block` lies inside the named `body`, so a path must go through `body` to reach it.
    expect(findByPath(view, ['block'])).toBeUndefined();
  });

  it('reports a name used twice', () => {
    const problems: string[] = [];
    const stop = onReport(({ message }) => problems.push(message));
    // The unnamed group shares the scope of the skin around it, so both labels register `a` in the
    // same `parts`.
    new Component(defineSkin('test/Twice', label('a'), group(label('a'))));
    stop();
    expect(problems).toEqual(['The skin test/Twice has two parts named a']);
  });
});

it('runs childrenCreated once, inner components first, within the call that reaches the stage', () => {
  const created: string[] = [];
  class Probe extends Component {
    protected override childrenCreated(): void {
      created.push(this.name);
    }
  }
  const outer = new Probe(defineSkin('t', group(widget('inner', Probe))));
  outer.name = 'outer';
  expect(created).toEqual([]);
  stage.addChild(outer);
  expect(created).toEqual(['inner', 'outer']);
  outer.removeFromParent();
  stage.addChild(outer);
  expect(created).toHaveLength(2);
});

it('gives back what a state changed, a measured size included', () => {
  const view = new Component(
    defineSkin(
      't',
      label('word', '一', { fontSize: 20, when: { wide: { width: 100, text: '宽' } } }),
      rect('mark', { only: ['wide'] }),
    ),
  );
  const { word, mark } = view.parts;
  expect(mark.visible).toBe(false);
  view.currentState = 'wide';
  expect([word.width, word.text, mark.visible]).toEqual([100, '宽', true]);
  view.currentState = 'other';
  word.text += '二';
  // The snapshot holds the explicit width, which was unset, and not the measured one. Once it is
  // restored, the label measures itself again: two characters at font size 20 give 40.
  expect([word.width, word.text, mark.visible]).toEqual([40, '一二', false]);
});

it('swaps a skin and keeps what came from elsewhere', () => {
  const button = new Button(defineSkin('old', { width: 10, height: 10, minWidth: 5 }, label('caption')));
  assign(button, { label: '出售', height: 77, enabled: false });
  const dot = button.addChild(new Label());
  button.setSkin(defineSkin('new', { size: 20 }, label('caption', { when: { disabled: { alpha: 0.5 } } })));
  // The new skin's size of 20 replaces the old width, but not the height of 77 that was assigned
  // from outside. `minWidth` came from the old skin alone, so it goes with it.
  expect([button.width, button.height, button.minWidth]).toEqual([20, 77, undefined]);
  expect([button.caption?.text, button.caption?.alpha]).toEqual(['出售', 0.5]);
  expect(button.children).toEqual([button.caption, dot]);
});

it('gives the children of a pressable the states of the button', () => {
  const face = rect('face', { size: 50, when: { down: { alpha: 0.5 } } });
  const { parts } = stage.addChild(new Component(defineSkin('t', pressable('go', face))));
  stage.touch.begin(5, 5);
  expect(parts.face.alpha).toBe(0.5);
  // The touch ends far outside the 50-unit face, and the button must still leave its `down` state.
  stage.touch.end(500, 500);
  expect(parts.face.alpha).toBe(1);
});

it('makes the children of a late group once, when it is first shown, and lays them out', () => {
  const skin = defineSkin('t', { size: 100 }, lateGroup('mark', { right: 0 }, rect('', { size: 30 })));
  const { mark } = stage.addChild(new Component(skin)).parts;
  stage.settle();
  expect([mark.visible, mark.children]).toEqual([false, []]);
  for (const visible of [true, false, true]) mark.visible = visible;
  stage.settle();
  // Shown twice, yet one child. With `right: 0` the group's x is 100 - 30 = 70.
  expect([mark.children.length, mark.x]).toEqual([1, 70]);
});
