import { Bitmap, Container, clock, loader, type Point, Tween } from '#engine';
import { assign } from '#engine/assign';
import { GameConfig, type SizeData } from '#framework';

const LAMP_SIZE = 340;
/** How far above a puppet's feet the lamp behind it is placed: at the puppet's middle. */
const LAMP_LIFT = 90;
const DIMMING_MS = 120;

/** Dims the scene for a rage skill. A lamp behind each puppet that takes part keeps its dark leather visible. */
export class SkillBackdrop extends Container {
  dim({ width, height }: SizeData, actors: readonly Point[]): void {
    this.lift();
    const picture = (name: string, props: Partial<Bitmap>) =>
      this.addChild(Object.assign(new Bitmap(loader.getTexture(name)), props));
    picture('sys_mask_hei1', { width, height, x: -width / 2, y: -height / 2, alpha: 0.9 });
    for (const actor of actors) {
      const size = { width: LAMP_SIZE, height: LAMP_SIZE };
      const lamp = picture('fight_lamp', { ...size, anchorX: LAMP_SIZE / 2, anchorY: LAMP_SIZE / 2 + LAMP_LIFT });
      clock.addTick(() => assign(lamp, { x: actor.x, y: actor.y }), this);
    }
    this.alpha = 0;
    Tween.of<SkillBackdrop>(this).to({ alpha: 1 }, DIMMING_MS / GameConfig.globalSpeed);
  }

  lift(): void {
    clock.offOwner(this);
    Tween.remove(this);
    this.removeChildren();
  }
}
