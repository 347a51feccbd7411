/*
 * Registers the adventure modes, which are the hub, dispatch, treasure hunt, dice and jade mine,
 * each with its controller, windows and links. Most links pair an open call with a refusal read
 * from the same controller. The wire function mainly keeps red points current: it listens to the
 * city, the campaign, the role, the bag and the mine's pass, and has the hunt, dispatch or hub
 * check again. Shop purchases, recharges and repeated hunts are passed on to the mode concerned.
 */
import { RoleCtrl } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { CityCtrl } from '#hub/city/CityCtrl';
import { hubPort } from '#hub/hubPort';
import { HangupCtrl } from '#idle/HangupCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import { DiceCtrl } from '#modes/adventure/dice/DiceCtrl';
import { DiceUi } from '#modes/adventure/dice/views/DiceUi';
import { DBuyUi, DGOverUi, DRwardUi } from '#modes/adventure/dice/views/popups';
import { TravelCtrl } from '#modes/adventure/dispatch/TravelCtrl';
import { TravelDispatchUi } from '#modes/adventure/dispatch/views/TravelDispatchUi';
import { TravelPrivilegeUi } from '#modes/adventure/dispatch/views/TravelPrivilegeUi';
import { TravelUi } from '#modes/adventure/dispatch/views/TravelUi';
import { RelicsAdvCtrl } from '#modes/adventure/hub/RelicsAdvCtrl';
import { RelicsAdvUi } from '#modes/adventure/hub/RelicsAdvUi';
import { treasureTab } from '#modes/adventure/hunt/huntRules';
import { XunBUi } from '#modes/adventure/hunt/views/XunBUi';
import { XunBCtrl } from '#modes/adventure/hunt/XunBCtrl';
import { YsCbUi } from '#modes/adventure/mine/views/YsCbUi';
import { YsEctKcUi } from '#modes/adventure/mine/views/YsEctKcUi';
import { YsEctUi, YsEctZlUi } from '#modes/adventure/mine/views/YsEctUi';
import { YsEctCtrl } from '#modes/adventure/mine/YsEctCtrl';
import { shopType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import type { Feature } from '../../Feature';

const views = {
  relicsAdvUi: RelicsAdvUi,
  travelUi: TravelUi,
  travelDispatchUi: TravelDispatchUi,
  travelPrivilegeUi: TravelPrivilegeUi,
  treasureUi: XunBUi,
  diceUi: DiceUi,
  dBuyUi: DBuyUi,
  dGOverUi: DGOverUi,
  diceRwardUi: DRwardUi,
  ysEctUi: YsEctUi,
  ysEctKcUi: YsEctKcUi,
  ysCbUi: YsCbUi,
  ysEctZlUi: YsEctZlUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * These short accessors fetch the controller at each use and not when the module loads, so
 * defining the tables below creates no controller.
 */
const hub = () => RelicsAdvCtrl.gInst();
const dispatch = () => TravelCtrl.gInst();
const hunt = () => XunBCtrl.gInst();
const dice = () => DiceCtrl.gInst();
const mine = () => YsEctCtrl.gInst();

export default {
  controllers: { RelicsAdvCtrl, TravelCtrl, XunBCtrl, DiceCtrl, YsEctCtrl },
  views,
  hooks: {
    // Opening data is asked for by window name. Dispatch and hunt send their request directly,
    // while the hub, dice and mine go through a method of their controller.
    relicsAdvUi: () => hub().exeRelAdvUi(),
    travelUi: () => dispatch().send30201(),
    treasureUi: () => hunt().send30601(),
    diceUi: () => dice().exeDiceUi(),
    ysEctUi: () => mine().exeYsEct(),
    ysEctZlUi: () => mine().exeZlUi(),
  },
  places: {
    // The hub link is a bare function and so has no refusal of its own, unlike the modes below.
    adventure: () => hub().openRelAdvUi(),
    dispatch: { open: () => dispatch().openTravelViewWithOut(), refusal: () => dispatch().refusal },
    treasureHunt: { open: () => hunt().showTreasureView(), refusal: () => hunt().refusal },
    advancedTreasureHunt: {
      // Opens the same treasure window as the plain hunt link, but names the advanced tab. The
      // plain link passes no tab and leaves the choice to showTreasureView.
      open: () => hunt().showTreasureView(treasureTab.advanced),
      refusal: () => hunt().refusal,
    },
    dice: { open: () => dice().opDiceUi(), refusal: () => dice().refusal },
    jadeMine: { open: () => mine().opYsEct(), refusal: () => mine().refusal },
  },
  wire() {
    // The hunt and the hub are checked again whenever the city reports that it is shown.
    CityCtrl.gInst().model.on('shown', () => {
      hunt().updateRed();
      hub().checkRed();
    });
    HangupCtrl.gInst().model.on('shown', () => dispatch().updateRed());
    // The event carries the name of the changed field, and only 'travel' touches dispatch. Without
    // the test, each change of level or money would refresh its red point too.
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      if (field === 'travel') dispatch().updateRed();
    });
    // Read at each call, so the hub sees whether the dice piece is moving at that moment. The
    // other members of hubPort come from the idle and arena features.
    fillPort(hubPort, { isShowRunning: () => dice().isMoving });
    fillPort(rolePort, { rechargeChange: () => dice().rechargeChange() });
    ShopCtrl.gInst().model.on('bought', ({ type }) => {
      // The shop reports purchases of each type here, so only those of the dice shop may reach
      // buyBack.
      if (type === shopType.dice) dice().buyBack();
    });
    BackpackCtrl.gInst().model.on('huntAgain', ({ type, num }) => hunt().startTreasure(type, num, true));
    // The hub's check has three triggers: the city being shown, a change to jade mine items in the
    // bag, and a change of the mine's pass.
    watchBag({ group: ItemGroup.jadeMine }, () => hub().checkRed());
    mine().pass.model.on('change', () => hub().checkRed());
  },
} satisfies Feature;
