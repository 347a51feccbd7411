/*
 * Plays the server's part towards the role controller by handing messages straight to the handlers
 * it registered, then checks the role record, the events and the requests that follow. One
 * controller and one set of spies serve all the tests, so both are reset before each test. The
 * last two tests leave the controller out: they call the functions that build a player card and an
 * attribute list directly.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { NetMgr } from '#net/NetMgr';
import { GProtoRecvMsg, int64, type RecvId, type RecvRecord } from '#net/protocol';
import { sampleMessage } from '#test/support/arbitraryMessages';
import { setCtrlGroups } from '../core/ctrlGroups';
import { askForAll } from '../fillAfresh';
import { platformPort } from '../ports';
import { AttrNameConst } from './AttrNameConst';
import { RoleCtrl } from './RoleCtrl';
import { buildRoleCard } from './roleCard';
import { rolePort } from './rolePort';

const handlers = new Map<number, (event: unknown) => void>();
// This has to be in place before `regNetLit` runs below, or the map stays empty and `receive`
// finds no handler.
vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
  handlers.set(id, handler as (event: unknown) => void);
});
const sent = vi.spyOn(NetMgr.gInst(), 'sendMsg');
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)!({ netData });
/**
 * The given fields replace those of the generated message, so a test spells out just the values it
 * depends on.
 */
const sample = <Id extends RecvId>(id: Id, fields: Partial<RecvRecord<Id>>) =>
  ({ ...sampleMessage(GProtoRecvMsg[id]!), ...fields }) as RecvRecord<Id>;

const ctrl = RoleCtrl.gInst();
const changed = vi.fn();
ctrl.regNetLit();
ctrl.model.on('update_role_attribute', changed);

// The state goes first, so that calls made while clearing it are wiped from the spies too.
// Clearing a spy resets its recorded calls but keeps it installed.
beforeEach(() => {
  ctrl.clearCtrlState();
  vi.clearAllMocks();
});

describe('the role record', () => {
  test('every attribute id names a field that the full record fills, but for the activity points', () => {
    // `toRoleInfo` stores `horse_soul` as `attr_hrs` and sets `active` to undefined, since the
    // record message has no such field.
    receive(12011, sample(12011, { horse_soul: 7 }));
    const role = ctrl.getRoleInfo()!;
    expect(Object.values(AttrNameConst.roleConst).filter((field) => role[field] === undefined)).toEqual(['active']);
    expect(role.attr_hrs).toBe(7);
  });

  test('only a push that changes a known field of an existing record is announced', () => {
    // No record exists yet, so this push must leave no trace in the calls checked below.
    receive(12001, { attrs: [{ key: -3, val: 1 }] });
    receive(12011, sample(12011, { gold: 5, guild_id: int64.from(8) }));
    // Of these three keys, one is announced: `active` goes from undefined to 5. Gold is 5 in the
    // record already, so a push of 5 would change nothing.
    receive(12001, { attrs: [-3, -999, -56].map((key) => ({ key, val: 5 })) });
    // The guild id is 8 already, so the first push is silent and the second reports 9 with 8 as
    // the old value.
    receive(12003, { attrs: [8, 9].map((id) => ({ key: -36, val: int64.from(id) })) });
    expect(changed.mock.calls).toEqual([
      ['active', 5, undefined],
      ['guild_id', int64.from(9), int64.from(8)],
    ]);
  });

  test('follow-up requests go once per entry, and each level push is reported to the platform', () => {
    const leaguePass = vi.spyOn(rolePort, 'sd19158');
    const giftOffer = vi.spyOn(rolePort, 'sd12310');
    const levelUp = vi.spyOn(platformPort, 'reportLevelUp');
    const counts = () => [leaguePass, giftOffer, levelUp].map(({ mock }) => mock.calls.length);
    ctrl.reqDataBeforeEnter();
    receive(12011, sample(12011, { lev: 9 }));
    const role = ctrl.getRoleInfo();
    expect(counts()).toEqual([0, 1, 0]);
    // Reaching level 10 releases the league request that level 9 held back. The repeated 10 sends
    // no second request, yet it counts as another level report. The full record that follows adds
    // to none of the counts and updates the existing role object in place.
    receive(12001, { attrs: [10, 10].map((val) => ({ key: -10, val })) });
    receive(12011, sample(12011, { lev: 10 }));
    expect(counts()).toEqual([1, 1, 2]);
    expect(ctrl.getRoleInfo()).toBe(role);

    // Clearing the state starts a new entry: both requests go out again and a new role object is
    // made. The level reports stay at 2, because level 10 comes with the record this time and not
    // as a push.
    ctrl.clearCtrlState();
    ctrl.reqDataBeforeEnter();
    receive(12011, sample(12011, { lev: 10 }));
    expect(counts()).toEqual([2, 2, 2]);
    expect(ctrl.getRoleInfo()).not.toBe(role);
  });

  // Level 6 is enough for a callback that waits for 6. The one for 50 is dropped with the state,
  // so a later record at level 50 doesn't run it.
  test('what waits for a level runs when the record arrives, but not for the next account', () => {
    const first = vi.fn();
    const late = vi.fn();
    ctrl.whenLevel(6, first);
    ctrl.whenLevel(50, late);
    receive(12011, sample(12011, { lev: 6 }));
    ctrl.clearCtrlState();
    receive(12011, sample(12011, { lev: 50 }));
    expect([first, late].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  });

  // The two rounds fall before and after the record, both below the level needed, so two waiting
  // requests would show up as two calls at level 10.
  test('a first request that waits for a level goes once, however often all is asked for meanwhile', () => {
    const leaguePass = vi.spyOn(rolePort, 'sd19158');
    setCtrlGroups(() => [RoleCtrl]);
    askForAll();
    receive(12011, sample(12011, { lev: 9 }));
    askForAll();
    receive(12001, { attrs: [{ key: -10, val: 10 }] });
    expect(leaguePass).toHaveBeenCalledOnce();
  });

  test("a look that the role lacks is ignored, and so is a request for one's own card", () => {
    const look = (key: number, val: number) => ({ key, val, str: '' });
    receive(12011, sample(12011, { rid: int64.from(1), looks: [look(1, 0)] }));
    // Key 1 is in the record and takes the new value. Key 2 isn't, and must not be appended.
    ctrl.updateLookInfo({ list: [look(1, 4), look(2, 4)] });
    expect(ctrl.getRoleInfo()!.looks).toEqual([look(1, 4)]);
    ctrl.Send12064(int64.from(1));
    ctrl.Send12064(int64.from(2));
    expect(sent.mock.calls).toEqual([[12064, { role_id: int64.from(2), type: 1 }]]);
  });
});

// Position 2 leads to hero 20, while position 5 names id 50, which is not in the hero list and so
// gives null. Career 3 picks the third entry of the attribute list and level 12; career 7 matches
// none of the four level fields. The division name falls back because the port's default returns
// undefined.
test("a card has six positions, and its heroes carry their owner's guild skills", () => {
  const hero = sample(12064, {}).hero_list[0]!;
  const card = buildRoleCard(
    sample(12064, {
      hero_list: [{ ...hero, id: 20, career: 3 }],
      pos_list: [2, 5].map((pos) => ({ pos, id: pos * 10 })),
      guild_skill_list: [3, 7].map((career) => ({ career, lev: 12 })),
    }),
  );
  expect(card).toMatchObject({ shuchuLev: 0, kongzhiLev: 0, roudunLev: 12, fuzhuLev: 0, kfdanName: '无' });
  expect(card.hero_list).toMatchObject([null, { guildSkills: [{ key: 1000003, value: 12 }] }, null, null, null, null]);
});

// Integer keys are enumerated in ascending order, so 13 before 11 can't come from the object
// itself. Text becomes a number, 120.9 is cut to 120, and 77, which has no place in the order, is
// left out by default.
test('an attribute list follows its order, with the other attributes first when they are kept', () => {
  const attributes = { 77: 300, 11: '500', 13: 120.9 };
  expect(AttrNameConst.GETATTRLISTBYATTR(attributes)).toEqual([
    { index: 0, key: 13, value: 120 },
    { index: 1, key: 11, value: 500 },
  ]);
  expect(AttrNameConst.GETATTRLISTBYATTR(attributes, true).map(({ key }) => key)).toEqual([77, 13, 11]);
  // Attribute 53 is shown as a percentage with the value in hundredths, so 1234 gives 12.34%.
  expect([53, 13, 80].map((id) => AttrNameConst.valueText(id, 1234))).toEqual(['12.34%', '1234', '1234']);
});
