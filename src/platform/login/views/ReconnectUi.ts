/*
 * Opens a modal popup and adds two animations to the middle of it, which play from the moment the
 * view is created.
 */
import { ViewUiBase } from '#framework/view/ViewUiBase';
import { defineSkin, group } from '#ui';
import { BUSY_RING, BUSY_RUNNER } from '../animationFiles';
import { loopingClip, loopingSkeleton } from './animations';

/**
 * The group has no size of its own and only gives both animations a common centre.
 */
const skin = defineSkin('login/ReconnectUiSkin', group('middle', { size: 0, center: true }));

/** Keeps the player from tapping anything during a reconnect. */
export class ReconnectUi extends ViewUiBase.of(skin) {
  protected override onCreate(): void {
    this.popup({ modal: true });
    this.parts.middle.addChild(loopingClip(BUSY_RING));
    this.parts.middle.addChild(loopingSkeleton(BUSY_RUNNER, 'Armature', 'stand3')).y = 84;
  }
}
