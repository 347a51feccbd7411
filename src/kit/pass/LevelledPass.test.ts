/*
 * Checks the purchase question, the reward preview, the reset between terms and the reminder of a
 * LevelledPass against a fixed clock. Alerts and payments are replaced by spies on shared
 * singletons, so the tests read their outcome from call counts, which are cleared before each
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { DAY } from '#engine/time/units';
import { AlertCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { payPort } from '../payPort';
import { LevelledPass } from './LevelledPass';
import type { PassOffer } from './Pass';

const NOW = 1_000_000;
vi.spyOn(NetMgr.gInst(), 'getTime').mockReturnValue(NOW);
const asked = vi.spyOn(AlertCtrl.gInst(), 'showAlert').mockImplementation(() => {});
const paid = vi.spyOn(payPort, 'pay').mockImplementation(() => {});
// Clearing drops the recorded calls but keeps the mocked implementations, so the clock stays at
// NOW.
beforeEach(() => vi.clearAllMocks());

// With a maximum of 50 and 15 bonus levels, level 35 leaves exactly 15 to gain and raises no doubt
// about levels, while 47 leaves 3 and 50 leaves none. Six days is the last value that still brings
// up the ending question.
test.each([
  { lev: 35, daysLeft: 20, question: undefined },
  { lev: 35, daysLeft: 6, question: /^活动将于.*6.*天后结束，是否确认充值？$/ },
  { lev: 47, daysLeft: 20, question: /已达.*47.*只能再升.*3.*级。是否确认充值？$/ },
  { lev: 50, daysLeft: 2, question: /不再升级。活动将于.*2.*天后结束，是否确认充值？$/ },
])('at level $lev with $daysLeft days left the purchase is asked about: $question', ({ lev, daysLeft, question }) => {
  const pass = new LevelledPass({
    rowOf: () => ({ max_lev: 50, bonus_lev: 15 }),
  } as unknown as LevelledPass['source']);
  // No records are set, so `standing` is undefined and `isAdvanced` is false, which lets the first
  // purchase through.
  pass.state = { id: 1, status: 1, lev, end_time: NOW + daysLeft * DAY } as LevelledPass['state'];
  const buy = () => Reflect.get(pass, 'buy').call(pass, { productId: 1 } as PassOffer);
  buy();
  expect(paid).toHaveBeenCalledTimes(question ? 0 : 1);
  if (question) expect(asked.mock.lastCall?.[0].str).toMatch(question);
  // The advanced pass can only be bought once.
  vi.spyOn(pass, 'isAdvanced', 'get').mockReturnValue(true);
  buy();
  // The total stays at 1 because the second call returns before it asks or pays.
  expect(paid.mock.calls.length + asked.mock.calls.length).toBe(1);
});

test('more levels promise only what they add, and a new term forgets the claims of the last', () => {
  const pass = new LevelledPass({} as LevelledPass['source']);
  const lev_award_list = [1, 2, 3, 4].map((lev) => ({ lev, award: [{ base_id: lev, quantity: 5 }], award2: [] }));
  const stateOf = (start_time: number) =>
    ({ start_time, lev: 2, lev_award_list }) as unknown as Parameters<LevelledPass['setState']>[0];
  pass.setState(stateOf(1));
  pass.setRecords({ lev: 2, lev_award: [] } as unknown as Parameters<LevelledPass['setRecords']>[0]);
  // From level 2, one more level covers only need 3, so the rewards of levels 1, 2 and 4 are left
  // out.
  expect(pass.rewardsOfNext(1)).toEqual([{ base_id: 3, num: 5 }]);
  // Read this before the next `setState`, whose different `start_time` drops the records.
  const hadStanding = pass.standing !== undefined;
  pass.setState(stateOf(2));
  expect([hadStanding, pass.standing]).toEqual([true, undefined]);
});

test('the coming end of a pass is told once', () => {
  const pass = new LevelledPass({} as LevelledPass['source']);
  pass.state = { id: 1, status: 1, end_time: NOW + 6 * DAY } as LevelledPass['state'];
  for (let visit = 0; visit < 2; visit++) pass.remindOfEnd();
  expect(asked).toHaveBeenCalledTimes(1);
});
