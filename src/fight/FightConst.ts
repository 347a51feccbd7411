type ValueOf<Group> = Group[keyof Group];

/** The feature that a fight belongs to. */
export const ERoundFightType = {
  /** The default type of a result view: nothing special follows when the view closes. No fight has this type. */
  test: 0,
  /** The idle campaign's stage boss. */
  hangup: 1,
  /** The spar duel. */
  chanllage: 2,
  /** The daily dungeons and the tower. */
  dungeon: 3,
  /** The guild dungeon. */
  guild: 4,
  endlessTrial: 5,
  /**
   * The type of result views that show nothing but rewards, and of defeats in the tower and on the four-kingdom road.
   * No fight has this type.
   */
  expedition: 6,
  arena: 7,
  guildWar: 8,
  guildBoss: 9,
  guildBossSnatch: 10,
  warlords: 11,
  /** The imperial tomb. */
  adventure: 12,
  /** The secret realms, with one type for each realm. */
  fairyland_wei: 13,
  fairyland_shu: 14,
  fairyland_wu: 15,
  fairyland_qun: 16,
  /** The cross-server warlords tournament. */
  warlordsKf: 17,
  /** The division league. */
  kflol: 18,
  /** The guild war. */
  gldWr: 19,
  /** The cross-server ring. */
  swd: 20,
  /** The year beast. */
  actBs: 21,
  maze: 22,
  /** The three-team arena. */
  dzrVd: 23,
  /** The boss of the event gift hub. */
  hyBs: 24,
  /** The four-kingdom road, with one type for each realm. */
  singCamp_wei: 25,
  singCamp_shu: 26,
  singCamp_wu: 27,
  singCamp_qun: 28,
  /** The eight-gate grid. */
  qmbg: 29,
  siege: 30,
  /** The mirror league. */
  xsDw: 31,
  /** A replay from the replay hall. */
  video: 99,
  /** A replay shared in chat. */
  share: 100,
  /** A replay from the division league. */
  kflolVd: 101,
  /** The limited-time challenge. */
  xsFsn: 102,
  /** A replay from the three-team arena. */
  dzrfVd: 103,
  cstCd: 104,
  /** A replay from the mirror league. */
  xslolVd: 105,
  /** No fight is on. */
  none: 10000,
} as const;
export type ERoundFightType = ValueOf<typeof ERoundFightType>;

/** The most rounds that a fight in an arena or a tournament lasts. */
export const ARENA_ROUNDS = 20;

/**
 * The kind of fight that the duel result view shows: a friendly duel, a guild boss challenge or a guild boss snatch.
 */
export const EFinghtExchangType = { qiecuo: 0, guildJg: 1, guildQd: 2 } as const;
export type EFinghtExchangType = ValueOf<typeof EFinghtExchangType>;

/** How a skill divides an amount among its blows: in equal parts, or with `frame_param` percent in the last blow. */
export const EFrameType = { almost: 1, maxLast: 2 } as const;

/**
 * How a blow moves its target: not at all, backwards, upwards, upwards and backwards, or down to the ground on the
 * spot.
 */
export const EShowType = { none: 0, fly: 1, air: 2, both: 3, local: 4 } as const;

/** The kind of a skill. For a rage skill (`anger`) its name is shown and the scene dims. */
export const ESkillType = { none: 0, normal: 1, anger: 2 } as const;

/** How a skill's effect moves. */
export const EEftTweenType = { scale: 1, move: 2, rotate: 3 } as const;

/** Whether a skill's effect plays once (`none`) or once for each target (`single`). */
export const EEftAtkType = { none: 0, single: 1 } as const;

/** The kind of a buff, which decides how it is shown. */
export const EBuffActType = {
  none: 0,
  /** Stun. */
  dizzy: 1,
  poison: 2,
  reduceHurt: 3,
  /** Healing over time. */
  addHp: 4,
  /** Paralysis. */
  benumb: 5,
  silent: 6,
  invincible: 7,
  burn: 8,
  /** Immune to control. */
  freeCtl: 14,
  hpInvincible: 15,
  addHurt: 16,
  addRdcHurt: 17,
  unfreeCtl: 18,
  fightCtl: 20,
  weak: 21,
  /** Raised attack. */
  adAtk: 22,
  /** Frozen, and out of the fight for a while. */
  exile: 23,
  link: 24,
  /** Confused: the hero attacks its own side. */
  confuse: 26,
  /** Reduced healing. */
  redTreat: 29,
  stifle: 31,
  /** Makes the hero half transparent. */
  empty: 32,
} as const;

/** The word that floats up over the caster of a buff. */
export const ECasterEffectType = { none: 0, enchant: 1, beburn: 2 } as const;

/** The `key` of an attribute change. Losses have a negative value. */
export const ChangeKey = {
  dodge: 1,
  /**
   * Damage or healing that is divided among the blows of the action. Each "atk" event deals a part of the damage, and
   * each "treat" event a part of the healing.
   */
  blow: 2,
  criticalBlow: 3,
  anger: 4,
  /** Healing or damage that comes after the action, or with a buff. */
  hp: 5,
  setMaxHp: 7,
  /** Shows a word over the acting hero. The hero's `baseId` decides which word. */
  signatureWord: 8,
  /** Changes the acting hero's rage without a floating number. */
  quietAnger: 9,
  immune: 10,
  revive: 11,
  setAnger: 12,
  setHp: 13,
  /** The hero survives at 0 hit points, acts once more and then leaves. */
  actOnDeath: 14,
  /** Extra damage that is divided among the blows, and shown with a word of its own. */
  pursuitBlow: 15,
  /** Damage that splashes over from another target's blows. */
  splashBlow: 24,
  /** Damage that reaches the hero through a link with another target. */
  linkBlow: 37,
  /** Damage from the blows that ignores the shield. */
  piercingBlow: 41,
  /** Sent when a guarding buff ends: the buff's effect stays visible until the hero is next attacked. */
  lingerGuard: 16,
  /** Sent when an immunity to control ends: the buff's effect stays visible until the hero is next attacked. */
  lingerFreedom: 20,
  /** Sent when a poison ends: the poison's effect stays visible until the hero next acts or is helped. */
  lingerPoison: 21,
  poisoned: 17,
  burnt: 18,
  resisted: 19,
  /** Shows a word for a buff that is removed. */
  dispelled: 22,
  /**
   * With the value 1, the hero survives at 0 hit points. With 0, and if no skill is cast, the acting hero leaves the
   * field.
   */
  unyield: 23,
  /** With the value 1, an enemy gets the lightning mark. With 0, and if no skill is cast, the acting hero loses it. */
  lightningMark: 25,
  lightningStrike: 26,
  damageOverTime: 27,
  cleansed: 28,
  /** When the action starts, shows a word and the change's value over a target. */
  exposed: 29,
  timedAnger: 30,
  /** Damage that kills the target whatever its hit points, unless another change lets it survive at 0. */
  execute: 31,
  banRevive: 32,
  /** Shows a damage number and an effect on the acting hero, who loses no hit points. */
  feignedLoss: 33,
  /** Shows the word for raised damage or, if the value is 0, for lowered damage. */
  damageWord: 34,
  /** Shows the word for raised protection or, if the value is 0, for lowered protection. */
  guardWord: 35,
  /** If no skill is cast, the acting hero plays one last action and leaves the field. */
  lastAction: 36,
  buffFailed: 38,
  /** Ends `protect`: the hero rises with the given hit points. */
  rise: 39,
  /** The hero survives at 0 hit points until `rise`. */
  protect: 40,
  setShield: 42,
  unstoppableWord: 43,
  addShield: 44,
  /** Damage that comes after the action, shown with a word of its own. */
  backlash: 45,
  /** Poison damage that comes after the action, shown with a word of its own. */
  toxin: 46,
  rallyWord: 47,
} as const;

/** Effects that belong to no skill, and that the replay plays by itself. Each id has an effect row and an animation. */
export const FightEffect = {
  angerGained: 1010008,
  angerLost: 1010009,
  lightningCloud: 1010014,
  lightningBolt: 1010015,
  feignedLoss: 1010018,
} as const;

/**
 * Small looping animations that mark a fighter, shown under its life bar. Their ids have an animation, but no effect
 * row.
 */
export const FightMark = { sworn: 1000162, damageUp: 1010012, lightning: 1010013, weak: 1010017 } as const;

/** The artifact that calls down lightning. */
export const LIGHTNING_ARTIFACT = 13040020;
/** The id in the name of the lightning strike's sound files. */
export const LIGHTNING_SOUND = 130400201;

/** Number of fight scenes. A record's `scene_id` runs from 1 to this; scene n has the colours of chapter n. */
export const FIGHT_SCENE_COUNT = 10;
