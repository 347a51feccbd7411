import { GACtrl } from '#artifacts/GACtrl';

/** A search seldom gives one, and the activities' draws open it too. */
export const showTopDraw = (baseId: number) => GACtrl.gInst().showLtRslt(baseId);
