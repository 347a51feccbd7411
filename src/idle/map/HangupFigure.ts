import { clock, Tween } from '#engine';
import { assign } from '#engine/assign';
import type { McModelInfo } from '#framework/anim/HeroModels';
import { McAni } from '#framework/anim/McAni';
import { EResHttpItemType } from '#framework/res/NResMgrConst';
import { destroyBody } from '#render/BodyPair';
import { EMovieClipDir, EUpateMcBodyType, HANGUP_MODEL_ACT_GROUP, McActNameGroup } from '#render/EntityConst';
import { PlayerActor } from '#render/PlayerActor';

export type FigureModel = readonly [front: McModelInfo, back: McModelInfo];

const ENTRY_MS = 300;
/** A fallen figure fades at the end of its fall, which takes 417 ms. */
const EXIT = { delay: 250, ms: 160 };

export const ATTACK = HANGUP_MODEL_ACT_GROUP[EUpateMcBodyType.skill];

/**
 * A hero or a soldier on the idle map. When the look changes, the old one stays until all parts of the new one have
 * loaded.
 */
export class HangupFigure extends PlayerActor {
  /** Whether the figure's animations have loaded. */
  isFinishInit = false;
  private loading: { body: McAni; kind: number; dir: EMovieClipDir }[] = [];

  wear([front, back]: FigureModel): void {
    const load = ({ jsonPath, texPath, scale }: McModelInfo, dir: EMovieClipDir) =>
      HANGUP_MODEL_ACT_GROUP.map((movie, kind) => {
        const body = assign(new McAni(jsonPath, texPath, movie, EResHttpItemType.mc), { scale });
        return { body, kind, dir };
      });
    this.clearPreMcBody();
    this.loading = [...load(back, EMovieClipDir.up), ...load(front, EMovieClipDir.down)];
    clock.addTick(this.transPreBody, this);
    this.transPreBody();
  }

  /** Lets the figure fade in, as soon as it has loaded. */
  enter(): void {
    this.alpha = 0;
    if (this.isFinishInit) this.appear();
  }

  /** Stops moving and attacking, and stands still. */
  halt(): void {
    this.stopMove();
    this.stopAttack();
    this.playIdle();
  }

  override resetBodys(): void {
    this.clearPreMcBody();
    this.isFinishInit = false;
    super.resetBodys();
  }

  override destroy(): void {
    super.destroy();
    this.removeFromParent();
  }

  protected fall(onEnd: () => void): void {
    this.halt();
    this.backForDead();
    this.playDead(onEnd);
    Tween.of<HangupFigure>(this).wait(EXIT.delay).to({ alpha: 0 }, EXIT.ms);
  }

  private appear(): void {
    Tween.of<HangupFigure>(this).to({ alpha: 1 }, ENTRY_MS);
  }

  private transPreBody(): void {
    if (this.getIsAttacking() || this.getIsDead() || !this.loading.every(({ body }) => body.isMcExist)) return;
    const wasRunning = this.curPlayAction === McActNameGroup.walk;
    for (const { body, kind, dir } of this.loading.splice(0)) {
      if (kind === EUpateMcBodyType.idle) this.setIdleBody(body, dir);
      else if (kind === EUpateMcBodyType.run) this.setRunBody(body, dir);
      else if (kind === EUpateMcBodyType.skill) this.updateSkillBody(ATTACK, body, dir);
      else this.setDeadBody(body, dir);
    }
    this.clearPreMcBody();
    if (wasRunning) this.playRun(true);
    else this.playIdle();
    this.isFinishInit = true;
    if (this.alpha === 0) this.appear();
  }

  private clearPreMcBody(): void {
    for (const { body } of this.loading.splice(0)) destroyBody(body);
    clock.removeTick(this.transPreBody, this);
  }
}
