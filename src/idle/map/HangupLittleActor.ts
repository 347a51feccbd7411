import type { PosData } from '#framework/util/TwVector';
import type { Facing } from '#render/facing';
import { ATTACK, HangupFigure } from './HangupFigure';

/** A soldier who follows a hero, strikes when the hero does, and falls as the hero loses life. */
export class HangupLittleActor extends HangupFigure {
  goAndAttack(point: PosData, facing: Facing): void {
    this.moveToPos(point, () => this.useAttackAction(facing));
  }

  useAttackAction(facing: Facing): void {
    this.halt();
    this.face(facing);
    this.playSkill(ATTACK);
  }

  /** Lets the soldier fall and then removes it from the map. */
  dead(): void {
    this.fall(() => this.destroy());
  }
}
