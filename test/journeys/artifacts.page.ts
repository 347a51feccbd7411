import { GACtrl } from '#artifacts/GACtrl';

/**
 * Shows a great artifact as if the player had just drawn it. A search seldom finds one, and the activities' draws open
 * the same view.
 */
export const showTopDraw = (baseId: number) => GACtrl.gInst().showLtRslt(baseId);
