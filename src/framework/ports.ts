import type { DisplayObject } from '#engine';
import type { Component } from '#ui';
import type { ViewId } from './view/ViewConst';

/*
 * What the framework needs from the layers above it. The app fills in each port with `fillPort`. Features load in the
 * background. Until they have loaded, the functions in this file are used.
 */

export function fillPort<Port extends object>(port: Port, filling: NoInfer<Partial<Port>>): void {
  Object.assign(port, filling);
}

/** One step of the tutorial, with the fields that views need. */
export interface GuideStep {
  key: number;
  guideId: number;
  /** The view that the step is about. */
  uiName: ViewId;
  /** The names of nested children down to the target, joined by "_". */
  targetPath: string;
}

/** A floating notice about an item that the player has got. */
export interface FloatItemTip {
  base_id: number;
  count: number;
  /** 16 adds a text about the VIP bonus. */
  type?: number;
}

/** One item in the preview of a box's contents. */
export interface BoxPreviewItem {
  itemId: number;
  count: number;
}

export const featuresPort = {
  /** Resolves when the core game and the services have been registered. The client connects only after that. */
  ready: (): Promise<void> => Promise.resolve(),
  /** Loads the modes and activities with their tables. Nothing has to wait for this. */
  loadModes: (): Promise<void> => Promise.resolve(),
};

export const updatePort = {
  /** Called when the server doesn't have a file that no view waits for. The site may have been built anew. */
  noticeUpdate(): void {},
};

export const platformPort = {
  /**
   * Called when the files of the start state have loaded. Asks the app's shell for the device and the height of the
   * notch; its answer ends the start state.
   */
  start(): void {},
  activeDevice(): void {},
  /** Whether this build belongs to a channel. False for an in-house build. */
  isOutside: (): boolean => false,
  reportLevelUp(_role: { roleName: string; roleVip: string; roleLv: string }): void {},
  /** Called when the game's resources have loaded. Enters the game, after creating a role if the account has none. */
  checkIsCreateRole(): void {},
};

export const guidePort = {
  isGuideIng: (): boolean => false,
  openGuideUi: (_target: DisplayObject, _step: GuideStep): void => {},
  clickGuideStep: (_step: GuideStep): void => {},
};

export const framePort = {
  /** Takes the player away from a running fight, as the bottom bar does. For links in dialogs over the fight. */
  leaveFight(): void {},
};

export const itemsPort = {
  /** Creates the picture of a got-item notice. The framework animates it as a whole, and destroys it. */
  dropOutNode: (_tip: FloatItemTip): DisplayObject | undefined => undefined,
  /** Creates an item slot with its count, at most 140 wide and high. The box preview positions it, and destroys it. */
  previewSlot: (_item: BoxPreviewItem): Component | undefined => undefined,
};

export const artifactPort = {
  /** The path of a divine artifact's model below the model folder. */
  getArtifactModelPath: (_baseId: number, _transformed: boolean): string | undefined => undefined,
};

export const fairylandPort = {
  /** Whether the secret-realm privilege is active. */
  isActive: (): boolean => false,
};

export const resumePort = {
  /** Called when the player returns to the app. Claims the reward for sharing the game, if one is due. */
  seeAdGain: (): void => {},
};
