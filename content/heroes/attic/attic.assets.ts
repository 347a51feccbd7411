/*
 * Provides what the attic shows: two items, a sheet of icons and lettering, the background scene
 * and two effects. The file names of icons and titles come from constants of the attic feature,
 * and both items open the attic's view.
 */
import * as fx from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { tally } from '#content/items/objects';
import { atticScene } from '#content/office/scenery';
import { DENSITY } from '#content/theme/picture';
import { ATTIC_ICONS, ATTIC_SCENE, ATTIC_TITLES, AtticEffect, HAtticConst } from '#heroes/attic/HAtticConst';
import { sourceOf } from '#heroes/roster/sheets';

/**
 * Shared by both effects, so the flash of a critical raise and the frame of a normal one match.
 */
const GOLD = '#ffc838';
/**
 * The order is that of the attics: the index also selects the icon name, the title name and the
 * word in `HaType`, so all four lists must be reordered together.
 */
const emblems = [
  ['crossed-swords', '#9c241c', 'red'],
  ['crossed-chains', '#5c3a8c', 'purple'],
  ['bordered-shield', '#2c5a94', 'blue'],
  ['lotus', '#2f8068', 'green'],
] as const;

export default [
  item(
    Item.atticTile,
    '武牌',
    tally('#6a4428', '武'),
    3,
    ItemGroup.material,
    '刻着百家武艺的木牌，用于提升武阁的属性。',
    { openview: Way.attic },
  ),
  item(Item.atticTally, '武阁令', tally('#b4500c', '阁'), 4, ItemGroup.material, '武阁四项属性全满后，凭此令升星。', {
    openview: Way.attic,
  }),

  job('office/attic sheet', null, (out) => {
    // Gives two pairs of name and picture for each attic, which `Object.fromEntries` below turns
    // into sheet entries.
    const roles = emblems.flatMap(([glyph, medallion, tone], index) => [
      [ATTIC_ICONS[index], icon(glyph, { medallion, size: 112 })],
      [ATTIC_TITLES[index], wordArt(`${HAtticConst.HaType[index]}武阁`, { size: 42, tone, vertical: true })],
    ]);
    const pictures = {
      ...Object.fromEntries(roles),
      wg_icon_dashi: icon('pagoda', { medallion: '#9c241c', size: 72 }),
      wg_art_bj2: wordArt('双倍暴击', { size: 64, tone: 'orange' }),
      wg_art_bj3: wordArt('三倍暴击', { size: 72, tone: 'red' }),
      wg_art_top: wordArt('已达最高星级', { size: 48, tone: 'orange' }),
    };
    out.sheet('assets/ui/heroAttic', pictures, { density: DENSITY });
  }),
  job('office/attic', sourceOf(ATTIC_SCENE), (out, path) => out.image(path, atticScene())),

  fx.effect(AtticEffect.critical, [fx.flash(GOLD, 90), fx.sparks('#ff7a2c', 130, 20)]),
  fx.effect(AtticEffect.raised, [fx.once(fx.runningFrame(GOLD, 380, 28, 12)), fx.sparks(GOLD, 70, 10)]),
];
