/*
 * Registers the pictures and effects of the recruiting screens. The jobs write two full
 * backgrounds as separate files and pack the smaller pictures into one sheet, painting them with
 * the functions of `recruitArt` and `figure`. The effects are stacks of timed layers filed under
 * the ids in `RecruitEffect`, and both card turns share one builder that differs in colour, radius
 * and extra layers.
 */
import { draw } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { lady } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { recipeOf } from '#content/kit/recipeOf';
import { RecruitEffect } from '#shop/recruit/RecruitConst';
import { figure } from './figures';
import * as art from './recruitArt';

const { at, during, effect, flat, once } = fx;
const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
const FIRE = '#ff7a2c';
const FROST = '#8cd0ff';

/**
 * The position in this list gives the picture its name, so the first look becomes `js_banner1`.
 * Reordering the entries swaps the pictures behind those names. In the pair, the left puppet faces
 * right and the right one faces left, so they look at each other.
 */
const banners: art.BannerLook[] = [
  { title: '普通招募', color: '#2a5c94', mood: 'lamplight', troupe: [[recipeOf('许褚'), 112, 280, 1]] },
  {
    title: '友情招募',
    color: '#2c7c5c',
    mood: 'lamplight',
    troupe: [
      [recipeOf('刘备'), 62, 250, 1],
      [recipeOf('张飞'), 176, 250, -1],
    ],
  },
  { title: '名将招募', color: '#b02c1c', mood: 'lamplight', troupe: [[recipeOf('关羽'), 124, 290, -1]] },
];

const hostess = lady('bun', 'silkFan', ['crimson', 'gold', 'jade']);

/** A card that lands, and the burst when its face is revealed. The game plays this at twice its size. */
const cardTurn = (id: number, color: string, radius: number, ...more: fx.Layer[]) =>
  effect(
    id,
    [
      during(0, 0.4, flat(fx.shockwave(color, radius))),
      at(0, -44, during(0.55, 1, fx.together(fx.flash(color, radius), fx.sparks(color, radius * 1.2), ...more))),
    ],
    { frames: 20 },
  );

export default [
  job('recruit inn', null, (out) => out.image('assets/ui/recruit/js_pic_bg1.jpg', art.innYard())),
  job('recruit terrace', null, (out) => out.image('assets/ui/recruit/js_pic_stage.jpg', art.starTerrace())),
  job('recruit sheet', banners, (out, looks) => {
    // The keys are the names of the pictures within the sheet. The hostess stands with her feet at
    // y 334 of 340 and is 310 tall, which leaves about 24 units free above her head.
    const pictures = {
      ...Object.fromEntries(looks.map((look, index) => [`js_banner${index + 1}`, art.banner(look)])),
      js_pic_bg2: draw(260, 340, (context) => figure(context, hostess, 120, 334, 310), art.DENSITY),
      js_btn_point: art.pointSeal(),
      js_drum: art.warDrum(),
      js_sky_lantern: art.skyLantern(),
      js_omen: art.omen(),
      js_card_back: art.cardBack(),
    };
    out.sheet('assets/ui/recruit', pictures, { density: art.DENSITY });
  }),

  effect(
    RecruitEffect.drumBeats,
    [0, 0.25, 0.5].map((from) => during(from, from + 0.5, fx.shockwave(GOLD, 150))),
    { frames: 18 },
  ),
  effect(RecruitEffect.summons, [once(fx.trigrams(GOLD, 120)), once(fx.swirl(FIRE, 140))], { frames: 16 }),
  effect(RecruitEffect.beacon, [fx.pillar(GOLD, 120, 440), fx.flash(LAMP, 120), fx.sparks(FIRE, 130, 20)], {
    frames: 16,
  }),
  effect(RecruitEffect.fallingStar, [fx.turned(90, fx.comet(GOLD, 30))], { frames: 6 }),
  cardTurn(RecruitEffect.cardTurn, FROST, 60),
  cardTurn(RecruitEffect.fiveStarTurn, GOLD, 100, fx.shockwave(FIRE, 110)),
  effect(RecruitEffect.fullBar, [fx.runningFrame(GOLD, 404, 26, 12)], { frames: 16, rate: 12 }),
  effect(RecruitEffect.pointsReady, [fx.rays(GOLD, 80), fx.glow(GOLD, 70)], { frames: 16, rate: 12 }),
];
