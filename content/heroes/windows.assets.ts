/*
 * Paints the furniture of the hero windows: side tabs, round buttons, captions and three large
 * backdrops. The small pieces share one sheet, while each backdrop has a job of its own, whose
 * path comes from `sourceOf` and a constant of the hero code.
 */
import { icon } from '#content/art/icon';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { DENSITY, family } from '#content/theme/picture';
import { HERO_ALTAR, HERO_CLOTH, HERO_STAGE, sourceOf } from '#heroes/roster/sheets';
import { altar, heroStage, rail, resultCloth, sideTab, valance } from './stageArt';

/**
 * The keys are whole picture names here, not endings as in `buttons`.
 */
const tabs = {
  bb_art_1py: ['培养', 'scroll-unfurled'],
  bb_art_2zb: ['装备', 'lamellar'],
  bb_art_3sx: ['升星', 'round-star'],
  bb_art_shengjie: ['升阶', 'stars-stack'],
  bb_art_11jx: ['觉醒', 'dragon-head'],
  bb_art_4jn: ['锦囊', 'swap-bag'],
  bb_art_zf: ['战法', 'tied-scroll'],
  bb_art_12ys: ['玉石', 'emerald'],
  zm_art_zm: ['战马', 'horse-head'],
} as const;

const RED = '#9c241c';
const JADE = '#2f8068';
const BROWN = '#6a4428';

/**
 * Each key is added to `wj_icon_`, so `suoding` becomes `wj_icon_suoding`.
 */
const buttons = {
  gonglue: ['tied-scroll', JADE],
  shizhuang: ['kimono', RED],
  shouhun: ['tiger-head', '#5c3a8c'],
  suoding: ['padlock', RED],
  jiesuo: ['padlock-open', BROWN],
  fenxiang: ['dove', JADE],
  chongzhi: ['anticlockwise-rotation', '#2c5a94'],
  shangdian: ['shop', RED],
} as const;

export default [
  job('heroes/sheet', null, (out) => {
    // Every tab yields two pictures that differ in the last argument of `sideTab`. The second
    // takes the name with a 2 added, such as `bb_art_1py` and `bb_art_1py2`, so nine tabs make
    // eighteen pictures. No key may equal another key with a 2 at its end.
    const tabPictures = Object.entries(tabs).flatMap(([name, [caption, emblem]]) => [
      [name, sideTab(caption, emblem, false)],
      [`${name}2`, sideTab(caption, emblem, true)],
    ]);
    const pictures = {
      ...Object.fromEntries(tabPictures),
      ...family('wj_icon_', buttons, ([name, medallion]) => icon(name, { medallion, size: 80 })),
      wj_pic_valance: valance(),
      wj_pic_rail: rail(),
      wj_art_zgdj: wordArt('已达等级上限', { size: 34, tone: 'orange' }),
      wj_qrt_wfsj: wordArt('龙脉共鸣中，无法升级', { size: 34, tone: 'blue' }),
      js_pic_a1: wordArt('喜得良将', { size: 88, tone: 'purple' }),
      js_pic_a2: wordArt('绝世名将', { size: 88, tone: 'red' }),
    };
    out.sheet('assets/ui/hero', pictures, { density: DENSITY });
  }),
  job('heroes/stage', sourceOf(HERO_STAGE), (out, path) => out.image(path, heroStage())),
  job('heroes/cloth', sourceOf(HERO_CLOTH), (out, path) => out.image(path, resultCloth())),
  job('heroes/altar', sourceOf(HERO_ALTAR), (out, path) => out.image(path, altar())),
];
