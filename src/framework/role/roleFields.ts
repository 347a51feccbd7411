import type { RecvRecord } from '#net/protocol';

/** One entry of a player's appearance: head 1, border 2, figure 3, title 4, VIP 5, bubble 6, back 7. */
export type LooksEntry = RecvRecord<12011>['looks'][number];

/** The fields of the full record (12011) that the client's role record keeps under another name. */
export const RENAMED_FIELDS = {
  province: 'attr_role_province',
  city: 'attr_role_city',
  secret: 'attr_assets_secret',
  devote_score: 'attr_assets_devote_score',
  zl_score: 'attr_assets_zl_score',
  ancient_iron: 'attr_assets_ancient_iron',
  cloth: 'attr_assets_cloth',
  sword_door: 'attr_swd',
  horse_soul: 'attr_hrs',
  horse_exp: 'attr_hrs_exp',
  seal_destiny_exp: 'destiny',
  regress_point: 'help_point',
} as const;
