import type { BlendMode, ColorMatrix } from '#engine';
import type { Align, Justify, Padding } from '../layout/Layout';
import type { UiElement } from '../UiElement';

/** Stage units, or a share of the parent. In a row or column "100%" takes the room that the other children leave. */
export type Size = number | `${number}%`;

/** The props that every node takes. */
export interface Placement {
  x?: number;
  y?: number;
  width?: Size;
  height?: Size;
  /** Width and height at once. */
  size?: number;
  minWidth?: number;
  maxWidth?: number;
  minHeight?: number;
  maxHeight?: number;
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  centerX?: number;
  centerY?: number;
  /** Pins all four edges, at the given inset. */
  fill?: true | number;
  /** Pins the element's centre to the centre of its parent. */
  center?: true;
  /** A scale that layouts make room for, unlike `scaleX` and `scaleY`. */
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  anchorX?: number;
  anchorY?: number;
  /** Scales and turns about the element's centre. `x` and `y` are then the position of the centre. */
  anchorCenter?: boolean;
  alpha?: number;
  visible?: boolean;
  /** Keeps the element's place in a layout free while the element is hidden. */
  keepSpace?: boolean;
  /** Takes taps on the element's whole box, even where nothing is drawn. */
  solid?: boolean;
  /** When false, taps pass through the element and all its children. */
  touchable?: boolean;
  touchChildren?: boolean;
  /** Set this on an element whose tap can't be undone, because it pays or uses something up. */
  isFinal?: boolean;
  blendMode?: BlendMode;
  colorMatrix?: ColorMatrix;
}

export interface GroupProps extends Placement {
  padding?: Padding;
  gap?: number;
  lineGap?: number;
  columns?: number;
  align?: Align;
  justify?: Justify;
}

/** Props, and the changes to them in each state of the skin. */
export type Stateful<Props> = Props & {
  when?: Readonly<Record<string, Props>>;
  /** Shows the element only in these states. */
  only?: readonly string[];
};

/** The props of a widget: placement, and every property that its class adds to `UiElement`. */
export type PropsOf<Widget> = Placement & { [Key in Exclude<keyof Widget, keyof UiElement | 'parts'>]?: Widget[Key] };

const AS_SET: Record<string, string> = { width: 'explicitWidth', height: 'explicitHeight' };

type Use = (key: string, value: unknown) => void;

function expandSize(key: string, percentKey: string, size: unknown, use: Use): void {
  const isPercent = typeof size === 'string';
  use(key, isPercent ? undefined : size);
  use(percentKey, isPercent ? Number.parseFloat(size) : undefined);
}

/** Calls `use` for each property that the props set. Shorthands are spelt out, and undefined props are skipped. */
function expand(props: object, use: Use): void {
  const unlessGiven = (keys: readonly string[], value: unknown) => {
    for (const key of keys) if (Reflect.get(props, key) === undefined) use(key, value);
  };
  for (const key in props) {
    const value: unknown = (props as Record<string, unknown>)[key];
    if (value === undefined || key === 'when' || key === 'only') continue;
    switch (key) {
      case 'width':
      case 'height':
      case 'size':
        if (key !== 'height') expandSize('width', 'percentWidth', value, use);
        if (key !== 'width') expandSize('height', 'percentHeight', value, use);
        break;
      case 'scale':
        for (const scale of ['layoutScale', 'scaleX', 'scaleY']) use(scale, value);
        break;
      case 'touchable':
        use(key, value);
        if (!value) unlessGiven(['touchChildren'], false);
        break;
      case 'fill':
        unlessGiven(['left', 'right', 'top', 'bottom'], value === true ? 0 : value);
        break;
      case 'center':
        unlessGiven(['centerX', 'centerY'], 0);
        break;
      default:
        use(key, value);
    }
  }
}

export function applyProps(element: UiElement, props: object): void {
  expand(props, (key, value) => Reflect.set(element, key, value));
}

/** The current values of the properties that `props` would set. */
export function snapshot(element: UiElement, props: object): Record<string, unknown> {
  const values: Record<string, unknown> = {};
  expand(props, (key) => {
    values[key] = Reflect.get(element, AS_SET[key] ?? key);
  });
  return values;
}
