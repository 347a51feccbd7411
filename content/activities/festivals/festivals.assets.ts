/*
 * Draws the pictures of the festival pages: banners, posters, backgrounds and icons. Four tables
 * describe them, and the jobs at the end turn each entry of the first three into a picture of its
 * own, while the icons share one job. Banners are filed by activity id through `festivalBanner`,
 * the rest by name through `festivalArt`. Posters, scenes and icons thus share one set of names,
 * and a key must not occur in two of their tables: the scene is `signIn`, the icon `signInIcon`.
 */
import { festivalArt, festivalBanner } from '#activities/festivals/MidAutumnActivityConst';
import { type Context, draw } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { rays } from '#content/art/ornament';
import { Carver, LAMP } from '#content/art/puppet/Carver';
import { dyes, lady, scholar } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { tripod } from '#content/items/objects';
import { type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';

const RED = '#a82820';
const JADE = '#2f7a5e';
const BLUE = '#2c5a92';
const PLUM = '#6c3a8c';
const AMBER = '#b4661c';
const TEAL = '#1f6a74';
/**
 * This puppet and the next are composed here rather than looked up with `recipeOf`. Each appears
 * in one banner and one poster, so a change to it shows in both.
 */
const godOfWealth = scholar('crown', 'lotus', ['red', 'gold', 'jade'], {
  beard: 'long',
  pattern: 'coins',
  build: 'sturdy',
});
const moonMaiden = lady('coronet', 'lantern', ['white', 'sky', 'gold'], { cape: 'lilac', mark: 'moon' });

/** Banners by activity id. */
// biome-ignore format: a table
const banners: Record<number, Poster> = {
  801: { title: '灯市夜集', lines: ['限时招募令 进阶丹 限量贩售'], mood: 'night', color: PLUM, puppet: recipeOf('甄姬'), emblem: 'asian-lantern' },
  802: { title: '军需集市', lines: ['限时招募令 雕翎箭 限量贩售'], mood: 'desert', color: AMBER, puppet: recipeOf('黄忠'), emblem: 'arrow-cluster' },
  803: { title: '青梅酒市', lines: ['青梅酒 洛阳铲 限量贩售'], mood: 'summer', color: JADE, puppet: recipeOf('曹操'), emblem: 'cloth-jar' },
  804: { title: '瑞兽庙会', lines: ['限时招募令 招贤令 限量贩售'], mood: 'lamplight', color: TEAL, puppet: recipeOf('孙尚香'), emblem: 'scales' },
  1801: { title: '佳节签到', lines: ['日日登门 香炉元宝相赠'], mood: 'night', color: BLUE, puppet: moonMaiden, emblem: 'moon' },
  1802: { title: '七日祈福', lines: ['签满七日 得五星名将'], mood: 'spring', color: JADE, puppet: recipeOf('大乔') },
  1901: { title: '对酒当歌', lines: ['完成任务 赢雕翎箭与青梅酒'], mood: 'dusk', color: PLUM, puppet: recipeOf('郭嘉'), emblem: 'cloth-jar' },
  1902: { title: '花好月圆', lines: ['完成任务 得香炉供奉瑞兽'], mood: 'autumn', color: RED, puppet: recipeOf('貂蝉'), emblem: 'incense' },
  1903: { title: '招财进宝', lines: ['完成任务 元宝钥匙天天拿'], mood: 'lamplight', color: AMBER, puppet: godOfWealth },
  5601: { title: '厉兵秣马', lines: ['培养武将 赢华灯头像框'], mood: 'winter', color: TEAL, puppet: recipeOf('马超'), emblem: 'crossed-swords' },
};

// biome-ignore format: a table
const posters: Record<string, Poster> = {
  kitShop: { title: '秘宝商店', lines: ['积分兑换红色锦囊'], mood: 'dusk', color: PLUM, puppet: recipeOf('诸葛亮'), emblem: 'swap-bag' },
  beastShop: { title: '瑞兽商店', lines: ['供奉积分 兑换名将'], mood: 'spring', color: JADE, puppet: moonMaiden },
  luckyBag: { size: [552, 280], title: '天降福袋', lines: ['每日三场', '必得元宝与香炉'], mood: 'lamplight', color: RED, puppet: godOfWealth, emblem: 'swap-bag' },
};

// biome-ignore format: a table
const icons = {
  shop: ['abacus', AMBER], signInIcon: ['sun-cloud', JADE], rank: ['gong', BLUE], rankAward: ['open-treasure-chest', PLUM], luckyBagIcon: ['swap-bag', RED],
} as const;

/** Red lanterns on a cord that sags across the picture. */
function lanterns(context: Context, width: number, top: number): void {
  // Each lantern hangs from the cord because its height repeats the cord's curve. With the control
  // point 120 below the ends, the cord at a share s of the width is 240 * s * (1 - s) below `top`.
  // At 0.25 that is 45, and the further 26 bring the lantern's upper edge, at -26, exactly onto
  // the cord. Change 120 and 240 together.
  const carver = new Carver(context);
  carver.line(`M0 ${top}Q${width / 2} ${top + 120} ${width} ${top}`, dyes.brown, 2);
  for (const share of [0.08, 0.25, 0.42, 0.58, 0.75, 0.92]) {
    carver.at({ x: width * share, y: top + 240 * share * (1 - share) + 26 }, () => {
      carver.blush(0, 0, 52, LAMP, 0.7);
      carver.tassel(0, 20, 26, dyes.gold);
      // The gold block is taller than the red body drawn over it, so 5 units of it stay visible
      // above and 4 below, as the lantern's caps.
      carver.panel('M-10 -26H10V24H-10Z', dyes.gold);
      carver.panel('M0 -21C32 -21 32 20 0 20C-32 20 -32 -21 0 -21Z', dyes.red);
      carver.line('M-4 -20Q-18 0 -4 19M4 -20Q18 0 4 19', dyes.gold, 1.2);
    });
  }
}

/**
 * A festive courtyard. It is brightest at the height `lit` (a share of the whole), where the page shows its content.
 */
function courtyard(
  seed: string,
  [mood, lit]: readonly [land.MoodName, number],
  [width, height]: readonly [number, number],
) {
  // Everything in the scene is placed relative to this line. For `signIn` it is 1100 * 0.56 = 616,
  // and the lantern cord starts 330 higher, at 286. On a page of this height, a `lit` below 0.3
  // would put the ends of the cord above the picture.
  const y = height * lit;
  return land.landscape({ width, height, mood, seed, horizon: lit - 0.06, front: 'field' }, (brush) => {
    land.pavilion(brush, width * 0.14, y - 10, 170);
    land.pagoda(brush, width * 0.86, y - 20, 100);
    land.blossomTree(brush, width * 0.04, y + 130, 230);
    land.blossomTree(brush, width * 0.97, y + 150, 250);
    // The light goes over buildings and trees, and the lanterns go over the light, so that it does
    // not wash them out.
    land.wash(brush.context, [width / 2, y], [300, 250], '#fff0c0', 0.85);
    rays(brush.context, width / 2, y - 20, 340, '#fffbe8', 0.35);
    lanterns(brush.context, width, y - 330);
  });
}

const PAGE = [672, 1100] as const;
/**
 * Mood and brightest height of each background. The key serves as file name and as the landscape's
 * seed.
 */
const scenes = {
  signIn: ['dusk', 0.56],
  kitDraw: ['night', 0.4],
  luckBeast: ['spring', 0.56],
  yearBeast: ['winter', 0.44],
} as const;

export default [
  ...Object.entries(banners).map(([id, look]) =>
    job(`festival banner ${id}`, look, (out) => out.image(festivalBanner(Number(id)), poster(look))),
  ),
  ...Object.entries(posters).map(([name, look]) =>
    job(`festival poster ${name}`, look, (out) => out.image(festivalArt(name), poster(look))),
  ),
  ...Object.entries(scenes).map(([name, look]) =>
    job(`festival scene ${name}`, look, (out) => out.image(festivalArt(name), courtyard(name, look, PAGE))),
  ),
  job('festival icons', icons, (out, looks) => {
    for (const [name, [glyph, medallion]] of Object.entries(looks))
      out.image(festivalArt(name), icon(glyph, { medallion, size: 80 }));
    // These two stand apart because they don't fit the table: one icon has a colour and a smaller
    // size instead of a medallion, and the other is drawn as an object.
    out.image(festivalArt('kitPoints'), icon('swap-bag', { color: '#e8a0f0', size: 40 }));
    out.image(festivalArt('beastPoints'), draw(100, 100, tripod('#f6c02c')));
  }),
];
