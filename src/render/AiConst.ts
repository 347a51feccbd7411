/** The states of a fight's replay. In each frame, the replay acts on its current state. */
export const ERoundAiStatus = {
  /** Waiting for a tween, a timer or an animation, which will set the next state. */
  none: 0,
  move: 1,
  atk: 2,
  buf: 3,
  waitFinish: 4,
  attr: 5,
  checkDead: 6,
  attackBack: 7,
  showSkiName: 8,
  attrChangeBack: 9,
  /** Removes an attacker that has died, after the last skill that it was still allowed to use. */
  useSkillDead: 10,
  artifactSki: 11,
  /** Removes an attacker without hit points, once the buff that has kept it fighting is over. */
  unyield: 12,
  /** Plays the last action of an attacker, which then leaves the fight. */
  ovdus: 13,
} as const;
export type ERoundAiStatus = (typeof ERoundAiStatus)[keyof typeof ERoundAiStatus];

/** The states of a small fight on the idle map. */
export const EHgRealTimeAiStatus = { none: 0, checkAtk: 1, finish: 2 } as const;
export type EHgRealTimeAiStatus = (typeof EHgRealTimeAiStatus)[keyof typeof EHgRealTimeAiStatus];

/** How fast an attacker dashes to its target and back, in pixels per frame at speed 1. */
export const ROUND_FRAME_PIXEL = 50;
/** The middle of the battlefield. The front rows are centred on its `y`. */
export const ROUND_MID_POS = { x: 0, y: 26 } as const;
/** The `y` on which the back rows are centred. */
export const ROUND_SEC_POS_Y = 126;
