/*
 * Checks the player's card, the renaming window and the sound settings, each with a client and
 * server of its own, so the tests do not depend on each other.
 */
import { expect, test } from 'vitest';
import { traits } from '#test/support/looks';
import { pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('主公信息: each button opens its own page of the looks', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // Each button is paired with a text that belongs to its page, which shows that the window opened
  // on the right tab.
  for (const [button, mark] of [
    ['changeFigureBtn', '解锁条件'],
    ['changeTitleBtn', '主公达到20级'],
  ] as const) {
    // The card is shown again for each button, since the previous round left the looks open.
    await client.show('settingUi');
    expect(client.texts('settingUi', 'guildTxt')).toEqual(['汉室中兴']);
    await client.tap('settingUi', button);
    expect(client.texts('changeLookUi'), button).toContain(mark);
  }
});

test('更改名字: the first time is free', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.show('changNameUi');
  expect(client.texts('changNameUi', 'costTxt')).toEqual(['首次更改免费哦~']);
  expect(pictures('changNameUi', 'costImg')).toEqual([]);
});

test('系统设置: the music stays off, and the sounds on', async () => {
  const SOUND = 'systemSettingUi';
  const client = new TestClient(new TestServer().enter());
  await client.show(SOUND);
  await client.tap(SOUND, 'musicBox');
  // Showing the window anew before reading the boxes proves that the choice was kept, not just
  // drawn. The untouched sound box is the control.
  await client.show(SOUND);
  expect(['musicBox', 'soundBox'].flatMap((box) => traits(SOUND, box, 'selected'))).toEqual([false, true]);
});
