import { type AnimationNode, BonesAni, GlobalCtrl, Widget } from '#framework';
import { defineSkin } from '#ui';
import { gHxBaseId, lookOf } from '../growth';

const skin = defineSkin('godanimal/ArtifactFigureSkin', { size: 0, touchable: false });

/** An animated artifact, about 240 wide, that floats above the widget's position. It needs a bright background. */
export class ArtifactFigure extends Widget.of(skin) {
  private readonly bones = this.addChild(new BonesAni());
  private effects: AnimationNode[] = [];
  private lookId = 0;

  /** Shows an artifact, or nothing if `artifact` is undefined. If the look hasn't changed, its animation goes on. */
  show(artifact: { base_id: number; isHx?: boolean } | undefined, withEffects = true): void {
    const { base_id = 0, isHx = false } = artifact ?? {};
    if (gHxBaseId(base_id, isHx) === this.lookId) return;
    this.lookId = gHxBaseId(base_id, isHx);
    for (const effect of this.effects.splice(0)) effect.destroy();
    this.bones.destroy();
    const { res } = GlobalCtrl.gInst();
    const model = res.getArtifactModelInfo(base_id, isHx);
    if (!model) return;
    this.bones.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, String(this.lookId));
    this.bones.playAni('stand');
    const ids = (withEffects && lookOf(base_id, isHx)?.stand_eff.split(';')) || [];
    this.effects = ids.flatMap((id) => res.getHeroFreeEffect(id) ?? []);
    for (const effect of this.effects) this.addChild(effect).playAni(-1);
  }
}
