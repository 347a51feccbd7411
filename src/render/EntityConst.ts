type ValueOf<Group> = Group[keyof Group];

/** The vertical facing of a map figure: `up` shows its back, the others its front. */
export const EMovieClipDir = { none: 0, up: 1, down: 2 } as const;
export type EMovieClipDir = ValueOf<typeof EMovieClipDir>;

/** The sign of a body's horizontal scale. */
export const EEntityDir = { left: -1, right: 1 } as const;
export const EBonesActorDir = { left: -1, right: 1 } as const;

export const EActorType = { base: 0, mc: 1, move: 3, player: 4 } as const;
export type EActorType = ValueOf<typeof EActorType>;

/** A side of a fight: the attacker stands on the left. */
export const EPlayerType = { attack: 1, defend: 2 } as const;
export type EPlayerType = ValueOf<typeof EPlayerType>;

/** What acts in a skill entry. */
export const ERoundObjType = { none: 0, hero: 1, artifact: 2 } as const;

/** The action of a skill entry. The last two are extra actions, announced by a word. */
export const ERoundAtkType = { none: 0, attack: 1, addAtk: 2, addSkill: 3 } as const;

/** The event of a buff entry. */
export const EBuffExeType = { clear: 0, add: 1, timeEffect: 2, addFail: 3 } as const;

/** Where an attacker goes before it strikes. */
export const EFightAtkType = {
  none: 0,
  /** Only as far as its offset takes it. */
  self: 1,
  middle: 2,
  /** To its target. */
  single: 3,
  /** Before the middle of its target's row. */
  horizontal: 4,
  vertical: 5,
  local: 6,
  random: 7,
} as const;

export const EEffectBindType = { hero: 1, scene: 2 } as const;

/** Above or beneath the bodies. */
export const EEffectFloor = { up: 1, down: 2 } as const;

/** Where an effect stands: the first three on an actor, the rest on the scene. */
export const EEffectNodeType = {
  head: 1,
  middle: 2,
  foot: 3,
  /** At the far edge of the field. */
  scOrder: 101,
  /** In the middle of the target's row. */
  scHoriz: 102,
  /** At the target. */
  scVert: 103,
  /** At the actor that it is played for. */
  scSelf: 104,
  /** At the far edge, level with the target's lane. */
  scVertOrder: 105,
} as const;

/** The events in a skeleton's action. */
export const NBoneFrameName = {
  /** A blow: its number, and an `EShowType` as text. */
  atkHurt: 'atk',
  /** A heal: its number. */
  treat: 'treat',
  /** Effect ids joined by ";", for the targets. */
  hitEffect: 'hit',
  /** Shakes the scene for so many milliseconds. */
  shock: 'sho',
  /** Effect ids joined by ";", for the friends. */
  treatEffect: 'tre',
  /** Every target flinches. */
  lgnEft: 'lgn',
} as const;

/** The actions of a fighter's skeleton. */
export const NBonesActNameGroup = {
  none: 'none',
  idle: 'stand',
  move: 'move',
  hit: 'hit',
  dead: 'dead',
  atk: 'attack1',
  skill: 'attack2',
} as const;
export type NBonesActNameGroup = ValueOf<typeof NBonesActNameGroup>;

/** How the soldiers that follow a hero on the map attack. */
export const ELittleAtkType = { none: 0, close: 1, far: 2 } as const;

/** A map figure's bodies, as indexes of `HANGUP_MODEL_ACT_GROUP`. */
export const EUpateMcBodyType = { idle: 0, run: 1, skill: 2, dead: 3 } as const;

/** What the idle formation walks for: the next monsters, the city gate, or the attack itself. */
export const EMajorMoveExeType = { normal: 0, beforeAtk: 1, attack: 2 } as const;
export type EMajorMoveExeType = ValueOf<typeof EMajorMoveExeType>;

/** The steps in which a boss and its men leave the city. */
export const EHgFightProcessType = { none: 0, majorYeild: 1, monsterMove: 2, waitStartMove: 3, allMove: 4 } as const;
export type EHgFightProcessType = ValueOf<typeof EHgFightProcessType>;

/** The movies of a map figure. */
export const HANGUP_MODEL_ACT_GROUP = ['stand', 'move', 'attack', 'dead'] as const;

/** A fighter's run, in pixels a frame at speed 1. */
export const ACTOR_MOVE_SPEED = 5;

/** The picture of a rage skill's name is this, the skill's id and "skill.png". */
export const SKILL_NAME_PRE_PATH = 'assets/unpack/skillname/';

/** What a map figure is doing. `action` is the label that each of its bodies plays. */
export const McActNameGroup = {
  none: 'none',
  action: 'action',
  idle: 'idle',
  walk: 'walk',
  hit: 'hit',
  skill: 'skill',
  dead: 'dead',
} as const;
export type McActNameGroup = ValueOf<typeof McActNameGroup>;

/** The attributes of an actor. `speed` is in pixels a second. */
export const NAttrName = { speed: 'speed' } as const;
