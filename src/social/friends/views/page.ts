import { EmptyList } from '#kit/log/EmptyList';
import {
  type Child,
  defineSkin,
  group,
  type ItemRow,
  label,
  type RowClass,
  row,
  scrollList,
  spacer,
  widget,
} from '#ui';
import { FRIEND_MAX_NUM } from '../FriendConst';

interface PageOptions<Item, Row extends ItemRow<Item>, Head> {
  rows: RowClass<Item, Row>;
  /** The text that the lantern boy says when the list is empty. */
  empty: string;
  head?: Head;
}

/** The skin of a page of the friends window: a list, and below it a count and the page's buttons. */
export const pageSkin = <Item, Row extends ItemRow<Item>, C extends Child[], Head extends Child = undefined>(
  path: string,
  { rows, empty, head }: PageOptions<Item, Row, Head>,
  ...buttons: C
) =>
  defineSkin(
    path,
    { layout: 'column', gap: 8 },
    head as Head,
    group(
      { width: '100%', height: '100%' },
      scrollList('list', rows, { fill: true, gap: 4 }),
      widget('emptyGroup', () => new EmptyList(empty)),
    ),
    row({ width: '100%', height: 72, padding: [0, 8], gap: 8 }, label('numLabel'), spacer(), ...buttons),
  );

export const counted = (what: string, count: string | number): string => `${what}：<font color=#448822>${count}</font>`;

export const friendCount = (count: number): string => counted('好友数量', `${count}/${FRIEND_MAX_NUM}`);
