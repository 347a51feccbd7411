import { clock, stage } from '#engine';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { HangupCtrl } from '#idle/HangupCtrl';
import { find, openViews } from '#test/support/page/find';

/** What the tutorial shows at the moment. The finger's position is a point of the page. */
export function glance() {
  const { curGuideId: guide, currentStep: step, isGetRewardGuide: isBeforeReward } = GuideCtrl.gInst();
  const hole = find({ scope: 'guideUi', path: 'maskImg' })?.getGlobalBounds();
  const scale = innerWidth / stage.width;
  return {
    time: clock.now(),
    guide,
    step,
    isBeforeReward,
    views: openViews().flatMap((view) => (view.visible && view.viewId) || []),
    finger: hole && { x: (hole.x + hole.width / 2) * scale, y: (hole.y + hole.height / 2) * scale },
    isFighting: HangupCtrl.gInst().ischanllaging || EntityMgr.gInst().getIsFighting(),
  };
}
