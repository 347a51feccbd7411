import { ECountryType, GlobalCtrl, sortActorShield } from '#framework';
import type { OpenSceneNode } from '#render/map/OpenSceneNode';
import { HangupFigure } from './HangupFigure';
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

/** Makes the figures of the map, and keeps the lower ones in front. */
export class Figures {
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
    const figures = this.scene.entities.filter((entity) => entity instanceof HangupFigure).sort(sortActorShield);
    for (const [index, figure] of figures.entries()) this.scene.setEntityZorder(figure, index);
  }

  /** It mostly is, and asking costs a fraction of sorting. */
  private isInDepthOrder(): boolean {
    let lastY = -Infinity;
    return this.scene.entities.every((entity) => {
      const above = lastY;
      // What is no figure lies in front of them all.
      lastY = entity instanceof HangupFigure ? entity.y : Infinity;
      return lastY >= above;
    });
  }

  private enlist<Figure extends HangupFigure>(figure: Figure, isLittle: boolean): Figure {
    figure.setShadowSprite(this.scene.newShadowItem(isLittle));
    this.scene.addEntityChild(figure);
    return figure;
  }
}
