/*
 * Lays out the gear of one hero: four equipment cards in two columns, a row for the divine weapon
 * and the treasures, and the buttons below. gearCard() gives the equipment and the divine weapon
 * the same card, while the two treasures share one background and show no texts beside them.
 */
import { EWayType } from '#items/tips/TipsConst';
import {
  button,
  type Child,
  column,
  defineSkin,
  group,
  label,
  nested,
  picture,
  redDot,
  repeat,
  row,
  tiles,
  widget,
} from '#ui';
import { HeroEquipItemSlot } from '../widgets/HeroEquipItemSlot';
import { HeroSealItemSlot } from '../widgets/HeroSealItemSlot';
import { ShenBingItemSlot } from '../widgets/ShenBingItemSlot';

/**
 * Two cards of 284 and the gap of 8 between them make 576, the width of the row below, so a change
 * of width must be made in both places. That row takes its height from here.
 */
const CARD = { layout: 'row', width: 284, height: 120, padding: [8, 8, 12, 12], gap: 10, align: 'center' } as const;
/**
 * Shared by all seven slots. For tips opened with hero_equip, EquipTips offers the buttons to take
 * the piece off and to change it.
 */
const onHero = { wayType: EWayType.hero_equip, scale: 0.94 };

/** A slot, with the name and the attributes of the piece in it. */
const gearCard = <Name extends string, Slot extends Child>(
  name: Name,
  slot: Slot,
  width: number | '100%' = CARD.width,
) =>
  nested(
    name,
    { ...CARD, width },
    picture('ui_card_plain', { fill: true }),
    slot,
    column({ width: '100%', gap: 4, align: 'start' }, label('nameLabel'), label('attrLabel', { style: 'small' })),
  );

/**
 * The weapon card and the treasure group both ask for the full width of their row instead of a
 * fixed share, so the weapon card overrides the default width of gearCard().
 */
export const skin = defineSkin(
  'hero/HeroEquipUiSkin',
  column(
    'group',
    { fill: true, gap: 4, justify: 'center' },
    tiles(
      { columns: 2, gap: 8, lineGap: 4 },
      repeat('Equipitem', 4, (name) => gearCard(name, widget('slot', HeroEquipItemSlot, onHero)), 0),
    ),
    // This row keeps its height even when it is empty, so that the buttons stay in place from hero to hero.
    row(
      { width: 576, height: CARD.height, gap: 8 },
      gearCard('sbGroup', widget('slot', ShenBingItemSlot, onHero), '100%'),
      row(
        'sealGroup',
        { width: '100%', height: CARD.height, padding: [8, 0, 12], gap: 28, justify: 'center' },
        picture('ui_card_plain', { fill: true }),
        repeat('sealItem', 2, (name) => widget(name, HeroSealItemSlot, onHero), 0),
      ),
    ),
    row(
      'uigroup',
      { gap: 16, padding: [8, 0, 0] },
      button('dsBtn', '宝器大师', { size: 'small' }),
      button('putDownBtn', '一键卸下', { size: 'small' }),
      group(button('putOnBtn', '一键穿戴', { tone: 'primary' }), redDot('btnRed')),
    ),
  ),
);
