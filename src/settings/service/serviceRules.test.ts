/*
 * Pins down the text rules behind the customer-service window and player reports: which contact
 * lines appear, what a copy button takes from a line and how ticked messages become evidence.
 */
import { expect, test } from 'vitest';
import { contactLines, evidenceOf, type ServiceTab, valueOfLine } from './serviceRules';

const serviceConfig = { desc1: '戏班', desc2: '客服群：1', desc3: '电话：2' };
const tab: ServiceTab = {
  serviceConfig,
  type: 1,
  channel: 'qr12',
  guid: 'g',
  zone_name: '',
  name: '',
  accountId: '',
  role_id: 1,
};

// A row overrides part of `tab`. In the last one desc2 is empty, so the account passed as 'kf'
// fills the first line, while an empty desc3 stays empty.
test.each<[Partial<ServiceTab>, boolean, string[]]>([
  [{}, true, ['公众号：戏班', '客服群：1', '电话：2']],
  [{}, false, ['', '', '']],
  [{ serviceConfig: null }, true, ['', '', '']],
  [{ channel: 'qr200260055' }, true, ['公众号：戏班', 'Guid：g', '电话：2']],
  [{ serviceConfig: { ...serviceConfig, desc2: '', desc3: '' } }, true, ['公众号：戏班', '客服官方微信号：kf', '']],
])('the contact lines of %j, all shown: %s', (changes, isAllKf, lines) => {
  expect(Object.values(contactLines({ ...tab, ...changes }, isAllKf, 'kf'))).toEqual(lines);
});

test("a line's value lies between its first two colons", () => {
  expect(['群：12：夜间', '没有冒号'].map(valueOfLine)).toEqual(['12', '']);
});

// The set is built as 2, 0, yet the text follows the list's indexes. The unticked message 1 leaves
// nothing behind, not even a blank line.
test('evidence is in the order of the list, whatever the order of ticking', () => {
  const lines = [1, 1, 16].map((channel, index) => ({ channel, content: `话${index}` }));
  expect(evidenceOf('曹', lines, new Set([2, 0]))).toBe('[世界]曹：话0\n[聊天]曹：话2\n');
});
