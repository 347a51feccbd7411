import { type AttrMap, AttrNameConst } from '#framework/role/AttrNameConst';
import type { ItemExAttr } from '#items/catalogue';
import type { Attr } from '../roster/HeroData';

/** A piece of gear in the bag or on a hero. With only a `base_id`, it is a new piece that nobody owns. */
export interface Piece {
  base_id: number;
  exattr?: readonly ItemExAttr[];
}

/** An attribute before and after an upgrade. At the highest level there is no `nextValue`. */
export interface AttrStep {
  key: number;
  curValue: number;
  nextValue?: number;
}

/** Adds the bonuses to `attrs`. A bonus to an attribute that `attrs` doesn't contain is ignored. */
export const raised = <Entry extends Attr>(attrs: readonly Entry[], ...bonuses: (AttrMap | undefined)[]): Entry[] =>
  attrs.map((attr) => ({
    ...attr,
    value: bonuses.reduce((sum, bonus) => sum + Number(bonus?.[attr.key] ?? 0), attr.value),
  }));

export const attrSteps = (now: readonly Attr[], next: readonly Attr[] = []): AttrStep[] =>
  now.map(({ key, value }) => ({ key, curValue: value, nextValue: next.find((attr) => attr.key === key)?.value }));

export const attrMap = (attrs: readonly Attr[]): AttrMap =>
  Object.fromEntries(attrs.map(({ key, value }) => [key, value]));

/** An attribute's name and value, such as "攻击：120". */
export const attrText = ({ key, value }: Attr, sign = '：'): string =>
  AttrNameConst.GETATTRNAME(key) + sign + AttrNameConst.valueText(key, value);

/** A copy of the piece with this extra attribute set. */
export const withExattr = <Kind extends Piece>(piece: Kind, type: number, value: number): Kind => ({
  ...piece,
  exattr: [...(piece.exattr ?? []).filter((attr) => attr.type !== type), { type, target: 0, value, desc: '' }],
});

const COLOR_NAMES = ['白色', '绿色', '蓝色', '紫色', '橙色', '红色', '金色'];

export const colorName = (color: number): string => COLOR_NAMES[color] ?? '';
