/*
 * Fills the skill popup from EVT4, which TipsCtrl.showSkillTips() sends right after it opens the
 * view and only for a skill that has a table row.
 */
import { ViewUiBase } from '#framework';
import { tipsPanel } from '#items/tips/tipsPanel';
import { defineSkin, label, panel, row, widget } from '#ui';
import { HeroSkillSlot } from '../widgets/HeroSkillSlot';
import { TipsCtrl } from './TipsCtrl';

const skin = defineSkin(
  'tips/SkillTipsSkin',
  tipsPanel(
    row(
      { width: '100%', padding: [8, 12], gap: 12 },
      widget('skillSlot', () => new HeroSkillSlot(true)),
      label('nameLabel', { style: 'title' }),
    ),
    panel({ width: '100%', minHeight: 120, padding: 24 }, label('descLabel', { width: '100%', lineSpacing: 10 })),
  ),
);

/** What one skill does. */
export class SkillTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { skillSlot, nameLabel, descLabel, closeBtn } = this.parts;
    const ctrl = TipsCtrl.gInst();
    this.popup({ close: closeBtn });
    // A tap outside calls closeAllTips(), so it isn't limited to this popup.
    this.setMaskClickFunc(() => ctrl.closeAllTips());
    this.aDEvtLit(ctrl, 'EVT4', ({ skill_id, skill_base, isHx }) => {
      skillSlot.setData(skill_id, isHx);
      nameLabel.text = `【${skill_base.name}】`;
      // Both forms of a skill share its name, but the transformed one has a description of its
      // own.
      descLabel.markup = isHx ? skill_base.change_desc : skill_base.desc;
    });
  }
}
