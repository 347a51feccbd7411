/*
 * Checks both ways in which a failed font is fetched again: by the next `loadFonts` call and by
 * the timer. Fake files play the server, and a file that hasn't been added fails to load. The
 * steps build on each other, since `loadTheme` keeps its theme and fonts in module variables.
 */
import { expect, test, vi } from 'vitest';
import { clock, defaultTextFormat, RETRY_MS } from '#engine';
import { inOneFace } from '#engine/text/faceGaps';
import { FakeFiles } from '#test/support/FakeFiles';
import { loadFonts, loadTheme } from './loadTheme';
import { textStyles } from './textStyles';
import type { ThemeFile } from './themeFile';

const net = new FakeFiles();

test('a font that could not be fetched is fetched again when it is next needed, or by itself', async () => {
  const faces = new Set<unknown>();
  vi.stubGlobal('document', { fonts: faces });
  vi.stubGlobal(
    'FontFace',
    class {
      load = async () => this;
    },
  );
  const fonts: ThemeFile['fonts'] = {
    start: [],
    game: [{ family: 'LanternSans', url: 'game.woff2' }],
    later: [{ family: 'LanternBrush', url: 'later.woff2', characters: '灯' }],
    titles: [],
    names: [],
    full: [],
  };
  net.add({ 'resource/default.thm.json': { fonts, brushLacks: '' } });
  // Loading and answering run side by side, because `loadTheme` can't finish before its request is
  // answered.
  await Promise.all([loadTheme(), net.answerAll()]);

  await Promise.all([loadFonts('game'), net.answerAll()]);
  expect(net.takeReports()).toEqual(['Could not load the font resource/game.woff2']);
  net.add({ 'resource/game.woff2': 'glyphs' });
  // The failure removed the font from the map, so the first round asks again; the second gets the
  // stored promise. That makes two requests in all, counting the failed one.
  for (const _ of ['retry', 'cached']) await Promise.all([loadFonts('game'), net.answerAll()]);
  expect(faces.size).toBe(1);
  expect(net.asked.filter((address) => address.endsWith('game.woff2'))).toHaveLength(2);

  const title = { ...defaultTextFormat, fontFamily: textStyles.title.fontFamily! };
  // `inOneFace` hands back the same format object when the title can keep its brush font, so a
  // different object means the plain one.
  const isPlain = () => inOneFace(title, [{ text: '灯' }]) !== title;
  await Promise.all([loadFonts('later'), net.answerAll()]);
  expect(isPlain()).toBe(true);
  expect(net.takeReports()).toEqual(['Could not load the font resource/later.woff2']);
  net.add({ 'resource/later.woff2': 'glyphs' });
  // No `loadFonts` call here: only the timer can bring the second font.
  clock.step(RETRY_MS);
  await net.answerAll();
  expect([faces.size, isPlain()]).toEqual([2, false]);
});
