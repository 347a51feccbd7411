import { type ViewId, ViewMgr } from '#framework';

/**
 * The tips that `closeAllTips` closes. Those of treasures, jade, horses, tactics, plain text and the world level stay
 * open.
 */
const CLOSED_TOGETHER: ViewId[] = [
  'equipTips',
  'talentTips',
  'shenBingTips',
  'silkTips',
  'skillTips',
  'backpackNormalItemTips',
  'backpackDebrisTipsUi',
];

export function closeAllTips(): void {
  for (const id of CLOSED_TOGETHER) ViewMgr.gInst().closeView(id);
}
