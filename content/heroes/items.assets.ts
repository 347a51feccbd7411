/*
 * Makes the items that heroes are built and raised with: the growth pill, a fragment for each hero
 * or material hero, and the cards that replace material. Each fragment also brings the row that
 * tells how many of it make the hero.
 */
import type { Job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { ItemGroup, item } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { pill } from '#content/items/objects';
import { headColor } from '#heroes/roster/rosterRules';
import { heroCompounds } from '#items/tables';
import { cast } from './cast/cast.data';
import type { CastMember } from './cast/member';
import { CARD_STARS, FRAGMENTS_PER_HERO, starUpCard } from './heroItems';

function fragment({ id, name, star, realm }: CastMember): Job {
  // A star without an entry gives 0, in the description as well as in the compound row.
  const num = FRAGMENTS_PER_HERO[star] ?? 0;
  const desc = `集齐${num}个可合成${star}星武将${name}。`;
  const art = { path: `hero/${id}.png` };
  const made = item(id, `${name}碎片`, art, headColor(star), ItemGroup.heroFragment, desc, { star, realm });
  // Keeps the rows that `item` made and adds one under the same id.
  return { ...made, rows: [...(made.rows ?? []), fill(heroCompounds, { [id]: { num } })] };
}

export default [
  item(Item.growthPill, '进阶丹', pill('#e0502c'), 3, ItemGroup.material, '武将进阶、升星与觉醒所需的丹药。'),
  ...cast.filter(({ kind }) => kind === 'hero' || kind === 'material').map(fragment),
  ...CARD_STARS.map((star) =>
    item(
      starUpCard(star),
      `${star}星影偶`,
      ['puppet', '#e8c078'],
      headColor(star),
      ItemGroup.starUp,
      `升星或觉醒时，可代替任意一名${star}星材料武将。`,
      { star },
    ),
  ),
];
