/*
 * Checks `fixViewport` on several stage sizes in each fit mode.
 */
import { expect, test } from 'vitest';
import { EGameFixType, fixViewport } from './fit';

const { auto, fixAll, fixHeight } = EGameFixType;

// In the third row the height gives 2048 / 1280 = 1.6, so the layers take 720 * 1.6 = 1152 pixels
// and (1536 - 1152) / 2 = 192 stay free per side.
test.each([
  [720, 1280, fixHeight, { uiScale: 1, winWidth: 720, winHeight: 1280, stageOrigX: 0, openSceneScale: 1 }],
  [1080, 2340, fixHeight, { uiScale: 1.5, winHeight: 1560, reverseUiScale: 1.21875, openSceneScale: 1.828125 }],
  [1536, 2048, fixHeight, { fixStageWidth: 1152, stageOrigX: 192, uiScale: 1.6, winWidth: 720, winHeight: 1280 }],
  [1080, 2340, fixAll, { stageOrigY: 210, winWidth: 720, winHeight: 1280 }],
  [1536, 2048, auto, { stageOrigX: 0, winWidth: 960, winHeight: 1280 }],
])('%i x %i in mode %i', (width, height, mode, fit) => {
  expect(fixViewport(width, height, mode)).toMatchObject(fit);
});
