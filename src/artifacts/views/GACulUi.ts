/*
 * Shows an artifact's level page and requests level-ups from it. `show` redraws the page and keeps
 * the artifact, and `levelUp`, which runs for a tap and repeatedly during a hold, works on that
 * kept artifact. Because a hold can run ahead of the displayed level, `levelUp` compares the cap
 * with the level that `growth` foresees.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { discard, Widget } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { ItemCost } from '#items/widgets/ItemCost';
import {
  button,
  column,
  defineSkin,
  group,
  Label,
  label,
  markRed,
  panel,
  repeat,
  roundButton,
  row,
  spacer,
  text,
  tiles,
  widget,
} from '#ui';
import { GACtrl } from '../GACtrl';
import { type Artifact, getLvAttrLs, getLvCost, levelCap } from '../growth';
import { type Holdings, placeOf } from '../holdings';
import { getSkillData, starSkill } from '../skillLists';
import { AttrCell } from './AttrCell';
import { StarSkillIcon } from './pieces';

const GAIN_MS = 1000;

const skin = defineSkin(
  'godanimal/GACulUiSk',
  { layout: 'column', gap: 12 },
  tiles(
    { columns: 2, gap: 24, lineGap: 0 },
    repeat('attr', 4, (name) => widget(name, AttrCell)),
  ),
  panel(
    { tone: 'well', width: '100%', height: '100%', padding: [8, 16] },
    row(
      { width: '100%', height: '100%', gap: 24 },
      widget('skill', () => new StarSkillIcon()),
      column(
        { width: '100%', align: 'start', gap: 2 },
        label('skillName', { style: 'strong' }),
        label('skillDesc', { style: 'small', fontSize: 19 }),
      ),
      roundButton('lookBtn', 'search'),
    ),
  ),
  row(
    { width: '100%', height: 76, gap: 12 },
    text('等级', { style: 'heading' }),
    label('levLabel', { style: 'large' }),
    group('gains', { size: 0 }),
    spacer(),
    widget('cost', ItemCost),
    button('levUpBtn', '升 级', { tone: 'primary' }),
    label('maxLabel', '已达最高等级', { style: 'accent' }),
  ),
);

/** An artifact's level page: attributes, skill, and a button that raises the level for as long as it is held. */
export class GACulUi extends Widget.of(skin) {
  private artifact: Artifact | undefined;
  /**
   * Calling this ends a running hold; `levelUp` does so itself when it can't go on.
   */
  private readonly stopRepeat = this.tapOrHold(this.parts.levUpBtn, this.levelUp);

  show(artifact: Artifact, held: Holdings, isRed: boolean): void {
    const { parts } = this;
    const { id, base_id, lev, isHx } = artifact;
    // Only a rise of the same artifact floats a gain: from level 10 to 12 it shows +2, while a
    // switch to another artifact shows nothing. This has to run before the field is overwritten on
    // the next line.
    if (this.artifact?.id === id && lev > this.artifact.lev) this.floatGain(lev - this.artifact.lev);
    this.artifact = artifact;
    const attrs = getLvAttrLs(artifact, placeOf(held, id)?.assist);
    // If there are fewer attributes than cells, the remaining cells receive undefined and hide.
    for (const [index, cell] of parts.attr.entries()) cell.show(attrs[index]);
    parts.skill.show(artifact);
    parts.skillName.text = starSkill(artifact)?.name ?? '';
    parts.skillDesc.markup = starSkill(artifact)?.desc ?? '';
    this.tap(parts.lookBtn, () => GACtrl.gInst().sSkillInfo(getSkillData(base_id, isHx)));
    const isFull = lev >= levelCap(artifact);
    parts.levLabel.text = `${lev}/${levelCap(artifact)}`;
    parts.maxLabel.visible = isFull;
    // The button is missing at the level cap and for an artifact whose id isn't positive. The cost
    // below reads this visibility, so it must be set first.
    parts.levUpBtn.visible = id > 0 && !isFull;
    markRed(parts.levUpBtn, isRed);
    parts.cost.show(parts.levUpBtn.visible ? getLvCost(artifact)[0] : undefined);
  }

  private levelUp(): void {
    const { artifact } = this;
    const { growth } = GACtrl.gInst();
    // If the page shows level 9 of 10 but level 10 is already foreseen, this counts as full and no
    // further request goes out.
    const isFull = !artifact || growth.foreseenLevel(artifact) >= levelCap(artifact);
    // Stays false at the cap, so reaching it ends the hold without a hint about lacking items.
    const lacking = !isFull && growth.lackingFor(artifact);
    if (isFull || lacking) this.stopRepeat();
    else growth.levelUp(artifact);
    if (lacking) GetWayCtrl.gInst().showLacking(lacking.base_id, 31303);
  }

  /**
   * Each gain gets a label of its own, so quick level-ups can overlap. It rises from -16 to -56
   * while fading, and is then discarded so that labels don't pile up.
   */
  private floatGain(levels: number): void {
    const gain = this.parts.gains.addChild(new Label(`+${levels}`, 'newfontStyle9'));
    Tween.of(assign(gain, { y: -16 }))
      .to({ y: -56, alpha: 0 }, GAIN_MS)
      .call(() => discard(gain));
  }
}
