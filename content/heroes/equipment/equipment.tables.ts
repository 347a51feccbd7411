/*
 * Fills the tables for suit bonuses: the suits, the suit of each piece, and the bonuses for
 * wearing two, three or four pieces. All of them derive from `suits`, whose numbering links the
 * rows.
 */
import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Quality } from '#items/PropsConst';
import { type SuitAttrRow, suitAttr, suitBase, suitMap } from '#items/tables';
import { equipmentSet, GRADES } from './gearIds';

/**
 * The pieces must be looked up before the filter, while the index still refers to `GRADES`. Suits
 * are then numbered from 1.
 */
const suits = GRADES.map((grade, index) => ({ ...grade, pieces: equipmentSet(index) }))
  .filter(({ color }) => color >= Quality.purple)
  .map((suit, index) => ({ ...suit, suit_id: index + 1 }));

/** A suit's bonuses: life, attack and critical rate. Golden suits also raise damage and damage reduction. */
function bonuses({ suit_id, color, star }: (typeof suits)[number]): SuitAttrRow[] {
  // Text and value must agree: star 1 reads 4% and stores 400, in hundredths of a percent.
  const golden = (name: string, key: number) =>
    color === Quality.golden ? { desc: `${name}+${2 + 2 * star}%`, extra: { [key]: 200 + 200 * star } } : {};
  const plain = { suit_id, desc: '', extra: {} };
  // `golden` is spread last so that it replaces the empty text and extra. For other colours it
  // adds nothing.
  return [
    { ...plain, num: 2, attr: { 51: 200 + 100 * suit_id }, ...golden('伤害减免', 23) },
    { ...plain, num: 3, attr: { 53: 200 + 100 * suit_id } },
    { ...plain, num: 4, attr: { 77: 100 + 50 * suit_id }, ...golden('伤害加成', 22) },
  ];
}

export default [
  fill(suitBase, Object.fromEntries(suits.map(({ suit_id, color, star }) => [suit_id, { suit_id, color, star }]))),
  fill(suitMap, Object.fromEntries(suits.flatMap(({ suit_id, pieces }) => pieces.map((id) => [id, { suit_id }])))),
  fill(
    suitAttr,
    keyedBy(suits.flatMap(bonuses), ({ suit_id, num }) => suit_id * 10 + num),
  ),
  texts({ 9000: '套装属性', 9001: '（高品质装备可激活低品质套装）' }),
];
