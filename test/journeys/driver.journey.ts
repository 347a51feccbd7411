import { expect, test } from '#test/support/journey';

test('each standing check fails when it should', async ({ player }) => {
  await player.open();
  await player.shows('loginUi');
  const page = player.script<typeof import('./driver.page')>('driver');
  await page.open();
  expect(await player.takeProblems()).toEqual([]);

  await expect(player.tap('systemExample', 'covered')).rejects.toThrow(/a press there lands on/);

  for (const text of ['等级undefined', '战力NaN', '还剩[0]次', '<font color=#fff>甲']) {
    await page.write(text);
    expect(await player.takeProblems()).toEqual([`A label shows "${text}"`]);
  }
  await page.write('');

  await page.throwInTimer();
  expect(await player.takeProblems()).toEqual([expect.stringMatching(/^A timer failed SyntaxError/)]);

  await page.leak();
  await page.close();
  const leaks = (await player.takeProblems()).map((problem) => /left (.*) behind/.exec(problem)?.[1]);
  expect(leaks.sort()).toEqual(
    expect.arrayContaining(['a listener (resize)', 'a timer', 'a tween', 'a use of an animation']),
  );
});
