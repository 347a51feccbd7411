/*
 * Paints the pictures of the limited activities and exports them in one list with the token items
 * and the effect of the horse draw. Small helpers turn a few words, a mood and a hero into a
 * poster, a skin card or a medallion; the jobs in the list call them and hand the result to
 * `out.image`. The names given to `artOf` come mostly from table keys and skin ids, so renaming a
 * key in `banners`, `scenes` or `LINKS` also renames its picture.
 */
import { artOf, HORSE_DRAW_EFFECT } from '#activities/limited/LimitedConst';
import { draw } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { rays } from '#content/art/ornament';
import type { Recipe } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { cast, memberNamed, skins } from '#content/heroes/cast/cast.data';
import { skinItemId } from '#content/heroes/mountIds';
import { ItemGroup, item, Way } from '#content/items/item';
import { jadeDisc } from '#content/items/objects';
import { POSTER_DENSITY, type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';
import { scenes } from './scenes';
import { OFFER_SKIN, SHOP_SKINS, TOKENS } from './stalls.data';

const [RED, JADE, BLUE, PLUM, AMBER, TEAL, ROSE, UMBER] = [
  ...['#a82820', '#2f7a5e', '#2c5a92', '#6c3a8c'],
  ...['#b4661c', '#1f6a74', '#a83c64', '#5c4028'],
] as const;

/**
 * The hero in the outfit of a skin item. The item's id ends with the hero's id, plus 2 for each skin after the hero's
 * first.
 */
function outfitOf(itemId: number): Recipe {
  // An id of 5001234 would give hero 1230 and the last digit 4, hence skin 4 / 2 + 1 = 3. The
  // split works only for hero ids that end in 0 and stay below a million.
  const heroId = (itemId % 1_000_000) - (itemId % 10);
  const number = (itemId % 10) / 2 + 1;
  const hero = cast.find(({ id }) => id === heroId);
  const skin = skins.find((each) => each.heroId === heroId && each.skin === number);
  if (!hero || !skin) throw new Error(`There is no skin ${itemId}`);
  return { ...hero.recipe, ...skin.changes };
}

/**
 * The puppet is the hero's look from `recipeOf`. The `dhcd` and `offer` entries spread this result
 * and set `puppet` after it, so their outfits win; placed before the spread, they would be
 * overwritten.
 */
const banner = (title: string, line: string, mood: land.MoodName, color: string, hero: string, emblem?: string) => ({
  title,
  lines: [line],
  mood,
  color,
  emblem,
  puppet: recipeOf(hero),
});

// biome-ignore format: a table
const banners: Record<string, Poster> = {
  upLevelGift: banner('步步高升', '升级即领元宝名将令', 'spring', JADE, '刘备'),
  taxes: banner('征收达人', '勤于征收 赢五星碎片', 'autumn', AMBER, '荀彧', 'wheat'),
  quick: banner('速战速决', '快速作战 收益翻倍', 'fire', RED, '夏侯渊', 'crossed-sabres'),
  travel: banner('游历天下', '接取游历 赢名将令', 'summer', TEAL, '庞统', 'bindle'),
  fire: banner('单骑救主', '七进七出 赢进阶丹', 'dusk', BLUE, '赵云', 'spear-hook'),
  maoxian: banner('皇陵探秘', '深入皇陵 赢招贤令', 'night', UMBER, '董卓', 'locked-chest'),
  amassCharge: banner('累计充值', '多充多得 豪礼相赠', 'lamplight', RED, '孙权'),
  zzlc: banner('至尊累充', '五星名将 任君自选', 'night', PLUM, '曹操', 'stamper'),
  amassChargeDays: banner('积天豪礼', '积满十五天 名将相赠', 'winter', BLUE, '郭嘉'),
  lckz: banner('连充好礼', '连充七天 自选名将', 'dusk', ROSE, '孙尚香'),
  weekendActivity: banner('周末福利', '连休三日 天天有礼', 'spring', ROSE, '小乔', 'peach'),
  giftBagSnapUp: banner('礼包抢购', '四倍价值 每周限量', 'desert', AMBER, '鲁肃'),
  jjth: banner('进阶特惠', '更上层楼 特惠礼包', 'marsh', TEAL, '司马懿', 'emerald'),
  cycleExchange: banner('红豆寄情', '挂机得红豆 换五星碎片', 'autumn', RED, '大乔', 'berries-bowl'),
  giftExchange: banner('美酿临门', '挂机得佳酿 换招贤令', 'lamplight', UMBER, '张飞', 'covered-jar'),
  dhcd: { ...banner('霓裳羽衣', '永久时装 附赠元宝', 'night', PLUM, '貂蝉', 'kimono'), puppet: outfitOf(skinItemId(memberNamed('貂蝉').id, 2)) },
  offer: { ...banner('虎牢战神', '吕布限定时装', 'fire', RED, '吕布'), puppet: outfitOf(OFFER_SKIN), size: [552, 280] },
};

/**
 * Matched to `SHOP_SKINS` by position, so reordering the skins also changes their backgrounds.
 * There are five of each, and a sixth skin would fall back to 'dusk'.
 */
const SKIN_MOODS = ['dusk', 'winter', 'marsh', 'spring', 'lamplight'] as const;

const skinCard = (recipe: Recipe, mood: land.MoodName) =>
  land.landscape(
    { width: 308, height: 288, mood, seed: mood, horizon: 0.75, density: POSTER_DENSITY },
    ({ context }) => {
      // The glow and the rays come before the figure, because later strokes cover earlier ones.
      // Both use x = 154, half of the card's width of 308.
      land.wash(context, [154, 140], [150, 170], '#fff0c0', 0.9);
      rays(context, 154, 130, 220, '#fffbe8', 0.4);
      figure(context, recipe, 146, 300, 270);
    },
  );

const greatDisc = () =>
  draw(
    260,
    260,
    (context) => {
      rays(context, 130, 130, 130, '#fffbe8', 0.7);
      // At scale 2.2, 100 units of the drawing become 220. With the offset of 20, that leaves
      // another 20 at the far side of the 260 canvas.
      land.placed(context, 20, 20, 2.2, () => jadeDisc('#58b890')(context));
    },
    POSTER_DENSITY,
  );

/**
 * Each key ends a picture's name, as in `link_award`. Its pair holds the glyph and the colour of
 * the medallion.
 */
const LINKS = {
  award: ['tied-scroll', JADE],
  wish: ['lotus-flower', ROSE],
  shop: ['horse-head', AMBER],
  record: ['crossed-sabres', RED],
} as const;

/**
 * Banner and skin jobs receive what they paint through the second argument of `job`. Those with
 * null there read it straight from this module.
 */
export default [
  ...Object.entries(banners).map(([name, look]) =>
    job(`limited banner ${name}`, look, (out) => out.image(artOf(name), poster(look))),
  ),
  ...SHOP_SKINS.map(([, id], index) =>
    job(`limited skin ${id}`, { recipe: outfitOf(id), mood: SKIN_MOODS[index] ?? 'dusk' }, (out, { recipe, mood }) =>
      out.image(artOf(`skin_${id}`), skinCard(recipe, mood)),
    ),
  ),
  ...Object.entries(scenes).map(([name, paint]) =>
    job(`limited scene ${name}`, null, (out) => out.image(artOf(`scene_${name}`), paint())),
  ),
  job('limited links', null, (out) => {
    for (const [name, [glyph, medallion]] of Object.entries(LINKS))
      out.image(artOf(`link_${name}`), icon(glyph, { medallion, size: 84 }));
    out.image(artOf('jade_disc'), greatDisc());
  }),
  ...TOKENS.map(([, id, name, glyph, tint]) =>
    item(id, name, [glyph, tint], 3, ItemGroup.material, '活动期间挂机掉落，可在活动商店兑换奖励。商店关闭后失效。', {
      ways: [Way.event],
    }),
  ),
  // The page of the horse draw plays this effect at four times its size.
  fx.effect(
    HORSE_DRAW_EFFECT,
    [
      fx.during(0, 0.6, fx.flat(fx.shockwave('#e8c890', 90))),
      fx.during(0.3, 1, fx.once(fx.rays('#ffb050', 90, 12))),
      fx.during(0.5, 1, fx.flash('#ffe9a8', 84)),
      fx.during(0.5, 1, fx.sparks('#ff9838', 92, 24)),
    ],
    { frames: 24, rate: 16 },
  ),
];
