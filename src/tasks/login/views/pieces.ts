/*
 * Holds the picture paths, banner size and day grid that the login windows share.
 */
import { DayCell } from '#kit/claim/DayCell';
import { list } from '#ui';

export const loginPicture = (name: string) => `assets/ui/sevenLogin/${name}.webp`;

export const BANNER = { width: 592, height: 320 };

export const dayCells = () =>
  list('days', DayCell, { width: '100%', columns: 4, gap: 16, lineGap: 8, justify: 'center' });
