import { type ViewId, ViewMgr } from '#framework';

export const isOpen = (view: ViewId) => ViewMgr.gInst().viewIsVisible(view);

/** The ids of the open windows, from back to front. */
export const openWindows = () => ViewMgr.gInst().openViews.map(({ viewId }) => viewId);

/** Closes all windows except these. */
export const backTo = (...views: ViewId[]) => ViewMgr.gInst().closeExceptPointView(...views);

/** The frontmost window over a main screen. */
export const windowOver = (screen: ViewId) =>
  ViewMgr.gInst().openViews.findLast(({ visible, viewId }) => visible && viewId !== screen)?.viewId;
