import { type ViewId, ViewMgr } from '#framework';

/** Treasure, jade, horse, tactic, text and world-level tips are not among them. */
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
