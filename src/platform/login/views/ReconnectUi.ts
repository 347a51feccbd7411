import { ViewUiBase } from '#framework/view/ViewUiBase';
import { defineSkin, group } from '#ui';
import { loopingClip, loopingSkeleton } from './animations';

const skin = defineSkin('login/ReconnectUiSkin', group('middle', { size: 0, center: true }));

/** Holds the player's taps back while a reconnect is under way. */
export class ReconnectUi extends ViewUiBase.of(skin) {
  protected override onCreate(): void {
    this.popup({ modal: true });
    this.parts.middle.addChild(loopingClip('ui/1000082'));
    this.parts.middle.addChild(loopingSkeleton('ui/900010', 'Armature', 'stand3'));
  }
}
