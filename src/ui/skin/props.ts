import type { BlendMode, ColorMatrix } from '#engine';
import type { Align, Justify, Padding } from '../layout/Layout';
import type { UiElement } from '../UiElement';

/** Stage units, or a share of the parent. In a row or column "100%" takes the room that the others leave. */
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
  /** Pins the centre to the parent's. */
  center?: true;
  /** A scale that layouts make room for, unlike `scaleX` and `scaleY`. */
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  anchorX?: number;
  anchorY?: number;
  /** Scales and turns about its centre; `x` and `y` then name the centre. */
  anchorCenter?: boolean;
  alpha?: number;
  visible?: boolean;
  /** Keeps its place in a layout while hidden. */
  keepSpace?: boolean;
  /** Takes taps on its whole box, also where nothing is drawn. */
  solid?: boolean;
  /** False lets taps through it and all its children. */
  touchable?: boolean;
  touchChildren?: boolean;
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

/** Props, and how they differ by the state of the skin. */
export type Stateful<Props> = Props & {
  when?: Readonly<Record<string, Props>>;
  /** Shown in these states alone. */
  only?: readonly string[];
};

/** Placement, and whatever a widget class adds to `UiElement`. */
export type PropsOf<Widget> = Placement & { [Key in Exclude<keyof Widget, keyof UiElement | 'parts'>]?: Widget[Key] };

function sizeProps(axis: 'Width' | 'Height', size: unknown): [string, unknown][] {
  const isPercent = typeof size === 'string';
  return [
    [axis.toLowerCase(), isPercent ? undefined : size],
    [`percent${axis}`, isPercent ? Number.parseFloat(size) : undefined],
  ];
}

/** Turns the shorthands into the properties that they stand for. A prop left undefined sets nothing. */
function expand(props: object): [string, unknown][] {
  return Object.entries(props).flatMap(([key, value]): [string, unknown][] => {
    if (value === undefined || key === 'when' || key === 'only') return [];
    switch (key) {
      case 'width':
        return sizeProps('Width', value);
      case 'height':
        return sizeProps('Height', value);
      case 'size':
        return [...sizeProps('Width', value), ...sizeProps('Height', value)];
      case 'scale':
        return ['layoutScale', 'scaleX', 'scaleY'].map((scale) => [scale, value]);
      case 'touchable':
        return value
          ? [[key, value]]
          : [
              [key, value],
              ['touchChildren', Reflect.get(props, 'touchChildren') ?? false],
            ];
      case 'fill':
        return ['left', 'right', 'top', 'bottom']
          .filter((edge) => Reflect.get(props, edge) === undefined)
          .map((edge) => [edge, value === true ? 0 : value]);
      case 'center':
        return ['centerX', 'centerY'].filter((pin) => Reflect.get(props, pin) === undefined).map((pin) => [pin, 0]);
      default:
        return [[key, value]];
    }
  });
}

export function applyProps(element: UiElement, props: object): void {
  for (const [key, value] of expand(props)) Reflect.set(element, key, value);
}

/** The present values of the properties that `props` would set. */
export function snapshot(element: UiElement, props: object): Record<string, unknown> {
  const asSet: Record<string, string> = { width: 'explicitWidth', height: 'explicitHeight' };
  return Object.fromEntries(expand(props).map(([key]) => [key, Reflect.get(element, asSet[key] ?? key)]));
}
