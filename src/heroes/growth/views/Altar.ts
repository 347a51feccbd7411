import { Ease, Tween } from '#engine';
import { discard, Widget } from '#framework';
import { defineSkin, scene } from '#ui';
import type { HeroData } from '../../roster/HeroData';
import { HERO_ALTAR, painting } from '../../roster/sheets';
import { HeroEffect } from '../../widgets/HeroEffect';
import { HeroFigure } from '../../widgets/HeroFigure';
import { playEffect } from '../../widgets/playEffect';

const [WIDTH, HEIGHT] = [664, 264];
const [APART_MS, FLIGHT_MS, BURN_MS] = [100, 300, 600];
const PUPPET_SCALE = 0.72;
/** From the fire outwards, left and right in turn. */
const PLACES = [-92, 92, -158, 158, -224, 224, -288, 288].map((x) => ({ x: WIDTH / 2 + x, y: 222 }));

const skin = defineSkin(
  'hero/AltarSkin',
  { width: WIDTH, height: HEIGHT, touchable: false },
  scene('', painting(HERO_ALTAR)),
);

/** The heroes that are about to be sacrificed, standing round the fire. */
export class Altar extends Widget.of(skin) {
  private readonly slots: ({ heroId: number; figure: HeroFigure } | undefined)[] = PLACES.map(() => undefined);

  /** Flies a hero from a point of the altar's own space to the first free place, after `order` others. */
  put(hero: HeroData, order: number, from: { x: number; y: number } | undefined): void {
    const index = this.slots.indexOf(undefined);
    const place = PLACES[index];
    if (!place) return;
    const figure = this.addChild(new HeroFigure());
    const facing = place.x < WIDTH / 2 ? 1 : -1;
    this.slots[index] = { heroId: hero.id, figure };
    Object.assign(figure, from ?? place, { scaleX: facing * PUPPET_SCALE, scaleY: PUPPET_SCALE, visible: false });
    figure.show(hero);
    Tween.of(figure)
      .wait(APART_MS * order)
      .set({ visible: true })
      .to(place, FLIGHT_MS, Ease.quadOut);
  }

  remove(heroId: number): void {
    const index = this.slots.findIndex((slot) => slot?.heroId === heroId);
    const slot = this.slots[index];
    if (!slot) return;
    discard(slot.figure);
    this.slots[index] = undefined;
  }

  /** Burns all that stand on it. */
  burn(): void {
    for (const [index, slot] of this.slots.entries()) {
      if (!slot) continue;
      playEffect(this, HeroEffect.sacrificed, PLACES[index]);
      Tween.remove(slot.figure);
      Tween.of(slot.figure)
        .to({ scaleX: 0, scaleY: 0 }, BURN_MS)
        .call(() => discard(slot.figure));
    }
    this.slots.fill(undefined);
  }
}
