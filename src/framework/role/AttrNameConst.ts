/** One attribute in a panel. `index` is its place in the requested order, or -1 if it isn't part of that order. */
export interface AttrEntry {
  index: number;
  key: number;
  value: number;
}

/** Attribute values by attribute id. Tables and messages use this form. */
export type AttrMap = Readonly<Record<string | number, number | string>>;

const ids = {
  // The player's own values
  Player_Exp: -1,
  Player_Coin: -2,
  Player_Gold: -3,
  Player_Level: -10,
  Player_Max_Exp: -11,
  Player_Fc: -21,
  Player_Hero_Energy: -26,
  Player_VipLv: -32,
  Player_GuildId: -36,
  Player_GuildName: -37,
  Player_GuildPos: -38,
  Player_Hero_Soul: -45,
  Player_Prestige: -46,
  Player_Exploit: -47,
  Player_Explore: -48,
  Player_Contribution: -49,
  Player_Hero_Exp: -50,
  Player_Travel: -51,
  Player_Artifact_Soul: -53,
  Player_Strategy: -54,
  Player_jade: -55,
  Player_active: -56,
  recruid_point: -57,
  recruid_point_max: -58,
  PLAYER_MONEY: -59,
  EveryDay_CHARGE: -61,
  PLAYER_NAME: -66,
  PLAYER_RENAME_CNT: -69,
  PLAYER_PROVINCE: -70,
  PLAYER_CITY: -71,
  PLAYER_SECRET: -74,
  PLAYER_DEVOTE_SCORE: -75,
  PLAYER_WARE_SOUL: -76,
  PLAYER_KNIFE_STONE: -77,
  PLAYER_LOL_HONOUR: -78,
  PLAYER_WARLORDS_SCORE: -79,
  PLAYER_ANCIENT_IRON: -80,
  PLAYER_CLOTH: -81,
  PLAYER_SWD: -82,
  PLAYER_DZR: -83,
  PLAYER_HRS: -84,
  PLAYER_HRS_EXP: -85,
  PLAYER_SEAL_DESTINY: -86,
  PLAYER_PASS_NUM: -87,
  PLAYER_HELP_POINT: -88,
  PLAYER_SIEGE: -89,
  PLAYER_VIP_EXP: -109,

  // Fight attributes
  Player_hp_max: 11,
  Player_dmg: 13,
  Player_critdmg: 18,
  Player_dmg_enhance: 22,
  Player_dmg_reduce: 23,
  Player_phy_def_per: 27,
  Player_spell_def_per: 28,
  Player_phy_def: 29,
  Player_spell_def: 30,
  Player_hp_max_per: 51,
  Player_dmg_per: 53,
  Player_defence_per: 54,
  Player_critdmg_reduce: 70,
  Player_crit_pro_per: 77,
  Player_again_crit_per: 78,
  Player_evasion_pro_per: 79,
  Player_hit_pro_per: 80,
  Player_block_pro_per: 81,
  Player_hitrate_pro_per: 82,
  Player_cure_pro_per: 84,
  Player_dosis_curativa_per: 85,
  Player_pvp_dmg_enhance: 86,
  Player_pvp_dmg_reduce: 87,
  Player_fight_dmg_per: 89,
  Player_anger_skill_per: 125,

  // The levels of the guild skills for the four careers: damage, control, tank and support.
  Player_guild_shuchu_lev: 1000001,
  Player_guild_kongzhi_lev: 1000002,
  Player_guild_roudun_lev: 1000003,
  Player_guild_fuzhu_lev: 1000004,
} as const;

/** Which field of the role record holds each of the player's values. */
const roleConst = {
  [ids.Player_Exp]: 'exp',
  [ids.Player_Coin]: 'coin',
  [ids.Player_Gold]: 'gold',
  [ids.Player_Level]: 'lev',
  [ids.Player_Max_Exp]: 'exp_max',
  [ids.Player_Fc]: 'fc',
  [ids.Player_Hero_Energy]: 'energy',
  [ids.Player_VipLv]: 'vip_lev',
  [ids.Player_GuildId]: 'guild_id',
  [ids.Player_GuildName]: 'guild_name',
  [ids.Player_GuildPos]: 'guild_job',
  [ids.Player_Hero_Soul]: 'hero_soul',
  [ids.Player_Prestige]: 'prestige',
  [ids.Player_Exploit]: 'exploit',
  [ids.Player_Explore]: 'explore',
  [ids.Player_Contribution]: 'contribution',
  [ids.Player_Hero_Exp]: 'hero_exp',
  [ids.Player_Travel]: 'travel',
  [ids.Player_Artifact_Soul]: 'artifact_soul',
  [ids.Player_Strategy]: 'strategy',
  [ids.Player_jade]: 'jade',
  [ids.Player_active]: 'active',
  [ids.recruid_point]: 'call_score',
  [ids.recruid_point_max]: 'call_score_max',
  [ids.PLAYER_MONEY]: 'money',
  [ids.EveryDay_CHARGE]: 'every_day_charge',
  [ids.PLAYER_NAME]: 'name',
  [ids.PLAYER_RENAME_CNT]: 'rename_cnt',
  [ids.PLAYER_PROVINCE]: 'attr_role_province',
  [ids.PLAYER_CITY]: 'attr_role_city',
  [ids.PLAYER_SECRET]: 'attr_assets_secret',
  [ids.PLAYER_DEVOTE_SCORE]: 'attr_assets_devote_score',
  [ids.PLAYER_WARE_SOUL]: 'ware_soul',
  [ids.PLAYER_KNIFE_STONE]: 'knife_stone',
  [ids.PLAYER_LOL_HONOUR]: 'honour',
  [ids.PLAYER_WARLORDS_SCORE]: 'attr_assets_zl_score',
  [ids.PLAYER_ANCIENT_IRON]: 'attr_assets_ancient_iron',
  [ids.PLAYER_CLOTH]: 'attr_assets_cloth',
  [ids.PLAYER_SWD]: 'attr_swd',
  [ids.PLAYER_DZR]: 'reputation',
  [ids.PLAYER_HRS]: 'attr_hrs',
  [ids.PLAYER_HRS_EXP]: 'attr_hrs_exp',
  [ids.PLAYER_SEAL_DESTINY]: 'destiny',
  [ids.PLAYER_PASS_NUM]: 'country_pass_sum',
  [ids.PLAYER_HELP_POINT]: 'help_point',
  [ids.PLAYER_SIEGE]: 'military_exploit',
  [ids.PLAYER_VIP_EXP]: 'vip_exp',
} as const;

export type RoleAttribute = (typeof roleConst)[keyof typeof roleConst];

const labels: Record<number, { name: string; icon?: string }> = {
  [ids.Player_hp_max]: { name: '生命', icon: 'sys_attr_icon_11' },
  [ids.Player_dmg]: { name: '攻击', icon: 'sys_attr_icon_13' },
  [ids.Player_critdmg]: { name: '暴伤加成', icon: 'sys_attr_icon_18' },
  [ids.Player_dmg_enhance]: { name: '伤害加成' },
  [ids.Player_dmg_reduce]: { name: '伤害减免' },
  [ids.Player_phy_def_per]: { name: '物防加成', icon: 'sys_attr_icon_27' },
  [ids.Player_spell_def_per]: { name: '法防加成', icon: 'sys_attr_icon_28' },
  [ids.Player_phy_def]: { name: '物防', icon: 'sys_attr_icon_29' },
  [ids.Player_spell_def]: { name: '法防', icon: 'sys_attr_icon_30' },
  [ids.Player_hp_max_per]: { name: '生命加成', icon: 'sys_attr_icon_11' },
  [ids.Player_dmg_per]: { name: '攻击加成', icon: 'sys_attr_icon_13' },
  [ids.Player_critdmg_reduce]: { name: '暴伤减免' },
  [ids.Player_crit_pro_per]: { name: '暴击几率', icon: 'sys_attr_icon_77' },
  [ids.Player_again_crit_per]: { name: '抗暴几率', icon: 'sys_attr_icon_78' },
  [ids.Player_evasion_pro_per]: { name: '闪避几率', icon: 'sys_attr_icon_79' },
  [ids.Player_hit_pro_per]: { name: '会心几率' },
  [ids.Player_block_pro_per]: { name: '格挡几率' },
  [ids.Player_hitrate_pro_per]: { name: '命中几率', icon: 'sys_attr_icon_82' },
  [ids.Player_cure_pro_per]: { name: '治疗几率' },
  [ids.Player_dosis_curativa_per]: { name: '被治疗量' },
  [ids.Player_pvp_dmg_enhance]: { name: 'PVP增伤' },
  [ids.Player_pvp_dmg_reduce]: { name: 'PVP减伤' },
  [ids.Player_fight_dmg_per]: { name: '上阵武将攻击' },
  [ids.Player_anger_skill_per]: { name: '怒气技威力' },
};

const list = (...attributes: number[]): readonly number[] => attributes;

const ATTR_POS_INDEX = list(13, 11, 29, 30);
const THOUSAND_ATTR_LIST = list(77, 78, 18, 70, 82, 79, 22, 23, 84, 85, 86, 87, 53, 51, 27, 28, 54, 89, 125);

/** The ids of all attributes, which the client, the server and the tables share. */
export const AttrNameConst = {
  ...ids,
  roleConst,

  /** The four base attributes: attack, HP, physical defence, spell defence. */
  ATTR_POS_INDEX,
  /** The attributes that a war horse's panel shows. */
  SGC0: list(13, 11, 79, 78),
  BASE_ATTR_LIST: list(13, 53, 11, 51, 29, 27, 30, 28),
  SPECIAL_ATTR_LIST: list(77, 78, 18, 70, 82, 79, 22, 23, 84, 85, 86, 87, 89),
  /** The guild skill levels of the careers 1 to 4. */
  ADDITION_ATTR_LIST: list(1000001, 1000002, 1000003, 1000004),
  ADDITION_ATTR_NAME_LIST: ['军团技能等级-输出', '军团技能等级-控制', '军团技能等级-肉盾', '军团技能等级-辅助'],
  /** The attributes whose values are in ten-thousandths. */
  THOUSAND_ATTR_LIST,

  /** The name of a fight attribute, as shown to the player. Empty for any other id. */
  GETATTRNAME: (id: number): string => labels[id]?.name ?? '',
  /** The icon of a fight attribute. Empty if the attribute has none. */
  GETATTRTYPEICONIMG: (id: number): string => labels[id]?.icon ?? '',
  /** Whether the attribute is shown as a percentage. */
  ISSPECIALPROPETRY: (id: number): boolean => THOUSAND_ATTR_LIST.includes(id),

  /**
   * The attributes of the map in the given order. With `keepAll`, attributes that are not part of the order come first;
   * otherwise they are left out.
   */
  GETATTRLISTBYATTR: (attributes: AttrMap, keepAll = false, order = ATTR_POS_INDEX): AttrEntry[] =>
    Object.entries(attributes)
      .map(([id, value]) => ({ index: order.indexOf(Number(id)), key: Number(id), value: Math.trunc(Number(value)) }))
      .filter(({ index }) => keepAll || index >= 0)
      .sort((a, b) => a.index - b.index),

  /** An attribute's value as shown to the player: 1500 becomes "15%" for a percentage, otherwise "1500". */
  valueText: (id: number, value: number): string => (THOUSAND_ATTR_LIST.includes(id) ? `${value / 100}%` : `${value}`),
} as const;
