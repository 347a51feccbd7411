import { Tween } from '#engine';
import { openPlace, ViewUiBase } from '#framework';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { column, defineSkin, image, label, picture, row } from '#ui';

const skin = defineSkin(
  'achieve/AcvTipsSk',
  row(
    'group',
    { centerX: 0, minWidth: 360, height: 96, padding: [0, 32, 0, 16], gap: 12, solid: true },
    picture('ui_panel_dark', { fill: true }),
    image('icon', '', { size: 72 }),
    column(
      { gap: 6, align: 'start' },
      label('titleLab', { style: 'lightAccent' }),
      label('nameLab', { style: 'light' }),
    ),
  ),
);

/** Drops in for three seconds when a goal is reached. */
export class AcvTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.addVTapLit(this.parts.group, () => {
      this.onHide();
      if (!GuideCtrl.gInst().isGuideIng) openPlace('tasks');
    });
  }

  show(isTask: boolean, name: string): void {
    const { group, icon, titleLab, nameLab } = this.parts;
    icon.source = `assets/ui/tasks/${isTask ? 'taskicon' : 'achieveicon'}.webp`;
    titleLab.text = isTask ? '任务达成' : '成就达成';
    nameLab.markup = name;
    group.y = 0;
    Tween.remove(group);
    Tween.of(group).to({ y: 138 }, 300).wait(3000).call(this.onHide, this);
  }
}
