/*
 * Declares the jobs that paint the pictures of the maze and of its eight-gate grid, and the
 * effects of both. Tables at the top say which glyph, colour or painter belongs to which picture,
 * and the jobs in the exported list walk through them and write one file for each entry. File
 * names come from the same helpers and event types in `#modes/maze` that the imports name, so
 * pictures follow a change there. RELICS is shared with the tables of the maze, where its order
 * also gives the ids.
 */
import * as fx from '#content/art/effect/index';
import { glyph, icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';
import { EEtype, GRID_SCENE, GridEffect, gridPicture } from '#modes/maze/grid/ElrConst';
import { EEvtTp, MazeEffect, mazeBanner, mazePicture, mazeScene } from '#modes/maze/MzConst';
import { RELICS } from './relics.data';
import * as paint from './scenery';

/**
 * GOLD colours the glyphs and a large part of the effects; the five darker colours are grounds for
 * the medallions, so that the gold stands out on them.
 */
const GOLD = '#ffd870';
const RED = '#8c1f1a';
const JADE = '#2c7a5c';
const BLUE = '#28508c';
const PLUM = '#5c3080';
const OCHRE = '#9a6018';

// biome-ignore format: a table
const MEDALLIONS: Record<string, readonly [glyph: string, ground: string]> = {
  [mazePicture('pass')]: ['horse-head', RED], [mazePicture('shop')]: ['two-coins', OCHRE],
  [mazePicture('potion')]: ['porcelain-vase', JADE], [mazePicture('heroes')]: ['flying-flag', BLUE],
  [mazePicture('relics')]: ['relic-blade', PLUM],
  [gridPicture(EEtype.guard)]: ['crossed-swords', RED], [gridPicture(EEtype.plate)]: ['yin-yang', JADE],
  [gridPicture(EEtype.eye)]: ['semi-closed-eye', BLUE], [gridPicture(EEtype.box)]: ['open-treasure-chest', OCHRE],
  [gridPicture(EEtype.gateGuard)]: ['tiger-head', PLUM],
  [gridPicture('token')]: ['stamper', RED], [gridPicture('shop')]: ['swap-bag', PLUM],
  [gridPicture('rank')]: ['flying-flag', RED], [gridPicture('bands')]: ['chest', OCHRE],
  [gridPicture('reset')]: ['cycle', PLUM],
};

// biome-ignore format: a table
/** Things that stand alone on a stepping stone. */
const THINGS = {
  chest: ['locked-chest', '#e8a838'], [`event${EEvtTp.tavern}`]: ['pagoda', '#d04830'],
  [`event${EEvtTp.lair}`]: ['pagoda', '#8850b8'], [`event${EEvtTp.herb}`]: ['herbs-bundle', '#48b058'],
} as const;

/**
 * The heroes that `stands` can draw, by name. The map is also the input of the banner job, so a
 * hero used on a banner or a mode card has to be listed here.
 */
const puppets = Object.fromEntries(
  ['赵云', '张飞', '华佗', '鲁肃', '诸葛亮', '司马懿'].map((name) => [name, recipeOf(name)]),
);

/**
 * A name that is not in `puppets` draws nothing and raises no error, so a misspelt hero shows only
 * as a gap. The defaults for `y` and `height` suit the banners, which are 200 high; the taller
 * mode cards pass their own.
 */
function stands({ context }: land.Brush, name: string, x: number, y = 190, height = 160): void {
  const recipe = puppets[name];
  if (recipe) figure(context, recipe, x, y, height);
}

/**
 * Returns a painter and draws nothing itself, so its result can stand in BANNERS beside the
 * handwritten ones. The hero is at 220 and the ware to the right, at 356.
 */
const keeper = (name: string, thing: string, color: string) => (brush: land.Brush) => {
  stands(brush, name, 220);
  glyph(brush.context, thing, 356, 134, 100, color);
};

/**
 * The key becomes the banner's name through `mazeBanner`, and the painter draws on top of the
 * vista that the job provides. The 'pass' banner is absent because a poster with another size is
 * made for it below.
 */
const BANNERS: Record<string, (brush: land.Brush) => void> = {
  tavern(brush) {
    land.hall(brush, 340, 186, 250);
    stands(brush, '张飞', 150);
  },
  herb: ({ context }) => glyph(context, 'herbs-bundle', 276, 116, 140, '#48b058'),
  healer: keeper('华佗', 'porcelain-vase', '#58a890'),
  shop: keeper('鲁肃', 'swap-bag', '#d89838'),
  next(brush) {
    stands(brush, '赵云', 200);
    paint.archway(brush, 350, 188, 150);
  },
  finish(brush) {
    stands(brush, '赵云', 130);
    lettering(brush.context, '恭喜通关', 360, 96, { size: 64 });
  },
};

/**
 * A card of 280 by 440 for choosing a mode. The title is written after the hero, so it stays
 * readable where they overlap.
 */
const modeCard = (title: string, mood: land.MoodName, name: string) =>
  paint.vista(280, 440, mood, (brush) => {
    stands(brush, name, 130, 410, 250);
    lettering(brush.context, title, 140, 74, { size: 60 });
  });

export default [
  ...[false, true].map((isHard) =>
    job(`maze/valley ${isHard}`, null, (out) =>
      out.image(`assets/ui/${mazeScene(isHard)}`, paint.valley(isHard ? 'dusk' : 'marsh')),
    ),
  ),
  job('maze/array', null, (out) => out.image(`assets/ui/${GRID_SCENE}`, paint.array())),
  job('maze/banners', puppets, (out) => {
    // Each entry gets the same vista of 552 by 200, which is what the coordinates in BANNERS are
    // made for.
    for (const [name, more] of Object.entries(BANNERS))
      out.image(mazeBanner(name), paint.vista(552, 200, 'marsh', more));
    out.image(gridPicture('easy'), modeCard('简单', 'summer', '诸葛亮'));
    out.image(gridPicture('hard'), modeCard('困难', 'fire', '司马懿'));
    const look = { title: '神将之证', lines: ['单骑救主 步步有赏'], mood: 'marsh', color: JADE } as const;
    out.image(mazeBanner('pass'), poster({ ...look, size: [592, 220], puppet: recipeOf('赵云') }));
  }),
  job('maze/pictures', RELICS, (out) => {
    // The keys of MEDALLIONS are finished file names and are used as they are, while those of
    // THINGS still go through `mazePicture`.
    for (const [file, [emblem, medallion]] of Object.entries(MEDALLIONS))
      out.image(file, icon(emblem, { color: GOLD, medallion, size: 96, density: 1.5 }));
    // The gate and the exit share one painter. The gate has 96, the size of the medallions beside
    // it on the grid, and the exit 116, the size of the things on the stones.
    out.image(gridPicture(EEtype.gate), paint.gate(96, BLUE));
    out.image(mazePicture('exit'), paint.gate(116));
    for (const [name, [emblem, color]] of Object.entries(THINGS))
      out.image(mazePicture(name), icon(emblem, { color, size: 116, density: 1.5 }));
    // Writes `chest1` to `chest3`, in brown, silver and gold. The plain `chest` comes from THINGS.
    for (const [at, color] of ['#b8804c', '#b8c8d8', '#f0b830'].entries())
      out.image(mazePicture(`chest${at + 1}`), icon('locked-chest', { color, size: 116, density: 1.5 }));
    // The number in the name is the position from 1, the same as the relic's id in maze.tables.ts.
    // Reordering RELICS therefore moves pictures and ids together. `quality` is one above the
    // relic's colour: colour 3 gives quality 4.
    for (const [at, [, emblem, color]] of RELICS.entries())
      out.image(
        mazePicture(`relic${at + 1}`),
        icon(emblem, { color: '#ffe8a8', quality: color + 1, size: 104, density: 1.5 }),
      );
    // Two stones for each colour set, all from the same painter; only the colour differs.
    for (const [name, color] of Object.entries({
      tile1: '#c0bc9c',
      tile2: '#f0d070',
      hard1: '#b09098',
      hard2: '#f0a060',
    }))
      out.image(mazePicture(name), paint.stone(color));
    out.image(mazePicture('mist'), paint.mist());
    out.image(gridPicture('back'), paint.tablet('#24486c', true));
    out.image(gridPicture('face'), paint.tablet('#c8b080', false));
  }),
  fx.effect(MazeEffect.exit, [fx.at(0, -40, fx.swirl('#80d0ff', 80))], { rate: 12 }),
  fx.effect(MazeEffect.choice, [fx.flat(fx.glow(GOLD, 110), 0.5), fx.embers(GOLD, 150, 110, 8)], { rate: 10 }),
  fx.effect(MazeEffect.destroyed, [fx.smoke('#c8c8b0', 90)], { frames: 16 }),
  fx.effect(MazeEffect.step, [fx.pillar(GOLD, 120, 190)]),
  fx.effect(MazeEffect.relicFrame, [fx.runningFrame(GOLD, 204, 338, 14)], { frames: 16 }),
  fx.effect(MazeEffect.relicPicked, [fx.flash(GOLD, 130), fx.sparks(GOLD, 190, 18)]),
  fx.effect(GridEffect.flip, [fx.flash('#a0e0ff', 80), fx.sparks(GOLD, 80)]),
  fx.effect(GridEffect.taken, [fx.shockwave('#a0e0ff', 62), fx.smoke('#c8e0f0', 50)]),
  fx.effect(GridEffect.eye, [fx.once(fx.trigrams('#a0e0ff', 280))], { frames: 16, rate: 14 }),
];
