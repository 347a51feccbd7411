import { expect, test, vi } from 'vitest';
import { RedCtrl, RoleCtrl } from '#framework';
import { useBuiltTables } from '#test/support/tables';
import { CityCtrl } from './CityCtrl';
import { CITY_SYSTEM_RED_MAIN, EActivityId } from './NCityConst';

test('a button that ends with its dot lit no longer marks the city', () => {
  useBuiltTables();
  vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue({ lev: 20 } as never);
  const city = CityCtrl.gInst();
  const isMarked = () => RedCtrl.gInst().getRedDotIsShow(CITY_SYSTEM_RED_MAIN);
  city.initShowBtnList();
  city.addAcivityBtn(EActivityId.guideWar);
  city.setAcivityBtnRed(EActivityId.guideWar, true);
  expect(isMarked()).toBe(true);
  city.delAcivityBtn(EActivityId.guideWar);
  expect(isMarked()).toBe(false);
});
