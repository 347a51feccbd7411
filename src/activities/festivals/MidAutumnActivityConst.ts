/** The ids of the festival activities. Where an entry has several ids, only one of these activities runs at a time. */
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

/** The name of a festival's sign-in or task page, for its tab and for the mail that brings unclaimed rewards. */
export const pageName = (activityId: number): string => PAGE_NAMES[activityId] ?? '';

/** The festival hub's tabs that other pages link to. */
export const tabType = { tasks: 1, signIn: 9, skinGift: 12 } as const;

/**
 * The effects that play when the kit draw's casket opens, as pairs of a start time in milliseconds and an effect id.
 * The casket shakes, shines, bursts and flashes.
 */
export const KIT_OPENING = [
  [0, 10002061],
  [933, 10002062],
  [1133, 10002063],
  [1266, 10002064],
] as const;

/**
 * The path of a picture for the festival pages. Each picture is a file of its own, so that a page can be shown in any
 * hub.
 */
export const festivalArt = (name: string): string => `assets/ui/festivals/${name}.webp`;
export const festivalBanner = (activityId: number): string => festivalArt(`banner${activityId}`);
