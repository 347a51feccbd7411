import { report } from '#engine';
import { BitmapLabel } from '../BitmapLabel';
import { Button } from '../Button';
import { Component } from '../Component';
import { Group, type LayoutName } from '../Group';
import { Image } from '../Image';
import { Label } from '../Label';
import { LateGroup } from '../LateGroup';
import type { ItemRow, RowClass } from '../list/ItemRow';
import { List } from '../list/List';
import { Rect } from '../Rect';
import { Scroller } from '../scroll/Scroller';
import type { UiElement } from '../UiElement';
import { applyProps, type GroupProps, type PropsOf, type Stateful } from './props';
import type { Skin, SkinProps } from './Skin';
import {
  buildChildren,
  type Child,
  isChild,
  type Part,
  type PartMap,
  type PartsOf,
  type Scope,
  type SkinNode,
} from './SkinNode';

export type ImageProps = Stateful<PropsOf<Image>>;
export type LabelProps = Stateful<PropsOf<Label>>;
export type ScrollerProps = Stateful<GroupProps & Partial<Pick<Scroller, 'direction' | 'bounces' | 'scrollEnabled'>>>;
export type ListProps = Stateful<GroupProps & Partial<Pick<List<unknown>, 'direction' | 'virtual'>>>;

/** Builds a node with children. You may leave out the name, the props or both. The name "" stands for no name. */
export interface ContainerBuilder<Type, Props> {
  <C extends Child[]>(...children: C): SkinNode<PartsOf<C[number]>>;
  <C extends Child[]>(props: Props, ...children: C): SkinNode<PartsOf<C[number]>>;
  <Name extends string, C extends Child[]>(name: Name, ...children: C): SkinNode<Part<Name, Type> | PartsOf<C[number]>>;
  // Keep the fullest form last: the compiler uses it to explain a wrong call.
  <Name extends string, C extends Child[]>(
    name: Name,
    props: Props,
    ...children: C
  ): SkinNode<Part<Name, Type> | PartsOf<C[number]>>;
}

function addPart(scope: Scope, name: string, part: unknown): void {
  if (Object.hasOwn(scope.parts, name)) report(`The skin ${scope.path} has two parts named ${name}`);
  scope.parts[name] = part;
}

function node(name: string, create: (scope: Scope) => UiElement, props: Stateful<object> = {}): SkinNode<never> {
  const { when, only, ...own } = props;
  return {
    build(scope) {
      const element = create(scope);
      element.name = name;
      if (name) addPart(scope, name, element);
      applyProps(element, own);
      if (when || only) scope.states.add(element, when, only);
      return [element];
    },
  };
}

function container<Type extends UiElement, Props extends object>(
  create: (children: Child[], scope: Scope) => Type,
): ContainerBuilder<Type, Props> {
  return (...args: (string | Props | Child)[]) => {
    const name = args.find((arg) => typeof arg === 'string') ?? '';
    const props = args.find((arg): arg is Props => typeof arg === 'object' && !isChild(arg));
    const children = args.filter((arg): arg is Child => typeof arg !== 'string' && isChild(arg));
    return node(name, (scope) => create(children, scope), props);
  };
}

function filled<Parent extends Group>(parent: Parent, children: readonly UiElement[]): Parent {
  for (const child of children) parent.addChild(child);
  return parent;
}

const groupOf = (layout: LayoutName) =>
  container<Group, Stateful<GroupProps>>((children, scope) =>
    filled(new Group(layout), buildChildren(children, scope)),
  );

/** A group whose children are placed by their pins, or by their x and y. */
export const group = groupOf('pins');

/**
 * A group that starts hidden and is seldom shown, such as a badge on an item's icon. Its children are made when it is
 * first shown, which halves the work of building a screen full of items or heroes. They can have neither names nor
 * states.
 */
export function lateGroup<Name extends string>(
  name: Name,
  props: GroupProps,
  ...children: SkinNode<Part<''>>[]
): SkinNode<Part<Name, Group>> {
  return node(name, (scope) => new LateGroup(() => buildChildren(children, scope)), props);
}

/** A group whose children stand side by side. A child with a pin floats instead, as a background or a red dot does. */
export const row = groupOf('row');

/**
 * A group whose children stand one below another. A child with a pin floats instead, as a background or a red dot does.
 */
export const column = groupOf('column');

/**
 * A group whose children fill equal cells, `columns` to a line. A child with a pin floats instead, as a background or a
 * red dot does.
 */
export const tiles = groupOf('tiles');

/** Scrolls its one child: a list, a column, a label. */
export const scroller = container<Scroller, ScrollerProps>((children, scope) =>
  filled(new Scroller(), buildChildren(children, scope)),
);

/**
 * A button that consists of these children. Their names become parts of the skin around the button, but their states
 * follow the button.
 */
export const pressable = container<Button, SkinProps>((children, scope) => {
  const ownStates = children
    .flat()
    .map((child): Child => child && { build: ({ states }) => child.build({ ...scope, states }) });
  return new Button({ path: scope.path, props: {}, children: ownStates });
});

/** A component with parts and states of its own. Its parts are reached through it, as in `parts.tab.parts.icon`. */
export function nested<Name extends string, C extends Child[]>(
  name: Name,
  props: SkinProps,
  ...children: C
): SkinNode<Part<Name, Component<Skin<PartMap<PartsOf<C[number]>>>>>> {
  return node(name, ({ path }) => new Component({ path: `${path}/${name}`, props: {}, children }), props);
}

/** Places any element as a typed part: give its class, or an arrow function when the constructor takes arguments. */
export function widget<Name extends string, Widget extends UiElement>(
  name: Name,
  source: (new () => Widget) | (() => Widget),
  props?: NoInfer<Stateful<PropsOf<Widget>>>,
): SkinNode<Part<Name, Widget>> {
  const isClass = (maker: typeof source): maker is new () => Widget => maker.prototype !== undefined;
  return node(name, () => (isClass(source) ? new source() : source()), props);
}

/** For builders whose main value is optional: accepts the value followed by the props, or the props alone. */
function withValue(key: string, value: string | object | undefined, props: object | undefined): object {
  return typeof value === 'object' ? value : { [key]: value, ...props };
}

export function image<Name extends string>(
  name: Name,
  source?: string | ImageProps,
  props?: ImageProps,
): SkinNode<Part<Name, Image>> {
  return node(name, () => new Image(), withValue('source', source, props));
}

/** An image without a name, for a picture to which no code refers. */
export function picture(source: string, props?: ImageProps): SkinNode<never> {
  return node('', () => new Image(source), props);
}

export function label<Name extends string>(
  name: Name,
  text?: string | LabelProps,
  props?: LabelProps,
): SkinNode<Part<Name, Label>> {
  return node(name, () => new Label(), withValue('text', text, props));
}

/** A label without a name, for a text to which no code refers. */
export function text(content: string, props?: LabelProps): SkinNode<never> {
  return node('', () => new Label(content), props);
}

export function bitmapLabel<Name extends string>(
  name: Name,
  font: string,
  props?: Stateful<PropsOf<BitmapLabel>>,
): SkinNode<Part<Name, BitmapLabel>> {
  return node(name, () => new BitmapLabel(font), props);
}

export function rect<Name extends string>(name: Name, props: Stateful<PropsOf<Rect>>): SkinNode<Part<Name, Rect>> {
  return node(name, () => new Rect(), props);
}

/** Empty room in a row or column. Without a size it takes all the room that the other children leave. */
export function spacer(size?: number): SkinNode<never> {
  return {
    build() {
      const element = new Group();
      applyProps(element, size === undefined ? { width: '100%', height: '100%' } : { size });
      return [element];
    },
  };
}

/**
 * A list with a row for each item. In a scroller only the rows in sight exist. Elsewhere the list is as long as all its
 * rows.
 */
export function list<Name extends string, Item, Row extends ItemRow<Item>>(
  name: Name,
  rowClass: RowClass<Item, Row>,
  props?: ListProps,
): SkinNode<Part<Name, List<Item, Row>>> {
  return node(name, () => new List<Item, Row>(rowClass), props);
}

/** A list in a scroller of its own. Size and position apply to the scroller. */
export function scrollList<Name extends string, Item, Row extends ItemRow<Item>>(
  name: Name,
  rowClass: RowClass<Item, Row>,
  { padding, gap, lineGap, columns, align, justify, virtual, ...outer }: ListProps & ScrollerProps = {},
): SkinNode<Part<Name, List<Item, Row>>> {
  const { direction } = outer;
  return scroller(
    outer,
    list<Name, Item, Row>(name, rowClass, { padding, gap, lineGap, columns, align, justify, virtual, direction }),
  );
}

/** Combines several nodes into one, without a group around them. */
export function fragment<C extends Child[]>(...children: C): SkinNode<PartsOf<C[number]>> {
  return { build: (scope) => buildChildren(children, scope) };
}

/**
 * Makes `count` nodes, and one part that is an array of their elements. `each` must give its node the name that it
 * receives: "item1", "item2" and so on, counted from `firstNumber`. To reach inside the elements, make each a `nested`
 * node or a widget.
 */
export function repeat<Name extends string, Parts extends Part>(
  name: Name,
  count: number,
  each: (name: Name, index: number) => SkinNode<Parts>,
  firstNumber = 1,
): SkinNode<Part<Name, readonly Extract<Parts, Part<Name>>['type'][]>> {
  const nameAt = (index: number) => `${name}${firstNumber + index}` as Name;
  const nodes = Array.from({ length: count }, (_, index) => each(nameAt(index), index));
  return {
    build(scope) {
      const parts: unknown[] = [];
      addPart(scope, name, parts);
      return nodes.flatMap((repeated, index) => {
        const own: Scope = { ...scope, parts: {} };
        const elements = repeated.build(own);
        parts.push(own.parts[nameAt(index)]);
        return elements;
      });
    },
  };
}
