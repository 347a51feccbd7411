import { type DisplayObject, Ease, type Point, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discard, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, scene } from '#ui';
import type { HeroData } from '../../roster/HeroData';
import { HERO_ALTAR, sourceOf } from '../../roster/sheets';
import { HeroEffect } from '../../widgets/HeroEffect';
import { HeroFigure } from '../../widgets/HeroFigure';

const WIDTH = 664;
export const ALTAR_HEIGHT = 264;
const APART_MS = 100;
const FLIGHT_MS = 300;
const BURN_MS = 600;
/** The time until the flames have died down. Only then does the player see what the sacrifice has given. */
export const FLAMES_MS = 800;
const PUPPET_SCALE = 0.72;
/** Where the heroes or treasures stand on the altar: from the fire outwards, alternating left and right. */
const PLACES = [-92, 92, -158, 158, -224, 224, -288, 288].map((x) => ({ x: WIDTH / 2 + x, y: 222 }));

const skin = defineSkin(
  'hero/AltarSkin',
  { width: WIDTH, height: ALTAR_HEIGHT, touchable: false },
  scene('', sourceOf(HERO_ALTAR)),
);

/** An altar with a fire. Around the fire stands what the player is about to give up, such as heroes or treasures. */
export class Altar extends Widget.of(skin) {
  private readonly slots: ({ id: number; figure: DisplayObject } | undefined)[] = PLACES.map(() => undefined);

  /** Puts a hero's figure on the altar, facing the fire. */
  put(hero: HeroData, order: number, from: Point | undefined): void {
    const facing = this.slots.indexOf(undefined) % 2 === 0 ? 1 : -1;
    const figure = assign(new HeroFigure(), { scaleX: facing * PUPPET_SCALE, scaleY: PUPPET_SCALE });
    figure.show(hero);
    this.offer(hero.id, figure, order, from);
  }

  /**
   * Lets a figure fly from a point, in the altar's coordinates, to the first free place. `order` other figures start
   * before it.
   */
  offer(id: number, figure: DisplayObject, order: number, from: Point | undefined): void {
    const index = this.slots.indexOf(undefined);
    const place = PLACES[index];
    if (!place) return;
    this.slots[index] = { id, figure };
    Tween.of(this.addChild(assign(figure, { ...(from ?? place), visible: false })))
      .wait(APART_MS * order)
      .set({ visible: true })
      .to(place, FLIGHT_MS, Ease.quadOut);
  }

  remove(id: number): void {
    const index = this.slots.findIndex((slot) => slot?.id === id);
    const slot = this.slots[index];
    if (!slot) return;
    discard(slot.figure);
    this.slots[index] = undefined;
  }

  /** Burns everything on the altar, or only what has these ids. */
  burn(ids?: readonly number[]): void {
    for (const [index, slot] of this.slots.entries()) {
      if (!slot || ids?.includes(slot.id) === false) continue;
      this.slots[index] = undefined;
      playEffect(this, HeroEffect.sacrificed, PLACES[index]);
      Tween.remove(slot.figure);
      Tween.of(slot.figure)
        .to({ scaleX: 0, scaleY: 0 }, BURN_MS)
        .call(() => discard(slot.figure));
    }
  }
}
