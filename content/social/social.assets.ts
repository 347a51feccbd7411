/*
 * Paints the pictures for chat, friends, mail, red packets, match results and replays, and packs
 * them into one sheet per view. Small painters build each picture from shared ornaments, and the
 * exported jobs call them under the names that the pictures get in the sheets. Painters that take
 * a colour or word serve several pictures, so a change to one shows in all of these. Within a
 * painter the order of calls matters, since later shapes cover earlier ones.
 */
import { type Context, isolated, linear } from '#content/art/canvas';
import { glyph, icon, medallion } from '#content/art/icon';
import { cloud, EDGE, goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { darken, palette, withAlpha } from '#content/art/palette';
import { disc, dropShadow, fillShape, inside, outline, rounded, starShape, strokeShape } from '#content/art/shapes';
import { lettering, wordArt } from '#content/art/wordArt';
import { job, type Picture } from '#content/build/assets';
import { DENSITY, family, picture, sliced } from '#content/theme/picture';
import { peachGarden, postStation, shadowStage } from './banners';

const PACKET_RED = '#c42a1c';
const CREAM = '#fff0c8';

/**
 * `pictures` is a function so that nothing is painted until the job runs.
 */
const sheet = (name: string, pictures: () => Record<string, Picture>) =>
  job(`${name} sheet`, null, (out) => out.sheet(`assets/ui/${name}`, pictures(), { density: DENSITY }));

/** A lacquered strip that can have any width. */
const slip = (color: string) =>
  sliced(48, 30, 12, 12, (context) => {
    // The rounded corners end 9 units in, the inset of 2 plus the radius of 7. That is within the
    // 12 given to `sliced`, so stretching leaves them alone.
    const shape = rounded(2, 2, 44, 26, 7);
    lacquer(context, shape, 0, 44, color);
    goldEdge(context, shape, 0, 30, 1.2);
  });

/**
 * Unlike a slip, a badge has a fixed size, because its word is painted into it.
 */
const noticeBadge = ([color, word]: [string, string]) =>
  picture(64, 32, (context) => {
    const shape = rounded(2, 2, 60, 28, 7);
    lacquer(context, shape, 0, 44, color);
    goldEdge(context, shape, 0, 32, 1.2);
    lettering(context, word, 32, 16, { size: 22 });
  });

function chatButton(context: Context): void {
  medallion(context, 80, '#2f7a68');
  const balloon = outline('M40 21Q61 21 61 37Q61 53 40 53L27 61L30 51Q19 47 19 37Q19 21 40 21z');
  // Stroked before it is filled, so the fill hides the inner half of the line and an edge of 2
  // remains outside.
  strokeShape(context, balloon, EDGE, 4);
  fillShape(context, balloon, linear(context, 0, 20, 0, 60, ['#fffbe8', '#e9c66e']));
  for (const x of [30, 40, 50]) fillShape(context, disc(x, 37, 3.2), palette.lacquer);
}

function faceButton(context: Context): void {
  medallion(context, 64, '#e9a53c');
  strokeShape(context, outline('M20 28Q24 21 28 28M36 28Q40 21 44 28M21 37Q32 50 43 37'), EDGE, 3.5);
}

/** A letter in an upright envelope. An opened envelope shows the sheet. */
const letter = ([color, isOpen]: [string, boolean]) =>
  picture(88, 88, (context) => {
    // A closed envelope spans y 6 to 82. An opened one starts at 30, so the sheet, which starts at
    // 5, stands out above it by 25.
    const top = isOpen ? 30 : 6;
    const page = rounded(25, 5, 38, 50, 2);
    const cover = rounded(19, top, 50, 82 - top, 4);
    // The sheet must be painted before the cover, which hides its lower part. The columns of
    // writing end at y 30 or higher, where the cover begins.
    if (isOpen) {
      fillShape(context, page, '#fffaf0');
      strokeShape(context, page, EDGE, 2);
      strokeShape(context, outline('M55 11V30M48 11V30M41 11V26M34 11V22'), withAlpha(palette.ink, 0.6), 2);
    }
    dropShadow(context, cover);
    fillShape(context, cover, linear(context, 19, 0, 69, 80, ['#f6e6bc', '#d8b878']));
    fillShape(context, rounded(33, top, 22, 82 - top, 0), color);
    strokeShape(context, cover, EDGE, 2.5);
    // The colour also chooses the character: exactly `PACKET_RED` gives the one for a reward, any
    // other colour the one for a letter. The heights 56 and 44 are the middles of the opened and
    // the closed cover.
    lettering(context, color === PACKET_RED ? '赏' : '书', 44, isOpen ? 56 : 44, { size: 26 });
  });

/**
 * All measures follow from the width and height, so the same painter serves the small button and
 * the large cards.
 */
function envelope(context: Context, width: number, height: number, color = PACKET_RED): void {
  const body = rounded(4, 4, width - 8, height - 8, width / 12);
  lacquer(context, body, 0, height * 1.7, color);
  // The flap and the key pattern run the full width, so they are clipped to the body's rounded
  // corners.
  inside(context, body, () => {
    // The flap's edge hangs lowest in the middle, at 0.34 of the height, halfway between 0.22 and
    // the control point at 0.46. On a card 240 high that is about y 82.
    const flap = outline(`M0 0H${width}V${height * 0.22}Q${width / 2} ${height * 0.46} 0 ${height * 0.22}z`);
    const faint = { fill: withAlpha('#ffb070', 0.16), line: withAlpha(darken(color, 0.5), 0.3) };
    cloud(context, width * 0.2, height * 0.62, width * 0.5, faint);
    cloud(context, width * 0.82, height * 0.8, -width * 0.5, faint);
    lacquer(context, flap, 0, height * 0.5, darken(color, 0.14));
    goldEdge(context, flap, 0, height * 0.4, 2);
    keyFret(context, 0, height * 0.92, width, height * 0.035, withAlpha(palette.gold, 0.7));
  });
  // Drawn after the clipping ends, so the rim keeps its full width and covers the ends of the
  // flap.
  goldEdge(context, body, 0, height, 2.5);
}

function sealedWith(context: Context, word: string, x: number, y: number, size: number): void {
  // `x` and `y` are the seal's centre, while the medallion is drawn from the origin. The isolation
  // keeps the shift from affecting whatever is painted next.
  isolated(context, () => {
    context.translate(x - size / 2, y - size / 2);
    medallion(context, size, '#e0a030');
    lettering(context, word, size / 2, size / 2, { size: size * 0.56, tone: 'ink' });
  });
}

function packetButton(context: Context): void {
  envelope(context, 68, 88);
  // The seal spans y 14 to 58, so it covers the flap's lowest point, at about y 30.
  sealedWith(context, '福', 34, 36, 44);
}

const verdict = ([word, color, tone]: [string, string, 'gold' | 'silver']) =>
  picture(64, 64, (context) => {
    const rosette = starShape(32, 32, 30, 26, 14);
    lacquer(context, rosette, 0, 80, color);
    goldEdge(context, rosette, 0, 64, 1.6);
    lettering(context, word, 32, 32, { size: 36, tone });
  });

function playButton(context: Context): void {
  medallion(context, 80, palette.lacquer);
  // The corners average to about x 41, so the triangle looks centred on the medallion although its
  // box is not.
  const arrow = outline('M32 24L58 40L32 56z');
  strokeShape(context, arrow, EDGE, 5);
  fillShape(context, arrow, linear(context, 0, 24, 0, 56, [CREAM, '#e0a030']));
}

const sign = (name: string, color: string) => picture(44, 44, (context) => glyph(context, name, 22, 21, 38, color));

export default [
  // The two floating buttons do not belong to any view, so they are not in a sheet.
  job('social pictures', null, (out) => {
    // The friend sheet paints the same button again as `hy_btn_chat`.
    out.image('assets/ui/social/chat.webp', picture(80, 80, chatButton));
    out.image('assets/ui/social/packet.webp', picture(68, 88, packetButton));
  }),

  sheet('chat', () => ({
    ...family('', { xitong: '#2f6a9c', gonghui: '#3f8f4f' }, slip),
    ...family('', { cuangwen: '#b8792a', siliao: '#7a4fa3', duiwu: '#b8392e' }, slip),
    ...family<[string, string]>('lt_bg_', { xitong: ['#b8392e', '系统'], juntuan: ['#3f8f4f', '军团'] }, noticeBadge),
    lt_bg_chuanwen: noticeBadge(['#b8792a', '传闻']),
    lt_btn_face: picture(64, 64, faceButton),
  })),

  sheet('friend', () => ({
    hy_banner: peachGarden(),
    hy_btn_give: icon('peach', { medallion: '#b8392e', color: '#ffc8b0', size: 80 }),
    hy_btn_take: icon('receive-money', { medallion: '#b8792a', color: CREAM, size: 80 }),
    hy_btn_chat: picture(80, 80, chatButton),
  })),

  sheet('email', () => ({
    yj_banner: postStation(),
    ...family<[string, boolean]>('email_status_', { close: ['#2f6a9c', false], open: ['#2f6a9c', true] }, letter),
    ...family<[string, boolean]>('yj_icon_jtyj', { 1: [PACKET_RED, false], 2: [PACKET_RED, true] }, letter),
  })),

  sheet('chatHB', () => ({
    hb_card: picture(176, 240, (context) => envelope(context, 176, 240)),
    hb_card_done: picture(176, 240, (context) => envelope(context, 176, 240, '#9a5a48')),
    hb_open: picture(80, 80, (context) => sealedWith(context, '开', 40, 40, 80)),
    sys_artf_hylq: wordArt('已领取', { size: 40 }),
    sys_artf_hylw: wordArt('已领完', { size: 40, tone: 'silver' }),
  })),

  sheet('versus', () => ({
    lt_icon_1sheng: verdict(['胜', PACKET_RED, 'gold']),
    lt_icon_2bai: verdict(['败', '#56626e', 'silver']),
    lx_btn_play: picture(80, 80, playButton),
    lx_versus: icon('crossed-swords', { size: 48 }),
  })),

  sheet('video', () => ({
    lx_banner: shadowStage(),
    lx_like: sign('thumb-up', '#f0a860'),
    lx_share: sign('dove', '#8cc8f0'),
    lx_collect: sign('round-star', '#d8c8a8'),
    lx_collected: sign('round-star', '#ffc838'),
    lx_own: icon('scroll-unfurled', { medallion: '#2f6a9c', size: 80 }),
    lx_collection: icon('round-star', { medallion: '#b8792a', color: CREAM, size: 80 }),
  })),
];
