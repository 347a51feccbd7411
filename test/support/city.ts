import { vi } from 'vitest';
import { ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import type { EActivityId, EActType } from '#hub/city/NCityConst';
import type { TestClient } from './TestClient';

// What the city has last been told about its buttons.

/** Records what the city is told about its buttons. `TestClient` calls this before the game is entered. */
export function watchCity(): void {
  vi.spyOn(CityCtrl.gInst(), 'setActBtnRed');
  vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
}

/** Whether this button at the city's foot has a red dot. */
export const hasSideDot = (button: EActType) =>
  vi.mocked(CityCtrl.gInst().setActBtnRed).mock.calls.findLast(([id]) => id === button)?.[1];

const activityButton = (activity: EActivityId) =>
  vi.mocked(CityCtrl.gInst().setActivityBtn).mock.calls.findLast(([id]) => id === activity);

export const isInCity = (activity: EActivityId) => activityButton(activity)?.[1];

/** Whether the activity's button in the city has a red dot. */
export const hasCityDot = (activity: EActivityId) => activityButton(activity)?.[2]?.isRed;

export async function showCity(client: TestClient): Promise<void> {
  ViewMgr.gInst().closeAllView();
  CityCtrl.gInst().showCityView();
  await client.wait(500);
}
