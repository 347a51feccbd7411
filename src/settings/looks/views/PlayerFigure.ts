import { BonesAni, Widget } from '#framework';
import { defineSkin } from '#ui';
import { figureModel } from '../../catalogues';

const skin = defineSkin('setting/PlayerFigureSkin', { size: 0, touchable: false });

/** The puppet that a player's looks name. Its place is where the feet stand. */
export class PlayerFigure extends Widget.of(skin) {
  private readonly bones = this.addChild(new BonesAni());

  show(looks: Parameters<typeof figureModel>[0]): void {
    const model = figureModel(looks);
    if (!model) return;
    this.bones.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
    this.bones.playAni('stand');
  }
}
