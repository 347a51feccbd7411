/*
 * Plays through the multi-team screen with a test client and server, and reads the outcome from
 * what is displayed. Both tests open the screen through the controller, then wait until the saved
 * teams have arrived, because the tabs ignore taps before that. The second test reopens the screen
 * after saving, to see what the server has kept.
 */
import { expect, test } from 'vitest';
import { type Point, stage } from '#engine';
import { find, pressPoint } from '#test/support/page/find';
import { count } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import type { Label } from '#ui';
import { TeamTypes } from '../EmbattleConst';
import { ComEmbattleCtrl } from './ComEmbattleCtrl';

test('布阵: the pennant of the team on the screen stands out', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95');
  ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.arenaDefence);
  await client.wait(1000);
  await client.tap('comEmbattleUi', 'team2');
  const pennants = ['team1_lb', 'team2_lb', 'team3_lb'].map((path) => {
    const { text, style } = find({ scope: 'comEmbattleUi', path }) as Label;
    return `${text} ${style}`;
  });
  // The first tab was selected on opening, so this also proves that switching teams resets the old
  // tab.
  expect(pennants).toEqual(['1队 newfontStyle85', '2队 outlinedGold', '3队 newfontStyle85']);
});

test('布阵: a team is saved as it stands on the screen', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95', '激活武将 305020');
  const view = 'comEmbattleUi';
  // Opening again discards the teams held by the controller and requests them anew, so the second
  // call cannot show unsaved changes.
  const openTeams = async () => {
    ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.league);
    await client.wait(1000);
    return [1, 5].map((pos) => client.texts(view, `field_item${pos}_heroNameLab`));
  };
  const before = await openTeams();
  const offered = async (realm: string) => {
    await client.tap(view, `realmTabs_${realm}`);
    return [...client.texts(view, 'itemGroup_nameLabel'), count(view, 'itemGroup_gouGroup')];
  };
  // The tick under `item0` belongs to 赵云, who already stands at position 1.
  expect([await offered('item3'), await offered('item0')]).toEqual([
    ['周瑜', 0],
    ['赵云', '周瑜', 1],
  ]);
  const [from, to] = [1, 5].map((pos) => pressPoint(find({ scope: view, path: `field_item${pos}` })!) as Point);
  const places = () => find({ scope: view, path: 'field_item1' })?.parent?.children.map(({ name }) => name);
  // Dragging moves the hero to the end of the child list to draw it on top. The order at rest is
  // kept here to check that letting go restores it.
  const atRest = places();
  stage.touch.begin(from!.x, from!.y);
  stage.touch.move(to!.x, to!.y);
  // The dragged hero is drawn in front of the others.
  expect(places()?.at(-1)).toBe('item1');
  stage.touch.end(to!.x, to!.y);
  expect(places()).toEqual(atRest);
  await tapInVain(client, view, 'saveBtn');
  expect(client.texts()).not.toContain('保存成功');
  await client.tap(view, 'saveBtn');
  expect(client.texts()).toContain('保存成功');
  expect([before, await openTeams()]).toEqual([
    [['赵云'], []],
    [[], ['赵云']],
  ]);
});
