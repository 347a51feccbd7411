/*
 * Paints the login screen's still pictures and short looping clips, and the art and settings of
 * one channel. The clip painters take a phase from 0 up to 1 and draw a single frame; `loop` calls
 * them once per frame. They depend on nothing but that phase, and the last frame has to lead back
 * into the first without a jump. The big stage pictures come from the theatre module.
 */
import type { Canvas } from '@napi-rs/canvas';
import { draw, radial } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import { type Brush, dab, landscape, wash } from '#content/art/landscape/index';
import { EDGE } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, strokeShape } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { SeededRandom } from '#framework/util/SeededRandom';
import { DEFAULT_LOGO } from '#platform/PlatformConst';
import { CHANNEL_ART, type ChannelResInfo } from '#platform/web/replies';
import { loop } from './motion';
import { LANTERN_HOOKS, theatre, title, wings } from './theatre';

/**
 * Used both for drawing the pictures and for packing them into the sheet. The two must agree, or
 * the sheet would report wrong sizes.
 */
const DENSITY = 1.5;
const TURN = Math.PI * 2;

const dot = (color: string): Canvas =>
  draw(
    24,
    24,
    (context) => {
      fillShape(context, disc(12, 12, 10), radial(context, 9, 8, 14, [lighten(color, 0.6), color, darken(color, 0.3)]));
      strokeShape(context, disc(12, 12, 10), EDGE, 1.5);
    },
    DENSITY,
  );

/** The flickering light around the two lanterns, at a quarter of its real size. */
const flicker = (phase: number) =>
  draw(180, 90, (context) => {
    for (const [side, [x, y]] of LANTERN_HOOKS.entries()) {
      // The strength stays between 0.32 and 0.40. `side * 2` shifts the second lantern's wave, so
      // that the two don't pulse together.
      const strength = 0.36 + 0.04 * Math.sin(phase * TURN + side * 2);
      // Dividing by 4 brings stage coordinates into this small picture. The 92 leads from the hook
      // down to the middle of the silk: the hook at (86, 104) gives a glow at (21.5, 49).
      wash(context, [x / 4, (y + 92) / 4], [26, 26], '#fff0b8', strength);
    }
  });

/** Sparks that rise from the foot of the stage, at a quarter of their real size. */
const embers = (phase: number) =>
  draw(180, 100, (context) => {
    // The generator starts afresh in every frame, so a spark gets the same random numbers each
    // time and just its age changes. A generator shared between frames would make the sparks jump
    // about.
    const random = new SeededRandom('embers');
    for (let count = 0; count < 14; count++) {
      // The age wraps around: with a phase of 0.75 and a random 0.5, it is 0.25. A spark is fully
      // transparent at both ends of its life, which hides its leap back to the bottom.
      const age = (phase + random.next()) % 1;
      const x = random.between(4, 176) + Math.sin(age * TURN + count) * 3;
      dab(context, x, random.between(40, 98) - age * 30, 0.6, 0.6, withAlpha('#ffb848', Math.sin(age * Math.PI)));
    }
  });

/** Points of light that circle around the puppet while the game reconnects. */
const fireflies = (phase: number) =>
  draw(280, 280, (context) => {
    // The puppet's dark leather needs light behind it.
    dab(context, 140, 140, 112, 112, withAlpha('#fbe9b6', 0.92));
    for (let index = 0; index < 12; index++) {
      const angle = (index / 12) * TURN;
      // The added 1 keeps the remainder from being negative. For index 0 and a phase of 0.25, the
      // glow is 0.75. The clip has as many frames as there are lights, so the brightest one moves
      // on by one place per frame.
      const glow = (index / 12 - phase + 1) % 1;
      dab(
        context,
        140 + Math.cos(angle) * 128,
        140 + Math.sin(angle) * 128,
        3 + glow * 5,
        3 + glow * 5,
        withAlpha('#ffd878', glow),
      );
    }
  });

/** Darkens the foot of the picture, so that the small print is readable. */
const shadeFoot = ({ context }: Brush) => wash(context, [360, 1280], [1400, 420], palette.ink, 0.9);

/**
 * The two file names repeat the paths that the channel job writes below, so change them together.
 */
const channelArt: ChannelResInfo = {
  bgName: 'channelres/bg1105.jpg',
  logoName: 'channelres/logo1105.png',
  logoX: 0,
  logoY: 0,
  isShowTips: false,
  firstTips: '',
  secTips: '',
};

export default [
  job('login/stage', DEFAULT_LOGO, (out, logo) => {
    out.image('assets/ui/login/loginbg.avif', theatre(), { group: 'preload' });
    out.image('assets/ui/login/loginfixbg.jpg', wings(), { group: 'preload' });
    const pictures = {
      [logo]: title(DENSITY),
      login_icon_huidian: dot('#8c847a'),
      login_icon_lvdian: dot('#46ac52'),
      login_icon_hongdian: dot('#d63a28'),
      login_icon_notice: icon('scroll-unfurled', { size: 80, density: DENSITY }),
      login_icon_role: icon('asian-lantern', { size: 32, density: DENSITY }),
      fixbg: draw(6, 6, (context) => dab(context, 3, 3, 6, 6, palette.ink), DENSITY),
    };
    out.sheet('assets/ui/login/login', pictures, { group: 'preload', density: DENSITY });
    out.clip('assets/effect/ui/1000176', ...loop({ frames: 3, frameRate: 5, x: 0, y: 0 }, flicker), { indexed: true });
    out.clip('assets/effect/ui/1000177', ...loop({ frames: 48, frameRate: 16, x: -180, y: -100 }, embers), {
      indexed: true,
    });
  }),

  job('login/reconnect', null, (out) => {
    // The offset of -140 is half the picture's size, which puts the middle of the ring on the
    // clip's origin.
    out.clip('assets/effect/ui/1000082', ...loop({ frames: 12, frameRate: 12, x: -140, y: -140 }, fireflies), {
      indexed: true,
    });
  }),

  job('login/channel', { channelArt, path: CHANNEL_ART }, (out, { channelArt: art, path }) => {
    out.json(path, art);
    out.image('channelres/bg1105.jpg', landscape({ width: 720, height: 1280, mood: 'dusk', seed: 1105 }, shadeFoot));
    out.image(
      'channelres/logo1105.png',
      draw(720, 320, (context) => context.drawImage(title(1), 108, 90)),
    );
  }),
];
