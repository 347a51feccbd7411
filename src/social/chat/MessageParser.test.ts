/*
 * Checks what chat text looks like once it is drawn. `read` passes a text through the message
 * parser and then through the engine's markup parser, and the tests compare the resulting runs,
 * not the markup between the two steps. A text without an author counts as a player's, so the
 * strict rules apply unless a test passes 'server'. The item names come from the built tables,
 * which must be in place before the first test.
 */
import process from 'node:process';
import fc from 'fast-check';
import { beforeAll, expect, test } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { parseMarkup } from '#engine';
import { countFaces } from './chatRules';
import { type Author, MessageParser } from './MessageParser';
import { token } from './tokens';

beforeAll(useBuiltTables);

function read(text: string, author?: Author) {
  const runs = parseMarkup(MessageParser.OneMethod(text, author).showString);
  return { text: runs.map((run) => run.text).join(''), links: runs.flatMap((run) => run.style?.href ?? []), runs };
}

// `item_show` and `equip_show` pass on two fields, so `local,1,9` is dropped from the link. The
// other item tags pass on five: `jade_show` with two fields gets three empty ones, hence the
// commas at its end.
test.each([
  ['甲,乙 {} 丙', '甲,乙 {} 丙', undefined],
  ['前,{word}中{other,1,2},后', '前,word中other,后', undefined],
  ['看{item_show,7,27000010}', '看[吉庆红包]', 'item_show,7,27000010'],
  ['{equip_show,7,27000010,local,1,9}', '[吉庆红包]', 'equip_show,7,27000010'],
  ['{jade_show,7,27000010}', '[吉庆红包]', 'jade_show,7,27000010,,,'],
  ['{magical_show,7,27000010,local,1,9}', '[吉庆红包]', 'magical_show,7,27000010,local,1,9'],
  ['{seal_show,7,27000010,local,1,9}', '[吉庆红包]', 'seal_show,7,27000010,local,1,9'],
  ['{item_show,7,999}', '[未知物品]', undefined],
  ['{hero_share,5,关羽,local,1}', '大家看看我这个[关羽]如何？点击英雄名查看', 'hero_share,5,local,1'],
  ['{qiecuo_share,31,甲,乙}', '实时切磋录像分享[甲 VS 乙]点击可观看', 'qiecuo_share,31'],
  ['{video,,31,甲,乙}', '录像分享[甲 VS 乙]点击可观看', 'video,31'],
  ['{share_singcamp_wu,甲,12,31}', '四国之路通关录像分享[甲 VS 东吴之路12层]点击可观看', 'share_running,31'],
])('a player writes %s', (source, text, link) => {
  expect(read(source)).toMatchObject({ text, links: link ? [`event:${link}`] : [] });
});

test.each([
  '<font color=#ff0000 size=90>大</font>',
  "<a href='javascript:alert(1)'>点我</a>",
  '{open_1,3,充值,#ff0000}',
  '{str_1,系统公告,#ff0000}',
  "{qiecuo_share,1'><b>,甲,乙}",
  "{hero_share,1,甲,x' size='90,1}",
])('%s from a player stays as it was typed', (source) => {
  // A single run with an empty style proves that no part of the text took effect as markup, and
  // that escaping leaves no trace in what is shown.
  expect(read(source).runs).toEqual([{ text: source, style: {} }]);
});

test('a notice keeps its own markup, and no name can add to it', () => {
  // The name tries to open a tag, to end its own token and to start another. `<b>` survives as
  // mere text, while the braces and commas are gone.
  const name = '<b>甲},{open_1,3';
  const { text, links, runs } = read(`<u>恭喜</u>${token.role(name)}得${token.item(2, 5)}${token.open(10)}`, 'server');
  expect(text).toBe('恭喜<b>甲open_13得元宝x5[我要招募]');
  expect(links).toEqual(['event:open_1,10']);
  expect(runs[0]?.style).toEqual({ underline: true });
  expect(read(token.joinGuild(7), 'server').links).toEqual(['event:handle_1,1,7']);
  expect(read('{str_1,甲,red size=90}', 'server').runs).toEqual([{ text: '甲', style: {} }]);
});

test('the yellow name of a golden item has an outline, so that it can be read on parchment', () => {
  const strokes = [9060010, 9050010].map((id) => read(`{item_show,7,${id}}`).runs[0]?.style?.stroke ?? 0);
  expect(strokes).toEqual([expect.any(Number), 0]);
  expect(strokes[0]).toBeGreaterThan(0);
});

test('a long text of open braces and face codes is read in no time', () => {
  // This measures the CPU time of this process, in microseconds, so waiting for other programs
  // does not count. Both pieces share the limit.
  const start = process.cpuUsage();
  for (const piece of ['{', '[#']) {
    read(piece.repeat(30_000));
    countFaces(piece.repeat(30_000));
  }
  expect(process.cpuUsage(start).user / 1000, 'milliseconds').toBeLessThan(1500);
});

test('whatever a player writes gives only colours and the links of shares', () => {
  // `constructor` would be found on a plain object used as a lookup table, though nobody defined
  // it as a tag.
  const tags = ['video', 'item_show', 'seal_show', 'hero_share', 'open_1', 'handle_1', 'constructor', '2', '#ff0000'];
  const piece = fc.oneof(fc.constantFrom('{', '}', ',', '<', '>', "'", '<a href=x>', '\n', ...tags), fc.string());
  fc.assert(
    fc.property(fc.array(piece, { maxLength: 30 }), (pieces) => {
      for (const { style: { color: _, href, ...others } = {} } of read(pieces.join('')).runs) {
        expect(others).toEqual({});
        if (href) expect(href).toMatch(/^event:(video|item_show|seal_show|hero_share),[\w.,-]+$/);
      }
    }),
    { numRuns: 2000 },
  );
});
