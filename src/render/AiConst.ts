/** The states in which the replay plays one frame of a fight. */
export const ERoundAiStatus = {
  /** Waits for a tween, a timer or an animation to set the next state. */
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
  /** Removes an attacker that acted on its death. */
  useSkillDead: 10,
  artifactSki: 11,
  /** Removes an attacker whose unyielding state is over. */
  unyield: 12,
  /** An attacker's last action before it leaves. */
  ovdus: 13,
} as const;
export type ERoundAiStatus = (typeof ERoundAiStatus)[keyof typeof ERoundAiStatus];

/** The states of a skirmish on the idle map. */
export const EHgRealTimeAiStatus = { none: 0, checkAtk: 1, finish: 2 } as const;
export type EHgRealTimeAiStatus = (typeof EHgRealTimeAiStatus)[keyof typeof EHgRealTimeAiStatus];

/** An attacker's dash to its target and back, in pixels a frame at speed 1. */
export const ROUND_FRAME_PIXEL = 50;
/** The middle of the field; its y is also the middle of the front rows. */
export const ROUND_MID_POS = { x: 0, y: 26 } as const;
/** The middle of the back rows. */
export const ROUND_SEC_POS_Y = 126;
