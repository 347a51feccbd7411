import { type ViewId, ViewMgr } from '#framework';

export const isOpen = (view: ViewId) => ViewMgr.gInst().viewIsVisible(view);

/** From back to front. */
export const openWindows = () => ViewMgr.gInst().openViews.map(({ viewId }) => viewId);

/** Closes what lies over these. */
export const backTo = (...views: ViewId[]) => ViewMgr.gInst().closeExceptPointView(...views);

/** The one in front of a main screen. */
export const windowOver = (screen: ViewId) =>
  ViewMgr.gInst().openViews.findLast(({ visible, viewId }) => visible && viewId !== screen)?.viewId;
