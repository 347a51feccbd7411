/*
 * Lays out the popup with a hero's details from top to bottom: card, power and four attribute
 * cells, traits, a row of gear, and a tabbed area. The names given to the parts are the keys by
 * which `HeroTips` finds them in `this.parts`, so a part must be renamed in both places. The tabs
 * and their page start out empty, since their content depends on the hero.
 */
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { HeroEquipItemSlot } from '#heroes/equipment/widgets/HeroEquipItemSlot';
import { HeroSealItemSlot } from '#heroes/equipment/widgets/HeroSealItemSlot';
import { ShenBingItemSlot } from '#heroes/equipment/widgets/ShenBingItemSlot';
import { HeroTraits } from '#heroes/growth/views/HeroTraits';
import { HeroItemSlot } from '#heroes/widgets/HeroItemSlot';
import {
  bitmapLabel,
  column,
  defineSkin,
  dialog,
  group,
  label,
  nested,
  panel,
  picture,
  repeat,
  roundButton,
  row,
  spacer,
  strip,
  tabStrip,
  text,
  tiles,
  widget,
} from '#ui';

/**
 * `HeroTips` gives the slots that it creates the same scale, so that they match the gear above
 * them.
 */
export const SLOT_SCALE = 0.8;
const slot = { scale: SLOT_SCALE };

/**
 * The picture and the name are fixed by `key` when the cell is built; `HeroTips` later fills in
 * just `value`, by the cell's position. The order of `ATTR_POS_INDEX` must therefore match that of
 * `attrList` in the record, or values would stand beside the wrong names.
 */
const attr = <Name extends string>(name: Name, key = 0) =>
  nested(
    name,
    { layout: 'row', width: 208, height: 52, padding: [0, 10], gap: 6 },
    picture('ui_panel_well', { fill: true }),
    picture(AttrNameConst.GETATTRTYPEICONIMG(key)),
    text(AttrNameConst.GETATTRNAME(key), { style: 'note' }),
    label('value', { style: 'strong' }),
  );

/**
 * Equipment, seals and weapon have groups of their own inside `gearGroup`, so that a preview can
 * hide the first two and keep the weapon.
 */
export const skin = defineSkin(
  'generaloffice/HeroTipsSk',
  dialog(
    { width: 680, gap: 10, close: 'cp0' },
    row(
      { width: '100%', gap: 16 },
      widget('heroItem', () => new HeroItemSlot(true)),
      column(
        { width: '100%', gap: 12 },
        row(
          { width: '100%', height: 64 },
          strip(
            { tone: 'red', height: 56, padding: [0, 48] },
            text('战力', { style: 'lightHeading' }),
            bitmapLabel('powerLabel', 'num1_fnt'),
          ),
          spacer(),
          roundButton('gthBtn', 'search'),
        ),
        tiles(
          'attrGroup',
          { columns: 2, gap: 8 },
          repeat('attrTxt', 4, (name, index) => attr(name, AttrNameConst.ATTR_POS_INDEX[index])),
        ),
      ),
    ),
    widget('traits', HeroTraits, { width: '100%' }),
    row(
      'gearGroup',
      { width: '100%', gap: 5, justify: 'center' },
      row(
        'equipGroup',
        { gap: 5 },
        repeat('Equipitem', 4, (name) => widget(name, HeroEquipItemSlot, slot), 0),
      ),
      row(
        'sealGroup',
        { gap: 5 },
        repeat('sealItem', 2, (name) => widget(name, HeroSealItemSlot, slot)),
      ),
      row(
        'sbGroup',
        { gap: 16 },
        label('sbLabel', { style: 'strong' }),
        widget('shenBingItem', ShenBingItemSlot, slot),
      ),
    ),
    column(
      'wornGroup',
      { width: '100%', align: 'start' },
      tabStrip('tabs', []),
      panel(
        { tone: 'well', width: '100%', padding: 10 },
        group({ width: '100%', height: 168 }, tiles('page', { center: true, gap: 24, lineGap: 8 })),
      ),
    ),
  ),
);
