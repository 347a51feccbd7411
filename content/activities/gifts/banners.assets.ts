/*
 * Draws the posters for the gift activities from two tables, one keyed by number and one by name.
 * Each entry becomes one job, and its key decides the path of the image. The first table leaves
 * the size to `poster`, while the second gets a fixed size.
 */
import { bannerOf, giftArt } from '#activities/gifts/SwingGiftConst';
import { scholar } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';

/**
 * Each of these six colors is used by at least two posters, so changing one recolors them all.
 */
const RED = '#a82820';
const JADE = '#2f7a5e';
const BLUE = '#2c5a92';
const PLUM = '#6c3a8c';
const AMBER = '#b4661c';
const TEAL = '#1f6a74';
/**
 * A figure composed here, for shops that no hero fronts. Both 3901 and `limitedShop` use it, so a
 * new outfit shows in both.
 */
const dealer = scholar('official', 'foldingFan', ['purple', 'gold', 'jade'], { beard: 'long', pattern: 'coins' });

// biome-ignore format: a table
const banners: Record<number, Poster> = {
  1201: { title: '佳节累充', lines: ['名将令 五星自选'], mood: 'lamplight', color: RED, puppet: recipeOf('孙坚') },
  1202: { title: '累充豪礼', lines: ['限时招募令 五星自选'], mood: 'spring', color: AMBER, puppet: recipeOf('刘备') },
  2901: { title: '将星高照', lines: ['赵云升星 再送赵云'], mood: 'night', color: BLUE, puppet: recipeOf('赵云'), emblem: 'star-formation' },
  3301: { title: '元宝商店', lines: ['元宝换珍品 先到先得'], mood: 'autumn', color: AMBER, puppet: recipeOf('贾诩'), emblem: 'scales' },
  3601: { title: '天降鸿运', lines: ['做任务得奖号 号号有奖'], mood: 'dusk', color: RED, puppet: recipeOf('张角'), emblem: 'sun-cloud' },
  3901: { title: '珍奇宝阁', lines: ['高级寻宝符 神兵精铁'], mood: 'marsh', color: TEAL, puppet: dealer, emblem: 'relic-blade' },
  3902: { title: '西凉马市', lines: ['相马令 名将令'], mood: 'desert', color: PLUM, puppet: recipeOf('马超'), emblem: 'horse-head' },
  4201: { title: '积分商城', lines: ['讨董积分 换五星自选'], mood: 'fire', color: RED, puppet: recipeOf('华雄') },
  4301: { title: '千金散尽', lines: ['消费元宝 领五星名将'], mood: 'summer', color: JADE, puppet: recipeOf('曹操') },
  4601: { title: '互助商店', lines: ['互助积分 兑换好礼'], mood: 'spring', color: JADE, puppet: recipeOf('华佗'), emblem: 'peach' },
  4901: { title: '礼贤下士', lines: ['限时招募 次次有赏'], mood: 'winter', color: BLUE, puppet: recipeOf('诸葛亮'), emblem: 'vertical-banner' },
  5201: { title: '私人定制', lines: ['礼包装什么 主公说了算'], mood: 'spring', color: PLUM, puppet: recipeOf('大乔') },
};

// biome-ignore format: a table
const offers: Record<string, Poster> = {
  limitedShop: { title: '荆州商会', lines: ['名将令 一元起售'], mood: 'summer', color: TEAL, puppet: dealer },
  rebate: { title: '充值返利', mood: 'lamplight', color: RED, puppet: recipeOf('貂蝉') },
};

/**
 * `Object.entries` returns keys as strings, hence `Number(id)` before `bannerOf`. For the offers
 * `size` comes after the spread, so it would win over a size set in the table.
 */
export default [
  ...Object.entries(banners).map(([id, look]) =>
    job(`gift banner ${id}`, look, (out) => out.image(bannerOf(Number(id)), poster(look))),
  ),
  ...Object.entries(offers).map(([name, look]) =>
    job(`gift offer ${name}`, look, (out) => out.image(giftArt(name), poster({ ...look, size: [552, 220] }))),
  ),
];
