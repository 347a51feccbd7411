import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import { type Job, job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { aniData } from '#framework/anim/tables';
import { itemIconPath } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { type ConfigReward, getWays, type ItemConfig, itemConfigs } from '#items/tables';
import { Item } from './items.data';
import { gain, needsItems } from './rewards';

export { Way } from './ways.data';
export { gain, ItemGroup };

type Tint = string | readonly [top: string, bottom: string];

/**
 * An item's picture, without its frame. It is one of these: a glyph of the icon set (gold unless tinted, with an
 * optional badge at its foot), a function that paints a square of 100, or the path of an existing picture, relative to
 * the icon folder.
 */
export type Art =
  | string
  | readonly [glyph: string, tint: Tint, badge?: string, badgeTint?: Tint]
  | ((context: Context) => void)
  | { path: string };

export interface ItemOptions extends Partial<Omit<ItemConfig, 'base_id' | 'link' | 'events' | 'effect'>> {
  /** Further places where players get the item, from `Way`. `sources.ts` adds those that it finds in the tables. */
  ways?: number[];
  /** What one piece sells for. A plain number means copper coins. */
  sell?: number | ConfigReward;
  /** Makes the item a box. Opening it gives everything in `gives` and one of `draws`. */
  gives?: ConfigReward[];
  draws?: [weight: number, reward: ConfigReward][];
  /** Makes the item a gift from which the player chooses. With `type: 4` the choices are grouped by realm. */
  choices?: ConfigReward[];
}

/** Groups whose pieces level up one by one, and therefore never stack. */
const UNSTACKED: number[] = [
  ItemGroup.divineWeapon,
  ItemGroup.artifact,
  ItemGroup.treasure,
  ItemGroup.jade,
  ItemGroup.horse,
];

export function paintArt(art: Exclude<Art, { path: string }>, size = 100, density = 1.28): Canvas {
  const paint = (context: Context) => {
    context.scale(size / 100, size / 100);
    if (typeof art === 'function') return art(context);
    const [name, tint, badge, badgeTint] = typeof art === 'string' ? [art] : art;
    glyph(context, name, badge ? 47 : 50, badge ? 47 : 49, badge ? 78 : 84, tint);
    if (badge) glyph(context, badge, 74, 72, 40, badgeTint);
  };
  return draw(size, size, paint, density);
}

/** How many pieces one entry of the bag can hold. */
function stackSizeOf(group: number): number {
  if (UNSTACKED.includes(group)) return 1;
  return group === ItemGroup.material ? 99_999_999 : 9999;
}

/**
 * A job for one item: its catalogue row and its picture. Use it in the default export of a `*.assets.ts` module:
 * `item(Item.growthPill, '进阶丹', ['yin-yang', '#e86a4a'], 3, ItemGroup.material, '武将进阶所需。', { sell: 10 })`.
 * With the option `icon`, the item shares the picture of another item.
 */
export function item(
  base_id: number,
  name: string,
  art: Art,
  color: number,
  group: number,
  desc: string,
  options: ItemOptions = {},
): Job {
  const { ways = [], sell, gives, draws, choices, ...columns } = options;
  const isUsable = Number(Boolean(gives || draws || choices));
  const row: ItemConfig = {
    base_id,
    name,
    color,
    group,
    desc,
    icon: base_id,
    type: choices ? 3 : 0,
    lev: 1,
    realm: 0,
    career: 0,
    star: 0,
    attr: {},
    extra: 0,
    desc_output: '',
    openview: 0,
    treasure_effect: 0,
    use_type: isUsable,
    isuseall: isUsable,
    isredpoint: isUsable,
    iconPath: typeof art === 'object' && 'path' in art ? art.path : undefined,
    overlap: stackSizeOf(group),
    effect: { gives, draws: draws?.map(([weight, reward]) => ({ weight, reward })) },
    can_sell: Number(sell !== undefined),
    sell_prize: sell === undefined ? [] : [typeof sell === 'number' ? gain(Item.coin, sell) : sell],
    link: ways.join(),
    select_items: (choices ?? []).map(({ base_id: item_id, bind, num }) => ({ item_id, bind, num })),
    ...columns,
  };
  const path = `assets/icon/${itemIconPath(row)}`;
  const picture = job(`item ${base_id}`, [path, name, color, typeof art === 'function' ? '' : art], (out) => {
    if (row.icon === base_id && !(typeof art === 'object' && 'path' in art)) out.image(path, paintArt(art));
  });
  const rows = fill(itemConfigs, { [base_id]: row }, (_, needs) => {
    needs.file(path);
    needs.row(aniData, row.treasure_effect);
    for (const key of [...ways, row.openview]) needs.row(getWays, key);
    needsItems(needs, [
      ...row.sell_prize,
      ...(gives ?? []),
      ...(choices ?? []),
      ...(draws ?? []).map(([, reward]) => reward),
    ]);
  });
  return { ...picture, rows: [rows] };
}
