import type { DisplayObject } from '#engine';
import { type GuideStep, SystemBaseWin } from '#framework';
import { PassLevelPage } from '#kit/pass/PassLevelPage';
import { PassTaskPage } from '#kit/pass/PassTaskPage';
import { TaskTab } from '../AcvConst';
import { AcvCtrl } from '../AcvCtrl';
import { passLooks } from '../pass/tables';
import { AcvPage } from './AcvPage';
import { TaskPage } from './TaskPage';

/** The page with the battle pass's levels. */
class ZLUi extends PassLevelPage {
  constructor() {
    super(AcvCtrl.gInst().pass);
  }
}

/** The page with the battle pass's tasks. */
class ZLSLUi extends PassTaskPage {
  constructor() {
    super(AcvCtrl.gInst().pass);
  }
}

const passName = ({ pass }: AcvCtrl) => passLooks.row(pass.state?.id ?? 0)?.name ?? '战令';

/**
 * The tabs of the window. They are chosen when it opens: a pass that starts or ends later changes them only at the next
 * opening.
 */
function tabsOf(ctrl: AcvCtrl) {
  const { pass } = ctrl;
  const passTabs = [
    { name: passName(ctrl), Page: ZLUi, isRed: () => pass.hasStepToClaim },
    { name: '试炼挑战', Page: ZLSLUi, isRed: () => pass.hasTaskToClaim },
  ];
  return [
    { name: '日常任务', Page: TaskPage, isRed: () => ctrl.gHvGainTsk() },
    ...(pass.isOpen ? passTabs : []),
    { name: '成就', Page: AcvPage, isRed: () => ctrl.gHvGain() },
  ];
}

/** The tasks window. */
export class AcvActUi extends SystemBaseWin {
  constructor() {
    super('日常');
    const ctrl = AcvCtrl.gInst();
    const tabs = tabsOf(ctrl);
    const showDots = () => {
      for (const [index, { isRed }] of tabs.entries()) this.setTagRedIsVisible(index, isRed());
    };
    this.isCanSetName = true;
    this.addTabGroup(
      tabs.map(({ name }) => name),
      tabs.map(({ Page }) => Page),
    );
    showDots();
    this.aDEvtLit(ctrl, 'change', () => {
      showDots();
      // When the next pass starts, give the tab that pass's name.
      const passTab = tabs.findIndex(({ Page }) => Page === ZLUi);
      if (passTab >= 0) this.setTabName(passTab, passName(ctrl));
    });
    this.aDEvtLit(ctrl, 'EVT15', this.selectTab);
  }

  protected override onCreate(): void {
    this.selectTab(AcvCtrl.gInst().acvPage);
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    const page = this.pageAt(TaskTab.daily);
    return step.targetPath === 'TaskPage_gainBtn' && page instanceof TaskPage
      ? page.firstButton
      : super.guideTarget(step);
  }
}
