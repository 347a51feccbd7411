import { BonesAni, RoleCtrl, Widget } from '#framework';
import type { HeadInfo } from '#items/widgets/HeadSlot';
import { figureModel } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';
import { defineSkin, group } from '#ui';

const skin = defineSkin(
  'kit/PlayerFigureSkin',
  { width: 140, height: 180, solid: true },
  group('feet', { centerX: 0, bottom: 0, size: 0, touchable: false }),
);

/** The figure that a player has chosen, 140 x 180, standing on the lower edge. A tap opens the player's card. */
export class PlayerFigure extends Widget.of(skin) {
  private readonly bones = this.parts.feet.addChild(new BonesAni());
  private shown = '';

  /**
   * Shows a player's figure, or nothing without a player. Pass `figure` if the player's record has it in a field of its
   * own instead of in `looks`.
   */
  show(player: HeadInfo | undefined, figure?: number): void {
    const model = player && figureModel(figure ? [{ key: lookType.figure, val: figure }] : player.looks);
    const id = player?.role_id ?? player?.id;
    const askForCard = () => {
      if (id) RoleCtrl.gInst().Send12064(id);
    };
    // If the figure isn't touchable, taps go to whatever is behind it.
    if (this.touchable) this.addVTapLit(this, askForCard);
    this.parts.feet.visible = Boolean(model);
    if (!model || model.bonesDataUrl === this.shown) return;
    this.shown = model.bonesDataUrl;
    this.bones.bonesLoadedCb = () => this.bones.playAni('stand');
    this.bones.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
  }
}
