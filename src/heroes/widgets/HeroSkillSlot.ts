import { scaleValue, Widget } from '#framework';
import { skills } from '#skills/tables';
import { defineSkin, image } from '#ui';
import { HeroConst } from '../roster/HeroConst';
import { TipsCtrl } from '../tips/TipsCtrl';

const skin = defineSkin(
  'hero/HeroSkillItemSkin',
  { size: 96, solid: true, touchChildren: false },
  image('iconImg', { fill: true }),
  image('skillTypeImage', { left: -4, top: -4 }),
);

/** A skill's icon, 96 x 96. A tap opens its tips. */
export class HeroSkillSlot extends Widget.of(skin) {
  constructor(private readonly noClick = false) {
    super();
  }

  /** With `isHx`, shows the transformed form of an artifact's skill. */
  setData(skillId: number, isHx = false): void {
    const skill = skills.row(skillId);
    this.parts.skillTypeImage.source = HeroConst.HSTLS_SGC[skill?.type ?? 0] ?? '';
    this.loadVIcon(skill && `skill/${skill.icon + Number(isHx)}.png`, this.parts.iconImg);
    if (!this.noClick) this.tap(this, () => TipsCtrl.gInst().showSkillTips(skillId, isHx), scaleValue);
  }

  hideSkillType(): void {
    this.parts.skillTypeImage.visible = false;
  }
}
