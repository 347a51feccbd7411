import { GACtrl } from '#artifacts/GACtrl';
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, type Place, ViewMgr } from '#framework';
import { type FuncGroup, funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { DzrCtrl } from '#modes/arenas/teams/DzrCtrl';
import { int64 } from '#net/protocol';

export const search = () => GACtrl.gInst().send31402(1);

export const leaveBy = (tab: FuncGroup) => MainCtrl.gInst().selectMainFunc(tab);

/** Challenges three teams, and asks for a stored fight before the answer can arrive. */
export function challengeAndWatch(): void {
  const arena = DzrCtrl.gInst();
  for (const { index, id } of arena.mainDt?.enemy_list.slice(0, 1) ?? []) arena.sd31802(index, id);
  FightCtrl.gInst().lookRecord(int64.from(1));
}

/** The number of rewards that wait to be added to the next reward popup. */
export const countHeldRewards = (): number => Reflect.get(BackpackCtrl.gInst().rewards, 'held').size;

export const followLink = (place: Place) => openPlace(place);

/** The state of the main frame: its selected tab, whether the top bar shows, and the screens above the fight. */
export function frame() {
  const group = MainCtrl.gInst().getSelectFuncIndex();
  const views = ViewMgr.gInst();
  return {
    tab: Object.entries(funcGroup).find(([, value]) => value === group)?.[0],
    hasTopBar: views.getViewByName('mainUpUi')?.parts.mainUpGroup.visible,
    screens: views.systemViews.filter(({ visible }) => visible).map(({ viewId }) => viewId),
    isFighting: EntityMgr.gInst().getIsFighting(),
  };
}
