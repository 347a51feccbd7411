import { expect, test } from 'vitest';
import { sheetOf } from '#server/settings/survey';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { SurveyCtrl } from './SurveyCtrl';

test('the questionnaire hands in what was chosen', async () => {
  const VIEW = 'surveyUi';
  const server = new TestServer();
  const player = server.enter();
  const client = new TestClient(player);
  await client.show(VIEW);
  await client.tap('startBtn', VIEW);
  for (const choice of [[1, 2], [3, 2, 1, 2], [], []]) {
    for (const option of choice) await client.tap(`options_item${option}`, VIEW);
    await client.tap('nextBtn', VIEW);
  }
  expect(player.act(sheetOf).answers).toEqual(['2', '1,3', '', '']);
  new TestClient(server.enter());
  expect(SurveyCtrl.gInst().openStatus).toBe(true);
});
