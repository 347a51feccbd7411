/*
 * Feeds server replies straight to the calendar's handlers and checks the data requests, hub
 * pages, city button and activity status that follow. All tests share one calendar, so its list
 * and hubs carry over from one to the next. The first two replace the city button with a spy.
 */
import { expect, test, vi } from 'vitest';
import { DAY } from '#engine/time/units';
import { activityStatus, RoleCtrl } from '#framework';
import { setTableSource } from '#framework/config/ConfigTable';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { activityRequests, CalendarCtrl } from './CalendarCtrl';
import { activityIds, EEnterType } from './DesenoActivityConst';

const { open, end, close, close2 } = activityStatus;
const MARKET = activityIds.activity_id801;
const GIFT = activityIds.activity_id1001;
const row = (activity_id: number, status: number, start_time = 0) =>
  ({ activity_id, status, start_time, end_time: 0, close_time: 0, entrance: EEnterType.swing }) as const;

const calendar = CalendarCtrl.gInst();
const ask = vi.fn();
// Both ids share one mock, so its calls also show the order of requests across activities.
activityRequests.add({ [MARKET]: ask, [GIFT]: ask });

test('an owner is asked when its activity enters the list, begins anew or ends, and a page goes with its row', () => {
  const button = vi.spyOn(CityCtrl.gInst(), 'setActivityBtn').mockImplementation(() => {});
  calendar.scmd19002Handler({ activity_list: [row(MARKET, open)] });
  calendar.getAcModel(EEnterType.swing, MARKET)?.setPage(MARKET, true, true);
  expect(button).toHaveBeenLastCalledWith(EActivityId.singDrinking, true, { isRed: true });

  let turned = 0;
  calendar.model.on('turned', () => turned++);
  calendar.scmd19003Handler({ activity_list: [row(MARKET, open, DAY)] });
  // The end of MARKET and the arrival of GIFT each cause a request. Row 7 is neither held nor open
  // or ended, so it causes none.
  calendar.scmd19003Handler({ activity_list: [row(MARKET, end, DAY), row(GIFT, end), row(7, close)] });
  expect(ask.mock.calls).toEqual([[MARKET], [MARKET], [MARKET], [GIFT]]);
  expect([MARKET, GIFT, 7].map((id) => calendar.getActivityStatus(id))).toEqual([end, end, close2]);
  // `turned` is raised once per message: once for the new start time, and once for the message
  // with two changes.
  expect([calendar.exists(MARKET), calendar.checkOpen(MARKET), turned]).toEqual([true, false, 2]);

  calendar.scmd19003Handler({ activity_list: [row(MARKET, close)] });
  expect(calendar.exists(MARKET)).toBe(false);
  expect(button).toHaveBeenLastCalledWith(EActivityId.singDrinking, false, { isRed: false });

  // If an activity ended while the connection was down, its data is requested once more.
  calendar.scmd19002Handler({ activity_list: [row(MARKET, open), row(GIFT, open)] });
  ask.mockClear();
  // Both held rows are missing from the new list, so they are requested in their old order.
  calendar.scmd19002Handler({ activity_list: [] });
  expect(ask.mock.calls).toEqual([[MARKET], [GIFT]]);
});

test('a page and its dot leave the hub that the next run is not in', () => {
  const button = vi.spyOn(CityCtrl.gInst(), 'setActivityBtn').mockImplementation(() => {});
  calendar.hubs[EEnterType.swing].setPage(MARKET, true);
  calendar.markPage(row(GIFT, open), true);
  calendar.markPage({ ...row(GIFT, open), entrance: EEnterType.propi }, true);
  expect([EEnterType.swing, EEnterType.propi].map((hub) => calendar.hubs[hub].getRedById(GIFT))).toEqual([false, true]);
  // The first hub still has another page, so it keeps its button.
  const last = button.mock.calls.findLast(([id]) => id === EActivityId.singDrinking);
  // The hub that gains the page calls the button last, so the search is limited to the first hub's
  // button.
  expect(last).toEqual([EActivityId.singDrinking, true, { isRed: false }]);
});

test('a later run of a row still asks for its level', () => {
  // If the server opened at time 0, 14 * DAY falls on day 15, and (15 - 1) % 7 = 0 makes that the
  // start of a run. If no run started exactly then, the required level would count as 0.
  const run = { activity_id: MARKET, first_day: 1, days: 2, settle_days: 0, every: 7, condition: { lev: 60 } };
  setTableSource(() => ({ 2: { 1: run } }));
  calendar.scmd19002Handler({ activity_list: [row(MARKET, open, 14 * DAY)] });
  const statusAt = (lev: number) => {
    vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue({ lev } as never);
    return calendar.getActivityStatus(MARKET);
  };
  expect([statusAt(59), statusAt(60)]).toEqual([close2, open]);
});
