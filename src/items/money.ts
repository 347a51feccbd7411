import type { RoleInfo } from '#framework/role/RoleInfo';
import * as Id from './PropsConst';

type Balance = { [Field in keyof RoleInfo]: RoleInfo[Field] extends number ? Field : never }[keyof RoleInfo];

export interface MoneyKind {
  base_id: number;
  /** The name of this money in the rewards and prices of tables. */
  label: string;
  /**
   * The field of the client's role record that holds the balance. If it is missing, a feature keeps the balance itself.
   */
  field?: Balance;
}

const kind = (base_id: number, label: string, field?: Balance): MoneyKind => ({ base_id, label, field });

/** All kinds of money. Money is not in the bag, but each kind has a catalogue row for its icon and tips. */
export const MONEY_KINDS: readonly MoneyKind[] = [
  kind(Id.BASE_ID_EXP, 'exp'),
  kind(Id.BASE_ID_GOLD, 'gold', 'gold'),
  kind(Id.BASE_ID_ICON, 'coin', 'coin'),
  kind(Id.BASE_ID_HERO_SOUL, 'hero_soul', 'hero_soul'),
  kind(Id.BASE_ID_PRESTIGE, 'prestige', 'prestige'),
  kind(Id.BASE_ID_EXPLOIT, 'exploit', 'exploit'),
  kind(Id.BASE_ID_EXPLORE, 'explore', 'explore'),
  kind(Id.BASE_ID_CONTRIBUTION, 'contribution', 'contribution'),
  kind(Id.BASE_ID_ENERGY, 'energy', 'energy'),
  kind(Id.BASE_ID_VIP_EXP, 'vip_exp', 'vip_exp'),
  kind(Id.BASE_ID_HERO_EXP, 'hero_exp', 'hero_exp'),
  kind(Id.BASE_ID_TRAVEL, 'travel', 'travel'),
  kind(Id.BASE_ID_GUILD_EXP, 'guild_exp'),
  kind(Id.BASE_ID_ARTIFACT_SOUL, 'artifact_soul', 'artifact_soul'),
  kind(Id.BASE_ID_STRATEGY, 'strategy', 'strategy'),
  kind(Id.BASE_ID_JADE, 'jade', 'jade'),
  kind(Id.BASE_ID_WARE_SOUL, 'ware_soul', 'ware_soul'),
  kind(Id.BASE_ID_ZL_SCORE, 'zl_score', 'attr_assets_zl_score'),
  kind(Id.BASE_ID_ANCIENT_ICRON, 'ancient_iron', 'attr_assets_ancient_iron'),
  kind(Id.BASE_ID_KNIFE_STONE, 'knife_stone', 'knife_stone'),
  kind(Id.BASE_ID_HONOUR, 'honour', 'honour'),
  kind(Id.BASE_ID_FASHION, 'cloth', 'attr_assets_cloth'),
  kind(Id.BASE_ID_SWD, 'sword_door_score', 'attr_swd'),
  kind(Id.BASE_ID_DZR, 'reputation', 'reputation'),
  kind(Id.BASE_ID_HRS, 'horse_soul', 'attr_hrs'),
  kind(Id.BASE_ID_HRS_EXP, 'horse_exp', 'attr_hrs_exp'),
  kind(Id.BASE_ID_DESTINY, 'seal_destiny_exp', 'destiny'),
  kind(Id.BASE_ID_ELRS, 'trigrams_money'),
  kind(Id.BASE_ID_HELP, 'regress_point', 'help_point'),
  kind(Id.BASE_ID_GCL, 'siege_attack'),
  kind(Id.BASE_ID_QYL, 'siege_move'),
  kind(Id.BASE_ID_SIEGE, 'military_exploit', 'military_exploit'),
];

/** The money kind with this base id; undefined for a bag item. */
export const moneyKind = (baseId: number) => MONEY_KINDS.find(({ base_id }) => base_id === baseId);

export const moneyByLabel = (label: string) => MONEY_KINDS.find((money) => money.label === label);
