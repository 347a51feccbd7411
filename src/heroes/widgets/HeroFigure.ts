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
  private baseId = 0;
  private look = '';
  private greeter: unknown;
  private soul: { id: number; node?: AnimationNode } = { id: 0 };

  /**
   * With a `greeter`, a new look speaks and plays its idle flourish, and so does a new greeter in the look of the last one:
   * two heroes of one kind look the same. Otherwise the look that is shown already goes on as it is.
   */
  show({ base_id, skin_id = 0, wakeLev = 0, asEId = 0 }: Look, greeter?: unknown): void {
    this.sASEff(asEId);
    const look = [base_id, skin_id, wakeLev].join();
    if (look === this.look && greeter === this.greeter) return;
    this.baseId = base_id;
    this.look = look;
    this.greeter = greeter;
    this.endFlourish();
    const onLoaded = () => {
      if (greeter === undefined) return;
      SoundMgr.gInst().playHeroFreeSound(GlobalCtrl.gInst().res.getHeroModelId(base_id), this);
      this.flourish();
    };
    GlobalCtrl.gInst().res.getHBonesAni(this.bones, base_id, 5, skin_id, wakeLev, onLoaded);
  }

  /** Plays the idle flourish without the voice, if the puppet is there. */
  flourish(): void {
    const { bones } = this;
    const { res } = GlobalCtrl.gInst();
    if (!bones.isAniExist('free')) return;
    this.endFlourish();
    bones.bonesCompleteCb = () => bones.playAni('stand');
    bones.playAni('free', 1);
    this.flourishes = res.getHeroFreeEftIds(this.baseId)?.flatMap((id) => res.getHeroFreeEffect(id) ?? []) ?? [];
    for (const effect of this.flourishes) effect.setParentEx(this);
  }

  protected override onDestroy(): void {
    SoundMgr.gInst().removeFreeSoundUse(this);
  }

  private endFlourish(): void {
    for (const effect of this.flourishes) effect.destroy();
  }

  private sASEff(id: number): void {
    if (id === this.soul.id) return;
    this.soul.node?.destroy();
    this.soul = { id, node: playSoul(this, id) };
    if (this.soul.node) this.addChildAt(this.soul.node, 0);
  }
}
