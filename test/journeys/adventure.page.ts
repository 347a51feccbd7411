import { assign } from '#engine/assign';
import { openPlace, type Place } from '#framework';
import { DiceCtrl } from '#modes/adventure/dice/DiceCtrl';

export const open = (place: Place) => openPlace(place);

/** Makes the next roll cost two dice, as it does after many rolls. */
export const raiseDicePrice = () => assign(DiceCtrl.gInst().infoDt, { buy_times: 9 });
