/** Chests come in three grades, from 0. Each has two pictures, and an effect in which it asks to be opened. */
export const CHEST_GRADES = [0, 1, 2];

export const chestPicture = (grade: number, isOpen: boolean) =>
  `assets/ui/kit/sys_icon_qdbx${2 * grade + (isOpen ? 2 : 1)}.webp`;

export const chestEffect = (grade: number) => 1000007 + grade;

/** Round a day's cell: the prize worth waiting for, and the one that can be claimed. */
export const DayEffect = { sparkle: 1000290, claimable: 1000291 } as const;
