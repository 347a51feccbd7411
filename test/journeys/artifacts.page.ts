import { GACtrl } from '#artifacts/GACtrl';

/** Shows a great artifact as drawn. A search seldom finds one, and the activities' draws open the same view. */
export const showTopDraw = (baseId: number) => GACtrl.gInst().showLtRslt(baseId);
