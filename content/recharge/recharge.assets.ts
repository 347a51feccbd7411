/*
 * Paints the pictures of the recharge windows: banners, posters, ingot heaps, caskets and glowing
 * effects. Three records describe the posters by title, lines, mood, colour and puppet, and `job`
 * hands a record to its callback as `looks`. The hall and fund jobs gather their pictures into
 * sheets, while the poster job writes separate images under the path that `posterSource` gives for
 * a key. The record keys thus identify pictures, so a key must change together with the code that
 * asks for it.
 */
import { draw } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { rays } from '#content/art/ornament';
import { lady, scholar } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { casket } from '#content/items/objects';
import { hoard, ingotHeap, POSTER_DENSITY, type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { family } from '#content/theme/picture';
import { posterSource, RechargeEffect } from '#recharge/RechargeConst';
import { heroGiftPrice } from './hall.data';

const RED = '#a82820';
const JADE = '#2f7a5e';
const BLUE = '#2c5a92';
const PLUM = '#6c3a8c';
const AMBER = '#b4661c';
const GOLD = '#ffc838';
/**
 * The treasurer and the maid each appear in three pictures, so a change to either recipe shows in
 * several windows.
 */
const treasurer = scholar('official', 'foldingFan', ['crimson', 'gold', 'jade'], { beard: 'long', pattern: 'coins' });
const trader = scholar('official', 'foldingFan', ['teal', 'gold', 'orange'], { beard: 'long', pattern: 'coins' });
const maid = lady('bun', 'silkFan', ['jade', 'gold', 'crimson']);

// biome-ignore format: a table
const banners: Record<string, Poster> = {
  topUp: { title: '招财进宝', lines: ['各档首充 元宝双倍', '任意充值 即可跳过战斗'], mood: 'lamplight', color: RED, puppet: treasurer },
  valueShop: { title: '新服限购', lines: ['七日为限 最高十倍价值'], mood: 'dusk', color: PLUM, puppet: recipeOf('貂蝉') },
  dayGift: { title: '每日礼包', lines: ['每日零点补货'], mood: 'spring', color: JADE, puppet: maid, emblem: 'peach' },
  privilege: { title: '特权商城', lines: ['一朝在手 事半功倍'], mood: 'night', color: BLUE, puppet: recipeOf('诸葛亮'), emblem: 'stamper' },
  growth: { title: '成长礼包', lines: ['累计充值解锁 元宝特价购买'], mood: 'autumn', color: AMBER, puppet: recipeOf('孙权') },
};

// biome-ignore format: a table
const posters: Record<string, Poster> = {
  first: { title: '送关羽', lines: ['五星名将 首日即得'], mood: 'fire', color: RED, puppet: recipeOf('关羽') },
  limited: { title: '再得关羽', lines: ['限时累充 连领三天'], mood: 'autumn', color: JADE, puppet: recipeOf('关羽') },
  daily: { title: '日进斗金', lines: ['每日充值', '每日有礼'], mood: 'spring', color: AMBER, puppet: maid },
  heroGift: { title: '送吕布', lines: [`新服限购满${heroGiftPrice}元即领`], mood: 'dusk', color: PLUM, puppet: recipeOf('吕布') },
  reset: { title: '双倍再临', lines: ['各档首充', '元宝双倍'], mood: 'lamplight', color: RED, puppet: treasurer },
  caravan: { title: '商队到访', lines: ['限时特卖'], mood: 'desert', color: AMBER, puppet: trader },
  oneOff: { title: '犒赏三军', lines: ['元宝特惠', '仅此一次'], mood: 'summer', color: BLUE, puppet: treasurer },
  listed: { title: '可喜可贺', lines: ['专属礼包 超值返还'], mood: 'night', color: PLUM, puppet: maid },
};

// biome-ignore format: a table
const fundBanners: Record<string, Poster> = {
  81: { title: '超值基金', lines: ['一次投入 天天有赏'], mood: 'summer', color: JADE, puppet: recipeOf('荀彧'), emblem: 'abacus' },
  82: { title: '豪华基金', lines: ['名将自选 元宝满仓'], mood: 'dusk', color: RED, puppet: recipeOf('曹操') },
};

/** The picture of a top-up. The seven sizes go from one ingot to a full casket. */
const heap = (size: number) =>
  draw(
    190,
    132,
    (context) => {
      // The wash and the rays come first so that the gold lies on top of them.
      land.wash(context, [95, 72], [92, 62], '#ffd870', 0.8);
      rays(context, 95, 70, 66, '#fff6d4', 0.7);
      // Sizes 1 to 4 show 1, 3, 5 and 6 ingots. Sizes 5 to 7 lie past the end of this list, and
      // the undefined count selects the casket below.
      const ingots = [1, 3, 5, 6][size - 1];
      // A single ingot is drawn larger and higher than the heaps, since it would look lost at
      // their scale.
      land.placed(context, 95, size === 1 ? 106 : 122, size === 1 ? 1.5 : 1.05, () => {
        // For the caskets, `size - 5` picks the colour: jade for 5, plum for 6 and red for 7.
        if (ingots) ingotHeap(context, ingots);
        else hoard(context, [JADE, PLUM, RED][size - 5] ?? RED);
      });
    },
    POSTER_DENSITY,
  );

const box = (color: string) => draw(100, 100, casket(color), 2);
const dense = { density: POSTER_DENSITY };
/**
 * Numbers the looks from 1 instead of 0. For the heaps, this makes the key equal to the size that
 * `heap` receives.
 */
const fromOne = <Look>(looks: Look[]) => Object.fromEntries(looks.map((look, index) => [index + 1, look]));

export default [
  job('recharge hall', banners, (out, looks) => {
    // The numbered caskets take seven colours. The free one reuses red, the fifth of them, under a
    // name of its own.
    const pictures = {
      ...family('cz_banner_', looks, poster),
      ...family('cz_heap', fromOne([1, 2, 3, 4, 5, 6, 7]), heap),
      ...family('cz_icon_zzbx', fromOne([JADE, BLUE, PLUM, AMBER, RED, '#1f6a74', '#8c2450']), box),
      cz_icon_free: box(RED),
    };
    out.sheet('assets/ui/recharge', pictures, dense);
  }),
  job('recharge posters', posters, (out, looks) => {
    // The size comes after the spread, so these posters share one format even if a look brings its
    // own size.
    for (const [name, look] of Object.entries(looks))
      out.image(posterSource(name), poster({ ...look, size: [552, 280] }));
    // These two icons go through `posterSource` as well, so "look" and "record" must not become
    // keys of `posters`, or two pictures would claim one path.
    out.image(posterSource('look'), icon('tied-scroll', { medallion: JADE, size: 80 }));
    out.image(posterSource('record'), icon('crossed-sabres', { medallion: RED, size: 80 }));
  }),
  job('recharge funds', fundBanners, (out, looks) =>
    out.sheet('assets/ui/overFlowFunds', family('czj_banner', looks, poster), dense),
  ),

  fx.effect(RechargeEffect.heroGlow, [fx.at(0, 44, fx.embers(GOLD, 90, 100, 8))], { frames: 16, rate: 12 }),
  fx.effect(RechargeEffect.fragmentGlow, [fx.runningFrame(GOLD, 100, 100)], { frames: 16, rate: 12 }),
  fx.effect(RechargeEffect.giftRays, [fx.embers(GOLD, 150, 140, 12)], { frames: 16, rate: 12 }),
  fx.effect(RechargeEffect.activate, [fx.flat(fx.rays(GOLD, 240)), fx.runningFrame(GOLD, 284, 84)], {
    frames: 16,
    rate: 12,
  }),
];
