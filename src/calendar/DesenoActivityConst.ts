// biome-ignore format: a table
const IDS = [
  2, 3, 4, 5, 6, 7, 101, 102, 103, 104, 105, 106, 120, 121, 122, 123, 124, 125, 126, 801, 802, 803, 804,
  1001, 1002, 1003, 1004, 1005, 1006, 1010, 1080, 1101, 1102, 1103, 1201, 1202, 1301, 1401, 1501, 1601, 1602, 1603,
  1701, 1801, 1802, 1901, 1902, 1903, 2001, 2002, 2003, 2201, 2301, 2401, 2501, 2502, 2503, 2601, 2602, 2603, 2604,
  2701, 2801, 2901, 3001, 3002, 3101, 3201, 3301, 3401, 3501, 3601, 3701, 3901, 3902, 4101, 4102, 4201, 4301, 4401,
  4501, 4601, 4701, 4901, 5101, 5102, 5103, 5201, 5301, 5401, 5501, 5601,
] as const;

type ActivityId = (typeof IDS)[number];

/** The ids of the activities, by name: `activityIds.activity_id5501` is 5501. */
export const activityIds = { test: 1, ...Object.fromEntries(IDS.map((id) => [`activity_id${id}`, id])) } as {
  readonly [Id in ActivityId as `activity_id${Id}`]: Id;
} & { readonly test: 1 };

/** The hubs that can show an activity: the event gift hub, the festival hub and the luck-beast hub. */
export const EEnterType = { swing: 1, midm: 2, propi: 3 } as const;

/**
 * The tabs of the limited-time hub. `DesenoActivityUi` has their captions.
 * @public
 */
// biome-ignore format: a table
export const tabType = {
  upLevelGift: 1, taxes: 2, cycleExchange: 3, giftBagSnapUp: 4, amassCharge: 5, amassChargeDays: 6, quick: 7, travel: 8,
  fire: 9, maoxian: 10, weekendActivity: 11, pjSetis: 12, charger: 13, tgys: 14, jjth: 15, zzlc: 16, dhcd: 17,
  backHelp: 18, lckz: 19,
} as const;

/**
 * The tabs of the shop windows that belong to activities.
 * @public
 */
export const cycleShopTab = { type_1: 1, type_2: 2, type_3: 3, type_4: 4, type_5: 5 } as const;

export const ACTIVITY_ENDED = '活动已结束';
