/*
 * Paints the small pictures that hero windows put together: card frames, stars, seals, and the
 * icons of attributes and careers. The maps above the job hold only data, and `family` turns each
 * entry into a picture named by a prefix and the entry's key. The results are merged into one
 * sheet, apart from the random card, which is an image of its own.
 */
import { icon } from '#content/art/icon';
import { job } from '#content/build/assets';
import { DENSITY, family } from '#content/theme/picture';
import { anyHeroCard, cardFrame, emptyCard, realmHalo, seal, stagePip, starWings } from './cardArt';

const RED = '#d8402c';
const ORANGE = '#ec8a20';
const BLUE = '#4a8cd8';
const PURPLE = '#a060d4';
const GREEN = '#48a858';
const GOLD = '#e6b422';

/**
 * The keys are the endings of the picture names and have gaps: there is no frame for 8, 9 or 10.
 * Each pair goes to `cardFrame` unchanged.
 */
const frames = {
  1: ['#8f8a80', 0],
  2: ['#3f9450', 0],
  3: ['#3377c2', 0],
  4: ['#8c4cc0', 1],
  5: ['#e0801c', 2],
  6: ['#cc3028', 2],
  7: ['#e6b422', 3],
  11: ['#58c8d0', 3],
} as const;

/** The icons by attribute id. A percentage has the same icon as the attribute that it raises. */
const attrIcons = {
  13: ['crossed-swords', GOLD],
  53: ['crossed-swords', ORANGE],
  11: ['hearts', '#f0584a'],
  51: ['hearts', ORANGE],
  29: ['scale-mail', BLUE],
  27: ['scale-mail', ORANGE],
  30: ['yin-yang', PURPLE],
  28: ['yin-yang', ORANGE],
  54: ['layered-armor', ORANGE],
  77: ['spiky-explosion', RED],
  78: ['round-shield', BLUE],
  18: ['saber-slash', RED],
  70: ['shield-reflect', BLUE],
  82: ['archery-target', GOLD],
  79: ['feather', GREEN],
  22: ['flame', ORANGE],
  23: ['layered-armor', BLUE],
  84: ['lotus', GREEN],
  85: ['herbs-bundle', GREEN],
  86: ['crossed-sabres', RED],
  87: ['crossed-sabres', BLUE],
  89: ['flying-flag', RED],
  levmax: ['upgrade', GREEN],
  starup: ['round-star', GOLD],
  addUp: ['upgrade', ORANGE],
} as const;

/**
 * The second value is also read by the career seals below, so an icon and its seal keep the same
 * colour.
 */
const careers = {
  sc: ['crossed-swords', '#9c241c'],
  kz: ['yin-yang', '#5c3a8c'],
  rd: ['scale-mail', '#2c5a94'],
  fz: ['lotus', '#2f8068'],
} as const;

export default [
  job('heroes/widgets', null, (out) => {
    // A key is appended as it stands, so 13 becomes `sys_attr_icon_13`, and an empty key gives the
    // bare prefix, as in `sys_icon_pinzhitb`. Renaming a key therefore renames the picture. As the
    // parts are spread into one object, a repeated name would silently replace the earlier
    // picture.
    const pictures = {
      ...family('sys_bg_wujiang', frames, cardFrame),
      sz_bg_kkp: emptyCard(),
      ...family('sys_icon_star', { 6: '#b070e8', 10: '#ffc838' }, starWings),
      ...family('sys_icon_pinzhitb', { '': false, 2: true }, stagePip),
      ...family('sys_attr_icon_', attrIcons, ([name, color]) => icon(name, { color, size: 32 })),
      ...family('wj_icon_sx', careers, ([name, medallion]) => icon(name, { medallion, size: 48 })),
      ...family('sys_icon_tbtianfu', { '': '#2f8068', 2: '#b4500c' }, (medallion) =>
        icon('scroll-unfurled', { medallion, size: 72 }),
      ),
      ...family(
        'sys_art_',
        {
          pu: ['普', '#2c5a94'],
          ji: ['技', '#9c241c'],
          he: ['合', '#5c3a8c'],
          '1jtsc1': ['输出', careers.sc[1]],
          '2jtkz2': ['控制', careers.kz[1]],
          '3jtrd3': ['肉盾', careers.rd[1]],
          '4jtfz4': ['辅助', careers.fz[1]],
        } as const,
        seal,
      ),
      wj_pic_xuanzhong: realmHalo(),
    };
    out.sheet('assets/ui/heroWidgets', pictures, { group: 'later', density: DENSITY });
    out.image('assets/icon/herocard/randomcard.png', anyHeroCard('#c98a3a'), { indexed: true });
  }),
];
