import { Component } from '../Component';
import { image, label, picture, widget } from '../skin/builders';
import { defineSkin } from '../skin/Skin';

const skin = defineSkin(
  'theme/CostLine',
  { layout: 'row', minWidth: 136, height: 40, padding: [0, 16, 0, 4], gap: 8, align: 'center', justify: 'center' },
  picture('ui_panel_shade', { fill: true, top: 2, bottom: 2 }),
  image('icon', { size: 40 }),
  label('amount', { style: 'light', when: { short: { style: 'lightBad' } } }),
);

export interface Cost {
  /** The source of the picture for the currency or the item. */
  icon?: string;
  need: number;
  /** When given, the line reads "owned/need", and turns red if `owned` is too little. */
  owned?: number;
}

/** A price on a dark pill, which can be read on any background. */
export class CostLine extends Component<typeof skin> {
  constructor() {
    super(skin);
  }

  show({ icon, need, owned }: Cost, format: (amount: number) => string = String): void {
    if (icon !== undefined) this.parts.icon.source = icon;
    this.parts.amount.text = owned === undefined ? format(need) : `${format(owned)}/${format(need)}`;
    this.currentState = owned !== undefined && owned < need ? 'short' : '';
  }
}

export const costLine = <Name extends string>(name: Name) => widget(name, CostLine);
