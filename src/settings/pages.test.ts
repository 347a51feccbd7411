import { expect, test } from 'vitest';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('主公信息: each button opens its own page of the looks', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  for (const [button, mark] of [
    ['changeFigureBtn', '解锁条件'],
    ['changeTitleBtn', '主公达到20级'],
  ] as const) {
    await client.show('settingUi');
    expect(client.texts('guildTxt', 'settingUi')).toEqual(['汉室中兴']);
    await client.tap(button, 'settingUi');
    expect(client.texts('', 'changeLookUi'), button).toContain(mark);
  }
});
