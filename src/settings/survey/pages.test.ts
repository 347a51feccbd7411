/*
 * Drives the questionnaire window through a test client and server. Both tests open the window,
 * tap start and go through four questions with the same next button. One checks the answers the
 * server holds, the other mainly the texts on the screen.
 */
import { expect, test } from 'vitest';
import { sheetOf } from '#server/settings/survey';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { SurveyCtrl } from './SurveyCtrl';

const SURVEY = 'surveyUi';

test('问卷调查: it hands in what was chosen', async () => {
  const server = new TestServer();
  const player = server.enter();
  const client = new TestClient(player);
  await client.show(SURVEY);
  await client.tap(SURVEY, 'startBtn');
  // One list of taps per question. In the first, 2 replaces 1. In the second, the repeated 2 is
  // unticked again, and the remaining 3 and 1 are sent in option order as '1,3'.
  for (const choice of [[1, 2], [3, 2, 1, 2], [], []]) {
    for (const option of choice) await client.tap(SURVEY, `options_item${option}`);
    await client.tap(SURVEY, 'nextBtn');
  }
  expect(player.act(sheetOf).answers).toEqual(['2', '1,3', '', '']);
  new TestClient(server.enter());
  expect(SurveyCtrl.gInst().openStatus).toBe(true);
});

test('问卷调查: each question says how it is answered', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player);
  await client.show(SURVEY);
  expect(client.texts(SURVEY)).toEqual([
    '戏班问卷',
    '戏演得好不好，全凭主公一句话。答完这几问，戏班备有薄礼相谢。',
    '200',
    '2.0万',
    '开始答题',
    '问卷调查',
  ]);
  await client.tap(SURVEY, 'startBtn');
  for (const [hint, button, question] of [
    ['第1/4题 · 单选', '下一题', '主公最心仪哪一方势力？'],
    ['第2/4题 · 多选，最多三项', '下一题', '主公最爱戏里的哪几样？'],
    ['第3/4题 · 单选 · 可跳过', '下一题'],
    ['第4/4题 · 填写 · 可跳过', '提交'],
  ] as const) {
    expect([client.texts(SURVEY, 'hintTxt'), client.texts(SURVEY, 'nextBtn')]).toEqual([[hint], [button]]);
    // Rows without a question text get no option tap, so the third is skipped and the fourth is
    // answered by typing.
    if (question) expect(client.texts(SURVEY, 'questionTxt')).toEqual([question]);
    if (question) await client.tap(SURVEY, 'options_item1');
    if (hint.includes('填写')) client.type('stage', 'answerInput', '好戏');
    await client.tap(SURVEY, 'nextBtn');
  }
  expect(player.act(sheetOf).answers.at(-1)).toBe('好戏');
});
