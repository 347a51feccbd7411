type ValueOf<Group> = Group[keyof Group];

/** The vertical direction that a map figure faces: `up` shows its back, the others its front. */
export const EMovieClipDir = { none: 0, up: 1, down: 2 } as const;
export type EMovieClipDir = ValueOf<typeof EMovieClipDir>;

/** The direction that a figure faces, as the sign of its body's horizontal scale. */
export const EEntityDir = { left: -1, right: 1 } as const;
export const EBonesActorDir = { left: -1, right: 1 } as const;

export const EActorType = { base: 0, mc: 1, move: 3, player: 4 } as const;
export type EActorType = ValueOf<typeof EActorType>;

/** The sides of a fight. The attacker stands on the left. */
export const EPlayerType = { attack: 1, defend: 2 } as const;
export type EPlayerType = ValueOf<typeof EPlayerType>;

/** Who uses the skill in an entry of the fight record. */
export const ERoundObjType = { none: 0, hero: 1, artifact: 2 } as const;

/** The action in a skill entry of the fight record. The last two are extra actions, which a floating word announces. */
export const ERoundAtkType = { none: 0, attack: 1, addAtk: 2, addSkill: 3 } as const;

/** What happens to a buff in an entry of the fight record. */
export const EBuffExeType = { clear: 0, add: 1, timeEffect: 2, addFail: 3 } as const;

/** Where an attacker goes before it strikes. */
export const EFightAtkType = {
  none: 0,
  /** The attacker stays where it is, apart from the skill's offset. */
  self: 1,
  middle: 2,
  /** The attacker goes to its target. */
  single: 3,
  /** The attacker goes in front of the middle of its target's row. */
  horizontal: 4,
  vertical: 5,
  local: 6,
  random: 7,
} as const;

export const EEffectBindType = { hero: 1, scene: 2 } as const;

/** Whether an effect plays above or below the bodies. */
export const EEffectFloor = { up: 1, down: 2 } as const;

/** Where an effect plays. The first three positions are on an actor, the others on the scene. */
export const EEffectNodeType = {
  head: 1,
  middle: 2,
  foot: 3,
  /** The effect plays at the edge of the screen that the attacker faces. */
  scOrder: 101,
  /** The effect plays in the middle of the target's row. */
  scHoriz: 102,
  /** The effect plays at the target. */
  scVert: 103,
  /** The effect plays at the actor that it belongs to. */
  scSelf: 104,
  /** The effect plays at the edge of the screen that the attacker faces, in the target's lane. */
  scVertOrder: 105,
} as const;

/** The events in the animation of a fighter's skeleton, by which the fight knows when a blow lands, for instance. */
export const NBoneFrameName = {
  /** A blow lands. The event has the blow's number, and an `EShowType` as text. */
  atkHurt: 'atk',
  /** A heal takes effect. The event has its number. */
  treat: 'treat',
  /** Effects play on the targets. The event has the effects' ids, joined by ";". */
  hitEffect: 'hit',
  /** The scene shakes. The event has the duration in milliseconds. */
  shock: 'sho',
  /** Effects play on the allies that the skill helps. The event has the effects' ids, joined by ";". */
  treatEffect: 'tre',
  /** Makes every target of the skill flinch. */
  lgnEft: 'lgn',
} as const;

/** The names of the actions in a fighter's skeleton. */
export const NBonesActNameGroup = {
  none: 'none',
  idle: 'stand',
  move: 'move',
  hit: 'hit',
  dead: 'dead',
  rise: 'rise',
  atk: 'attack1',
  skill: 'attack2',
} as const;
export type NBonesActNameGroup = ValueOf<typeof NBonesActNameGroup>;

/** How the soldiers that follow a hero on the map attack. */
export const ELittleAtkType = { none: 0, close: 1, far: 2 } as const;

/** The bodies of a map figure, as indexes of `HANGUP_MODEL_ACT_GROUP`. */
export const EUpateMcBodyType = { idle: 0, run: 1, skill: 2, dead: 3 } as const;

/** Why the idle formation walks: to the next monsters, to the city gate, or for the attack itself. */
export const EMajorMoveExeType = { normal: 0, beforeAtk: 1, attack: 2 } as const;
export type EMajorMoveExeType = ValueOf<typeof EMajorMoveExeType>;

/** The steps in which a boss and its soldiers leave the city. */
export const EHgFightProcessType = { none: 0, majorYeild: 1, monsterMove: 2, waitStartMove: 3, allMove: 4 } as const;
export type EHgFightProcessType = ValueOf<typeof EHgFightProcessType>;

/** The names of a map figure's animations. */
export const HANGUP_MODEL_ACT_GROUP = ['stand', 'move', 'attack', 'dead'] as const;

/** How fast a fighter runs, in pixels per frame at speed 1. */
export const ACTOR_MOVE_SPEED = 5;

/** The folder with the pictures of rage skills' names. Each is called "<skill id>skill.png". */
export const SKILL_NAME_PRE_PATH = 'assets/unpack/skillname/';

/** What a map figure is doing. `action` is different: it is the label of the animation in each of its bodies. */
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

/** The attributes of an actor. `speed` is in pixels per second. */
export const NAttrName = { speed: 'speed' } as const;
