/*
 * Lists the relics as tuples that pair a name and a picture with one player attribute and a
 * percentage.
 */
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';

/**
 * The position in the list gives a relic its id, so a row put in the middle shifts the ids of the
 * rows after it. `realm` is left out for a relic without one.
 */
type Relic = [name: string, glyph: string, color: number, attr: number, percent: number, realm?: number];

// biome-ignore format: one relic to a line
/** The relics. Their ids count from 1. */
export const RELICS: Relic[] = [
  ['环首刀', 'ancient-sword', 1, Attr.Player_dmg_per, 5],
  ['行军粮', 'wheat', 1, Attr.Player_hp_max_per, 6],
  ['藤牌', 'round-shield', 1, Attr.Player_dmg_reduce, 3],
  ['雕弓', 'bow-arrow', 1, Attr.Player_crit_pro_per, 6],
  ['鹤羽', 'feather', 1, Attr.Player_evasion_pro_per, 4],
  ['铜雀瓦', 'pagoda', 2, Attr.Player_dmg_reduce, 2, 1],
  ['汉中王印', 'stamper', 2, Attr.Player_dmg_per, 3, 2],
  ['赤壁火种', 'fire-bowl', 2, Attr.Player_crit_pro_per, 4, 3],
  ['西凉战旗', 'flying-flag', 2, Attr.Player_dmg_enhance, 3, 4],
  ['渔阳鼓', 'drum', 2, Attr.Player_dmg_enhance, 8],
  ['明光铠', 'lamellar', 2, Attr.Player_hp_max_per, 12],
  ['青釭剑', 'relic-blade', 3, Attr.Player_dmg_per, 16],
  ['的卢', 'horse-head', 3, Attr.Player_evasion_pro_per, 12],
  ['七星灯', 'asian-lantern', 3, Attr.Player_dmg_reduce, 10],
];
