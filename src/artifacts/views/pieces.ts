/** Small parts that the artifact screens share. */
import { convertNumber, Widget } from '#framework';
import { HeroSkillSlot } from '#heroes/widgets/HeroSkillSlot';
import { nameStyle, STYLE_COLOR_LIST } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, group, image, type Label, label, repeat, tag, widget } from '#ui';
import { GAConst } from '../GAConst';
import { type Artifact, starCap } from '../growth';
import { starSkill } from '../skillLists';

export const nameOf = ({ base_id }: { base_id: number }) => itemConfigs.row(base_id)?.name ?? '';

/** Writes an artifact's name in its colour, or in the next higher colour if it is transformed. */
export function writeArtifactName(target: Label, artifact: Artifact, styles = STYLE_COLOR_LIST): void {
  target.text = nameOf(artifact);
  target.style = nameStyle(artifact.color + Number(artifact.isHx), styles);
}

/** Markup for "owned/needed". The owned count is green if it is enough, and red otherwise. */
export const countText = (owned: number, need: number, shown = convertNumber(owned, 0)) =>
  `<font color=${owned >= need ? '#448822' : '#ce4848'}>${shown}</font>/${need}`;

const starsSkin = defineSkin(
  'godanimal/ArtifactStarsSkin',
  { layout: 'row', touchable: false },
  repeat('star', GAConst.MSTLV_SGC, (name) => image(name, { size: 32 })),
);

/** An artifact's stars: up to five golden ones, and beyond five the red ones of a transformed artifact. */
export class ArtifactStars extends Widget.of(starsSkin) {
  /** Set this to false to hide the stars that haven't been reached. */
  showsEmpty = true;

  show(stars: number): void {
    const isRed = stars > GAConst.MSTLV_SGC;
    const passed = isRed ? GAConst.MSTLV_SGC : 0;
    for (const [index, star] of this.parts.star.entries()) {
      const isLit = passed + index < stars;
      star.visible = isLit || (this.showsEmpty && passed + index < starCap(isRed));
      star.source = isLit ? `sys_icon_star${isRed ? 2 : 1}` : 'sys_icon_star0';
    }
  }
}

const skillSkin = (noClick: boolean) =>
  defineSkin(
    'godanimal/StarSkillSkin',
    { size: 96 },
    widget('slot', () => new HeroSkillSlot(noClick)),
    group({ right: -14, bottom: -4, touchable: false }, tag('level', '')),
  );

/** The icon of an artifact's skill, with its level. */
export class StarSkillIcon extends Widget<ReturnType<typeof skillSkin>> {
  constructor(noClick = false) {
    super(skillSkin(noClick));
  }

  show(artifact: Artifact): void {
    const skill = starSkill(artifact);
    this.visible = skill !== undefined;
    if (skill) this.parts.slot.setData(skill.id, artifact.isHx);
    this.parts.level.text = String(artifact.star + 1);
  }
}

const costSkin = defineSkin(
  'godanimal/CostSlotSkin',
  { layout: 'column', gap: 2 },
  widget('slot', ItemSlot, { scale: 0.8 }),
  label('count', { style: 'small' }),
);

/** A material, with how much of it is owned and needed. */
export class CostSlot extends Widget.of(costSkin) {
  /** Shows a cost; without one, the slot is hidden. */
  show(cost: { base_id: number; num: number; owned: number } | undefined): void {
    this.visible = cost !== undefined;
    if (!cost) return;
    this.parts.slot.showKind(cost.base_id);
    this.parts.count.markup = countText(cost.owned, cost.num);
  }
}
