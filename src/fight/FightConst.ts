type ValueOf<Group> = Group[keyof Group];

/** The feature that a fight belongs to. */
export const ERoundFightType = {
  /** Carried by no record; closing a result view of this type lets the idle campaign go on. */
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
  /** The view type of results that show nothing but rewards. */
  expedition: 6,
  arena: 7,
  guildWar: 8,
  guildBoss: 9,
  guildBossSnatch: 10,
  warlords: 11,
  /** The imperial tomb. */
  adventure: 12,
  /** The secret realms. */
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
  /** The four-kingdom road. */
  singCamp_wei: 25,
  singCamp_shu: 26,
  singCamp_wu: 27,
  singCamp_qun: 28,
  /** The eight-gate grid. */
  qmbg: 29,
  siege: 30,
  /** The mirror league. */
  xsDw: 31,
  /** A record from the replay hall. */
  video: 99,
  /** A record shared in chat. */
  share: 100,
  /** A record of the division league. */
  kflolVd: 101,
  /** A limited-time activity. */
  xsFsn: 102,
  /** A record of the three-team arena. */
  dzrfVd: 103,
  cstCd: 104,
  /** A record of the mirror league. */
  xslolVd: 105,
  /** Between fights. */
  none: 10000,
} as const;
export type ERoundFightType = ValueOf<typeof ERoundFightType>;

/** So many rounds a fight in an arena or a tournament lasts at most. */
export const ARENA_ROUNDS = 20;

/** What the duel result view shows: a spar duel, a guild boss challenge or a guild boss snatch. */
export const EFinghtExchangType = { qiecuo: 0, guildJg: 1, guildQd: 2 } as const;
export type EFinghtExchangType = ValueOf<typeof EFinghtExchangType>;

/** How a skill splits an amount over its blows: in equal parts, or with `frame_param` percent in the last. */
export const EFrameType = { almost: 1, maxLast: 2 } as const;

/** How a blow moves its target: not at all, back, up, up and back, or down on the spot. */
export const EShowType = { none: 0, fly: 1, air: 2, both: 3, local: 4 } as const;

/** `anger` is a rage skill: its name is shown and the scene dims. */
export const ESkillType = { none: 0, normal: 1, anger: 2 } as const;

/** How a skill's effect moves. */
export const EEftTweenType = { scale: 1, move: 2, rotate: 3 } as const;

/** Whether a skill's effect plays once, or once for each target. */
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
  /** Attack up. */
  adAtk: 22,
  /** Frozen out of the fight. */
  exile: 23,
  link: 24,
  /** Attacks its own side. */
  confuse: 26,
  /** Healing reduced. */
  redTreat: 29,
  stifle: 31,
  /** Half transparent. */
  empty: 32,
} as const;

/** The word that a buff's caster shows. */
export const ECasterEffectType = { none: 0, enchant: 1, beburn: 2 } as const;

/** The `key` of an attribute change. Losses are negative. */
export const ChangeKey = {
  dodge: 1,
  /** Spread over the blows of the action: damage on "atk" events, healing on "treat" events. */
  blow: 2,
  criticalBlow: 3,
  anger: 4,
  /** Healing or damage once the action is over, or with a buff. */
  hp: 5,
  setMaxHp: 7,
  /** A word of the acting hero, chosen by its kind. */
  signatureWord: 8,
  /** The acting hero's rage, without a float. */
  quietAnger: 9,
  immune: 10,
  revive: 11,
  setAnger: 12,
  setHp: 13,
  /** The hero outlives 0 hit points, and leaves after its next action. */
  actOnDeath: 14,
  /** These four are damage spread over the blows, each with its own word. */
  pursuitBlow: 15,
  splashBlow: 24,
  linkBlow: 37,
  /** Passes the shield. */
  piercingBlow: 41,
  /** With a buff's clear: its effect stays until the hero is next hit. */
  lingerGuard: 16,
  lingerFreedom: 20,
  lingerPoison: 21,
  poisoned: 17,
  burnt: 18,
  resisted: 19,
  /** A word with a buff's clear. */
  dispelled: 22,
  /** 1: the hero outlives 0 hit points. 0, on the actor of a frame without a skill: it leaves. */
  unyield: 23,
  /** 1 marks an enemy; 0 unmarks the actor of a frame without a skill. */
  lightningMark: 25,
  lightningStrike: 26,
  damageOverTime: 27,
  cleansed: 28,
  /** A word with the value on a target, as the action starts. */
  exposed: 29,
  timedAnger: 30,
  /** Damage that kills whatever is left, unless the hero outlives its death. */
  execute: 31,
  banRevive: 32,
  /** A number and an effect on the acting hero, which loses nothing. */
  feignedLoss: 33,
  /** Words: raised, or lowered when the value is 0. */
  damageWord: 34,
  guardWord: 35,
  /** On the actor of a frame without a skill: it acts once more and leaves. */
  lastAction: 36,
  buffFailed: 38,
  /** Ends `protect` and sets the hit points. */
  rise: 39,
  /** The hero outlives 0 hit points until it rises. */
  protect: 40,
  setShield: 42,
  unstoppableWord: 43,
  addShield: 44,
  /** Damage once the action is over, each with its own word. */
  backlash: 45,
  toxin: 46,
  rallyWord: 47,
} as const;

/** Effects that the replay names by itself. Each has an effect row and an animation of the same id. */
export const FightEffect = {
  angerGained: 1010008,
  angerLost: 1010009,
  lightningCloud: 1010014,
  lightningBolt: 1010015,
  feignedLoss: 1010018,
} as const;

/** Looping marks beside a fighter's head, about 32 wide. These are animations without an effect row. */
export const FightMark = { sworn: 1000162, damageUp: 1010012, lightning: 1010013, weak: 1010017 } as const;

/** The artifact that calls down lightning, and the name of the strike's sound. */
export const LIGHTNING_ARTIFACT = 13040020;
export const LIGHTNING_SOUND = 130400201;

/** A record's `scene_id` runs from 1 to this. Scene n has the colours of chapter n. */
export const FIGHT_SCENE_COUNT = 10;
