/*
 * Paints the pictures of the arena league and defines two chest items. Each job paints from the
 * lists in league.data or from literals and hands finished images to `out`, either packed in a
 * sheet or as files of their own. A position in those lists plus one becomes the number in a
 * picture's name, and the league's tables refer to zone icons and family badges by the same
 * numbers. Reordering families or zones therefore moves pictures and table rows together.
 */
import { draw } from '#content/art/canvas';
import { effect, embers, glow, rays } from '#content/art/effect/index';
import { medallion } from '#content/art/icon';
import { lighten } from '#content/art/palette';
import type { Recipe } from '#content/art/puppet/recipe';
import { lettering, wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { gain, ItemGroup, item } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { casket } from '#content/items/objects';
import { poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';
import { badgeEffect, badgeOf, PASS_BANNER, SHADOWS, smallBadgeOf, sourceOf } from '#modes/arenas/paintings';
import { FAMILIES, ZONES } from './league.data';
import { badge } from './stages';

/**
 * Holds at most eight names, cut to SHADOWS. The position in this list gives the picture its
 * number, so the first name becomes kf_pic_dwr1.
 */
const STRANGERS = ['关羽', '诸葛亮', '吕布', '貂蝉', '张飞', '曹操', '黄忠', '孙策'].slice(0, SHADOWS);
/**
 * The zones take these in turn: the sixth zone, at index 5, gets the first colour again.
 */
const ZONE_COLORS = ['#8c1f1a', '#28508c', '#2c8060', '#6a3890', '#a06818'];

/** A Chinese character on a lacquer disc. */
const seal = (word: string, color: string, size: number) =>
  draw(
    size,
    size,
    (context) => {
      // The disc goes down first because the character is painted over it.
      medallion(context, size, color);
      lettering(context, word, size / 2, size / 2, { size: size * 0.55 });
    },
    1.5,
  );

const shadow = (recipe: Recipe) =>
  draw(200, 220, (context) => {
    // The figure has to be on the canvas before the blend mode changes, because its opaque pixels
    // become the mask for the fill below.
    figure(context, recipe, 100, 216, 170, -1);
    // With source-in the fill lands just where the figure has been painted and replaces its
    // colours, which leaves a flat silhouette. The rest of the 200 by 220 canvas stays
    // transparent. The last two digits of the fill, d8, make the silhouette about 85% opaque.
    context.globalCompositeOperation = 'source-in';
    context.fillStyle = '#2a1810d8';
    context.fillRect(0, 0, 200, 220);
  });

/**
 * The two chests at the end state their contents twice, in the description and in `gives`. A
 * change to the 25 fragments or the 300 gold has to be made in both.
 */
export default [
  // The numerals are also used by the replay hall, so this sheet belongs to no single view.
  job('league/words', FAMILIES, (out) => {
    // Spreading the numeral string yields one character at a time, so 壹 becomes kf_artf_dws1 and 伍
    // becomes kf_artf_dws5. Five are enough, as no family has more than five divisions.
    const words = [
      ...FAMILIES.map(({ name, tone }, index) => [`kf_artf_dw${index + 1}`, wordArt(name, { size: 36, tone })]),
      ...[...'壹贰叁肆伍'].map((numeral, index) => [`kf_artf_dws${index + 1}`, wordArt(numeral, { size: 28 })]),
    ];
    out.sheet('assets/ui/divisions', Object.fromEntries(words), { group: 'later', density: 2 });
  }),
  job('league/series', null, (out) => {
    const marks = {
      kf_icon_jinji1: seal('胜', '#b8281c', 56),
      kf_icon_jinji2: seal('败', '#56626e', 56),
      kf_icon_jinji3: seal('待', '#3a2620', 56),
    };
    out.sheet('assets/ui/series', marks, { group: 'later', density: 1.5 });
  }),
  job('league/shadows', STRANGERS.map(recipeOf), (out) => {
    const shadows = STRANGERS.map((name, index) => [`kf_pic_dwr${index + 1}`, shadow(recipeOf(name))]);
    out.sheet('assets/ui/kfLol', Object.fromEntries(shadows));
  }),
  job('league/zones', ZONES, (out) => {
    // The file number is the `icon` that the zone tables write. Two zones can share a first
    // character and differ in colour alone: 江夏郡 at index 21 takes colour 1, 江阳郡 at index 24 takes
    // colour 4.
    for (const [index, name] of ZONES.entries())
      out.image(
        `assets/icon/kflol/${index + 1}.png`,
        seal(name.charAt(0), ZONE_COLORS[index % ZONE_COLORS.length] ?? '', 72),
        { indexed: true },
      );
  }),
  job('league/pass', recipeOf('马超'), (out) => {
    const look = { title: '段位战令', lines: ['百战百胜', '赏赐加倍'], mood: 'summer', color: '#2c6a58' } as const;
    out.image(sourceOf(PASS_BANNER), poster({ ...look, size: [592, 220], puppet: recipeOf('马超') }));
  }),
  ...FAMILIES.flatMap(({ name, color, emblem }, index) => [
    job(`league/badge ${name}`, { color, emblem }, (out) => {
      // The family number starts at 1, like `prefix` in the division rows, whose check asks for
      // this same file. Both sizes come from one drawing and differ in scale.
      out.image(`assets/icon/${badgeOf(index + 1)}`, badge(index + 1, color, emblem, 360), { indexed: true });
      out.image(`assets/icon/${smallBadgeOf(index + 1)}`, badge(index + 1, color, emblem, 96), { indexed: true });
    }),
    effect(
      badgeEffect(index + 1),
      [glow(lighten(color, 0.5), 70), rays(lighten(color, 0.6), 80), embers(color, 120, 120, 2 * index)],
      {
        frames: 12,
        rate: 10,
        input: color,
      },
    ),
  ]),
  item(
    Item.gloryBox,
    '荣耀宝箱',
    casket('#6a3890', 'sword-array'),
    4,
    ItemGroup.gift,
    '内有25个5星随机碎片和300元宝。',
    {
      gives: [gain(Item.fiveStarFragment, 25), gain(Item.gold, 300)],
    },
  ),
  item(
    Item.kingBox,
    '王者宝箱',
    casket('#a82820', 'dragon-head'),
    5,
    ItemGroup.gift,
    '内有50个5星随机碎片和800元宝。',
    {
      gives: [gain(Item.fiveStarFragment, 50), gain(Item.gold, 800)],
    },
  ),
];
