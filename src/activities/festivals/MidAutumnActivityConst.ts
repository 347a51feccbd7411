/** The activities of each kind. Only one of a kind runs at a time. */
export const FestivalActivity = {
  signIn: [1801, 1802],
  tasks: [1901, 1902, 1903],
  kitDraw: [2001, 2002, 2003],
  targets: [5601],
} as const;

const PAGE_NAMES: Record<number, string> = {
  1801: '佳节签到',
  1802: '七日祈福',
  1901: '对酒任务',
  1902: '佳节任务',
  1903: '招财进宝',
};

/** What a page is called in its hub, and in the mail that brings what was left there. */
export const pageName = (activityId: number): string => PAGE_NAMES[activityId] ?? '';

/** The festival hub's tabs that links ask for. */
export const tabType = { tasks: 1, signIn: 9, skinGift: 12 } as const;

/** The effects of the kit draw's casket, each with the moment at which it starts: it shakes, shines, bursts and blinds. */
export const KIT_OPENING = [
  [0, 10002061],
  [933, 10002062],
  [1133, 10002063],
  [1266, 10002064],
] as const;

/** A picture of these pages. Each is a file of its own, so a page looks the same in any hub. */
export const festivalArt = (name: string): string => `assets/ui/festivals/${name}.webp`;
export const festivalBanner = (activityId: number): string => festivalArt(`banner${activityId}`);
