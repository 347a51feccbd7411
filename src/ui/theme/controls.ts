/*
 * Builders for a check box, a slider, a progress bar and a text input in the theme's look. Each
 * hands `widget` a factory that creates the control with its skin, along with the caller's
 * remaining props. The slider and the input share one skin each, while the check box and the bar
 * define theirs per call, because their options are written into it.
 */
import { CheckBox } from '../CheckBox';
import { ProgressBar } from '../ProgressBar';
import { Slider } from '../Slider';
import { image, label, picture, widget } from '../skin/builders';
import type { PropsOf, Stateful } from '../skin/props';
import { defineSkin } from '../skin/Skin';
import { TextInput } from '../TextInput';
import type { TextStyleName } from './textStyles';

type Props<Widget, More = unknown> = Stateful<PropsOf<Widget>> & More;

export function checkBox<Name extends string>(
  name: Name,
  caption = '',
  { style = 'body', ...props }: Props<CheckBox, { style?: TextStyleName }> = {},
) {
  const skin = defineSkin(
    'theme/CheckBox',
    { layout: 'row', minWidth: 64, height: 64, padding: [0, 8], gap: 4, align: 'center' },
    picture('ui_check_off', { when: { selected: { source: 'ui_check_on' } } }),
    label('caption', { style }),
  );
  // `label` stands before the spread, so a `label` in `props` wins over `caption`.
  return widget(name, () => new CheckBox(skin), { label: caption, ...props });
}

/**
 * The track is 22 high and the gold bar 14, both centred, so (22 - 14) / 2 = 4 of the track shows
 * above and below, matching the bar's `x` of 4.
 */
const sliderSkin = defineSkin(
  'theme/Slider',
  { width: 320, height: 64 },
  picture('ui_bar_track', { left: 0, right: 0, centerY: 0, height: 22 }),
  image('progress', 'ui_bar_gold', { x: 4, centerY: 0, height: 14 }),
  image('thumb', 'ui_thumb', { centerY: 0 }),
);

export const slider = <Name extends string>(name: Name, props?: Props<Slider>) =>
  widget(name, () => new Slider(sliderSkin), props);

export type BarTone = 'gold' | 'green' | 'red' | 'blue';

/** A progress bar; `bare` leaves out its caption. */
export function bar<Name extends string>(
  name: Name,
  { tone = 'gold', bare, ...props }: Props<ProgressBar, { tone?: BarTone; bare?: boolean }> = {},
) {
  // `bare` only hides the caption; the label stays in the skin. Left out, it is undefined, so
  // `!bare` is true and the caption shows.
  const skin = defineSkin(
    'theme/Bar',
    { width: 320, height: 28 },
    picture('ui_bar_track', { fill: true }),
    image('fill', `ui_bar_${tone}`, { fill: 4 }),
    label('caption', { style: 'outlinedSmall', center: true, visible: !bare }),
  );
  return widget(name, () => new ProgressBar(skin), props);
}

const inputSkin = defineSkin('theme/Input', { width: 400, height: 64 }, picture('ui_input', { fill: true }));

export const input = <Name extends string>(name: Name, props?: Props<TextInput>) =>
  widget(name, () => new TextInput(inputSkin), { padding: [8, 16], ...props });
