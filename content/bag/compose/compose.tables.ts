/*
 * Fills the recipes that turn equipment, treasures and silk bags into better ones, and puts divine
 * essence up for sale. Equipment and treasures share one table, so their ids are built from
 * separate bases, 1000 and 2000. Both kinds of recipe use up the piece one step below the one they
 * make.
 */
import { cbType, combBarIndex } from '#bag/compose/CombConst';
import { type CombRecipe, combRecipes, silkRecipes } from '#bag/compose/tables';
import { byId, fill } from '#content/build/tables';
import { equipmentId, GRADES, TREASURES, treasureId } from '#content/heroes/equipment/gearIds';
import { silkBags } from '#content/heroes/silk/silk.data';
import { Item } from '#content/items/items.data';
import { gain, loss, needsItems } from '#content/items/rewards';
import { shelf } from '#content/shop/shelf';
import { EQUIP_SLOTS } from '#heroes/equipment/slots';
import { HeroConst } from '#heroes/roster/HeroConst';
import { ItemGroup, Quality } from '#items/PropsConst';

/** How many pieces of equipment make one of the next grade. */
const PIECES = 3;

/** The equipment recipes. Golden equipment takes only one piece of the grade below, but also essence. */
const equipment = EQUIP_SLOTS.flatMap((slot) =>
  GRADES.flatMap(({ color, star }, grade): CombRecipe[] => {
    // The lowest grade has nothing below it to be made from.
    if (grade === 0) return [];
    const isDivine = color === Quality.golden;
    const below = equipmentId(slot, grade - 1);
    // Slot 2 at grade 3 gets id 1203. The price is rounded to whole hundreds: grade 1 gives 3.4,
    // so 300 coins, and grade 2 gives 5.78, so 600. The essence doubles with each star, from 20 at
    // star 1 to 40 at star 2.
    const recipe: CombRecipe = {
      id: 1000 + slot * 100 + grade,
      type1: isDivine ? combBarIndex.godEquip : slot,
      type2: cbType.equip,
      gain: [gain(equipmentId(slot, grade))],
      loss: isDivine ? [loss(below), loss(Item.divineEssence, 10 * 2 ** star)] : [loss(below, PIECES)],
      currency_loss: [loss(Item.coin, Math.round(2 * 1.7 ** grade) * 100)],
    };
    return [recipe];
  }),
);

/**
 * The colour is the last digit of the id and must stay below 10. Each colour costs three times as
 * much as the one before: 5000 coins at colour 2, 15000 at colour 3.
 */
const treasures = TREASURES.filter(({ color }) => color > Quality.green).map(
  ({ id, realm, type, color }): CombRecipe => ({
    id: 2000 + realm * 100 + type * 10 + color,
    type1: realm,
    type2: cbType.seal,
    gain: [gain(id)],
    loss: [loss(treasureId(realm, type, color - 1), PIECES)],
    currency_loss: [loss(Item.coin, 5000 * 3 ** (color - 2))],
  }),
);

const goldenSilk = silkBags
  .filter(({ color }) => color === Quality.golden)
  .map(({ id }) => [id, { group: ItemGroup.silkBag, type: Quality.red, currency_loss: [loss(Item.strategy, 1000)] }]);

export default [
  fill(combRecipes, byId([...equipment, ...treasures]), (recipe, needs) =>
    needsItems(needs, [...recipe.gain, ...recipe.loss.flatMap((cost) => cost ?? [])]),
  ),
  fill(silkRecipes, Object.fromEntries(goldenSilk)),
  shelf('Normal', [[Item.divineEssence, 10, 600, { weekly: 10, lev: HeroConst.GODEQ_SGC }]], 701),
];
