import { clock, host } from '#engine';
import { VersionController } from '../config/VersionController';
import { ViewMgr } from '../view/ViewMgr';
import { ResMgr } from './ResMgr';

/** How long to wait before the game compares the version lists again, in ms. */
const CHECK_MS = 60_000;
let nextCheckAt = 0;
let wasAsked = false;

/** Whether a question would disturb: the player is in a fight, is writing something, or has another question to answer. */
function isBusy(): boolean {
  const views = ViewMgr.gInst();
  const isFighting = views.systemViews.some(({ isAside }) => isAside);
  return isFighting || views.openViews.some((view) => view.hasUnsavedWork || view.viewId === 'aletNormalUi');
}

/**
 * Tells the player that a view can't open because these files failed to load. If they are gone because the site has
 * been built anew, trying again is no use. So the game then offers to reload the page.
 */
export async function explainMissing(files: readonly string[]): Promise<void> {
  const isOutdated = ResMgr.gInst().isUiFileGone(files) && (await VersionController.gInst().isOutdated());
  if (!isOutdated || isBusy()) {
    ViewMgr.gInst().showTips('资源加载失败，请稍后重试');
    return;
  }
  askToReload();
}

/**
 * Offers to reload the page if the site has been built anew. Call this when a file is missing that no view waits for,
 * such as a tile of the map. The game tries again and again to load these, so the player is asked only once.
 */
export async function noticeUpdate(): Promise<void> {
  if (wasAsked || clock.now() < nextCheckAt) return;
  nextCheckAt = clock.now() + CHECK_MS;
  if (!(await VersionController.gInst().isOutdated()) || isBusy()) return;
  wasAsked = true;
  askToReload();
}

function askToReload(): void {
  // An up view is in front of the tutorial's overlay, too, which takes all taps behind it.
  const alert = ViewMgr.gInst().showUpView('aletNormalUi');
  alert?.setData({
    str: '游戏已更新，重新载入后才能继续。\n现在重新载入吗？',
    rightName: '重新载入',
    isFinal: true,
    backFun: () => host.reload(),
  });
}
