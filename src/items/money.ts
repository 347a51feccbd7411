import type { RoleInfo } from '#framework/role/RoleInfo';
import * as Id from './PropsConst';

type Balance = { [Field in keyof RoleInfo]: RoleInfo[Field] extends number ? Field : never }[keyof RoleInfo];

export interface MoneyKind {
  base_id: number;
  /** The name of this money in the rewards and prices of tables. */
  label: string;
  /** The name that players see in messages such as "not enough". */
  name: string;
  /**
   * The field of the client's role record that holds the balance. If it is missing, a feature keeps the balance itself.
   */
  field?: Balance;
}

const kind = (base_id: number, label: string, name: string, field?: Balance): MoneyKind => ({
  base_id,
  label,
  name,
  field,
});

/** All kinds of money. Money is not in the bag, but each kind has a catalogue row for its icon and tips. */
export const MONEY_KINDS: readonly MoneyKind[] = [
  kind(Id.BASE_ID_EXP, 'exp', '经验'),
  kind(Id.BASE_ID_GOLD, 'gold', '元宝', 'gold'),
  kind(Id.BASE_ID_ICON, 'coin', '铜币', 'coin'),
  kind(Id.BASE_ID_HERO_SOUL, 'hero_soul', '将魂', 'hero_soul'),
  kind(Id.BASE_ID_PRESTIGE, 'prestige', '威望', 'prestige'),
  kind(Id.BASE_ID_EXPLOIT, 'exploit', '功勋', 'exploit'),
  kind(Id.BASE_ID_EXPLORE, 'explore', '探宝积分', 'explore'),
  kind(Id.BASE_ID_CONTRIBUTION, 'contribution', '军团贡献', 'contribution'),
  kind(Id.BASE_ID_ENERGY, 'energy', '友情点', 'energy'),
  kind(Id.BASE_ID_VIP_EXP, 'vip_exp', 'VIP经验', 'vip_exp'),
  kind(Id.BASE_ID_HERO_EXP, 'hero_exp', '武将经验', 'hero_exp'),
  kind(Id.BASE_ID_TRAVEL, 'travel', '游历', 'travel'),
  kind(Id.BASE_ID_GUILD_EXP, 'guild_exp', '军团经验'),
  kind(Id.BASE_ID_ARTIFACT_SOUL, 'artifact_soul', '兵魂', 'artifact_soul'),
  kind(Id.BASE_ID_STRATEGY, 'strategy', '谋略', 'strategy'),
  kind(Id.BASE_ID_JADE, 'jade', '玉符', 'jade'),
  kind(Id.BASE_ID_WARE_SOUL, 'ware_soul', '器魂', 'ware_soul'),
  kind(Id.BASE_ID_ZL_SCORE, 'zl_score', '逐鹿积分', 'attr_assets_zl_score'),
  kind(Id.BASE_ID_ANCIENT_ICRON, 'ancient_iron', '上古玄铁', 'attr_assets_ancient_iron'),
  kind(Id.BASE_ID_KNIFE_STONE, 'knife_stone', '锻器石', 'knife_stone'),
  kind(Id.BASE_ID_HONOUR, 'honour', '荣誉', 'honour'),
  kind(Id.BASE_ID_FASHION, 'cloth', '素锦', 'attr_assets_cloth'),
  kind(Id.BASE_ID_SWD, 'sword_door_score', '剑门币', 'attr_swd'),
  kind(Id.BASE_ID_DZR, 'reputation', '龙战币', 'reputation'),
  kind(Id.BASE_ID_HRS, 'horse_soul', '马魂', 'attr_hrs'),
  kind(Id.BASE_ID_HRS_EXP, 'horse_exp', '战马青草', 'attr_hrs_exp'),
  kind(Id.BASE_ID_DESTINY, 'seal_destiny_exp', '天命丹', 'destiny'),
  kind(Id.BASE_ID_ELRS, 'trigrams_money', '奇门玉'),
  kind(Id.BASE_ID_HELP, 'regress_point', '互助值', 'help_point'),
  kind(Id.BASE_ID_GCL, 'siege_attack', '攻城令'),
  kind(Id.BASE_ID_QYL, 'siege_move', '迁移令'),
  kind(Id.BASE_ID_SIEGE, 'military_exploit', '军功', 'military_exploit'),
];

/** The money kind with this base id; undefined for a bag item. */
export const moneyKind = (baseId: number) => MONEY_KINDS.find(({ base_id }) => base_id === baseId);

export const moneyByLabel = (label: string) => MONEY_KINDS.find((money) => money.label === label);
