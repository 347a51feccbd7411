/*
 * Checks how hero and effect ids lead through table rows to records and live nodes, with two small
 * in-memory tables and test files in place of real ones. Hero 7 leads by the look key 701 to model
 * 70 and its path, and effect 5 leads by animation 1 to `ui/1`. The tests that create nodes let
 * the files arrive with `loadAll` before they look at the result, and destroy the nodes at the
 * end.
 */
import { expect, test, vi } from 'vitest';
import { atlas, clipFile, skeletonFile } from '#test/support/animationFiles';
import { useRemoteFiles } from '#test/support/remoteFiles';
import { ECountryType, EFightShowType } from '../ComCt';
import { setTableSource } from '../config/ConfigTable';
import { EResHttpItemType as Item } from '../res/NResMgrConst';
import { ModelResources } from './ModelResources';

const { net, loadAll } = useRemoteFiles();
const resources = new ModelResources();
const tables: Record<string, unknown> = {
  hero_data_json: {
    heroQuality: { 701: { modelId: 70, die_params: '30;200.9', fly_params: '' }, 721: { modelId: 71 } },
    model: { 70: { filePath: 'hero/70', rect: '-45;-170;90;170' }, 71: { filePath: 'hero/71', free_effects: '5;6' } },
  },
  effect_data_json: {
    aniData: { 1: { res_path: 'ui/1' } },
    skillEffectData: {
      5: { ani_id: 1, angle: 30, delay: 0, offsetX: 4, offsetY: 8, scaleX: -1, scaleY: 2, floor_type: 2 },
    },
  },
};
// A config section asks the source again at each read, so the source can be set after `resources`
// was created.
setTableSource((table) => tables[table]);

// Stars 6 and 9 share the key 702, and a skin takes precedence over the stars: star 10 gives 703
// without a skin but 721 with skin 1.
test.each([
  [5, 0, 701],
  [6, 0, 702],
  [9, 0, 702],
  [10, 0, 703],
  [10, 1, 721],
])('star %i with skin %i is the look %i', (star, skin, key) => {
  expect(resources.getHeroSkinId(7, star, skin)).toBe(key);
});

test('rows are read into records, and a missing row gives the empty answer', () => {
  expect(resources.getHeroModelRes(7)).toMatchObject({ texUrl: 'assets/model/hero/70_tex.png', bonesName: '7' });
  expect(resources.getHeroModelRes(7, 5, 1)?.bonesName).toBe('71');
  expect(resources.getHeroRect(7, 5, 0)).toEqual({ orgX: -45, orgY: -170, width: 90, height: 170 });
  // The fraction is cut off, not rounded: "30;200.9" gives 200 ms.
  expect(resources.getModelFightShowInfo(7, 5, EFightShowType.die)).toEqual({ pixel: 30, time: 200 });
  expect(resources.getHeroFreeEftIds(7, 5, 1)).toEqual(['5', '6']);
  expect(resources.getModelFightShowInfo(7, 5, EFightShowType.fly)).toBeUndefined();
  expect(resources.getHeroRect(8, 5, 0).width).toBe(0);
  expect(resources.getHeroCountry(8)).toBe(ECountryType.wei);
  expect(resources.getAnimation(2)).toBeUndefined();
});

test('a hero figure calls back once, and an unknown hero leaves the node as it was', async () => {
  const path = 'assets/model/hero/70';
  net.add({ [`${path}_ske.json`]: skeletonFile(), [`${path}_tex.json`]: atlas, [`${path}_tex.png`]: 'pixels' });
  const loaded = vi.fn();
  const node = resources.getHBonesAni(undefined, 7, 5, 0, 1, loaded, 1.5)!;
  await loadAll();
  expect(loaded).toHaveBeenCalledExactlyOnceWith(node);
  // Hero 8 has no row, so the call returns before it touches the node. Otherwise the default scale
  // of 1 would replace 1.5.
  expect(resources.getHBonesAni(node, 8)).toBeUndefined();
  expect([node.isFinishLoaded, node.scaleX]).toEqual([true, 1.5]);
  node.destroy();
});

test('effects are preloaded, placed, and follow the fight speed only in a fight', async () => {
  net.add({ 'assets/effect/ui/1.json': clipFile, 'assets/effect/ui/1.png': 'pixels' });
  // The answer is determined before the preload starts, so it is false although this very call
  // begins the load.
  expect(resources.isEffectExist(5, true)).toBe(false);
  await loadAll();
  expect(resources.isEffectExist(5)).toBe(true);
  const placed = resources.getHeroFreeEffect('5')!;
  const inFight = resources.getAnimation(1, Item.roundFightEft)!;
  // With its files loaded, the clip is attached before `getHeroFreeEffect` returns, so there is
  // nothing to wait for.
  const clip = placed.children[0];
  expect([placed.rotation, placed.isUpChild, clip]).toMatchObject([
    30,
    false,
    { x: 4, y: 8, scaleX: -1, visible: true },
  ]);
  // Only the item type of the fight replay applies `globalSpeed`: 10 * 1.2 = 12 frames per second.
  expect([placed.getFrameRate(), inFight.getFrameRate()]).toEqual([10, 12]);
  // Id 1 is skipped because the node already has that file, and id 0 because it isn't above 0.
  // Both must keep the same clip object.
  for (const id of [1, 0]) resources.changeAni(placed, id);
  expect(placed.children[0]).toBe(clip);
  placed.destroy();
  inFight.destroy();
});
