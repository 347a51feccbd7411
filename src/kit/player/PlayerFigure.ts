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

/** The puppet that a player has chosen, 140 x 180 and standing on its lower edge. A tap asks for the player's card. */
export class PlayerFigure extends Widget.of(skin) {
  private readonly bones = this.parts.feet.addChild(new BonesAni());
  private shown = '';

  /** `figure` is for a record that names it outside its looks. Without a player nobody stands there. */
  show(player: HeadInfo | undefined, figure?: number): void {
    const model = player && figureModel(figure ? [{ key: lookType.figure, val: figure }] : player.looks);
    const id = player?.role_id ?? player?.id;
    const askForCard = () => {
      if (id) RoleCtrl.gInst().Send12064(id);
    };
    // One that takes no touches leaves them to what it stands on.
    if (this.touchable) this.addVTapLit(this, askForCard);
    this.parts.feet.visible = Boolean(model);
    if (!model || model.bonesDataUrl === this.shown) return;
    this.shown = model.bonesDataUrl;
    this.bones.bonesLoadedCb = () => this.bones.playAni('stand');
    this.bones.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
  }
}
