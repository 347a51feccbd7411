/*
 * Builds the pictures, sprite sheets, effects and items of the adventure modes: dispatch, the
 * treasure hunt, the dice journey and the jade mine. Paths, picture names and effect ids come from
 * `paintings`, so art and game refer to the same names. `painting` makes one picture from its
 * input and `sheet` packs several under their keys, and most scenes start from `scenery` and add
 * figures or buildings on top. Drawing happens inside the jobs, when they call `make`.
 */
import { draw } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { icon, QUALITY_COLORS } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { goldEdge, lacquer } from '#content/art/ornament';
import { darken } from '#content/art/palette';
import { lookOf } from '#content/art/puppet/look';
import { paintRig } from '#content/art/puppet/paintRig';
import { repertoireOf } from '#content/art/puppet/repertoire';
import { buildRig } from '#content/art/puppet/rig';
import { outline } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { jadeKindList } from '#content/heroes/jade/jade.data';
import { pennant } from '#content/hub/town/carpentry';
import { ItemGroup, item } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';
import * as art from '#modes/adventure/paintings';
import * as props from './props';
import { DICE_MAPS } from './tracks';

const GOLD = '#f6d070';
const { Effect } = art;

/** A job for one picture, whose path is relative to "assets/ui/". */
const painting = <Input>(file: string, input: Input, make: (input: Input) => ReturnType<typeof draw>) =>
  job(`adventure/${file}`, input, (out) => out.image(art.sourceOf(file), make(input)));

/**
 * `file` ends in '.json', which is cut off before `sourceOf` looks up the source. `make` takes no
 * argument, so data it draws from outside, such as `ores`, has to be passed as `input` as well for
 * the job to know of it.
 */
const sheet = (file: string, input: unknown, make: () => Record<string, ReturnType<typeof draw>>) =>
  job(`adventure/${file}`, input, (out) => out.sheet(art.sourceOf(file.replace('.json', '')), make(), { density: 2 }));

const scenery = (mood: land.MoodName, seed: string, horizon: number, more?: (brush: land.Brush) => void) =>
  land.landscape({ ...art.MAP_SIZE, mood, seed, horizon, front: 'field', density: 1.25 }, more);

const button = (emblem: string, medallion: string, color = GOLD) => icon(emblem, { color, medallion, size: 80 });

/** A hanging tag with the name of a rarity. */
const rarityTag = (name: string, color: string) =>
  draw(
    52,
    104,
    (context) => {
      const shape = outline('M3 3H49V84L26 101L3 84Z');
      lacquer(context, shape, 3, 101, darken(color, 0.1));
      goldEdge(context, shape, 3, 101, 2);
      // Writes the name downwards, one character every 36 from y = 26. Two characters land at 26
      // and 62; a third would land at 98, in the pointed tip, so the names must stay at two.
      for (const [index, word] of [...name].entries()) lettering(context, word, 26, 26 + index * 36, { size: 34 });
    },
    2,
  );

/**
 * Paints a board for the dice journey. The road through the cells goes down first, then the
 * sights, the groves at both sides, and last the pagoda and pennant that mark the final cell, so
 * these stay on top.
 */
function diceMap({ mood, name, cells }: (typeof DICE_MAPS)[number]) {
  return scenery(mood, name, 0.27, (brush) => {
    const sights = [land.blossomTree, land.pavilion, land.pine, land.willow, land.hall, land.leafyTree];
    land.road(brush, land.smooth(cells, 2), 58);
    // Fills six rows of three, from y = 500 to 1200, top to bottom so that nearer sights overlap
    // farther ones. The columns stand at x = 150, 356 and 562, give or take 14.
    for (let spot = 0; spot < 18; spot++) {
      const y = 500 + Math.floor(spot / 3) * 140;
      const x = 150 + (spot % 3) * 206 + brush.random.between(-14, 14);
      // Only the last row, at 1200, lies below 1100, and there each spot gets a large sight of 90.
      // Higher up, even spots get a sight of 52 and odd ones grass. The picks share `brush.random`
      // with the shift of x, so an added draw changes the scenery after it.
      if (y > 1100 || spot % 2 === 0) brush.random.pick(sights)(brush, x, y + 34, y > 1100 ? 90 : 52);
      else land.grass(brush, x, y + 20, 20);
    }
    for (const y of [600, 760, 900, 1080]) for (const x of [14, 706]) land.grove(brush, x, y, 76, 2);
    // The last cell is the goal. The defaults only satisfy the type checker for an empty list,
    // which would put the goal at (0, 0).
    const [x = 0, y = 0] = cells.at(-1) ?? [];
    // The pagoda stands on the outer side of the goal and the pennant on the inner side, seen from
    // the middle at 360. A goal at x = 500 puts them at 562 and 452, one at 200 puts them at 138
    // and 248.
    land.pagoda(brush, x + Math.sign(x - 360) * 62, y - 10, 44);
    pennant(brush.context, x - Math.sign(x - 360) * 48, y - 8, 80, '#c8281c');
  });
}

/**
 * Kept as a constant because the mining effects also pass it as their `input`.
 */
const MINER = recipeOf('黄巾力士');

/** The miner. He faces the vein on his right. */
const miner = (action: 'stand' | 'attack1'): fx.Layer => ({
  reach: [80, 160, 130, 10],
  paint(context, time) {
    const look = lookOf(MINER);
    const { frames } = repertoireOf(look, false)[action];
    // Maps time to a frame: with 10 frames, 0.35 gives frame 3. Time has to stay below 1, since 1
    // would point past the last frame, and the check below then paints nothing.
    const frame = frames[Math.floor(time * frames.length)];
    context.scale(0.27, 0.27);
    if (frame) paintRig(context, buildRig(look), frame);
  },
});

/**
 * Id, name, light and dark shade, and what the shovel finds. The order matters: the position plus
 * 2 is the item's quality, and the same position picks the effect in `Effect.digging` and the size
 * of its sparks, from 34 for the first to 52 for the last.
 */
const SHOVELS = [
  [Item.shovel, '矿铲', '#d8e8e0', '#609080', '可挖得紫色玉石或玉髓'],
  [Item.steelShovel, '精铁矿铲', '#c8e4ff', '#4070b0', '可挖得紫色或橙色玉石'],
  [Item.silverShovel, '镔银矿铲', '#f8f0ff', '#9878c8', '可挖得橙色或红色玉石'],
  [Item.goldenShovel, '鎏金矿铲', '#fff0a8', '#d08820', '可挖得橙色或红色玉石，红色占一半'],
] as const;

/**
 * The jades from type 4 up, cut down to the two fields the carts need. Each one yields three cart
 * pictures, one for each load.
 */
const ores = jadeKindList.filter(({ type }) => type >= 4).map(({ type, tint }) => ({ type, tint }));

/**
 * The die's rate is worked out from `DIE_MS`, so that its 24 frames last just that long: 1200 ms,
 * for instance, would give 20 frames a second. Changing the number of frames means changing the
 * 24_000 too.
 */
export default [
  item(Item.dice, '骰子', ['rolling-dices', '#fff4dc'], 3, ItemGroup.material, '云游天下时，免费次数用完后凭它掷骰。'),
  item(
    Item.rawJade,
    '玉原石',
    ['ore', ['#d8f8e0', '#50a080']],
    3,
    ItemGroup.material,
    '未经琢磨的玉料，可在玉石矿场合成紫色玉石。',
  ),
  ...SHOVELS.map(([id, name, light, dark, finds], index) =>
    item(id, name, ['spade', [light, dark]], index + 2, ItemGroup.jadeMine, `在玉石矿场开采一次，${finds}。`),
  ),

  painting(art.DISPATCH_SCENE, ['赵云', '貂蝉'].map(recipeOf), (party) =>
    scenery('summer', 'dispatch', 0.3, ({ context }) => {
      // A patch of light goes behind the party. The first hero stands at x = 610 and the second
      // 104 further left, painted later and so in front where they overlap.
      land.wash(context, [560, 340], [170, 100], '#fff0c0', 0.8);
      for (const [index, recipe] of party.entries()) figure(context, recipe, 610 - 104 * index, 412, 150, -1);
    }),
  ),
  sheet(art.DISPATCH_SHEET, null, () => ({
    ...Object.fromEntries(
      ['普通', '精良', '稀有', '史诗', '传说', '不朽'].map((name, index) => [
        `yl_pic_pinzhi${index + 1}`,
        rarityTag(name, QUALITY_COLORS[index] ?? GOLD),
      ]),
    ),
    yl_icon_tequan: button('vertical-banner', '#8c1f1a'),
  })),
  fx.effect(Effect.travelPrivilege, [fx.rays(GOLD, 64), fx.glow(GOLD, 52)]),
  fx.effect(Effect.dispatched, [fx.once(fx.runningFrame(GOLD, 650, 124)), fx.sparks(GOLD, 110)]),

  ...(
    [
      ['dusk', '#2c8068'],
      ['night', '#8c2a50'],
    ] as const
  ).flatMap(([mood, color], tab) => [
    painting(art.huntScene(tab + 1), ['甘宁', '诸葛亮'].map(recipeOf), (seekers) =>
      scenery(mood, `hunt ${tab}`, 0.45, ({ context }) => {
        // Both seekers are in the input, but `slice` leaves one for each tab: 甘宁 at dusk on tab 0
        // and 诸葛亮 at night on tab 1.
        land.wash(context, [80, 780], [120, 130], '#fff0c0', 0.8);
        for (const recipe of seekers.slice(tab, tab + 1)) figure(context, recipe, 74, 862, 190);
      }),
    ),
    painting(art.huntWheel(tab + 1), color, props.wheel),
  ]),
  sheet(art.HUNT_SHEET, null, () => ({
    xb_pic_zhen: props.needle(),
    xb_icon_shop: button('open-treasure-chest', '#8c1f1a'),
    xb_icon_odds: button('scroll-unfurled', '#2c6a58'),
  })),
  fx.effect(Effect.wheelRefresh, [fx.once(fx.trigrams(GOLD, 110)), fx.once(fx.swirl(GOLD, 100))], {
    frames: 16,
    rate: 16,
  }),

  ...DICE_MAPS.map((map) => painting(art.diceMap(map.bg), map, diceMap)),
  painting(art.DICE_CLOUD, null, props.cloudBank),
  sheet(art.DICE_SHEET, null, () => ({
    ...Object.fromEntries([1, 2, 3, 4, 5, 6].map((number) => [`yt_icon_s${number}`, props.dieFace(number)])),
    ...Object.fromEntries(
      ['#d8d0b8', '#70c0a0', '#f0b838'].map((color, kind) => [`yt_pic_ge${kind + 1}`, props.slab(color)]),
    ),
    yt_icon_award: button('open-treasure-chest', '#8c1f1a'),
  })),
  fx.effect(Effect.die, [props.tumble], { frames: 24, rate: 24_000 / art.DIE_MS }),

  painting(art.MINE_SCENE, null, () => scenery('marsh', 'mine', 0.3)),
  painting(art.MINE_PASS_BANNER, recipeOf('黄月英'), (puppet) =>
    poster({
      size: [592, 220],
      title: '天工之证',
      lines: ['勤采玉石', '得鎏金矿铲'],
      mood: 'marsh',
      color: '#1c6a58',
      puppet,
      emblem: 'crystal-growth',
    }),
  ),
  sheet(art.MINE_SHEET, ores, () => ({
    ys_pic_ks1: props.mineField('#7c8c84', '#48c890'),
    ys_pic_ks2: props.mineField('#8c7498', '#f0b838'),
    ys_pic_lun: props.cartWheel(),
    ...Object.fromEntries(
      ores.flatMap(({ type, tint }) => [1, 2, 3].map((load) => [art.cartPicture(type, load), props.cart(tint, load)])),
    ),
    ys_icon_kc: button('mining', '#2c6a58'),
    ys_icon_js: button('sands-of-time', '#a06818'),
    ys_icon_zl1: button('scroll-unfurled', '#2c6a58'),
    ys_icon_zl2: button('scroll-unfurled', '#8c1f1a'),
    ys_icon_tq1: button('vertical-banner', '#8c1f1a'),
    ys_icon_tq2: button('vertical-banner', '#585050', '#d8d0c0'),
  })),
  ...SHOVELS.map(([, , light], index) =>
    fx.effect(
      Effect.digging[index] ?? 0,
      [miner('attack1'), fx.during(0.4, 0.9, fx.at(78, -48, fx.sparks(light, 34 + 6 * index)))],
      {
        frames: 14,
        rate: 14,
        input: MINER,
      },
    ),
  ),
  fx.effect(Effect.resting, [miner('stand')], { frames: 8, rate: 6, input: MINER }),
  fx.effect(Effect.collect, [fx.flash(GOLD, 90), fx.sparks('#88f0c0', 110)]),
  ...Effect.oreGlow.map((id, index) => {
    // The glows start at the fourth quality colour, so index 0 takes entry 3. Gold steps in if the
    // palette has no entry that high.
    const color = QUALITY_COLORS[index + 3] ?? GOLD;
    return fx.effect(id, [fx.glow(color, 50), fx.embers(color, 60, 60, 6)], { frames: 10, rate: 10 });
  }),
];
