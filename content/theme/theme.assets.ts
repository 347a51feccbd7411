/*
 * Names the theme's pictures and number fonts and packs them into files. The functions for start,
 * game and large pictures each return a record from picture name to picture, and a job turns it
 * into a sheet with its own loading group. The painting happens inside the jobs, not when the
 * records' functions are defined. The names are what the sheets are keyed by, so changing a key or
 * a prefix changes the name of a picture.
 */
import { type BitmapFontOptions, bitmapFont } from '#content/art/bitmapFont';
import { qualityGround } from '#content/art/icon';
import { realmColors, withAlpha } from '#content/art/palette';
import { fillShape, rounded } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { PAPER_LANDSCAPE } from '#ui/theme/themeFile';
import * as controls from './controls';
import * as frames from './frames';
import { inkScroll } from './inkScroll';
import * as marks from './marks';
import { DENSITY, family, picture, sliced } from './picture';

const RED = '#9c241c';
const JADE = '#2f8068';
const BROWN = '#6a4428';

/**
 * One flat colour, so stretching it cannot be seen. The parameter is the opacity: `maskbg` with
 * 0.62 lets more of the screen through than `sys_mask_hei` with 0.82.
 */
const shade = (alpha: number) =>
  sliced(20, 20, 5, 5, (context) => fillShape(context, rounded(0, 0, 20, 20, 0), withAlpha('#0c0605', alpha)));

/** The pictures for the screens before the progress bar. Every player waits for them, so keep this sheet small. */
const startPictures = () => ({
  ...family('', { maskbg: 0.62, sys_mask_hei: 0.82, sys_mask_hei1: 0.72 }, shade),
  sys_pic_loading: controls.spinner(),
  sys_btn_guanbi: controls.roundButton([RED, 'M23 23L41 41M41 23L23 41']),
  ui_dialog: frames.dialogFrame(),
  ui_plaque: frames.titlePlaque(),
  ui_grain: frames.grain(),
  ui_ridges: frames.ridges(),
  ui_panel_light: frames.lightPanel(),
  ui_panel_dark: frames.darkPanel(),
  ui_panel_well: frames.well(withAlpha('#b8935a', 0.26), '#7a5226', withAlpha('#96703c', 0.55)),
  ui_panel_shade: frames.well(withAlpha('#1e0f09', 0.8), '#000000', withAlpha('#d9b45b', 0.45)),
  ui_input: frames.well('#fffaea', '#96703c', '#8a6434'),
  ui_card_plain: frames.card(['#f9eed2', '#b08a50']),
  ui_card_lit: frames.card(['#fde8ae', '#cc7a22']),
  ui_strip_dark: frames.strip('#140a07', 0.86),
  ui_divider: frames.divider(),
  ...family(
    'ui_button_',
    {
      primary: ['#ffe590', '#f4b63e', '#d9821c'],
      secondary: ['#62b896', '#348468', '#1f5c4a'],
      danger: ['#d8553c', '#ac2a1e', '#7a1712'],
      disabled: ['#b4aca0', '#8c847a', '#6a635c'],
    } as const,
    controls.buttonFace,
  ),
  ...family('ui_inner_tab_', { on: true, off: false }, controls.innerTab),
  ...family('ui_check_', { on: true, off: false }, controls.checkBox),
  ui_bar_track: controls.barTrack(),
  ...family('ui_bar_', { gold: '#eaa82c', green: '#46ac52', red: '#d63a28', blue: '#3c8cdc' }, controls.barFill),
  ...family(
    'ui_tag_',
    { red: '#c23326', green: '#35905a', gold: '#cf8a1c', blue: '#3570b4', purple: '#8248b0' },
    marks.tag,
  ),
  ui_red_dot: marks.bead('#ee2c1c', 26, 10),
  // The notice window needs these: it has tabs, and opens before the login.
  ui_brocade: frames.brocade(),
  ui_eave: frames.eave(),
  ui_lantern: frames.lantern(),
  ui_page: frames.page(),
  ui_rail: frames.rail(),
  ui_back: controls.backButton(),
  ...family('ui_tab_', { on: true, off: false }, controls.hangingTab),
});

/**
 * The keys end up in the picture names: 1 gives both `sys_icon_zy1` and `sys_icon_zhenying1`. The
 * badge for all realms is not listed here, because its number is 5 in the first family and 0 in
 * the second.
 */
const realms = {
  1: [realmColors.wei, '魏'],
  2: [realmColors.shu, '蜀'],
  3: [realmColors.wu, '吴'],
  4: [realmColors.qun, '群'],
} as const;

/**
 * All entries share one record, so a name that appears twice would silently replace the earlier
 * picture. In the families the key belongs to the name and the value to the look, and the two need
 * not run in step: `sys_icon_djbg7` shows quality 0 and `sys_icon_djbg2` quality 1.
 */
const gamePictures = () => ({
  ui_card_dim: frames.card(['#ddd0b6', '#9a8a70']),
  ui_strip_red: frames.strip('#8c1f1a', 0.95),
  ui_heading: frames.heading(),
  ui_bubble: frames.bubble(),
  ui_frame: frames.paintingFrame(),
  ...family(
    'ui_round_',
    {
      help: [JADE, 'M25 25C25 16 40 16 40 25C40 31 32 30 32 37M32 45V45.1'],
      add: [JADE, 'M21 32H43M32 21V43'],
      minus: [BROWN, 'M21 32H43'],
      search: [BROWN, 'M37 29A8.5 8.5 0 1 0 37 29.1M36 36L43 43'],
      refresh: [JADE, 'M42 37A11 11 0 1 1 40 25M42 19V27H34'],
    } as const,
    controls.roundButton,
  ),
  ...family('ui_page_', { left: false, right: true }, controls.pageArrow),
  ui_thumb: controls.sliderThumb(),
  ui_lock: marks.lock(),
  ui_tick: picture(48, 48, (context) => controls.paintTick(context, 48)),
  ui_cross: marks.cross(),
  ui_selection: marks.selection(),
  ui_medallion: marks.blankMedallion(),
  ...family(
    '',
    { sys_icon_1shang: ['#52c040', 0], ui_arrow: ['#eab03a', 1], sys_icon_2shang: ['#e03c2a', 2] } as const,
    marks.arrow,
  ),
  ...family(
    '',
    {
      sys_icon_yzylq: ['已领取', '#b8281e'],
      sys_icon_yzyygm2: ['已售罄', '#6a5a4c'],
      ui_stamp_done: ['已完成', '#2c7a4c'],
    } as const,
    marks.stamp,
  ),
  ...family('sys_icon_star', { 0: '#6e655c', 1: '#ffc020', 2: '#f0402c', 3: '#c060f4' }, marks.star),
  ...family(
    'sys_icon_pm0',
    { 1: ['#eab22e', '1'], 2: ['#a4b4c4', '2'], 3: ['#c47a44', '3'] } as const,
    marks.rankMedal,
  ),
  ...family('sys_icon_zy', { ...realms, 5: [BROWN, '全'] } as const, ([color, name]) =>
    marks.realmBadge(40, color, name),
  ),
  ...family('sys_icon_zhenying', { ...realms, 0: [BROWN, '全'] } as const, ([color, name]) =>
    marks.realmBadge(64, color, name),
  ),
  sys_icon_djbg1: marks.emptySlot(),
  ...family('sys_icon_djbg', { 7: 0, 2: 1, 3: 2, 4: 3, 5: 4, 6: 5, 8: 6 }, (quality) =>
    picture(100, 100, (context) => qualityGround(context, 100, quality)),
  ),
});

/**
 * These have a sheet of their own in the `later` group, so that their size does not weigh on the
 * `base` sheet.
 */
const largePictures = () => ({
  ...family('ui_banner_', { red: '#b02a1e', grey: '#4e5866' }, frames.banner),
  ui_radiance: frames.radiance(),
  ui_empty: marks.emptyScene(),
});

/**
 * Each key is the file name of a font. The whole table is also the input of the job that draws the
 * fonts.
 */
const numberFonts: Record<string, BitmapFontOptions> = {
  fightnum1: { size: 36, tone: 'orange' },
  fightnum2: { size: 36, tone: 'green' },
  fightnum3: { size: 46, tone: 'gold' },
  fightnum4: { size: 32, tone: 'blue' },
  fightnum5: { size: 20, tone: 'gold' },
  mainfightnum1: { size: 26, tone: 'gold' },
  num1: { size: 32, tone: 'gold' },
  num2: { size: 32, tone: 'silver' },
  vipnum3: { size: 24, tone: 'gold', extra: 'VIP' },
};

/**
 * The pattern is bound at both ends, so it matches `fightnum1` to `fightnum4` but neither
 * `fightnum5` nor `mainfightnum1`.
 */
const FLOAT_FONTS = /^fightnum[1-4]$/;

export default [
  job('theme/start', null, (out) => {
    // `density` has to be the value with which `picture` painted, here and for the other sheets.
    out.sheet('assets/ui/theme/themeStart', startPictures(), { group: 'preload', density: DENSITY });
  }),
  job('theme/game', null, (out) => {
    // One job writes both sheets, which differ in their group.
    out.sheet('assets/ui/theme/themeGame', gamePictures(), { group: 'base', density: DENSITY });
    out.sheet('assets/ui/theme/themeLarge', largePictures(), { group: 'later', density: DENSITY });
  }),
  job('theme/landscape', PAPER_LANDSCAPE, (out, path) => out.image(path, inkScroll(), { group: 'later' })),
  job('theme/numbers', numberFonts, (out, fonts) => {
    for (const [name, look] of Object.entries(fonts)) {
      // A new font goes to the `num` group unless its name matches the pattern.
      const group = FLOAT_FONTS.test(name) ? 'later' : 'num';
      out.font(`assets/font/${name}`, bitmapFont(look), { group, density: DENSITY });
    }
  }),
];
