/**
 * The three grades of chest. Each has a closed and an open picture, and an effect that plays while it can be opened.
 */
export const CHEST_GRADES = [0, 1, 2];

export const chestPicture = (grade: number, isOpen: boolean) =>
  `assets/ui/kit/sys_icon_qdbx${2 * grade + (isOpen ? 2 : 1)}.webp`;

export const chestEffect = (grade: number) => 1000007 + grade;

/** The effects around a day's reward: one for an especially good prize, one for a reward that can be claimed. */
export const DayEffect = { sparkle: 1000290, claimable: 1000291 } as const;
