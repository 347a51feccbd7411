/*
 * Opens each result panel on a whole client and counts how often the fanfare plays, first for the
 * panel alone and then with a reward on top.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { SoundMgr, ViewMgr } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test.each([
  'adventureResultUi',
  'dGOverUi',
  'dgnRslt',
  'gALtRslt',
  'gAStRslt',
  'guideRoleLevUi',
  'heroAttributeResultUi',
  'heroSealDsLevUpUi',
  'heroWakeRtUi',
  'hMgJhUi',
  'hrsStarSuc',
  'warlordsEndTipsUi',
] as const)('%s unrolls with one fanfare, also beneath a reward', async (panel) => {
  const client = new TestClient(new TestServer().enter());
  const { calls } = vi.spyOn(SoundMgr.gInst(), 'playSound').mock;
  const fanfares = async () => {
    await client.wait(1000);
    // `splice(0)` empties the spy's own list of calls, so the second count leaves out the first
    // fanfare. Other sounds are dropped with it.
    return calls.splice(0).filter(([name]) => name === 'ui/gainsound1').length;
  };
  await client.show(panel);
  const heard = [await fanfares()];
  ViewMgr.gInst().closeAllView();
  ViewMgr.gInst().showView(panel);
  BackpackCtrl.gInst().rewards.showAwGUi([{ base_id: Item.gold, num: 1 }]);
  expect([...heard, await fanfares()]).toEqual([1, 1]);
});
