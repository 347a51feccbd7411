/** The words and numbers that can float up over a fighter. */
export const FloatKind = {
  loss: 0,
  heal: 1,
  critical: 2,
  criticalHeal: 3,
  benumb: 4,
  cleansed: 5,
  dodge: 6,
  immune: 8,
  dizzy: 9,
  poison: 10,
  burn: 11,
  angerLost: 14,
  angerGained: 15,
  poisonLoss: 16,
  burnLoss: 17,
  extraAction: 18,
  enchant: 19,
  beburn: 20,
  virtue: 21,
  scheme: 22,
  revive: 23,
  pursuit: 24,
  poisoned: 25,
  burnt: 26,
  silent: 27,
  rally: 28,
  resisted: 29,
  damageUp: 30,
  guardUp: 31,
  poisonEnds: 32,
  dispelled: 33,
  unyield: 34,
  splash: 35,
  exposed: 36,
  fightCtl: 37,
  reviveBanned: 38,
  execute: 39,
  attackUp: 40,
  weak: 41,
  guardDown: 42,
  damageDown: 43,
  exile: 44,
  link: 45,
  buffFailed: 46,
  linkLoss: 47,
  rise: 48,
  confuse: 49,
  piercing: 50,
  shield: 51,
  unstoppable: 52,
  healingDown: 53,
  backlash: 54,
  toxin: 55,
  stifle: 56,
  empty: 57,
} as const;
/**
 * The union of the numbers above. The values have gaps, so a literal 7, 12 or 13 does not pass as
 * a kind.
 */
export type FloatKind = (typeof FloatKind)[keyof typeof FloatKind];

/** The pictures of the floating words. */
export const CWordNameGroup: Partial<Record<FloatKind, string>> = {
  [FloatKind.critical]: 'txt_baoji1',
  [FloatKind.criticalHeal]: 'txt_baoji2',
  [FloatKind.benumb]: 'txt_mabi',
  [FloatKind.cleansed]: 'txt_qingchu',
  [FloatKind.dodge]: 'txt_shabi',
  [FloatKind.immune]: 'txt_wudi',
  [FloatKind.dizzy]: 'txt_xuanyun',
  [FloatKind.poison]: 'txt_zhongdu',
  [FloatKind.burn]: 'txt_zhuoshao',
  [FloatKind.angerLost]: 'nuqilan',
  [FloatKind.angerGained]: 'nuqi',
  [FloatKind.poisonLoss]: 'txt_zhongdu',
  [FloatKind.burnLoss]: 'txt_zhuoshao',
  [FloatKind.extraAction]: 'sys_art_zhandou4',
  [FloatKind.enchant]: 'sys_art_zhandou1',
  [FloatKind.beburn]: 'sys_art_zhandou7',
  [FloatKind.virtue]: 'sys_art_zhandou3',
  [FloatKind.scheme]: 'sys_art_zhandou2',
  [FloatKind.revive]: 'sys_art_zhandou8',
  [FloatKind.pursuit]: 'sys_art_zhandou18',
  [FloatKind.poisoned]: 'sys_art_zhandou17',
  [FloatKind.burnt]: 'sys_art_zhandou15',
  [FloatKind.silent]: 'sys_art_zhandou19',
  [FloatKind.rally]: 'sys_art_zhandou10',
  [FloatKind.resisted]: 'sys_art_zhandou13',
  [FloatKind.damageUp]: 'sys_art_zhandou16',
  [FloatKind.guardUp]: 'sys_art_zhandou21',
  [FloatKind.poisonEnds]: 'sys_art_zhandou22',
  [FloatKind.dispelled]: 'sys_art_zhandou12',
  [FloatKind.unyield]: 'sys_art_zhandou23',
  [FloatKind.splash]: 'fgunqiely',
  [FloatKind.exposed]: 'sys_art_zhandou9',
  [FloatKind.fightCtl]: 'dikshangh',
  [FloatKind.reviveBanned]: 'txt_bbr',
  [FloatKind.execute]: 'txt_bb',
  [FloatKind.attackUp]: 'txtaddatk',
  [FloatKind.weak]: 'txtweak',
  [FloatKind.guardDown]: 'txtredhr',
  [FloatKind.damageDown]: 'txtredatk',
  [FloatKind.exile]: 'txtexile',
  [FloatKind.link]: 'txtlink',
  [FloatKind.buffFailed]: 'txtfin',
  [FloatKind.linkLoss]: 'txtlinkh',
  [FloatKind.rise]: 'txt_bx',
  [FloatKind.confuse]: 'txt_conf',
  [FloatKind.piercing]: 'txt_tem',
  [FloatKind.shield]: 'sys_yujia',
  [FloatKind.unstoppable]: 'txt_wfbq',
  [FloatKind.healingDown]: 'txt_jl',
  [FloatKind.backlash]: 'txt_jjm',
  [FloatKind.toxin]: 'sys_art_zhandou22',
  [FloatKind.stifle]: 'txt_fyz',
  [FloatKind.empty]: 'txt_empty',
};

/**
 * Shared by most numbered kinds, including `angerGained`, which is a gain. Another font here
 * changes all of them at once.
 */
export const LOSS_FONT = 'fightnum1_fnt';
/**
 * Plain and critical healing use the same font, so only the word in front tells them apart.
 */
export const HEAL_FONT = 'fightnum2_fnt';

/** The fonts of the floating numbers. */
export const CNumNameGroup: Partial<Record<FloatKind, string>> = {
  [FloatKind.loss]: LOSS_FONT,
  [FloatKind.heal]: HEAL_FONT,
  [FloatKind.critical]: 'fightnum3_fnt',
  [FloatKind.criticalHeal]: HEAL_FONT,
  [FloatKind.angerLost]: 'fightnum4_fnt',
  [FloatKind.angerGained]: LOSS_FONT,
  [FloatKind.poisonLoss]: LOSS_FONT,
  [FloatKind.burnLoss]: LOSS_FONT,
  [FloatKind.pursuit]: LOSS_FONT,
  [FloatKind.splash]: LOSS_FONT,
  [FloatKind.exposed]: LOSS_FONT,
  [FloatKind.execute]: LOSS_FONT,
  [FloatKind.linkLoss]: LOSS_FONT,
  [FloatKind.piercing]: LOSS_FONT,
  [FloatKind.backlash]: LOSS_FONT,
  [FloatKind.toxin]: LOSS_FONT,
};

/**
 * The kinds whose positive numbers get a plus sign. It has no influence on the font or the
 * direction of the float. A kind that is not listed shows its value as passed, so `angerLost` with
 * 2 reads "2".
 */
const GAINS: readonly FloatKind[] = [FloatKind.heal, FloatKind.criticalHeal, FloatKind.angerGained];

/**
 * What `FightFloatNode` needs to fill itself. Nodes are reused from a pool, so a missing word or
 * font is also meaningful: it clears what the previous float left there.
 */
export interface FloatContent {
  word?: string;
  font?: string;
  /**
   * Empty for a kind without a font, never undefined, so that it always overwrites the number of
   * the previous float.
   */
  number: string;
}

/** The word and the number that a float shows. Returns undefined if it would show a word with the number 0. */
export function floatContent(kind: FloatKind, value = 0): FloatContent | undefined {
  // Both tables are partial, but each kind is in at least one of them. `loss` and `heal` have only
  // a font, `dizzy` has only a word, and `critical` has both.
  const word = CWordNameGroup[kind];
  const font = CNumNameGroup[kind];
  // Only kinds with both parts are dropped: `poisonLoss` with 0 shows nothing, while `loss` with 0
  // still shows "0". Word-only kinds must pass, because their callers may leave out the value,
  // which then defaults to 0. On undefined, `showFloatByFrame` returns before it takes a node or
  // pushes older floats aside.
  if (word && font && value === 0) return undefined;
  // Zero gets no sign, and a negative value brings its own minus.
  const sign = value > 0 && GAINS.includes(kind) ? '+' : '';
  // The font decides whether there is a number at all. `angerGained` with 2 gives its word and
  // "+2", whereas `shield` with 50 gives its word alone and the 50 is ignored.
  return { word, font, number: font ? `${sign}${value}` : '' };
}
