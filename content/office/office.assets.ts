/*
 * Builds the jobs for the general's office: a sheet of standards and icons, three stage pictures,
 * the animated effects of the office and of the hero widgets, and the summoning sound. The
 * pictures are painted by the scenery module. Each effect is put together here from layers of the
 * effect library, under an id that comes from the office or hero code.
 */
import * as fx from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import { realmColors } from '#content/art/palette';
import { job } from '#content/build/assets';
import { sound } from '#content/sound/record';
import { DENSITY } from '#content/theme/picture';
import { FUSION_STAGE } from '#heroes/fusion/HeroFuseConst';
import { sourceOf } from '#heroes/roster/sheets';
import { HeroEffect } from '#heroes/widgets/HeroEffect';
import { OFFICE_SCENE, OfficeEffect, SWAP_STAGE } from '#office/GnrlConst';
import { fusionStage, officeScene, signLantern, standard, summonTripod, swapStage } from './scenery';

const { at, during, effect, flat, once } = fx;
/**
 * The effects below share these four colours, so changing one recolours several of them at once.
 */
const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
const FIRE = '#ff7a2c';
const JADE = '#38b088';

export default [
  job('office/sheet', null, (out) => {
    // The keys become the picture names in the sheet. The four standards differ just in character,
    // realm colour and emblem, and the two lanterns in sign and colour.
    const pictures = {
      jjf_icon_zywei: standard('魏', realmColors.wei, 'eagle-emblem'),
      jjf_icon_zyshu: standard('蜀', realmColors.shu, 'dragon-head'),
      jjf_icon_zywu: standard('吴', realmColors.wu, 'tiger-head'),
      jjf_icon_zyqun: standard('群', realmColors.qun, 'wolf-head'),
      jjf_icon_shangdian: icon('shop', { medallion: '#2f8068', size: 80 }),
      jjf_pic_ding: summonTripod(),
      jjf_pic_gth: signLantern('将', '#b8301f'),
      jjf_pic_wh: signLantern('?', '#2f8068'),
    };
    // The density comes from the same module as the picture function that paints the standards,
    // the tripod and the lanterns, which keeps sheet and paintings on one setting.
    out.sheet('assets/ui/generalOffice', pictures, { density: DENSITY });
  }),
  job('office/scene', sourceOf(OFFICE_SCENE), (out, path) => out.image(path, officeScene())),
  job('office/swap', sourceOf(SWAP_STAGE), (out, path) => out.image(path, swapStage())),
  job('office/terrace', sourceOf(FUSION_STAGE), (out, path) => out.image(path, fusionStage())),

  effect(OfficeEffect.realmChosen, [fx.runningFrame(GOLD, 104, 200, 4), at(0, 150, fx.embers(GOLD, 150, 280))], {
    frames: 16,
    rate: 12,
  }),
  effect(OfficeEffect.fire, [at(0, -50, fx.glow(FIRE, 110)), fx.flames(FIRE, 130, 170), fx.embers(GOLD, 120, 250)], {
    frames: 20,
  }),
  effect(OfficeEffect.beam, [fx.pillar(GOLD, 80, 250), once(fx.embers(FIRE, 130, 240, 20))], { frames: 16 }),
  effect(
    OfficeEffect.burst,
    [fx.flash(LAMP, 90), once(fx.rays(GOLD, 110, 16)), during(0.2, 1, fx.sparks(GOLD, 110, 24))],
    { frames: 18 },
  ),
  effect(
    OfficeEffect.rolled,
    [once(at(0, -90, fx.swirl(JADE, 100))), at(0, -90, fx.flash(LAMP, 110)), at(0, -90, fx.sparks(GOLD, 120))],
    { frames: 14 },
  ),
  effect(HeroEffect.entrance, [flat(fx.shockwave(FIRE, 100)), fx.pillar(LAMP, 110, 200)]),
  effect(HeroEffect.fused, [
    fx.pillar(GOLD, 110, 180),
    at(0, -70, fx.flash(LAMP, 110)),
    at(0, -70, fx.sparks(FIRE, 120, 22)),
  ]),
  effect(HeroEffect.vacant, [flat(fx.trigrams(JADE, 110), 0.24), fx.embers(GOLD, 170, 110, 8)], {
    frames: 16,
    rate: 10,
  }),

  sound('ui/summon', 2.4, (tape) => {
    // The gaps between the beats shrink from 0.28 to 0.07, so the drum roll speeds up until the
    // gong at 1. The length of 2.4 leaves the gong 1.4 to ring out.
    for (const time of [0, 0.28, 0.5, 0.66, 0.78, 0.87, 0.94]) tape.drum(time);
    tape.gong(1);
  }),
];
