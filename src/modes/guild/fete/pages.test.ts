/*
 * Checks the rite cards before and after a rite, first with a record changed for the client alone
 * and then with a real tap.
 */
import { expect, test } from 'vitest';
import { DONE } from '#server/core';
import { pictureOf, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';

test('军团祭祀: of the three rites the one that was held is marked, and none can be held after it', async () => {
  const view = 'gdFeteUi';
  const client = await TestClient.veteranAt(view);
  const rites = [1, 2, 3].map((at) => `feteGroup${at}`);
  const price = () => rites.flatMap((rite) => client.texts(view, `${rite}_cost`));
  expect(price()).toEqual(['2.0万', '100', '300']);
  const gains = rites.map((rite) => client.texts(view, `${rite}_gains`).join());
  expect(gains).toEqual(['100,50', '250,100', '800,200']);
  expect(rites.map((rite) => client.texts(view, `${rite}_nameLab`)[0])).toEqual(['焚香', '献酒', '太牢']);
  expect(rites.map((rite) => pictureOf(view, `${rite}_icon`))).toEqual([1, 2, 3].map((type) => `jt_icon_jisi${type}`));
  await client.hearChanged(18035, { fate_type: 2, fate_num: 2000 });
  expect(client.texts(view, 'progressLab')).toEqual(['今日献祭进度：2000']);
  // A held rite removes the price from all three cards, not just from its own.
  expect(price()).toEqual([]);
  expect(shown(view, ...rites.map((rite) => `${rite}_yiwancheng`))).toEqual(['feteGroup2_yiwancheng']);
  // The middle text is empty because the card of the held rite hides its button.
  expect(rites.map((rite) => client.texts(view, `${rite}_expend`).join())).toEqual(['不可祭祀', '', '不可祭祀']);
  // After a chest is claimed, the client asks for the state again.
  await client.hear(18037, DONE);
  // The server itself never saw a rite, so its fresh answer brings the three prices back.
  expect(price()).toHaveLength(3);
  // This time the rite is really held on the server, and its answer marks the card.
  await client.tap(view, 'feteGroup2_expend');
  expect(shown(view, ...rites.map((rite) => `${rite}_yiwancheng`))).toEqual(['feteGroup2_yiwancheng']);
});
