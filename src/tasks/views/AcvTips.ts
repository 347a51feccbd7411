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

/**
 * Where the notice stops. In the city that is below the rows of buttons and next to the palace's name, on the
 * campaign's map below the progress bar.
 */
const LANDING = { city: { centerX: -32, y: 312 }, map: { centerX: 0, y: 194 } };
/** The notice appears only on these screens. On any other it would cover a title. */
const OPEN_SCREENS: (ViewId | undefined)[] = ['cityMainUi', 'hangupUi', 'mainUpUi'];

/** A notice that drops in for three seconds when a goal has been reached. */
export class AcvTips extends PassingNotice<typeof skin> {
  constructor() {
    super(skin);
    this.addVTapLit(this.parts.group, () => {
      this.onHide();
      if (!GuideCtrl.gInst().isGuideIng) openPlace('tasks');
    });
  }

  /**
   * Shows the notice as soon as there is room. `isNews` is called at that moment, since the player may have claimed the
   * reward in the meantime.
   */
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
