import { expect, test } from 'vitest';
import { installed } from './installedVersions';

test('a newer package takes along no mark of an update that broke off', () => {
  installed.resetTo({ version: '1.00.80', tasteVersion: '1.00.80', baseVersion: '1.00.80' });
  installed.markUnpacked('normal', '1.00.82');
  installed.markUnpacked('taste', '1.00.83');
  installed.resetTo({ version: '1.00.81', tasteVersion: '1.00.81', baseVersion: '1.00.81' });
  expect(installed.isUnpacked('normal', '1.00.82') || installed.isUnpacked('taste', '1.00.83')).toBe(false);
  expect([installed.version('normal'), installed.version('base')]).toEqual(['1.00.81', '1.00.81']);
});
