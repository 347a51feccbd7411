/*
 * Declares the painting jobs of the arena modes: one sheet of link buttons, the hub scene, a stage
 * for each mode and the entry cards of the cross-server modes. Each picture is described by a row
 * of plain data, and the job that paints it gets that data along with the callback. The keys of
 * the tables double as file names, so renaming a key moves the picture.
 */
import { icon } from '#content/art/icon';
import type { MoodName } from '#content/art/landscape/index';
import { job } from '#content/build/assets';
import { modeCard } from '#content/kit/modeCard';
import { recipeOf } from '#content/kit/recipeOf';
import { Scene, sourceOf } from '#modes/arenas/paintings';
import { hubScene, type Stage, stage } from './stages';

/**
 * Keyed by the scene's file, which sourceOf turns into the output path. The hub has no row here
 * because hubScene paints it in a job of its own.
 */
const STAGES: Record<string, Stage> = {
  [Scene.arena]: { mood: 'spring', color: '#b8392e', stone: '#d0b890', backdrop: 'drumTower' },
  [Scene.ring]: { mood: 'winter', color: '#3b6ea8', stone: '#b0bcc0', backdrop: 'swordGate' },
  [Scene.league]: { mood: 'summer', color: '#2f8068', stone: '#c8c0a0', backdrop: 'greatHall' },
  [Scene.kings]: { mood: 'dusk', color: '#d09020', stone: '#c89878', backdrop: 'greatHall' },
  [Scene.mirror]: { mood: 'night', color: '#4f6aa8', stone: '#8c98a8', backdrop: 'greatHall' },
  [Scene.teams]: { mood: 'desert', color: '#6a3890', stone: '#c8a870', backdrop: 'dragons' },
};

// biome-ignore format: a table
const CARDS: Record<string, [title: string, MoodName, color: string, ...cast: string[]]> = {
  kf_bg_zl: ['跨服逐鹿', 'autumn', '#a06818', '曹操', '袁绍'],
  kf_bg_dw: ['跨服段位赛', 'summer', '#2c6a58', '马超', '许褚'],
  jm_bg_jmsd: ['剑门论剑', 'winter', '#28508c', '姜维', '赵云'],
  kf_bg_title5: ['攻城战', 'fire', '#a82820', '张辽', '孙权'],
  kf_bg_title4: ['龙战于野', 'desert', '#6a3890', '吕布', '关羽'],
};

/**
 * The emblem and medallion colour of each button. `pass` and `passHeld` share an emblem and differ
 * in the medallion alone, so the colour is what tells the two states apart.
 */
const LINKS = {
  rank: ['vertical-banner', '#6a3890'],
  shop: ['swap-bag', '#a06818'],
  log: ['scroll-unfurled', '#28508c'],
  team: ['crossed-swords', '#2c8060'],
  award: ['open-treasure-chest', '#8c1f1a'],
  top: ['pagoda', '#a82820'],
  stats: ['abacus', '#286c78'],
  sweep: ['sword-array', '#286c78'],
  pass: ['tattered-banner', '#a82820'],
  passHeld: ['tattered-banner', '#b07d1c'],
} as const;

export default [
  job('arenas/sheet', null, (out) => {
    // The key gets the prefix lt_btn_ to form the frame's name in the sheet: `rank` becomes
    // lt_btn_rank.
    const links = Object.entries(LINKS).map(([name, [emblem, medallion]]) => [
      `lt_btn_${name}`,
      icon(emblem, { color: '#f6d070', medallion, size: 76 }),
    ]);
    out.sheet('assets/ui/arena', Object.fromEntries(links), { density: 2 });
  }),
  job('arenas/hub', null, (out) => out.image(sourceOf(Scene.hub), hubScene())),
  ...Object.entries(STAGES).map(([file, look]) =>
    job(`arenas/${file}`, look, (out) => out.image(sourceOf(file), stage(look))),
  ),
  ...Object.entries(CARDS).map(([name, [title, mood, color, ...cast]]) => {
    // The same object serves as the job's data and as the input of modeCard, so everything that
    // shapes the card is in it.
    const card = { title, mood, color, puppets: cast.map(recipeOf) };
    // The cross-server mode table in ladders.tables.ts asks for files at this path by its bgImg
    // values, so the keys of CARDS must match them.
    return job(`arenas/card ${name}`, card, (out) =>
      out.image(`assets/icon/crossFight/${name}.png`, modeCard(card), { indexed: true }),
    );
  }),
];
