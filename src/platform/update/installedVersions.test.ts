/*
 * Checks what the device remembers about versions and unpacked patches in two awkward cases: a new
 * package after an unfinished update, and a storage that refuses a write.
 */
import { expect, test, vi } from 'vitest';
import { installed } from './installedVersions';

test('a newer package takes along no mark of an update that broke off', () => {
  installed.resetTo({ version: '1.00.80', tasteVersion: '1.00.80', baseVersion: '1.00.80' });
  installed.markUnpacked('normal', '1.00.82');
  installed.markUnpacked('taste', '1.00.83');
  installed.resetTo({ version: '1.00.81', tasteVersion: '1.00.81', baseVersion: '1.00.81' });
  // One surviving mark would make this true, and planPatches would then skip a patch whose files
  // are gone.
  expect(installed.isUnpacked('normal', '1.00.82') || installed.isUnpacked('taste', '1.00.83')).toBe(false);
  expect([installed.version('normal'), installed.version('base')]).toEqual(['1.00.81', '1.00.81']);
});

test('a version that did not fit into the full storage gives way to the next', () => {
  const saved = new Map<string, string>();
  const setItem = vi.fn((key: string, value: string) => saved.set(key, value));
  // Only the first write throws, so 1.00.82 is refused and 1.00.83 is saved. An error that escaped
  // from setVersion would fail the test.
  setItem.mockImplementationOnce(() => {
    throw new Error('full');
  });
  vi.stubGlobal('localStorage', { setItem, getItem: (key: string) => saved.get(key) });
  for (const version of ['1.00.82', '1.00.83']) installed.setVersion('normal', version);
  expect(installed.version('normal')).toBe('1.00.83');
});
