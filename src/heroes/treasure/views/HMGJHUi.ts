/*
 * Shows the popup for a newly active destiny attribute, with a preview of the one after it. The
 * texts arrive ready-made with the `EVT90` event, and the destiny controller is told both when the
 * player closes the popup and when it is destroyed.
 */
import { ViewUiBase } from '#framework';
import { bannerPanel, unfold } from '#render/bannerPanel';
import { column, defineSkin, divider, group, label, picture } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';

const skin = defineSkin(
  'hero/HMGJHUiSk',
  bannerPanel(
    '命格激活',
    group(
      { size: 160 },
      picture('ui_radiance', { size: 260, center: true }),
      picture('hero_icon_destiny', { center: true }),
    ),
    label('passLabel', { style: 'large' }),
    label('attrLabel', { style: 'heading' }),
    column('nextGroup', { width: '100%', gap: 12 }, divider(), label('nextLabel', { style: 'body' })),
  ),
);

/** Announces the destiny attribute that the four-kingdom road has activated. */
export class HMGJHUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { passLabel, attrLabel, nextGroup, nextLabel } = this.parts;
    this.popup({ black: true });
    unfold(this.parts);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT90', (passed, activated, next) => {
      passLabel.text = passed;
      attrLabel.text = activated;
      nextLabel.text = next ?? '';
      // After the last attribute there is no `next`, so the divider and the preview are hidden
      // together.
      nextGroup.visible = next !== undefined;
    });
  }

  /**
   * Closing goes through the controller, whereas `onDestroy` reports the end of the popup itself.
   */
  protected override closeBackFunc(): void {
    HeroCtrl.gInst().destiny.closeMgJh();
  }

  protected override onDestroy(): void {
    HeroCtrl.gInst().destiny.popupClosed();
  }
}
