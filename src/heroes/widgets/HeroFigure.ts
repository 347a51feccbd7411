import { type AnimationNode, BonesAni, GlobalCtrl, SoundMgr, Widget } from '#framework';
import { defineSkin } from '#ui';
import { playSoul } from '../soul/playSoul';

const skin = defineSkin('hero/HeroFigureSkin', { size: 0, touchable: false });

export interface Look {
  base_id: number;
  skin_id?: number;
  wakeLev?: number;
  /** The animation of its animal soul. */
  asEId?: number;
}

/** A hero's puppet. It has no size: its place is where the feet stand. It needs a lit ground behind it. */
export class HeroFigure extends Widget.of(skin) {
  private readonly bones = this.addChild(new BonesAni());
  private flourishes: AnimationNode[] = [];
  private look = '';
  private soul: { id: number; node?: AnimationNode } = { id: 0 };

  /** With `greets`, a new look speaks and plays its idle flourish. The look that is shown already goes on as it is. */
  show({ base_id, skin_id = 0, wakeLev = 0, asEId = 0 }: Look, greets = false): void {
    this.sASEff(asEId);
    const look = [base_id, skin_id, wakeLev].join();
    if (look === this.look) return;
    this.look = look;
    for (const effect of this.flourishes) effect.destroy();
    const onLoaded = () => greets && this.greet(base_id);
    GlobalCtrl.gInst().res.getHBonesAni(this.bones, base_id, 5, skin_id, wakeLev, onLoaded);
  }

  protected override onDestroy(): void {
    SoundMgr.gInst().removeFreeSoundUse(this);
  }

  private sASEff(id: number): void {
    if (id === this.soul.id) return;
    this.soul.node?.destroy();
    this.soul = { id, node: playSoul(this, id) };
    if (this.soul.node) this.addChildAt(this.soul.node, 0);
  }

  private greet(baseId: number): void {
    const { bones } = this;
    const { res } = GlobalCtrl.gInst();
    SoundMgr.gInst().playHeroFreeSound(res.getHeroModelId(baseId), this);
    if (!bones.isAniExist('free')) return;
    bones.bonesCompleteCb = () => bones.playAni('stand');
    bones.playAni('free', 1);
    this.flourishes = res.getHeroFreeEftIds(baseId)?.flatMap((id) => res.getHeroFreeEffect(id) ?? []) ?? [];
    for (const effect of this.flourishes) effect.setParentEx(this);
  }
}
