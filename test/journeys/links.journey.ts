import { Item } from '#content/items/items.data';
import type { Place } from '#framework/Place';
import type { ViewId } from '#framework/view/ViewConst';
import { expect, type Player, test } from '#test/support/journey';

const links = (player: Player) => player.script<typeof import('./links.page')>('links');

const BENEATH: ViewId[] = ['cityMainUi', 'mainUpUi', 'achieveActTipsUi'];

/** Checks that something has opened and that no tip has appeared, except for rewards. */
async function expectArrival(player: Player, name: string | number): Promise<void> {
  const hasOpened = (await player.views()).some((view) => !BENEATH.includes(view));
  const tips = await player.texts('stage', 'floatTips');
  const complaints = tips.filter((tip) => !/x\d+$/.test(tip));
  expect({ name, hasOpened, complaints }).toEqual({ name, hasOpened: true, complaints: [] });
}

/** Checks that the link also works while the page to which it leads is open beneath another screen. */
async function expectReturn(player: Player, place: Place): Promise<void> {
  await links(player).goOn('ranks');
  await links(player).goOn(place);
  const views = await player.views();
  expect({ place, inFront: views.slice(views.indexOf('rankUi') + 1) }).not.toEqual({ place, inFront: ['mainUpUi'] });
}

test('a get-way names the level that it needs, and at that level leads somewhere', async ({ player }) => {
  await player.enter();
  let shut = await links(player).refusals();
  for (let level = 1; shut.some((place) => place.level > level); ) {
    level = Math.min(...shut.flatMap((place) => (place.level > level ? place.level : [])));
    await player.command(`设等级 ${level}`);
    const still = await links(player).refusals();
    for (const { place } of shut.filter((before) => !still.some((now) => now.place === before.place))) {
      await links(player).follow(place);
      await expectArrival(player, place);
      await expectReturn(player, place);
    }
    shut = still;
  }
  // The places that are still closed need a guild, a certain day or an activity.
  expect(shut.length).toBeLessThan(6);
});

test('each activity that gives an item has a page to which the get-way leads', async ({ player }) => {
  await player.enter({ commands: ['设等级 160', '开启回归活动'] });
  for (const { activity_id, unique_id } of await links(player).itemEvents()) {
    if (unique_id) await player.command(`开启活动 ${unique_id}`);
    await links(player).visit(activity_id);
    await expectArrival(player, activity_id);
  }
});

test('an item leads to the timed activity whose present run gives it', async ({ player }) => {
  await player.enter({ commands: ['设等级 130'] });
  const ticket = Item.rollCallOrder;
  await links(player).seek(ticket);
  await player.sees('desenoActivityUi', '累计充值：0天');
  await player.logInAgain(28 * 86_400_000);
  await links(player).seek(ticket);
  await player.sees('desenoActivityUi', '每周限购2个（0/2）');
});
