/** The vein's states: waiting for its six envoys to be strong enough, ready to be activated, and activated. */
export const VeinState = { fst: 0, sec0: 1, sec1: 2 } as const;

/** A hero's `dragon_slot`: envoys share their growth, and receivers profit from it. */
export const VeinSlot = { envoy: 1, receiver: 2 } as const;

/**
 * Why the envoys don't share something with the other heroes: an envoy lacks the gear, or there are fewer than six
 * envoys.
 */
export const NotShared = { gearMissing: 1, envoysMissing: 2 } as const;

export const ENVOY_COUNT = 6;
/** The tip that tells players why they can't reset a former envoy. */
export const LEVELS_KEPT = '该武将的等级已归入龙脉，无法重置';
/** The item that unlocks slots of the vein. */
export const VEIN_ITEM = 1000420;
/** The dragon vein's background, as a path below "assets/ui/". */
export const VEIN_SCENE = 'dragon/lm_bg_bj1.webp';

export const VeinEffect = {
  gather: 1000308,
  burst: 1000309,
  levelUp: 1000310,
  envoysAppear: 1000311,
  aura: 1000317,
  /** The glow around whatever the vein lends, and around the envoys' seats. */
  lent: 1000318,
} as const;
