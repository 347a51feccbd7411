/*
 * Lays out the item slot in two skins: the base that a slot has from the start, and a layer of
 * marks added on demand. `ItemSlot` puts the marks layer inside `itemGroup` and then reaches the
 * parts by name, so a renamed part must be renamed there too. Both skins use the same square size,
 * which keeps the marks aligned with the icon.
 */
import { defineSkin, group, image, label, lateGroup, picture, redDot, row } from '#ui';

export const SLOT_SIZE = 100;

/**
 * The marks layer may be created just to write a level, and `imgAdd` and `imgLock` aren't cleared
 * by `resetView`, so they must start out hidden.
 */
const hidden = { visible: false } as const;

const flag = <Name extends string>(name: Name, caption: string, tone: string) =>
  lateGroup(
    name,
    { left: -4, top: 2 },
    row(
      { height: 28, padding: [0, 16, 1, 5] },
      picture(`ui_tag_${tone}`, { fill: true }),
      label('', caption, { style: 'outlinedSmall' }),
    ),
  );

/**
 * `width` also sets the height; a mark of 92 leaves 4 pixels on each side of the slot.
 */
const shaded = <Name extends string>(name: Name, mark: string, width: number) =>
  lateGroup(
    name,
    { fill: true },
    picture('item_shade', { fill: 2 }),
    picture(mark, { center: true, width, height: width }),
  );

/**
 * Marks on an item slot that only few items have. A slot creates them when it first needs one, which keeps long lists
 * fast.
 */
export const marksSkin = defineSkin(
  'compentex/GoodItemMarks',
  { size: SLOT_SIZE, touchable: false },
  label('lbTopL', { left: 7, top: 5, style: 'newfontStyle161' }),
  label('jlLabel', { right: 7, top: 5, style: 'newfontStyle81' }),
  label('levLabel', { right: 7, top: 27, style: 'newfontStyle4' }),
  label('stageLab', { right: 7, top: 5, style: 'newfontStyle161' }),
  label('tlLev', { left: 7, top: 5, style: 'newfontStyle91' }),
  label('mgLev', { left: 7, top: 40, style: 'newfontStyle180' }),
  label('rank', { right: 7, top: 5, style: 'newfontStyle180' }),
  flag('doubleGroup', '双倍', 'red'),
  flag('commonGroup', '通用', 'blue'),
  flag('firstPassGroup', '首通', 'gold'),
  flag('overdueGroup', '过期', 'purple'),
  flag('useImg', '使用中', 'green'),
  shaded('gouGroup', 'ui_tick', 56),
  shaded('getFlagGroup', 'item_claimed', 92),
  image('imgAdd', 'item_add', { center: true, ...hidden }),
  image('imgLock', 'ui_lock', { center: true, ...hidden }),
  image('selectImg', 'ui_selection', { fill: -8, ...hidden }),
  label('otherLabel', { centerX: 0, bottom: 6, style: 'newfontStyle4', align: 'center' }),
  redDot('redImg', { right: -12, top: -14 }),
);

/**
 * With `touchChildren` off, taps land on `itemGroup`, where `ItemSlot` listens. `goodNum` starts
 * at bottom 5, but `setStarNum` raises it to 22 while stars are shown.
 */
export const skin = defineSkin(
  'compentex/GoodItemSkin',
  { size: SLOT_SIZE },
  group(
    'itemGroup',
    { size: SLOT_SIZE, solid: true, touchChildren: false },
    image('bgImg', { size: SLOT_SIZE }),
    image('iconImg', { x: 8, y: 8, size: 84 }),
    group('treasureGroup', { x: SLOT_SIZE / 2, y: SLOT_SIZE / 2 }),
    image('spImg', 'item_fragment', { right: 2, top: 2, ...hidden }),
    image('realmImg', { x: 1, y: 1, size: 30 }),
    row('starGroup', { centerX: 0, bottom: 3, gap: -4 }),
    label('goodNum', { right: 7, bottom: 5, style: 'newfontStyle4', fontSize: 20 }),
  ),
);
