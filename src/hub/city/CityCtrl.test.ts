/*
 * Checks when a button's red dot marks the whole city. The tests share one `CityCtrl`, whose
 * buttons and dots outlast each test, so a dot left lit would spoil the next one.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { RedCtrl, RoleCtrl } from '#framework';
import { useBuiltTables } from '#test/support/tables';
import { CityCtrl } from './CityCtrl';
import { CITY_SYSTEM_RED_MAIN, EActivityId, EActType } from './NCityConst';

const city = CityCtrl.gInst();
const isMarked = () => RedCtrl.gInst().getRedDotIsShow(CITY_SYSTEM_RED_MAIN);
const atLevel = (lev: number) => vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue({ lev } as never);

beforeAll(() => {
  useBuiltTables();
  city.regNetLit();
});

test('a button that ends with its dot lit no longer marks the city', () => {
  atLevel(20);
  city.initShowBtnList();
  city.addAcivityBtn(EActivityId.guideWar);
  city.setAcivityBtnRed(EActivityId.guideWar, true);
  expect(isMarked()).toBe(true);
  // The dot must go out before the button is removed: `setRed` on a hidden button only stores the
  // value, and the city would stay marked.
  city.delAcivityBtn(EActivityId.guideWar);
  expect(isMarked()).toBe(false);
});

test('the dot of a side button marks the city from the level that shows the button', () => {
  atLevel(94);
  city.setActBtnRed(EActType.tactics, true);
  expect(isMarked()).toBe(false);
  atLevel(95);
  // The handler takes only the field name from the event and reads the level from `getRoleInfo`,
  // so `atLevel` has to come first.
  RoleCtrl.gInst().sendEvent('update_role_attribute', 'lev', 95, 94);
  expect(isMarked()).toBe(true);
  city.setActBtnRed(EActType.tactics, false);
});

test('so does that of an activity which opens with the level', () => {
  atLevel(1);
  city.initShowBtnList();
  city.addAcivityBtn(EActivityId.warlords);
  city.setAcivityBtnRed(EActivityId.warlords, true);
  expect(isMarked()).toBe(false);
  atLevel(100);
  RoleCtrl.gInst().sendEvent('update_role_attribute', 'lev', 100, 1);
  expect(isMarked()).toBe(true);
});
