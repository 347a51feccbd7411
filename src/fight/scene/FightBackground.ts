import { Bitmap, Container, clock, loader, type Texture } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, EResHttpItemType, GameWorld, GlobalCtrl, ResMgr } from '#framework';
import { DESIGN_RESOLUTION } from '#framework/world/fit';
import type { EffectRow } from '#skills/tables';

/** The painting is a little larger than the window, so that a shake shows no gap. */
const OVERSIZE = 1.1;
const SHAKE = 10;

const pathOf = (sceneId: number) => `assets/unpack/fightbg/roundfightbg${sceneId}.jpg`;

/** The painting behind a fight, and the effects that loop over it. */
export class FightBackground extends Container {
  private readonly painting = this.addChild(new Bitmap());
  private readonly effects = this.addChild(new Container());
  /** The id of the last requested scene; 0 for none. */
  private wantedScene = 0;
  private shakeLeft = 0;

  constructor() {
    super();
    const { width, height } = DESIGN_RESOLUTION;
    // The painting catches taps, which would otherwise reach the map beneath.
    assign(this.painting, { width, height, anchorX: width / 2, anchorY: height / 2, touchable: true });
  }

  fit(): void {
    this.painting.scale = OVERSIZE * GameWorld.reverseUiScale;
  }

  changeSceneId(sceneId: number, effects: readonly EffectRow[]): void {
    this.painting.texture ??= loader.getTexture('battlebg');
    if (sceneId === this.wantedScene) return;
    this.wantedScene = sceneId;
    ResMgr.gInst().loadUrlRes(pathOf(sceneId), 'image', (texture) => {
      if (sceneId !== this.wantedScene) return;
      if (texture) this.showScene(texture, effects);
      else this.wantedScene = 0;
    });
  }

  /** Shakes the painting. A new shake replaces a running one. */
  fightShock(ms: number): void {
    if (ms <= 0) return;
    this.shakeLeft = ms;
    clock.addTick(this.shake, this);
  }

  stopShock(): void {
    clock.removeTick(this.shake, this);
    this.painting.x = 0;
    this.painting.y = 0;
  }

  private shake(elapsed: number): void {
    this.painting.x = this.painting.x > 0 ? -SHAKE : SHAKE;
    this.painting.y = -this.painting.x;
    this.shakeLeft -= elapsed;
    if (this.shakeLeft <= 0) this.stopShock();
  }

  private showScene(texture: Texture, effects: readonly EffectRow[]): void {
    this.painting.texture = texture;
    discardChildren(this.effects);
    for (const { ani_id, angle, delay, offsetX, offsetY, scaleX, scaleY } of effects) {
      const node = GlobalCtrl.gInst().res.getAnimation(ani_id, EResHttpItemType.mapEft);
      node?.playAni(-1, delay);
      if (node) this.effects.addChild(assign(node, { x: offsetX, y: offsetY, rotation: angle, scaleX, scaleY }));
    }
  }
}
