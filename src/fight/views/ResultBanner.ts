/*
 * Builds the banner above a fight result and plays its effects. The constructor picks the pictures
 * for victory or defeat, and onCreate starts the animation. A defeat gets only looping ash. A
 * victory gets a sound and fireworks, and its pieces either land one by one before the light
 * starts, or stand in place with the light on at once.
 */
import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { GlobalCtrl, SoundMgr, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image } from '#ui';

const CENTRE = { x: 360, y: 232 };

/**
 * Places a piece by its middle, relative to CENTRE: piece(-150, -96) lies at x 210, y 136.
 */
const piece = (dx: number, dy: number) => ({ x: CENTRE.x + dx, y: CENTRE.y + dy, anchorCenter: true });

const skin = defineSkin(
  'fight/ResultBannerSkin',
  { width: 720, height: 320, touchable: false },
  group('sky', image('winBg5', 'ui_radiance', { ...piece(0, -30), width: 680, height: 520 }), group('behind', CENTRE)),
  image('winBg3', { ...piece(-150, -96), scaleX: -1 }),
  image('winBg4', piece(150, -96)),
  image('winBg1', piece(0, 28)),
  image('winBg2', piece(0, -16)),
  group('front', CENTRE),
);

/**
 * The first of five consecutive ids, one for each piece in landing order, up to 100003905.
 */
const FIRST_PIECE_EFFECT = 100003901;
/**
 * Start times in milliseconds, one for each piece. The last piece starts at 933 and lands at 1093.
 */
const PIECE_DELAYS = [0, 333, 466, 666, 933];
const LANDING_MS = 160;
const RAYS = 1000046;
const GLOW = 1000042;
const EMBERS = 1000041;
const FIREWORK = 1000045;
const ASH = 1000038;
const FIREWORKS = [
  { x: -220, y: -150, delay: 0 },
  { x: -32, y: -210, delay: 66 },
  { x: 0, y: -55, delay: 99 },
  { x: 246, y: -180, delay: 200 },
];

/** The head of a result view: "胜利", with a fanfare, or "失败" on a silk banner between flags. */
export class ResultBanner extends Widget.of(skin) {
  constructor(private readonly won: boolean) {
    super();
    const { winBg1, winBg2, winBg3, winBg4, winBg5 } = this.parts;
    winBg1.source = won ? 'ui_banner_red' : 'ui_banner_grey';
    winBg2.source = won ? 'zz_pic_sl1' : 'zz_pic_sl4';
    for (const flags of [winBg3, winBg4]) flags.source = won ? 'zz_pic_sl3' : 'zz_pic_sl5';
    winBg5.visible = won;
    // Clip the light behind the silk, or it would wash out the text below.
    this.parts.sky.clip = { x: 0, y: -200, width: 720, height: 456 };
  }

  protected override onCreate(): void {
    const { front } = this.parts;
    if (!this.won) {
      playEffect(front, ASH, { loop: true });
      return;
    }
    SoundMgr.gInst().playSound('ui/fightsuccess');
    const { res } = GlobalCtrl.gInst();
    // All five bursts must exist, because the light waits for the end of the last one. Otherwise
    // the pieces stay where the skin put them.
    if (PIECE_DELAYS.every((_, index) => res.isAniExist(FIRST_PIECE_EFFECT + index))) this.assemble();
    else this.shine();
    for (const { delay, ...place } of FIREWORKS) this.after(delay, () => playEffect(front, FIREWORK, place));
  }

  /** Lets the pieces of the banner land one after another, each with a burst. */
  private assemble(): void {
    const { winBg1, winBg2, winBg3, winBg4, winBg5, behind } = this.parts;
    for (const [index, part] of [winBg1, winBg2, winBg3, winBg4, winBg5].entries()) {
      // Keeps the sign of the mirrored flag: winBg3 grows from -0.5 to -1, so it never flips over.
      const { scaleX } = part;
      // The lettering drops in from a larger size, while the other pieces grow.
      const from = part === winBg2 ? 2.4 : 0.5;
      // winBg5 lands last, so the end of its burst starts the looping light.
      const onEnd = part === winBg5 ? () => this.shine() : undefined;
      Tween.of(assign(part, { alpha: 0, scaleX: scaleX * from, scaleY: from }))
        .wait(PIECE_DELAYS[index] ?? 0)
        .to({ alpha: 1, scaleX, scaleY: 1 }, LANDING_MS, Ease.backOut)
        .call(() => playEffect(behind, FIRST_PIECE_EFFECT + index, { onEnd }));
    }
  }

  private shine(): void {
    const { behind, front } = this.parts;
    playEffect(behind, RAYS, { y: -40, scale: 1.4, loop: true });
    playEffect(behind, GLOW, { y: -40, loop: true });
    // Plays the embers twice, the second time mirrored, to cover both halves.
    for (const scaleX of [1, -1]) assign(playEffect(front, EMBERS, { loop: true }), { scaleX });
  }
}
