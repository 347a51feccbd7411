/*
 * Builds a row that shows an icon, a title, an old value, an arrow and a new value. The skin fixes
 * the layout and holds a second look under the state `dark`, which the constructor switches on.
 * `show` then fills the parts and can be called again with other values, and `attrLine` wraps the
 * component for use in another skin.
 */
import { Component } from '../Component';
import { image, label, picture, widget } from '../skin/builders';
import type { Placement, Stateful } from '../skin/props';
import { defineSkin } from '../skin/Skin';

const skin = defineSkin(
  'theme/AttrLine',
  { layout: 'row', width: 480, height: 44, padding: [0, 24], gap: 16, align: 'center' },
  picture('ui_panel_well', { fill: true, when: { dark: { source: 'ui_panel_shade' } } }),
  image('icon', { visible: false }),
  label('title', { width: '100%', style: 'body', when: { dark: { style: 'lightNote', fontSize: 22 } } }),
  label('before', { width: '100%', style: 'body', when: { dark: { style: 'light' } } }),
  image('arrow', 'ui_arrow', { size: 28, keepSpace: true }),
  label('after', { width: '100%', style: 'newfontStyle34', when: { dark: { style: 'lightGood' } } }),
);

/** Shows an attribute before and after an upgrade. */
export class AttrLine extends Component<typeof skin> {
  constructor(dark = false) {
    super(skin);
    if (dark) this.currentState = 'dark';
  }

  /** Shows the attribute's name and values. Leave out `after` at the highest level: then there is no arrow. */
  show(title: string, before: string | number, after?: string | number, icon = ''): void {
    this.parts.icon.source = icon;
    // Set on each call, so a line that is reused without an icon hides the earlier one.
    this.parts.icon.visible = icon !== '';
    this.parts.title.text = title;
    this.parts.before.text = String(before);
    // Compares with undefined, so an `after` of 0 still shows the arrow and "0".
    this.parts.arrow.visible = after !== undefined;
    this.parts.after.text = String(after ?? '');
  }
}

export function attrLine<Name extends string>(
  name: Name,
  { dark, ...props }: Stateful<Placement> & { dark?: boolean } = {},
) {
  return widget(name, () => new AttrLine(dark), props);
}
