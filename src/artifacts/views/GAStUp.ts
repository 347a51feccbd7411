/*
 * Fills an artifact's star page: two panels of the same build for the present and the next star, a
 * preview of the next skill, up to three costs, and the button that asks for the rise. `show`
 * derives everything from its arguments, so it has to be called again when one of them changes.
 */
import { Widget } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { button, column, defineSkin, label, markRed, nested, panel, picture, repeat, row, spacer, widget } from '#ui';
import { GACtrl } from '../GACtrl';
import { type Artifact, bonusPercent, getStUpCost } from '../growth';
import { findGodAnimalNum, type Holdings } from '../holdings';
import { starSkill } from '../skillLists';
import { ArtifactStars, CostSlot, StarSkillIcon } from './pieces';

/**
 * Builds one of the two panels. The type parameter keeps the literal name, so that `now` and
 * `next` are known as separate parts.
 */
const side = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'row', width: 284, gap: 18 },
    widget('skill', () => new StarSkillIcon()),
    column({ width: 168, align: 'start', gap: 6 }, widget('stars', ArtifactStars), label('bonus', { style: 'small' })),
  );

const skin = defineSkin(
  'godanimal/GAStUpSk',
  { layout: 'column', gap: 10 },
  row({ gap: 10 }, side('now'), picture('ui_arrow', { size: 36 }), side('next')),
  panel(
    { tone: 'well', width: '100%', height: '100%', padding: [8, 16], justify: 'center' },
    label('descLabel', { style: 'small', fontSize: 19, width: '100%' }),
  ),
  row(
    { width: '100%', gap: 24 },
    repeat('cost', 3, (name) => widget(name, CostSlot)),
    spacer(),
    button('starUpBtn', '升 星', { tone: 'primary' }),
  ),
);

/** An artifact's star page: the current star beside the next one, and what the next one costs. */
export class GAStUp extends Widget.of(skin) {
  show(artifact: Artifact, held: Holdings, isRed: boolean): void {
    const { now, next, descLabel, cost, starUpBtn } = this.parts;
    // A copy with one more star lets the same helpers describe a state that the artifact hasn't
    // reached yet.
    const raised = { ...artifact, star: artifact.star + 1 };
    for (const [{ parts }, shown] of [
      [now, artifact],
      [next, raised],
    ] as const) {
      parts.skill.show(shown);
      parts.stars.show(shown.star);
      parts.bonus.text = `属性加成 ${bonusPercent(shown)}%`;
    }
    // If there is no skill for the raised copy, the caption stands alone.
    descLabel.markup = `提升预览：${starSkill(raised)?.desc ?? ''}`;
    const { copies, materials } = getStUpCost(artifact);
    // Costs of zero are dropped before the slots are filled, so no gap appears. With no copies and
    // two materials, the materials take the first two slots, and the third gets undefined and
    // hides.
    const costs = [
      { base_id: artifact.base_id, num: copies, owned: findGodAnimalNum(held, artifact) },
      ...materials.map((material) => ({ ...material, owned: held.owned(material.base_id) })),
    ].filter(({ num }) => num > 0);
    for (const [index, slot] of cost.entries()) slot.show(costs[index]);
    markRed(starUpBtn, isRed);
    this.tap(starUpBtn, () => {
      if (GetWayCtrl.gInst().canAfford(materials)) GACtrl.gInst().growth.send31304(artifact.id);
    });
  }
}
