import { ECountryType, GlobalCtrl, sortActorShield } from '#framework';
import type { OpenSceneNode } from '#render/map/OpenSceneNode';
import type { HangupFigure } from './HangupFigure';
import { HangupHeroActor } from './HangupHeroActor';
import { HangupLittleActor } from './HangupLittleActor';
import { GROUP_SIZE } from './places';

/** The soldiers' map models by realm. */
const SOLDIER_MODELS: Partial<Record<number, number>> = {
  [ECountryType.wei]: 800010,
  [ECountryType.shu]: 800020,
  [ECountryType.wu]: 800030,
  [ECountryType.qun]: 800040,
};

/** Makes the figures of the map, and keeps the lower ones in front. A destroyed figure drops out by itself. */
export class Figures {
  private onMap: HangupFigure[] = [];

  constructor(private readonly scene: OpenSceneNode) {}

  /** A hero with its soldiers, or the given one in another hero's look; nothing for an id without a map model. */
  hero(baseId: number, realm: number, reused?: HangupHeroActor): HangupHeroActor | undefined {
    const { res } = GlobalCtrl.gInst();
    const model = res.getHangupModelInfos(baseId);
    if (!model) return undefined;
    const hero = reused ?? this.enlist(new HangupHeroActor(), false);
    hero.baseId = baseId;
    hero.hangupSkillId = res.getHeroHangupSkillId(baseId);
    hero.skillDistance = res.getHangupSkillDistance(hero.hangupSkillId);
    hero.wear(model);
    const soldierModel = res.getMcModelInfos(SOLDIER_MODELS[realm] ?? 0);
    if (soldierModel) {
      for (let place = hero.soldiers.length; place < GROUP_SIZE; place++) {
        hero.addLittleActor(this.enlist(new HangupLittleActor(), true), place);
      }
      for (const soldier of hero.soldiers) soldier.wear(soldierModel);
    }
    hero.showExistHgBody();
    return hero;
  }

  /** Enemies all lead the same soldiers. */
  enemy(baseId: number): HangupHeroActor | undefined {
    return this.hero(baseId, ECountryType.wei);
  }

  sortByDepth(): void {
    if (this.scene.isHidden || this.isInDepthOrder()) return;
    this.forgetDestroyed();
    this.onMap.sort(sortActorShield);
    for (const [index, figure] of this.onMap.entries()) this.scene.setEntityZorder(figure, index);
  }

  forgetDestroyed(): void {
    this.onMap = this.onMap.filter((figure) => !figure.isDestroy());
  }

  /** It mostly is, and asking costs a fraction of sorting. */
  private isInDepthOrder(): boolean {
    const shown = this.scene.entities;
    let lastY = -Infinity;
    return this.onMap.every((figure, index) => {
      const above = lastY;
      lastY = figure.y;
      return shown[index] === figure && lastY >= above;
    });
  }

  private enlist<Figure extends HangupFigure>(figure: Figure, isLittle: boolean): Figure {
    figure.setShadowSprite(this.scene.newShadowItem(isLittle));
    this.scene.addEntityChild(figure);
    this.forgetDestroyed();
    this.onMap.push(figure);
    return figure;
  }
}
