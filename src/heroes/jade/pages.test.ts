/*
 * Plays one long session with a hero's jades against a test server, from wearing them through
 * ascending, the confirmations and choosing material to the red dots. The steps share one client
 * and build on each other: items gained, jades worn and levels set earlier decide what later steps
 * expect, so their order matters. What the windows show is read back as texts, icons and red dots.
 */
import { expect, test } from 'vitest';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { numbers } from '#framework/util/numbers';
import { PropsCtrl } from '#items/PropsCtrl';
import { heroNamed, openHero } from '#test/support/heroes';
import { inRed, looks } from '#test/support/looks';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import { withExattr } from '../equipment/pieces';
import { HeroCtrl } from '../roster/HeroCtrl';

const MAIN = 'heroMainUi';

test('玉石, 玉石培养: a jade has the pages of its colour and kind', async () => {
  const VIEW = 'hYsQhUi';
  const client = new TestClient(new TestServer().enter(), '设等级 160', '激活武将 205010 1 6');
  // Three jades of kind 1 are needed: one is worn, the first ascent uses up one, and one is left
  // as the cost of the next. Kinds 2 and 5 have no spare.
  client.command(`获得物品 ${jadeId(1, 5)} 3`, `获得物品 ${jadeId(2, 5)}`, `获得物品 ${jadeId(5, 5)}`);
  client.command(...[1, 2].map((kind) => `获得物品 ${jadeFeedId(kind)} 30`));
  await openHero(client, '关羽', 'ysui', 'wearBtn');
  // The first two jades have a red dot because there is material for them, although nothing in the bag is better.
  expect(heroNamed('关羽').ysList.map(({ pos }) => count(MAIN, `item${pos}_red`))).toEqual([1, 1, 0]);
  expect(icons(MAIN, 'itemGp')).toEqual([1, 2, 5].map((kind) => `item/${jadeId(kind, 5)}`));
  expect(await client.ways(MAIN, 'item1_itemGp')).toEqual(['ysTips']);
  await client.tap(MAIN, 'infoBtn');
  expect(icons('heroSilkInfoUi', 'list')).toEqual(icons(MAIN, 'itemGp'));
  backTo(MAIN);
  // `pos` is an index into `ysList`, not a slot number; the slot is looked up from it. All views
  // are closed first, so each call opens the window anew for that jade.
  const cultivate = async (pos: number) => {
    ViewMgr.gInst().closeAllView();
    await openHero(client, '关羽', 'ysui', `item${heroNamed('关羽').ysList[pos]!.pos}_itemGp`, 'growBtn');
    ViewMgr.gInst().closeView(MAIN);
    return client.texts(VIEW, 'tabList');
  };
  // The jade of kind 5 isn't an attribute jade, so only strengthening is offered, and there is no
  // material of its kind yet.
  expect([await cultivate(2), client.redTabs(VIEW)]).toEqual([['强化'], []]);
  expect(client.texts(VIEW)).toContain('背包中没有同类玉石或玉髓');
  // A red attribute jade can also ascend, but without a second jade of kind 2 to pay with, only
  // strengthening has a red dot.
  expect([await cultivate(1), client.redTabs(VIEW)]).toEqual([['强化', '升阶'], ['强化']]);
  expect([await cultivate(0), client.redTabs(VIEW)]).toEqual(Array(2).fill(['强化', '升阶']));
  await client.tap(VIEW, { text: '升阶' });
  expect(['stand', 'nextStand', 'costName', 'costCount'].flatMap((part) => client.texts(VIEW, part))).toEqual([
    '生命灵玉',
    '一阶',
    '生命神玉',
    '生命灵玉',
    '2/1',
  ]);
  // The red jade becomes golden, and the cost is another red jade of the same kind.
  expect(['stand', 'nextStand', 'costItem'].flatMap((part) => icons(VIEW, part))).toEqual(
    [5, 6, 5].map((color) => `item/${jadeId(1, color)}`),
  );
  await client.tap(VIEW, 'ascendBtn');
  // Refining and reforging need a colour above red, so their tabs appear only now that the jade is
  // golden.
  expect(client.texts(VIEW, 'tabList')).toEqual(['强化', '升阶', '提炼', '洗炼']);
  expect(client.texts(VIEW, 'attrList_item2')).toEqual(['？？？', '？？%']);
  expect([client.texts(VIEW, 'costCount'), inRed(VIEW, 'costCount')]).toEqual([['1/1'], []]);
  // The game asks before something valuable is lost: a strengthened jade, or a lucky reforge.
  client.command('获得非绑元宝 100');
  const [spare] = PropsCtrl.gInst().findGoodsByBaseId(jadeId(1, 5));
  // At level 2 the only spare is no longer fresh, so `cliSjBtn` has to ask before using it up.
  assign(spare, withExattr(spare!, IEquipAttrType.ysLev, 2));
  const golden = heroNamed('关羽').ysList[0]!;
  const roll = golden.exattr.find(({ type }) => type === IEquipAttrType.ysAttr1)!.value;
  // Fills three slots of the last reforge's offer with one roll, because three equal attributes
  // are what `cliXlBtn` counts as lucky. The roll is one that the jade already has.
  const lucky = numbers(0, 2).reduce((jade, n) => withExattr(jade, IEquipAttrType.ysAttr1_t + n, roll), golden);
  assign(golden, lucky);
  // Both buttons ask only if the cost can be paid; otherwise they just show a message.
  for (const button of ['ascendBtn', 'reforgeBtn']) {
    expect(await client.ways(VIEW, 'helpBtn', button), button).toEqual(['stringTips', 'aletNormalUi']);
    await client.tap(VIEW, { text: '洗炼' });
  }
  // Once all chosen material has been taken back, the page looks as it did before.
  client.command(`获得物品 ${jadeFeedId(5)} 100`);
  await cultivate(0);
  const idle = looks(VIEW);
  await client.tap(VIEW, 'oneLevelBtn');
  // Five taps must undo everything that one tap on `oneLevelBtn` chose, or a count or a previewed
  // level would still differ from `idle`.
  for (const _ of numbers(1, 5)) await client.tap(VIEW, 'materials_item1_minusBtn');
  expect(looks(VIEW)).toEqual(idle);
  await cultivate(2);
  // At the highest level, no more material can be added.
  const units: string[][] = [];
  // The cap is 5, so the sixth tap must change nothing: the last two counts are both 75 of 100.
  for (const _ of numbers(1, 6)) {
    await client.tap(VIEW, 'oneLevelBtn');
    units.push(client.texts(VIEW, 'materials_countLabel'));
  }
  expect(units.slice(-2)).toEqual([['75/100'], ['75/100']]);
  await tapInVain(client, VIEW, 'feedBtn');
  // The jade is still at level 0 with 5 levels previewed, and the choice of 75 is kept. Chosen
  // material is spent only once the server has accepted the request.
  expect(client.texts(VIEW).slice(1, 6)).toEqual([
    '强化等级:  0+5',
    '等级已达上限',
    '(该玉石强化上限 5星)',
    '【5星】施放怒气技（治疗武将无效）：将所造成伤害的24%转为自身生命；生命+3000',
    '75/100',
  ]);
  expect(looks(VIEW, 'nextStars')).toHaveLength(5);
  expect(icons(VIEW, 'materials')).toEqual([`item/${jadeFeedId(5)}`]);
  // The game asks again before the next replacement, unless the player ticks the box.
  await client.show('hYsXlAlertUi');
  await client.tap('hYsXlAlertUi', 'okBtn');
  expect(HeroCtrl.gInst().jadeGrowth.IsYsXlTip).toBe(false);
  await openHero(client, '关羽', 'ysui', 'clearBtn');
  expect(heroNamed('关羽').ysList).toEqual([]);
  // There is no red dot for a golden jade that was never upgraded, since it would make the hero weaker.
  await client.tap(MAIN, 'wearBtn');
  const grown = heroNamed('关羽').ysList[1]!;
  // By colour alone `betterJade` would prefer the golden jade even to a red one at level 9, so
  // this case needs the worn jade to be well strengthened.
  assign(grown, withExattr(grown, IEquipAttrType.ysLev, 9));
  client.command(`获得物品 ${jadeId(2, 6)}`);
  // The absence of a red dot means something only after the window has had time to update.
  await client.wait(500);
  expect(shown(MAIN, 'wearRed')).toEqual([]);
});
