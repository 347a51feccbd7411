/*
 * Generates the equipment items by crossing the four slots with the grades, and adds the pictures
 * for empty slots and two effects. `PIECES` supplies what depends on the slot, `SETS` what depends
 * on the colour, and the position in `GRADES` drives id, strength and price. Reordering the grades
 * would therefore change all three.
 */
import * as fx from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import { withAlpha } from '#content/art/palette';
import { fillShape, rounded } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { ItemGroup, item, paintArt } from '#content/items/item';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { GearEffect } from '#heroes/equipment/GearEffect';
import { EQUIP_SLOTS } from '#heroes/equipment/slots';
import { seal, warDrum } from '../treasure/treasureArt';
import { equipmentArt } from './equipmentArt';
import { equipmentId, GRADES } from './gearIds';

/** The equipment sets from green to golden: name, origin, and the colours of metal, trim and cloth. */
const SETS = [
  ['乡勇', '乡里义勇自备的', '#b0a088', '#8a6038', '#d8c090'],
  ['精铁', '郡县武库所藏的', '#a8b8c8', '#c09048', '#54606c'],
  ['虎贲', '虎贲禁卫配用的', '#d0d0e0', '#e0b050', '#3c4c8c'],
  ['镇远', '赐予镇边大将的', '#d8a868', '#f0d070', '#2f7060'],
  ['赤霄', '以赤霄余铁铸成的', '#e8e4dc', '#f0c040', '#343440'],
  ['应龙', '相传得应龙之力的', '#ffcc40', '#68d0b0', '#a82820'],
] as const;

/** The pieces by slot: the attribute, its value at the lowest grade, and the piece's name in each colour. */
const PIECES = [
  [Attr.Player_dmg, 30, '刀 剑 枪 戟 偃月刀 神剑'],
  [Attr.Player_hp_max, 210, '布衣 札甲 鳞甲 重铠 战铠 神铠'],
  [Attr.Player_phy_def, 6, '布裤 护腿 战裙 甲裳 战裳 神裳'],
  [Attr.Player_spell_def, 6, '布鞋 皮靴 战靴 云靴 铁靴 神靴'],
] as const;

/** How many times stronger each grade is than the one before. */
const GROWTH = 1.33;
/**
 * Stands in for metal, trim and cloth alike, so an empty slot's picture keeps to one hue.
 */
const ENGRAVED = '#b09468';

const pieces = PIECES.flatMap(([attr, first, names], index) =>
  GRADES.map(({ color, star }, grade) => {
    // Colours count from 1 and the rows from 0. The same holds for the names below, so each string
    // in `PIECES` needs six names separated by spaces.
    const [set, origin, metal, trim, cloth] = SETS[color - 1] ?? SETS[0];
    const name = names.split(' ')[color - 1];
    const type = index + 1;
    const art = equipmentArt(type, { rank: color, metal, trim, cloth });
    // The icon is that of the first star of the same colour, so its stars share one picture. For a
    // weapon at grade 7 (colour 4, star 2), the icon comes from grade 7 - 2 + 1 = 6, the attack is
    // 30 × 1.33^7, rounded to 221, and the price is 179 × 100 = 17900.
    return item(equipmentId(type, grade), set + name, art, color, ItemGroup.equipment, `${origin}${name}。`, {
      type,
      star,
      icon: equipmentId(type, grade - star + 1),
      attr: { [attr]: Math.round(first * GROWTH ** grade) },
      sell: Math.round(2 * 1.9 ** grade) * 100,
    });
  }),
);

/** The faint picture of a piece, for its empty slot. */
const engraved = (slot: number, rank = 2) =>
  paintArt(
    (context) => {
      equipmentArt(slot, { rank, metal: ENGRAVED, trim: ENGRAVED, cloth: ENGRAVED })(context);
      // From here on, paint lands only where the piece already is. The tint thus mutes the piece's
      // fixed colours too, such as the blade's steel, and leaves the background transparent.
      context.globalCompositeOperation = 'source-atop';
      fillShape(context, rounded(0, 0, 100, 100, 0), withAlpha(ENGRAVED, 0.55));
    },
    72,
    2,
  );

export default [
  ...pieces,
  job('empty gear slots', null, (out) => {
    // Icon 5 shows the weapon again, but at rank 5, so it has another shape than slot 1, which is
    // drawn at rank 2.
    const pictures = {
      ...Object.fromEntries(EQUIP_SLOTS.map((slot) => [`hero_equip_icon${slot}`, engraved(slot)])),
      hero_equip_icon5: engraved(1, 5),
      hero_equip_icon6: paintArt(seal(ENGRAVED, ENGRAVED), 72, 2),
      hero_equip_icon7: paintArt(warDrum(ENGRAVED, ENGRAVED), 72, 2),
      hero_icon_destiny: icon('yin-yang', { medallion: '#5a3488', size: 144 }),
      lm_btn_share: icon('sea-dragon', { medallion: '#1f6a70', size: 80 }),
    };
    out.sheet('assets/ui/equipment', pictures, { group: 'later', density: 2 });
  }),
  fx.effect(GearEffect.rowSweep, [
    fx.flat(fx.flash('#ffd870', 240), 0.12),
    fx.flat(fx.sparks('#ffc838', 250, 16), 0.14),
  ]),
  fx.effect(
    GearEffect.destinyUp,
    [fx.once(fx.trigrams('#c890ff', 110)), fx.flash('#e8d0ff', 90), fx.sparks('#c070ff', 140)],
    {
      frames: 14,
    },
  ),
];
