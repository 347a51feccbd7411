import type { RecvRecord } from '#net/protocol';

/** One of a player's looks. The keys are: 1 head, 2 border, 3 figure, 4 title, 5 VIP, 6 bubble, 7 back. */
export type LooksEntry = RecvRecord<12011>['looks'][number];

/** Fields of the message with the whole role record (12011) that have another name in the client's copy. */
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
