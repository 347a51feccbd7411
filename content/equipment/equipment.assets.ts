/*
 * Combines the two tables below into one item for each pair of slot and grade, and exports these
 * items together with a job that draws interface pictures and two effects. The colour of a grade
 * picks the set, the name, the glyph and the metal, while the position of the grade in GRADES sets
 * strength and price. So a change in the order of either list changes which item gets which id and
 * values.
 */
import { draw } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { glyph, icon } from '#content/art/icon';
import { fretCorner, goldEdge } from '#content/art/ornament';
import { inCorners, rounded } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { ItemGroup, item, paintArt, Way } from '#content/items/item';
import { sliced } from '#content/theme/picture';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { GearEffect } from '#heroes/equipment/GearEffect';
import { EQUIP_SLOTS } from '#heroes/equipment/slots';
import { equipmentId, GRADES } from './gearIds';
import { seal, warDrum } from './treasureArt';

/** By colour, green to golden: the name of the set, its metal, and where it comes from. */
const SETS = [
  ['乡勇', ['#e8d8b0', '#9c7848'], '乡里义勇自备的'],
  ['精铁', ['#f0f6ff', '#7c94b0'], '郡县武库所藏的'],
  ['虎贲', ['#f4e0ff', '#a078c8'], '虎贲禁卫配用的'],
  ['镇远', ['#fff0c0', '#d88c38'], '赐予镇边大将的'],
  ['赤霄', ['#fffaf0', '#f0b088'], '以赤霄余铁铸成的'],
  ['应龙', ['#fffbe0', '#f0b820'], '相传得应龙之力的'],
] as const;

/** By slot: the attribute, its value at the lowest grade, and the name and glyph in each colour. */
const PIECES = [
  [
    Attr.Player_dmg,
    30,
    '刀 剑 枪 戟 偃月刀 神剑',
    'crescent-blade pointy-sword barbed-spear sharp-halberd glaive relic-blade',
  ],
  [
    Attr.Player_hp_max,
    210,
    '布衣 札甲 鳞甲 重铠 战铠 神铠',
    'kimono lamellar scale-mail leather-armor layered-armor abdominal-armor',
  ],
  [
    Attr.Player_phy_def,
    6,
    '布裤 护腿 战裙 甲裳 战裳 神裳',
    'trousers armored-pants skirt metal-skirt armor-cuisses metal-skirt',
  ],
  [
    Attr.Player_spell_def,
    6,
    '布鞋 皮靴 战靴 云靴 铁靴 神靴',
    'tabi-boot leather-boot boots fur-boot metal-boot greaves',
  ],
] as const;

/** Each grade is so much stronger than the last. */
const GROWTH = 1.33;
const ENGRAVED = '#b09468';

/**
 * The slot's number is its place in PIECES plus one, and it goes into the item's id, so reordering
 * the slots would give existing ids to other pieces.
 */
const pieces = PIECES.flatMap(([attr, first, names, glyphs], index) =>
  GRADES.map(({ color, star }, grade) => {
    // Colours count from 1 and the table from 0. A colour without a set of its own falls back to
    // the first.
    const [set, tint, origin] = SETS[color - 1] ?? SETS[0];
    // Both strings need one word per colour, in the same order as SETS. Colour 2 in the first slot
    // gives 剑 and pointy-sword.
    const [name = '', shape = ''] = [names, glyphs].map((words) => words.split(' ')[color - 1]);
    const type = index + 1;
    // The icon id steps back star - 1 grades, so star 3 at grade 7 uses the icon of grade 5, and
    // the stars of a colour share a picture. Strength grows from the unrounded value: 30 becomes
    // 40, then 53. The price is rounded before it is multiplied, which keeps it in whole hundreds:
    // 200, 400, 700.
    return item(equipmentId(type, grade), set + name, [shape, tint], color, ItemGroup.equipment, `${origin}${name}。`, {
      ...{ type, star, icon: equipmentId(type, grade - star + 1) },
      attr: { [attr]: Math.round(first * GROWTH ** grade) },
      sell: Math.round(2 * 1.9 ** grade) * 100,
      ways: color < 6 ? [Way.idle, Way.compose, Way.market] : [Way.compose],
    });
  }),
);

export default [
  ...pieces,
  job('empty gear slots', null, (out) => {
    const engraved = (shape: string) => icon(shape, { color: ENGRAVED, size: 72 });
    // In slot order, like PIECES: slot 1 takes the first.
    const shapes = ['pointy-sword', 'lamellar', 'metal-skirt', 'boots'];
    const pictures = {
      ...Object.fromEntries(EQUIP_SLOTS.map((slot) => [`hero_equip_icon${slot}`, engraved(shapes[slot - 1] ?? '')])),
      hero_equip_icon5: draw(72, 72, (context) => glyph(context, 'sword-altar', 36, 36, 64, ENGRAVED), 2),
      hero_equip_icon6: paintArt(seal(ENGRAVED, ENGRAVED), 72, 2),
      hero_equip_icon7: paintArt(warDrum(ENGRAVED, ENGRAVED), 72, 2),
      hero_icon_destiny: icon('yin-yang', { medallion: '#5a3488', size: 144 }),
      lm_pic_frame: sliced(64, 64, 24, 24, (context) => {
        goldEdge(context, rounded(3, 3, 58, 58, 2), 0, 64, 4);
        // The fret reaches from 4 to 22, which stays inside the 24 units given to sliced for the
        // border.
        inCorners(context, 64, 64, () => fretCorner(context, 4, 4, 18));
      }),
      lm_btn_share: icon('sea-dragon', { medallion: '#1f6a70', size: 80 }),
    };
    out.sheet('assets/ui/equipment', pictures, { group: 'base', density: 2 });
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
