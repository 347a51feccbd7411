import { openPlace, type Place } from '#framework';

export const open = (place: Place) => openPlace(place);
