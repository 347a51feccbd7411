import { ECountryType, GlobalCtrl, sortActorShield } from '#framework';
import type { OpenSceneNode } from '#render/map/OpenSceneNode';
import { HangupFigure } from './HangupFigure';
import { HangupHeroActor } from './HangupHeroActor';
import { HangupLittleActor } from './HangupLittleActor';
import { GROUP_SIZE } from './places';

/** The map model of the soldiers of each realm. */
const SOLDIER_MODELS: Partial<Record<number, number>> = {
  [ECountryType.wei]: 800010,
  [ECountryType.shu]: 800020,
  [ECountryType.wu]: 800030,
  [ECountryType.qun]: 800040,
};

/** Creates the figures on the map, and draws those that stand lower in front. */
export class Figures {
  constructor(private readonly scene: OpenSceneNode) {}

  /**
   * Creates a hero with its soldiers, or gives `reused` another hero's look. Returns undefined if the hero has no map
   * model.
   */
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

  /** Creates an enemy. All enemies lead the same kind of soldiers. */
  enemy(baseId: number): HangupHeroActor | undefined {
    return this.hero(baseId, ECountryType.wei);
  }

  sortByDepth(): void {
    if (this.scene.isHidden || this.isInDepthOrder()) return;
    const figures = this.scene.entities.filter((entity) => entity instanceof HangupFigure).sort(sortActorShield);
    for (const [index, figure] of figures.entries()) this.scene.setEntityZorder(figure, index);
  }

  /**
   * Whether the figures are already in the right drawing order. They mostly are, and this check costs a fraction of
   * sorting.
   */
  private isInDepthOrder(): boolean {
    let lastY = -Infinity;
    return this.scene.entities.every((entity) => {
      const above = lastY;
      // Anything that is not a figure belongs in front of all figures.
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
