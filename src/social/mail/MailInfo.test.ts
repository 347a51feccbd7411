/*
 * Checks how `paraseInfo` turns a server's mail into markup and attachments. The content goes
 * through the real markup parser, so the tests judge the resulting texts and links and not the
 * string between.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { parseMarkup } from '#engine';
import type { RecvRecord } from '#net/protocol';
import { paraseInfo } from './MailInfo';

/**
 * Holds just the two lists that `paraseInfo` maps and spreads, which would throw if undefined.
 */
const BLANK = { assets: [], items: [] } as unknown as RecvRecord<16000>['mails'][number];

// Each case has the content, the expected text and the link's address, or undefined if no link may
// appear. In the second, the quotes stay within the address and start no new attribute.
test.each([
  ['甲{link_1,https://a.example/?b=1&c,官网}乙,丙', '甲官网乙,丙', 'https://a.example/?b=1&c'],
  ["{link_1,http://a.example/'size='90,官网}", '官网', "http://a.example/'size='90"],
  ['{link_1,javascript:alert(1),陷阱}', '陷阱', undefined],
  [
    "{other,1}<a href='event:link_1,http://a.example'>甲</a>",
    "other<a href='event:link_1,http://a.example'>甲</a>",
    undefined,
  ],
])('the mail %s', (content, text, address) => {
  const runs = parseMarkup(paraseInfo({ ...BLANK, content }).content);
  expect(runs.map((run) => run.text).join('')).toBe(`      ${text}`);
  expect(runs.flatMap(({ style }) => (style?.href ? style : []))).toEqual(
    address ? [{ href: `event:link_1,${address}`, underline: true }] : [],
  );
});

test('a mail shows both its money and its items', () => {
  const items = [{ base_id: Item.heroOrder, quantity: 1, bind: 1, exattr: [] }];
  const { attachments } = paraseInfo({ ...BLANK, content: '', assets: [{ type: 2, val: 50 }], items });
  expect(attachments.map(({ base_id, quantity }) => [base_id, quantity])).toEqual([
    [2, 50],
    [Item.heroOrder, 1],
  ]);
});
