/*
 * Sets an artifact's current form beside its transformed one and requests the transform. `show`
 * passes both forms through the same functions, so the differences in skill, bonus and level cap
 * come from `isHx` alone.
 */
import { gLang, Widget } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { attrLine, button, defineSkin, label, markRed, picture, row, spacer, widget } from '#ui';
import { GAText } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { type Artifact, bonusPercent, levelCap, transformCost } from '../growth';
import type { Holdings } from '../holdings';
import { CostSlot, nameOf, StarSkillIcon } from './pieces';

const skin = defineSkin(
  'godanimal/GAHxUiSk',
  { layout: 'column', gap: 8 },
  row(
    { gap: 28 },
    label('nameBefore', { style: 'newfontStyle31' }),
    widget('skillBefore', () => new StarSkillIcon(true), { solid: true }),
    picture('ui_arrow', { size: 40 }),
    widget('skillAfter', () => new StarSkillIcon(true), { solid: true }),
    label('nameAfter', { style: 'newfontStyle30' }),
  ),
  attrLine('bonus', { width: 520 }),
  attrLine('cap', { width: 520 }),
  spacer(),
  row(
    { width: '100%', gap: 16 },
    label('costLabel', { style: 'heading' }),
    widget('cost', CostSlot),
    spacer(),
    button('hxBtn', '幻 形', { tone: 'primary' }),
  ),
);

/** An artifact's transform page, which shows what the transformed form would add. */
export class GAHxUi extends Widget.of(skin) {
  show(artifact: Artifact, held: Holdings, isRed: boolean): void {
    const { parts } = this;
    const ctrl = GACtrl.gInst();
    // A copy, so that the preview doesn't mark the player's real artifact as transformed.
    const changed = { ...artifact, isHx: true };
    const [cost] = transformCost();
    parts.nameBefore.text = parts.nameAfter.text = nameOf(artifact);
    parts.skillBefore.show(artifact);
    parts.skillAfter.show(changed);
    // Either icon opens the same list of both forms' skills, which is why both pass on the
    // unchanged artifact.
    for (const icon of [parts.skillBefore, parts.skillAfter])
      this.tap(icon, () => ctrl.showView('gAHxSkUi')?.show(artifact));
    parts.bonus.show(gLang(GAText.bonus), `${bonusPercent(artifact)}%`, `${bonusPercent(changed)}%`);
    parts.cap.show(gLang(GAText.levelCap), `${levelCap(artifact)}`, `${levelCap(changed)}`);
    parts.costLabel.text = gLang(GAText.transformCost);
    // With an empty cost list, `cost` is undefined and is passed on as such, instead of being
    // spread into an entry without an id.
    parts.cost.show(cost && { ...cost, owned: held.owned(cost.base_id) });
    markRed(parts.hxBtn, isRed);
    this.tap(parts.hxBtn, () => {
      // The cost is checked at the moment of the tap, since the player's items may have changed
      // after the page was drawn. The page itself stays as it is until `show` is called again.
      if (GetWayCtrl.gInst().canAfford(transformCost())) ctrl.growth.sd31310(artifact.id);
    });
  }
}
