/*
 * Fills a one-row list with a fight between a loser and a winner, then reads back the texts and
 * picture sources of both sides.
 */
import { expect, test } from 'vitest';
import { stage } from '#engine';
import { onReport } from '#engine/report';
import { List } from '#ui';
import { FightLogRow, type LoggedFight } from './FightLogRow';

test('each side of a logged fight has its own verdict, and its gain or loss', () => {
  // Ignore the reports of missing pictures: this test loads none.
  onReport(() => {});
  const list = stage.addChild(new List<LoggedFight, FightLogRow>(FightLogRow));
  const side = (name: string, won: boolean, change: number) => ({ player: { name }, won, change });
  list.items = [
    { time: '1天前', sides: [side('甲', false, -8), side('乙', true, 12)], action: { caption: '回放', run: () => {} } },
  ];
  // If the list made no row, this gives undefined and the comparison below fails.
  const shown = list.rowAt(0)?.parts.side.map(({ parts: { nameLab, resultImg, change } }) => {
    return [nameLab.text, resultImg.source, change.parts.changeLab.text, change.parts.arrowImg.source];
  });
  // The loss of 8 keeps its minus sign; the gain of 12 gets a plus.
  expect(shown).toEqual([
    ['甲', 'lt_icon_2bai', '-8', 'sys_icon_2shang'],
    ['乙', 'lt_icon_1sheng', '+12', 'sys_icon_1shang'],
  ]);
  list.removeFromParent();
});
