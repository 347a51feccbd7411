/*
 * Makes the items for all treasures in `TREASURES`, plus the pearl used to refine them. Name,
 * picture, description and base attributes are derived from a treasure's realm, type and colour
 * through the two lookup lists.
 */
import { realmColors } from '#content/art/palette';
import { ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { TREASURES } from '../equipment/gearIds';
import { seal, warDrum } from './treasureArt';

/**
 * Realm numbers start at 1, so realm 1 is the first entry.
 */
const REALMS = [
  ['魏', '魏国', realmColors.wei],
  ['蜀', '蜀国', realmColors.shu],
  ['吴', '吴国', realmColors.wu],
  ['群', '群雄', realmColors.qun],
] as const;

/** By colour: the name, material and beast of the seal, then the name and lacquer of the war drum. */
const LOOKS = [
  ['校尉铜印', '#7fa888', 'turtle', '行军鼓', '#8a6a40'],
  ['中郎银印', '#b8c8dc', 'camel', '催阵鼓', '#3c6890'],
  ['将军玉印', '#b890dc', 'tiger', '破军鼓', '#7848a0'],
  ['王侯金印', '#f0b838', 'dragon-head', '惊雷鼓', '#c87420'],
  ['镇国宝玺', '#f4e8d0', 'sea-dragon', '夔牛鼓', '#b82820'],
] as const;

const treasures = TREASURES.map(({ id, realm, type, color }) => {
  const [mark, people, dye] = REALMS[realm - 1] ?? REALMS[0];
  const [sealName, stone, beast, drumName, lacquer] = LOOKS[color - 1] ?? LOOKS[0];
  const might = 1.6 ** (color - 1);
  // Type 1 is the seal, which adds damage and physical defence. The other type is the drum, which
  // adds life and spell defence.
  const [name, art, use, attr] =
    type === 1
      ? [sealName, seal(stone, dye, beast), '号令三军的印信', { [Attr.Player_dmg]: 100, [Attr.Player_phy_def]: 12 }]
      : [drumName, warDrum(lacquer, dye), '激励士气的战鼓', { [Attr.Player_hp_max]: 700, [Attr.Player_spell_def]: 12 }];
  // Base values grow by 1.6 per colour and are rounded at the end. A colour 3 seal has a factor of
  // 2.56, so it adds 256 damage and 31 defence.
  return item(id, `${mark}·${name}`, art, color, ItemGroup.treasure, `${use}，只有${people}武将可以穿戴。`, {
    realm,
    type,
    ways: [Way.secretRealm],
    attr: Object.fromEntries(Object.entries(attr).map(([key, value]) => [key, Math.round(value * might)])),
  });
});

export default [
  ...treasures,
  item(
    Item.nightPearl,
    '夜明珠',
    ['oyster-pearl', ['#ffffff', '#90d0f0']],
    4,
    ItemGroup.material,
    '东海所产的明珠，用于精炼宝器。',
    {
      ways: [Way.secretRealm],
    },
  ),
];
