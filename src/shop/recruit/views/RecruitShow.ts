import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { GameWorld, SoundMgr, Widget } from '#framework';
import type { HandbookHero } from '#heroes/roster/HeroData';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, repeat } from '#ui';
import { RecruitEffect } from '../RecruitConst';
import { RecruitCard } from './RecruitCard';

const DRUM_Y = 250;
const DEAL_GAP_MS = 100;
const DROP_MS = 167;
const SETTLE_MS = 933;

/** For ten draws: the middle of each card's lower edge, in the order in which the cards are dealt. */
// biome-ignore format: a table
const PLACES = [
  [0, 219], [175, -240], [-263, -8], [176, 219], [0, -240],
  [264, -8], [-174, -240], [89, -8], [-174, 219], [-87, -8],
] as const;
const SINGLE = { x: 0, y: -29, scale: 1.5 };

/** The stars that fall before the cards: when, where on the screen (as a share of its width), and how large. */
const METEORS = [
  { at: 1333, across: 3 / 4, scaleX: 0.5, scaleY: 1 },
  { at: 1533, across: 1 / 5, scaleX: 1.05, scaleY: 1.55 },
  { at: 1633, across: 5 / 6, scaleX: 1.8, scaleY: 2.1 },
  { at: 1866, across: 1 / 2, scaleX: 3.2, scaleY: 2.95 },
];

/** The colour of the sky, by the highest number of stars among the drawn heroes. It gives away how good the draw is. */
const OMENS: Record<number, number> = { 4: 0xc880ff, 5: 0xffb030 };
const PLAIN_OMEN = 0x70b8ff;

const skin = defineSkin(
  'recruit/RecruitShowSkin',
  { size: 0, center: true, touchable: false },
  image('omen', 'js_omen', { x: 0, y: -380, size: 1100, anchorCenter: true, alpha: 0 }),
  repeat('lantern', 12, (name) => image(name, 'js_sky_lantern', { anchorCenter: true, alpha: 0 })),
  image('drum', 'js_drum', { x: 0, y: DRUM_Y, anchorCenter: true }),
  group('opening'),
  image('shade', 'sys_mask_hei', { x: -1500, y: -1500, size: 3000, alpha: 0 }),
  group('cards'),
);

/**
 * The animation of a draw, centred on the screen: a drum calls, lanterns rise, and the stars of the generals fall. It
 * is driven by timers, so that an effect that fails to load delays nothing.
 */
export class RecruitShow extends Widget.of(skin) {
  constructor(private readonly heroes: readonly HandbookHero[]) {
    super();
  }

  open(): void {
    const { drum, omen, opening } = this.parts;
    const fromDrum = (id: number) => playEffect(opening, id, { y: DRUM_Y, scale: 2 });
    SoundMgr.gInst().playSound('ui/recruitfly');
    fromDrum(RecruitEffect.drumBeats);
    this.after(467, () => fromDrum(RecruitEffect.summons));
    this.after(1067, () => fromDrum(RecruitEffect.beacon));
    const beats = Tween.of(drum);
    for (const [swell, rest] of [
      [1.1, 233],
      [1.1, 233],
      [1.16, 600],
      [1.24, 400],
    ] as const)
      beats.set({ scaleX: swell, scaleY: swell }).to({ scaleX: 1, scaleY: 1 }, rest, Ease.quintOut);
    omen.tint = OMENS[Math.max(...this.heroes.map(({ star }) => star))] ?? PLAIN_OMEN;
    Tween.of(omen).wait(1150).to({ alpha: 1 }, 400);
    this.releaseLanterns();
    for (const { at, across, ...size } of METEORS) {
      const x = (across - 0.5) * GameWorld.winWidth;
      this.after(at, () => this.dropStar(opening, { x, ...size }, GameWorld.winHeight / 2, 400));
    }
  }

  /** Deals the cards after `delay` ms, and calls `onEnd` when the last one has been turned over. */
  deal(delay: number, onEnd: () => void): void {
    const { cards, shade } = this.parts;
    const heroes = this.heroes.slice(0, PLACES.length);
    Tween.of(shade).wait(delay).to({ alpha: 0.75 }, 400);
    for (const [index, hero] of heroes.entries()) {
      const [x, y] = PLACES[index] ?? PLACES[0];
      const place = heroes.length === 1 ? SINGLE : { x, y };
      const dropAt = delay + index * DEAL_GAP_MS;
      this.after(dropAt, () => this.dropStar(cards, { x: place.x }, place.y, DROP_MS));
      this.after(dropAt + DROP_MS, () => {
        // Five-star cards go behind the others, so that their rays don't cover them.
        cards
          .addChildAt(Object.assign(new RecruitCard(), place), hero.star >= 5 ? 0 : cards.children.length)
          .turn(hero);
      });
    }
    this.after(delay + (heroes.length - 1) * DEAL_GAP_MS + DROP_MS + SETTLE_MS, onEnd);
  }

  private releaseLanterns(): void {
    const lanterns = this.parts.lantern;
    for (const [index, lantern] of lanterns.entries()) {
      // Stepping by five and by seven spreads the twelve lanterns evenly, without any pattern that the eye would
      // notice.
      const across = ((index * 5) % 12) / 11 - 0.5;
      const depth = ((index * 7) % 12) / 11;
      assign(lantern, { x: across * 420, y: DRUM_Y + 40, scale: 0.4 + depth * 0.6 });
      Tween.of(lantern)
        .wait(200 + index * 70)
        .set({ alpha: 1 })
        .to({ x: across * 680, y: -120 - ((index * 173) % 480) }, 2600 - depth * 900, Ease.sineOut);
    }
  }

  private dropStar(layer: typeof this.parts.cards, pose: object, toY: number, ms: number): void {
    const star = playEffect(layer, RecruitEffect.fallingStar, { y: -GameWorld.winHeight / 2, loop: true });
    if (!star) return;
    assign(star, pose);
    Tween.of(star)
      .to({ y: toY }, ms)
      .call(() => star.destroy());
  }
}
