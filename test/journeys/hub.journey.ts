import { test } from '#test/support/journey';
import { openBuilding, openSideButton, selectTab } from '#test/support/routes';

test('the bars', async ({ player }) => {
  await player.enter({ commands: ['设等级 10'] });
  await selectTab(player, 'lilian');
  await player.sees('stage', '15级解锁');
  await openBuilding(player, 'adventure');
  await openSideButton(player, 'rank');
});
