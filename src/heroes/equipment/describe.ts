import { AttrNameConst } from '#framework/role/AttrNameConst';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { writeName } from '#items/widgets/writeName';
import type { Label } from '#ui';
import type { Attr } from '../roster/HeroData';
import { attrsAt, levelOf, Track } from '../treasure/growth';
import { getHeroShenBingAttrList, weaponLevel } from '../weapon/weaponRules';
import type { Piece } from './pieces';

/** The attributes of a piece of gear at its strengthen level. */
export function gearAttrs(piece: Piece): Attr[] {
  const { group, attr = {} } = itemConfigs.row(piece.base_id) ?? {};
  if (group === ItemGroup.divineWeapon) return getHeroShenBingAttrList(piece.base_id, weaponLevel(piece));
  if (group === ItemGroup.treasure) return attrsAt(piece.base_id, Track.strengthen, levelOf(piece, Track.strengthen));
  return AttrNameConst.GETATTRLISTBYATTR(attr, true);
}

/** Writes a piece's name in its quality's colour for light paper, or `otherwise` if there is no piece. */
export function showName(label: Label, piece: Piece | undefined, otherwise = ''): void {
  if (piece) writeName(label, piece.base_id);
  else {
    label.text = otherwise;
    label.style = 'newfontStyle63';
  }
}
