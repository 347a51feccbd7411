import { assign } from '#engine/assign';
import { openPlace, type Place } from '#framework';
import { DiceCtrl } from '#modes/adventure/dice/DiceCtrl';

export const open = (place: Place) => openPlace(place);

/** Raises the price of a roll as many rolls would, so that the next one takes two dice. */
export const raiseDicePrice = () => assign(DiceCtrl.gInst().infoDt, { buy_times: 9 });
