/*
 * Makes, for each adventure mode, a painted entry card and the table row that shows it. The two
 * are returned as one job, and both take the picture's name from the same bgImg, so the row and
 * the file cannot drift apart. An entry's place in ENTRIES has no effect on its row, which is
 * keyed by the mode's type.
 */
import { glyph } from '#content/art/icon';
import { job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { modeCard } from '#content/kit/modeCard';
import { recipeOf } from '#content/kit/recipeOf';
import { adventureRows, IFightType } from '#modes/adventure/hub/tables';

// biome-ignore format: a table
const ENTRIES = [
  [IFightType.dahan, 'ra_bg_dh', '每2天重置', 55, '大汉皇陵', 'dusk', '#5a3018', '曹操', 'cauldron', '#d8b060'],
  [IFightType.penglai, 'ra_bg_jz', '每日0点重置', 75, '九州秘境', 'night', '#28508c', '诸葛亮', 'cave-entrance', '#bce8ff'],
  [IFightType.ysEct, 'll_bg_ys', '全天开启', 125, '玉石矿场', 'marsh', '#1c6a58', '许褚', 'crystal-growth', '#88f0c0'],
  [IFightType.yytx, 'll_bg_yytx', '每天0点重置', 140, '云游天下', 'autumn', '#a04820', '貂蝉', 'rolling-dices', '#fff4dc'],
] as const;

const cardFile = (name: string) => `assets/icon/relicsAdv/${name}.png`;

export default ENTRIES.map(([type, bgImg, desc, lev, title, mood, color, hero, emblem, tint]) => {
  const card = { title, mood, color, puppets: [recipeOf(hero)] };
  // Kept as a function so that nothing is painted until the job's callback runs. The emblem is
  // drawn by the callback that is handed to modeCard.
  const picture = () => modeCard(card, ({ context }) => glyph(context, emblem, 420, 108, 124, tint));
  return {
    ...job(`adventure/card ${bgImg}`, card, (out) => out.image(cardFile(bgImg), picture(), { indexed: true })),
    rows: [fill(adventureRows, { [type]: { type, bgImg, desc, lev } })],
  };
});
