import type { DisplayObject } from '#engine';
import type { Component } from '#ui';
import type { ViewId } from './view/ViewConst';

/*
 * What the framework needs of the layers above it. The app fills each port with `fillPort`; until then (the features
 * load in the background) the values written here hold.
 */

export function fillPort<Port extends object>(port: Port, filling: NoInfer<Partial<Port>>): void {
  Object.assign(port, filling);
}

/** One step of the tutorial, as far as views read it. */
export interface GuideStep {
  key: number;
  guideId: number;
  /** The view that the step points into. */
  uiName: ViewId;
  /** Child names joined by "_". */
  targetPath: string;
}

/** A got-item notice. */
export interface FloatItemTip {
  base_id: number;
  count: number;
  /** 16 adds a VIP bonus text. */
  type?: number;
}

/** One entry of the box reward preview. */
export interface BoxPreviewItem {
  itemId: number;
  count: number;
}

export const featuresPort = {
  /** Resolves once the core game and the services are registered. Connecting waits for it. */
  ready: (): Promise<void> => Promise.resolve(),
  /** Fetches the modes and activities with their tables. Nothing waits for it. */
  loadModes: (): Promise<void> => Promise.resolve(),
};

export const platformPort = {
  /** The start group has loaded: asks the shell for the device and the notch, whose answer ends the start state. */
  start(): void {},
  activeDevice(): void {},
  /** True on a channel's build, false on an in-house one. */
  isOutside: (): boolean => false,
  reportLevelUp(_role: { roleName: string; roleVip: string; roleLv: string }): void {},
  /** The game's resources have loaded: creates the role if need be, and enters. */
  checkIsCreateRole(): void {},
};

export const guidePort = {
  isGuideIng: (): boolean => false,
  openGuideUi: (_target: DisplayObject, _step: GuideStep): void => {},
  clickGuideStep: (_step: GuideStep): void => {},
};

export const framePort = {
  /** A link in a dialog over a fight takes the player away from it, as the bottom bar does. */
  leaveFight(): void {},
};

export const itemsPort = {
  /** The node of a got-item notice. The tip host animates it as a whole and destroys it. */
  dropOutNode: (_tip: FloatItemTip): DisplayObject | undefined => undefined,
  /** An item slot with its count, at most 140 wide and high. The box preview places it and destroys it. */
  previewSlot: (_item: BoxPreviewItem): Component | undefined => undefined,
};

export const artifactPort = {
  /** The path of an artifact's model below the model folder. */
  getArtifactModelPath: (_baseId: number, _transformed: boolean): string | undefined => undefined,
};

export const fairylandPort = {
  /** Whether the secret-realm privilege is active. */
  isActive: (): boolean => false,
};

export const resumePort = {
  /** The app is back from the background: claims a waiting share reward. */
  seeAdGain: (): void => {},
};
