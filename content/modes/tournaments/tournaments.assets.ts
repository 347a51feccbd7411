/*
 * Builds the pictures of the tournaments: one sheet with link icons, titles and the dais, and one
 * stage picture for each scene. The keys of the tables double as names, in the sheet for `LINKS`
 * and as file names for `STAGES`, so renaming a key renames the output.
 */
import { draw, linear } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import { goldEdge } from '#content/art/ornament';
import { disc, fillShape } from '#content/art/shapes';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { Scene } from '#modes/tournaments/WarlordsConst';
import { type Stage, stage } from '../arenas/stages';

const STAGES: Record<string, Stage> = {
  [Scene.local]: { mood: 'autumn', color: '#a06818', stone: '#d0b088', backdrop: 'greatHall' },
  [Scene.cross]: { mood: 'dusk', color: '#8c1f1a', stone: '#c0a090', backdrop: 'drumTower' },
};

const LINKS = {
  zy_betsBtn: ['abacus', '#2c8060'],
  zy_awardBtn: ['deer-head', '#8c1f1a'],
  zy_rankBtn: ['vertical-banner', '#28508c'],
  zy_shopBtn: ['swap-bag', '#286c78'],
  zy_rulesBtn: ['tied-scroll', '#6a3890'],
} as const;

const dais = () =>
  draw(
    116,
    40,
    (context) => {
      // The disc is drawn round and flattened to a third. Its center at 60 lands at 20, the middle
      // of the 40 high picture, and its radius of 54 becomes 18 in height. The gradient and the
      // edge also use the unflattened range of 0 to 120.
      context.scale(1, 1 / 3);
      const top = disc(58, 60, 54);
      fillShape(context, top, linear(context, 0, 0, 0, 120, ['#a8442c', '#5c1c14']));
      goldEdge(context, top, 0, 120, 5);
    },
    2,
  );

export default [
  job('tournaments/sheet', null, (out) => {
    const links = Object.entries(LINKS).map(([name, [emblem, medallion]]) => [
      name,
      icon(emblem, { color: '#f6d070', medallion, size: 76 }),
    ]);
    const titles = { zy_artf_jc: wordArt('竞猜', { size: 40 }), kf_artf_jc2: wordArt('跨服竞猜', { size: 40 }) };
    out.sheet('assets/ui/warlords', { ...Object.fromEntries(links), ...titles, zy_pic_tai: dais() }, { density: 2 });
  }),
  ...Object.entries(STAGES).map(([file, look]) =>
    job(`tournaments/${file}`, look, (out) => out.image(`assets/ui/${file}`, stage(look))),
  ),
];
