import { stage } from '#engine';
import type { Since } from '#net/RequestLedger';
import { ViewMgr } from './ViewMgr';
import type { ViewUiBase } from './ViewUiBase';

/**
 * The screens and dialogs that the player can see, from back to front. Rewards and results are left out, since they
 * come up by themselves.
 */
const shownViews = () => ViewMgr.gInst().shownViews.filter(({ isClosing, hasDarkMask }) => !isClosing && !hasDarkMask);

/**
 * The screen or dialog that the player is looking at. Views that take no touches, such as flying gains, don't count:
 * they close by themselves.
 */
export const foremostView = (): ViewUiBase | undefined => shownViews().findLast(({ touchChildren }) => touchChildren);

const kindsOfPages = (view: ViewUiBase): unknown[] =>
  view.shownPages.flatMap((page) => [page.constructor, ...kindsOfPages(page)]);

/**
 * Notes where the player is: on which screen or dialog, and on which of its tabs. The returned function tells whether
 * the player is still there, and what has happened since. Another screen in front means that the player has left.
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
