import { Bitmap, Container, clock, type DisplayObject, loader, report } from '#engine';
import { assign } from '#engine/assign';
import { discard, discardChildren, EResHttpItemType, GameWorld, GlobalCtrl } from '#framework';
import { LATER_GROUP } from '#framework/state/LoadConst';
import type { RoundFightLayer } from '#framework/world/GameWorld';
import type { EffectRow } from '#skills/tables';
import type { BonesActor } from '../actor/BonesActor';
import { FightFloatMgr } from '../floats/FightFloatMgr';
import type { FloatKind } from '../floats/NFightFloatConst';
import { FightBackground } from './FightBackground';
import { FightHud, type HudActions } from './FightHud';
import { SkillBackdrop } from './SkillBackdrop';
import { depthSlot, slotPoint } from './slots';

const START_EFFECT = 100000201;
const START_SHOW_MS = 870;
const ENTRY_DELAY_MS = 100;
/** After this time the fight starts, even if some models have not loaded. */
const MODEL_WAIT_MS = 10_000;

/** The lowest drawing depth of each group, from back to front. For a hero, add its `depthSlot`. */
const Depth = { bystander: 0, backdrop: 20, effects: 21, hero: 30, raised: 50, artifact: 70 };

/** The layer on which every fight is drawn. Positions are measured from the centre of the window. */
export class RoundFightNode extends Container implements RoundFightLayer {
  private readonly group = this.addChild(new Container());
  readonly background = this.group.addChild(new FightBackground());
  private readonly shadows = this.group.addChild(new Container());
  private readonly field = this.group.addChild(new Container());
  private readonly backdrop = this.field.addChild(new SkillBackdrop());
  private readonly effectDownNode = this.field.addChild(new Container());
  private readonly effectUpNode = this.group.addChild(new Container());
  private readonly floats = this.group.addChild(new FightFloatMgr());
  private readonly heroes = new Set<BonesActor>();
  private controls: FightHud | undefined;
  private windowSize = { width: 0, height: 0 };
  /** The acting hero, which is drawn above the others. */
  private raised: BonesActor | undefined;
  /** The heroes that take part in a rage skill, which stay bright while the scene is dimmed. */
  private spotlit: readonly BonesActor[] | undefined;

  constructor(private readonly actions: HudActions) {
    super();
    this.visible = false;
  }

  /** Built on first use, since its pictures haven't loaded yet when this layer is created. */
  get hud(): FightHud {
    this.controls ??= this.addChild(assign(new FightHud(this.actions), this.windowSize));
    return this.controls;
  }

  initFight(width: number, height: number): void {
    this.resetView(width, height);
  }

  resetView(width: number, height: number): void {
    this.windowSize = { width, height };
    this.group.x = width / 2;
    this.group.y = height / 2;
    if (this.controls) assign(this.controls, this.windowSize);
    this.background.fit();
    for (const hero of this.heroes) this.putInSlot(hero);
  }

  showFightScene(sceneId: number, effects: readonly EffectRow[]): void {
    this.visible = true;
    GameWorld.instance.setOpenSceneCovered(true);
    this.background.changeSceneId(sceneId, effects);
    GlobalCtrl.gInst().res.preLoadAniRes(START_EFFECT, EResHttpItemType.roundFightEft, true);
  }

  hideFightScene(): void {
    this.visible = false;
    GameWorld.instance.setOpenSceneCovered(false);
    this.interrupt();
    this.floats.clear();
    discardChildren(this.effectUpNode);
    discardChildren(this.effectDownNode);
    this.controls?.clear();
  }

  /** Stops the heroes' entry, the shake and the dimming. */
  interrupt(): void {
    clock.offOwner(this);
    this.background.stopShock();
    this.finishSkillShow();
  }

  addBonesActor(hero: BonesActor): void {
    const shadow = this.shadows.addChild(new Bitmap(loader.getTexture('bonesshadow')));
    shadow.anchorX = shadow.width / 2;
    shadow.anchorY = shadow.height / 2;
    this.heroes.add(this.field.addChild(hero));
    this.putInSlot(hero);
    hero.setShadowSprite(shadow);
    this.updateActorZorder();
  }

  /** Adds an artifact, which is visible only while it casts. */
  addArtifactActor(artifact: BonesActor): void {
    this.field.addChild(artifact).visible = false;
  }

  removeActor(actor: BonesActor): void {
    this.heroes.delete(actor);
    actor.removeFromParent();
  }

  addSceneEffect(effect: DisplayObject, above: boolean): void {
    (above ? this.effectUpNode : this.effectDownNode).addChild(effect);
  }

  showFloat(actor: BonesActor, kind: FloatKind, value?: number): void {
    actor.makeRoomForFloat();
    this.floats.showFloatByFrame(actor, actor.floatPoint, kind, value);
  }

  /** Draws an attacker above the other heroes. Call it with undefined to put the attacker back. */
  actorJump(hero: BonesActor | undefined): void {
    this.raised = hero;
    this.updateActorZorder();
  }

  /** Dims everyone except the caster and its targets. */
  startSkillShow(caster: BonesActor, targets: readonly BonesActor[]): void {
    this.spotlit = [caster, ...targets];
    this.backdrop.dim(this.windowSize, this.spotlit);
    this.actorJump(caster);
  }

  finishSkillShow(): void {
    this.spotlit = undefined;
    this.backdrop.lift();
    this.actorJump(undefined);
  }

  /**
   * Waits for all models and the number pictures to load. Then the `entering` heroes run in from the sides, and the
   * fight is announced.
   */
  playStartShow(entering: readonly BonesActor[], actors: readonly BonesActor[], onEnd: () => void): void {
    for (const hero of entering) {
      hero.x = hero.home.x + (this.windowSize.width / 2 - 150) * (hero.isLeft ? -1 : 1);
      hero.visible = false;
      hero.isShadowVisiable(false);
    }
    let waited = 0;
    let hasPictures = false;
    void loader.loadGroup(LATER_GROUP).then(() => {
      hasPictures = true;
    });
    const check = (elapsed: number) => {
      waited += elapsed;
      if (waited < ENTRY_DELAY_MS) return;
      const isLoading = !hasPictures || actors.some((actor) => actor.isBodyLoading);
      this.hud.setLoading(isLoading && waited < MODEL_WAIT_MS);
      if (isLoading && waited < MODEL_WAIT_MS) return;
      if (isLoading) report('A fight starts without some of its models');
      clock.removeTick(check, this);
      this.runIn(entering, () => this.playFightShow(onEnd));
    };
    clock.addTick(check, this);
  }

  private runIn(heroes: readonly BonesActor[], onEnd: () => void): void {
    for (const hero of heroes) {
      hero.visible = true;
      hero.isShadowVisiable(true);
      hero.playRun(hero.home, hero === heroes[0] ? onEnd : undefined);
    }
    if (heroes.length === 0) onEnd();
  }

  private playFightShow(onEnd: () => void): void {
    const { res } = GlobalCtrl.gInst();
    const effect = res.isAniExist(START_EFFECT) && res.getAnimation(START_EFFECT, EResHttpItemType.roundFightEft);
    if (effect) {
      this.effectUpNode.addChild(effect).scale = 2;
      effect.setBackFun(() => discard(effect));
      effect.playAni();
      this.hud.showStartWord(START_SHOW_MS);
    }
    clock.after(effect ? START_SHOW_MS : ENTRY_DELAY_MS, onEnd, this);
  }

  private putInSlot(hero: BonesActor): void {
    hero.home = slotPoint(hero.getFightAttri('pos'), hero.isLeft, this.windowSize.width);
    hero.setCurPos(hero.home);
  }

  private updateActorZorder(): void {
    const { spotlit } = this;
    const depths = new Map<DisplayObject, number>([
      [this.backdrop, Depth.backdrop],
      [this.effectDownNode, Depth.effects],
    ]);
    for (const hero of this.heroes) {
      const isBystander = spotlit !== undefined && !spotlit.includes(hero);
      let band = Depth.hero;
      if (hero === this.raised) band = Depth.raised;
      else if (isBystander) band = Depth.bystander;
      depths.set(hero, band + depthSlot(hero.getFightAttri('pos'), hero.isLeft));
    }
    this.field.sortChildren((a, b) => (depths.get(a) ?? Depth.artifact) - (depths.get(b) ?? Depth.artifact));
  }
}
