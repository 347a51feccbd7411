/*
 * Drives Http with fake files and a clock moved by hand, to check retries, the time limit and the
 * choice of callback. Both callbacks write to one list, which is emptied after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { clock } from '#engine';
import { FakeFiles } from '#test/support/FakeFiles';
import { Http } from './Http';
import { EHPostType } from './HttpConst';

const net = new FakeFiles();
const answers: (string | undefined)[] = [];
const success = (text?: string) => answers.push(text);
const failure = () => answers.push('failed');

afterEach(() => {
  answers.length = 0;
  // An attempt cancels its timer however it ends, so none may remain.
  expect(clock.owners().timers).toEqual([]);
});

// An empty text is an answer: it ends the retries and arrives as undefined. Missing content uses
// up all three attempts before the failure callback runs once.
test.each([
  ['a text', 'list', 'servers', ['servers'], 1],
  ['an empty text', 'list', '', [undefined], 1],
  ['errors only', 'list', undefined, ['failed'], 3],
  ['no address', '', 'servers', [], 0],
])('a GET that meets %s', async (_case, url, content, expected, attempts) => {
  net.add({ list: content });
  Http.gInst().httpGet(url, 3, success, failure);
  await net.answerAll();
  expect([answers, net.asked.length]).toEqual([expected, attempts]);
});

test('an attempt fails after 30 s without an answer, and its retry is the same request', async () => {
  net.add({ report: 'ok' });
  Http.gInst().httpPost('report', 3, EHPostType.text, '{"step":1}', success, failure);
  // One millisecond short of the limit, the first request must still be the only one.
  clock.step(29_999);
  await net.answer('nothing');
  expect(net.asked).toHaveLength(1);
  clock.step(1);
  await net.answer('nothing');
  expect(net.open.map(({ options }) => options)).toMatchObject([
    { method: 'POST', body: '{"step":1}', headers: { 'Cache-Control': 'no-cache', 'Content-Type': 'text/plain' } },
  ]);
  await net.answerAll();
  expect([answers, net.asked.length]).toEqual([['ok'], 2]);
});

test('a callback that throws is reported without the query, and is no failed attempt', async () => {
  net.add({ 'check?token=secret': '<html>' });
  // The parse error is thrown after the attempts are over, so it causes neither a retry nor a call
  // of the failure callback.
  Http.gInst().httpGet('check?token=secret', 3, (text) => JSON.parse(text!), failure);
  await net.answerAll();
  expect([net.takeReports(), answers]).toEqual([['The receiver of check failed'], []]);
});
