import { stage } from '#engine';
import type { Since } from '#net/RequestLedger';
import { ViewMgr } from './ViewMgr';
import type { ViewUiBase } from './ViewUiBase';

/** The open screens and dialogs from back to front, without rewards and results, which come up by themselves. */
const shownViews = () => ViewMgr.gInst().shownViews.filter(({ isClosing, hasDarkMask }) => !isClosing && !hasDarkMask);

/** The screen or dialog that the player looks at. A show that takes no touches, such as gains that fly, goes by itself. */
export const foremostView = (): ViewUiBase | undefined => shownViews().findLast(({ touchChildren }) => touchChildren);

const kindsOfPages = (view: ViewUiBase): unknown[] =>
  view.shownPages.flatMap((page) => [page.constructor, ...kindsOfPages(page)]);

/**
 * Notes the foremost screen or dialog with its tab. It is still there while it is open, on that tab, and no other screen
 * has come in front of it.
 */
export function lookAround(): () => Since {
  const { pressCount } = stage.touch;
  const link = ViewMgr.gInst().unopenedLink;
  const seen = foremostView();
  const pages = seen ? kindsOfPages(seen) : [];
  const isThere = () => {
    const shown = shownViews();
    if (!seen) return true;
    if (!shown.includes(seen) || shown.slice(shown.indexOf(seen) + 1).some(({ isMainDown }) => isMainDown))
      return false;
    const now = kindsOfPages(seen);
    return pages.every((page) => now.includes(page));
  };
  return () => ({ isThere: isThere(), isIdle: stage.touch.pressCount === pressCount, asker: seen, link });
}
