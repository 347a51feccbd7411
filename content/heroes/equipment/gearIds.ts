import { EQUIP_SLOTS } from '#heroes/equipment/slots';

/** The grades of equipment, from the lowest to the highest. Suits begin with purple. */
export const GRADES = [2, 2, 2, 3, 4, 3].flatMap((stars, index) =>
  Array.from({ length: stars }, (_, star) => ({ color: index + 1, star: star + 1 })),
);

/** The item id of a piece. Slots are 1 weapon, 2 coat, 3 trousers and 4 shoes; `grade` is an index of `GRADES`. */
export function equipmentId(slot: number, grade: number): number {
  const { color, star } = GRADES[grade] ?? {};
  if (!color || !star) throw new Error(`Equipment has no grade ${grade}`);
  return 3_000_000 + slot * 100_000 + color * 100 + star;
}

/** The four pieces of a grade. */
export const equipmentSet = (grade: number): number[] => EQUIP_SLOTS.map((slot) => equipmentId(slot, grade));

/** The item id of a hero's own weapon. Every named five-star hero has one. */
export const weaponId = (heroKind: number): number => 11_000_000 + heroKind;

/** The item id of a treasure. `type` is 1 for a seal and 2 for a war drum; `color` runs from 1 to 5. */
export const treasureId = (realm: number, type: number, color: number): number =>
  22_000_000 + realm * 1000 + type * 100 + color;

export const TREASURE_COLORS = [1, 2, 3, 4, 5];

export const TREASURES = [1, 2, 3, 4].flatMap((realm) =>
  [1, 2].flatMap((type) =>
    TREASURE_COLORS.map((color) => ({ id: treasureId(realm, type, color), realm, type, color })),
  ),
);
