/*
 * Shows the reward popup without a server and taps its mask twice, first while the guide claims
 * the popup and then after it has let go.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { onReport } from '#engine/report';
import { ViewMgr } from '#framework';
import { registerViews } from '#framework/view/viewRegistry';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { BagGAwTips } from './BagGAwTips';

test('a popup that a guide was to close can be closed once the guide has been dropped', () => {
  // Ignore the reports of missing pictures: this test loads none.
  onReport(() => {});
  // The popup reads this getter at each tap, so changing the mocked value is enough to hold or
  // release it.
  const waits = vi.spyOn(GuideCtrl.gInst(), 'isGetRewardGuide', 'get').mockReturnValue(true);
  const views = ViewMgr.gInst();
  views.initMgr(stage);
  registerViews({ backpackGetAwardTipsUi: BagGAwTips });
  const popup = views.showView('backpackGetAwardTipsUi');
  const isOpenAfterTap = () => {
    popup?.tapMask();
    return views.viewIsVisible('backpackGetAwardTipsUi');
  };
  expect(isOpenAfterTap()).toBe(true);
  waits.mockReturnValue(false);
  expect(isOpenAfterTap()).toBe(false);
});
