/*
 * Shows a conversion as a formula: the hero plus the chosen material gives the result. `show` sets
 * up the hero when one is picked, `refresh` redraws the material and the result from the
 * controller's current choice, and `reset` returns to the empty state. The bench holds no choice
 * of its own; it remembers only which kind stands on the result's podium, to avoid drawing it
 * again needlessly.
 */
import { Widget } from '#framework';
import { defineSkin, group, label, picture, roundButton, row, strip, widget } from '#ui';
import type { MaterialNode } from '../../growth/materials';
import { ComHeroHeadSlot } from '../../widgets/ComHeroHeadSlot';
import { HeroEffect } from '../../widgets/HeroEffect';
import { Podium } from '../../widgets/Podium';
import { CONVERSION, type FuseEntry, isOwned } from '../HeroFuseConst';
import { HeroFuseCtrl } from '../HeroFuseCtrl';

const head = { scale: 0.84 };

const skin = defineSkin(
  'herofuse/ConversionBenchSk',
  widget('podium', Podium, { left: 12, bottom: 0, figureScale: 1.25 }),
  widget('resultPodium', Podium, { right: 12, bottom: 0, figureScale: -1.25 }),
  picture('ui_arrow', { size: 64, centerX: 0, bottom: 150 }),
  strip(
    'hintGroup',
    { centerX: 0, bottom: 8, height: 42 },
    label('', `请在下方选择${CONVERSION.lowestStar}星及以上的武将`, { style: 'lightAccent' }),
  ),
  row(
    'recipe',
    { centerX: 0, top: 18, padding: [8, 20], gap: 10 },
    picture('ui_panel_shade', { fill: true }),
    widget('heroHead', ComHeroHeadSlot, head),
    label('', '+', { style: 'outlinedGold', fontSize: 36 }),
    row(
      'addBtn',
      { gap: 10, solid: true, touchChildren: false },
      group(widget('materialHead', ComHeroHeadSlot, head), roundButton('addHint', 'add', { center: true, scale: 0.8 })),
      label('materialLabel', { style: 'light', width: 144 }),
    ),
    picture('ui_arrow', { size: 32 }),
    widget('resultHead', ComHeroHeadSlot, head),
  ),
);

/**
 * The upper part of the fusion screen in conversion mode: the hero on the left, and on the right what the material will
 * turn it into.
 */
export class ConversionBench extends Widget.of(skin) {
  readonly podium = this.parts.podium;
  private readonly ctrl = HeroFuseCtrl.gInst();
  /** The `base_id` of the hero on the result's podium, or 0 for none. Undefined until the podium has been drawn. */
  private resultKind: number | undefined;

  reset(): void {
    const { resultPodium, recipe, hintGroup } = this.parts;
    this.podium.showVacant();
    resultPodium.clear();
    // The hidden recipe also turns `refresh` into a no-op until the next `show`.
    recipe.visible = false;
    hintGroup.visible = true;
  }

  show(hero: FuseEntry, [node]: readonly MaterialNode[]): void {
    const { recipe, hintGroup, heroHead, addBtn } = this.parts;
    this.podium.show(hero, HeroEffect.entrance);
    heroHead.updateData(hero);
    recipe.visible = true;
    hintGroup.visible = false;
    // Undefined differs from every kind and from 0, so the next `refresh` draws the result's
    // podium even if no material is chosen yet.
    this.resultKind = undefined;
    this.tap(addBtn, () => {
      // Without a node there is nothing to choose material for, and the tap does nothing.
      if (node) this.ctrl.opHCUiFun(node);
    });
  }

  /** Redraws the material and the hero that the conversion would produce. */
  refresh(): void {
    const { recipe, materialHead, resultHead, resultPodium, addHint, materialLabel } = this.parts;
    const { choice } = this.ctrl;
    const node = choice?.nodes[0];
    // The entry must be an owned hero, because its wake level and level are read below.
    if (!recipe.visible || !choice || !node || !isOwned(choice.entry)) return;
    const chosen = choice.savedFor(node);
    const [material] = chosen;
    const { star, wakeLev, lev } = choice.entry;
    // The material gives only the kind; star, wake level and level stay those of the hero. A
    // seven-star 关羽 with five-star 张飞 as material thus becomes a seven-star 张飞.
    const result = material && { base_id: material.base_id, star, wakeLev, lev };
    materialHead.updateData(material && { base_id: material.base_id, star: material.star });
    resultHead.updateData(result);
    addHint.visible = chosen.length < node.num;
    materialLabel.text = `${material?.name ?? '选择材料武将'}\n${chosen.length}/${node.num}`;
    // Adding a second copy of the same kind changes the count from 1/2 to 2/2 but not the result,
    // so the entrance effect isn't played again. The heads and the label are already up to date at
    // this point.
    if (this.resultKind === (result?.base_id ?? 0)) return;
    this.resultKind = result?.base_id ?? 0;
    if (result) resultPodium.show(result, HeroEffect.entrance);
    else resultPodium.showVacant(true);
  }
}
