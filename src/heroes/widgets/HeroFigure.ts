import { type AnimationNode, BonesAni, GlobalCtrl, SoundMgr, Widget } from '#framework';
import { defineSkin } from '#ui';
import { playSoul } from '../soul/playSoul';

const skin = defineSkin('hero/HeroFigureSkin', { size: 0, touchable: false });

export interface Look {
  base_id: number;
  skin_id?: number;
  wakeLev?: number;
  /** The id of the animal soul's animation. */
  asEId?: number;
}

/**
 * A hero's animated figure. It has no size: its position is the ground under its feet. It needs a bright background.
 */
export class HeroFigure extends Widget.of(skin) {
  private readonly bones = this.addChild(new BonesAni());
  private flourishes: AnimationNode[] = [];
  private baseId = 0;
  private look = '';
  private greetingKey: unknown;
  private soul: { id: number; node?: AnimationNode } = { id: 0 };

  /**
   * Shows a hero. If a `greetingKey` is given, the figure speaks and moves whenever its look or this key changes. Pass
   * the hero's id as the key, so that the figure also greets when another hero with the same look follows. If nothing has
   * changed, the animation simply goes on.
   */
  show({ base_id, skin_id = 0, wakeLev = 0, asEId = 0 }: Look, greetingKey?: unknown): void {
    this.sASEff(asEId);
    const look = [base_id, skin_id, wakeLev].join();
    if (look === this.look && greetingKey === this.greetingKey) return;
    this.baseId = base_id;
    this.look = look;
    this.greetingKey = greetingKey;
    this.endFlourish();
    const onLoaded = () => {
      if (greetingKey === undefined) return;
      SoundMgr.gInst().playHeroFreeSound(GlobalCtrl.gInst().res.getHeroModelId(base_id), this);
      this.flourish();
    };
    GlobalCtrl.gInst().res.getHBonesAni(this.bones, base_id, 5, skin_id, wakeLev, onLoaded);
  }

  /** Plays the idle flourish without the voice, if the figure is loaded. */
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
