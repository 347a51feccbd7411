/*
 * Checks the walk back through the patch chain, the texts for broken chains, and the rounding and
 * unit of sizes.
 */
import { describe, expect, test } from 'vitest';
import { type PatchChain, planPatches, sizeText } from './patchRules';

const link = (prevVerCode?: string) => ({ patchSize: 100, patchTime: 't', fileCount: 2, prevVerCode });
const chain: PatchChain = {
  '1.00.83': { ...link('1.00.82'), sha256: 'abc' },
  '1.00.82': link('1.00.81'),
  '1.00.81': link('1.00.80'),
};

describe('planPatches', () => {
  test('lists what is not unpacked yet, oldest first, with its digest', () => {
    // The walk goes from 1.00.83 back to 1.00.80. It passes through 1.00.82 without listing it, so
    // two patches of 100 bytes and 2 files remain.
    expect(planPatches(chain, '1.00.80', '1.00.83', (version) => version === '1.00.82')).toEqual({
      patches: [
        { version: '1.00.81', size: 100, time: 't' },
        { version: '1.00.83', size: 100, time: 't', sha256: 'abc' },
      ],
      bytes: 200,
      files: 4,
    });
  });

  test.each([
    ['a gap', undefined, '更新包前置搜索信息缺失!'],
    ['a loose end', link(), '更新包后置搜索信息缺失!'],
    ['a loop', link('1.00.83'), '更新包信息解析失败!'],
  ])('refuses a chain with %s', (_, entry, text) => {
    // Only the oldest link is replaced, so the walk passes two good links before it meets the
    // fault.
    expect(planPatches({ ...chain, '1.00.81': entry }, '1.00.80', '1.00.83', () => false)).toBe(text);
  });
});

// 1025 bytes are just over 1K and round up to 1.01K. A total of 1024K reaches the limit of 1000
// and switches to M.
test.each([
  [512_000, 512_000, '500K'],
  [1_048_576, 1_048_576, '1M'],
  [1025, 2000, '1.01K'],
  [1025, 1_048_576, '0.01M'],
])('%i of %i bytes read %s', (bytes, total, text) => expect(sizeText(bytes, total)).toBe(text));
