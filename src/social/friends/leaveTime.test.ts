/*
 * Checks the offline text around its limits: exactly 3600 seconds still counts as minutes.
 */
import { expect, test } from 'vitest';
import { leaveText } from './leaveTime';

test.each([
  [0, '0分钟'],
  [30, '1分钟'],
  [3600, '60分钟'],
  [5400, '1小时'],
  [47 * 3600, '1天'],
  [80 * 3600, '3天以上'],
])('%i seconds away', (seconds, text) => expect(leaveText(seconds)).toBe(`离线${text}`));
