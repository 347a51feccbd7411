import { type AnimationNode, discard } from '#framework';

/** The buffs of one fighter and their looping effects, by kind (`EBuffActType`). */
export class CarriedBuffs {
  /** Buffs (by `EBuffActType`) that have ended, but whose effects stay until the fighter next acts or is targeted. */
  readonly lingering = new Set<number>();
  private readonly ids = new Map<number, number[]>();
  private readonly effects = new Map<number, AnimationNode[]>();

  addBuff(kind: number, id: number): void {
    this.ids.set(kind, [...(this.ids.get(kind) ?? []), id]);
    this.lingering.delete(kind);
  }

  /** Removes one buff. Returns true if the fighter has no other buff of this `EBuffActType`. */
  removeBuff(kind: number, id: number): boolean {
    const ids = this.ids.get(kind) ?? [];
    if (ids.includes(id)) ids.splice(ids.indexOf(id), 1);
    return ids.length === 0;
  }

  isBuffExist(kind: number): boolean {
    return Boolean(this.ids.get(kind)?.length);
  }

  addBuffEffect(kind: number, effect: AnimationNode): void {
    this.effects.set(kind, [...(this.effects.get(kind) ?? []), effect]);
  }

  isBuffEffectExist(kind: number): boolean {
    return this.effects.has(kind);
  }

  removeBuffEffect(kind: number): void {
    for (const effect of this.effects.get(kind) ?? []) discard(effect);
    this.effects.delete(kind);
  }

  /** Removes the effects of an `EBuffActType` if they linger, and tells whether they did. */
  endLingering(kind: number): boolean {
    const lingered = this.lingering.delete(kind);
    if (lingered) this.removeBuffEffect(kind);
    return lingered;
  }

  setBuffVisible(visible: boolean): void {
    for (const effect of [...this.effects.values()].flat()) effect.visible = visible;
  }
}
