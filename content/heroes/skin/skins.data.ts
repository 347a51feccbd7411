import { cast, skins } from '#content/heroes/cast/cast.data';

/** The attributes that a skin gives, by its hero's career. */
const ATTRS: Record<number, Record<number, number>> = {
  1: { 53: 300, 77: 200 },
  2: { 53: 200, 82: 300 },
  3: { 51: 400, 23: 150 },
  4: { 51: 300, 53: 200 },
};

/** Every skin in two versions: for good, and for a week. */
export const outfits = skins.flatMap(({ heroId, skin, name }) => {
  const { name: heroName = '', career = 0 } = cast.find(({ id }) => id === heroId) ?? {};
  return [false, true].map((isTimed) => ({ heroId, heroName, skin, name, attr: ATTRS[career] ?? {}, isTimed }));
});
