import { type Context, draw, radial } from '#content/art/canvas';
import { withAlpha } from '#content/art/palette';
import { Carver } from '#content/art/puppet/Carver';
import { lookOf } from '#content/art/puppet/look';
import type { Recipe } from '#content/art/puppet/recipe';
import { weapons } from '#content/art/puppet/weapons';
import { disc, fillShape } from '#content/art/shapes';
import { ItemGroup, item, Way } from '#content/items/item';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { Quality } from '#items/PropsConst';
import { divineWeapons } from './weapons.data';

const SHEET = 600;
/** How much of a polearm is shown. Only the heads differ, so the shafts are cut off. */
const SHOWN_LENGTH = 165;

/** The smallest square around everything painted: its left edge, its upper edge and its size. */
function paintedSquare(context: Context): [number, number, number] {
  const { data } = context.getImageData(0, 0, SHEET, SHEET);
  let left = SHEET;
  let top = SHEET;
  let right = 0;
  let bottom = 0;
  for (let pixel = 0; pixel < SHEET * SHEET; pixel++) {
    if (!data[pixel * 4 + 3]) continue;
    const x = pixel % SHEET;
    const y = Math.floor(pixel / SHEET);
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  }
  const side = Math.max(right - left, bottom - top);
  return [(left + right - side) / 2, (top + bottom - side) / 2, side];
}

/** The weapon of the hero's puppet, tilted in front of a lamp. Paired weapons are crossed. */
const carried = (recipe: Recipe) => (context: Context) => {
  const { main, off, reach } = weapons[recipe.weapon];
  const sheet = draw(SHEET, SHEET, (leather) => {
    const carver = new Carver(leather);
    const look = lookOf(recipe);
    leather.translate(SHEET / 2, SHEET / 2);
    if (off === main) {
      carver.mirrored(() => carver.at({ rotation: 45 }, () => carver.at({ y: reach / 3 }, () => main(carver, look))));
      return;
    }
    leather.rotate(Math.PI / 4);
    if (reach > SHOWN_LENGTH + 30) {
      leather.rect(-SHEET, -SHEET, 2 * SHEET, SHEET - reach + SHOWN_LENGTH);
      leather.clip();
    }
    // An archer holds the arrow in the main hand, and the bow in the other.
    const paint = (recipe.weapon === 'bow' && off) || main;
    paint(carver, look);
  });
  const [left, top, side] = paintedSquare(sheet.getContext('2d'));
  fillShape(
    context,
    disc(50, 50, 50),
    radial(context, 50, 50, 50, ['#fff4cc', withAlpha('#ffd870', 0.8), withAlpha('#ffd870', 0)]),
  );
  context.drawImage(sheet, left, top, side, side, 2, 2, 96, 96);
};

export default divineWeapons.map(({ id, name, owner, talent, recipe }) => {
  const desc = `${owner.name}的专属神兵。专属天赋：${talent.desc}`;
  const picture = item(id, name, carried(recipe), Quality.red, ItemGroup.divineWeapon, desc, {
    type: 1,
    attr: { [Attr.Player_dmg]: 300, [Attr.Player_hp_max]: 2100 },
    ways: [Way.weaponDungeon],
  });
  return { ...picture, input: [picture.input, recipe] };
});
