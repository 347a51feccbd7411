import type { BonesActor } from '../actor/BonesActor';
import type { FloatKind } from '../floats/NFightFloatConst';
import type { RoundFightNode } from '../scene/RoundFightNode';
import { Effects } from './Effects';
import { Fighters } from './Fighters';
import { Preloader } from './Preloader';

/** What the steps of a replay work on: the fighters, the effects and the floating words. */
export class Battlefield {
  readonly preloader = new Preloader();
  readonly fighters: Fighters;
  readonly effects: Effects;

  constructor(readonly layer: RoundFightNode) {
    this.fighters = new Fighters(layer);
    this.effects = new Effects(layer, this.preloader);
  }

  float(actor: BonesActor, kind: FloatKind, value?: number): void {
    // Show nothing for a change of 0, such as a heal at full life.
    if (value === 0) return;
    this.layer.showFloat(actor, kind, value);
  }
}
