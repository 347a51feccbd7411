import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { openPlace, type ViewId, ViewMgr } from '#framework';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { PassingNotice } from '#hub/main/PassingNotice';
import { column, defineSkin, image, label, picture, row } from '#ui';

const skin = defineSkin(
  'achieve/AcvTipsSk',
  row(
    'group',
    { centerX: 0, minWidth: 360, height: 74, padding: [0, 32, 0, 16], gap: 12, solid: true },
    picture('ui_panel_dark', { fill: true }),
    image('icon', '', { size: 60 }),
    column(
      { gap: 2, align: 'start' },
      label('titleLab', { style: 'lightAccent' }),
      label('nameLab', { style: 'light' }),
    ),
  ),
);

/** Beneath the city's rows of buttons and beside the palace's name, and beneath the progress on the map. */
const LANDING = { city: { centerX: -32, y: 312 }, map: { centerX: 0, y: 194 } };
/** It has a place on these. On any other screen it would lie over a title. */
const OPEN_SCREENS: (ViewId | undefined)[] = ['cityMainUi', 'hangupUi', 'mainUpUi'];

/** Drops in for three seconds when a goal is reached. */
export class AcvTips extends PassingNotice<typeof skin> {
  constructor() {
    super(skin);
    this.addVTapLit(this.parts.group, () => {
      this.onHide();
      if (!GuideCtrl.gInst().isGuideIng) openPlace('tasks');
    });
  }

  /** `isNews` is asked when there is room at last: the goal may have been claimed meanwhile. */
  show(isTask: boolean, name: string, isNews: () => boolean): void {
    const { group, icon, titleLab, nameLab } = this.parts;
    icon.source = `assets/ui/tasks/${isTask ? 'taskicon' : 'achieveicon'}.webp`;
    titleLab.text = isTask ? '任务达成' : '成就达成';
    nameLab.markup = name;
    this.whenQuiet(() => {
      if (!isNews()) {
        this.onHide();
        return () => {};
      }
      const { centerX, y } = ViewMgr.gInst().viewIsVisible('cityMainUi') ? LANDING.city : LANDING.map;
      assign(group, { centerX, y: 0 });
      Tween.of(group).to({ y }, 300).wait(3000).call(this.onHide, this);
      return () => Tween.remove(group);
    });
  }

  protected override hasRoom(): boolean {
    return ViewMgr.gInst().systemViews.every(({ visible, viewId }) => !visible || OPEN_SCREENS.includes(viewId));
  }
}
