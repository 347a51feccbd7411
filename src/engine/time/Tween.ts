import { contain, report } from '../report';
import { clock } from './Clock';
import type { EaseFunction } from './Ease';

/** End values for the number properties of a target. */
export type TweenValues<Target> = {
  [Key in keyof Target as NonNullable<Target[Key]> extends number ? Key : never]?: number;
};

export interface TweenOptions {
  /** Repeats the steps for ever. Each pass begins with the values from which the first one began. */
  loop?: boolean;
  /** Called after each move of the target's values. */
  onChange?: () => void;
}

interface Step {
  duration: number;
  /** Called with the share of the duration that has passed. Each pass calls it with 1 exactly once. */
  apply?: (share: number) => void;
}

const running = new Set<Tween<object>>();

/**
 * A chain of steps on one target, which starts with the next tick:
 * `Tween.of(card).to({ alpha: 1 }, 200, Ease.quadOut).wait(500).call(done)`. Time left over from a step goes to the next.
 */
export class Tween<Target extends object> {
  private readonly steps: Step[] = [];
  private index = 0;
  private elapsed = 0;

  private constructor(
    readonly target: Target,
    private readonly options: TweenOptions,
  ) {}

  static {
    clock.addAnimator((elapsed) => {
      for (const tween of [...running]) tween.advance(elapsed);
    });
  }

  /** Starts a new tween. Other tweens of the same target go on. */
  static of<Target extends object>(target: Target, options: TweenOptions = {}): Tween<Target> {
    const tween = new Tween(target, options);
    running.add(tween);
    return tween;
  }

  /**
   * Stops all tweens of the target where they are. Their remaining steps, including `call` steps, never run. A `call`
   * step's own function may use this, too.
   */
  static remove(target: object | null | undefined): void {
    for (const tween of running) if (tween.target === target) tween.stop();
  }

  /** The target of each running tween. */
  static targets(): object[] {
    return [...running].map((tween) => tween.target);
  }

  to(values: TweenValues<Target>, duration = 0, ease?: EaseFunction): this {
    const target = this.target as Record<string, number>;
    let moves: { key: string; from: number; to: number }[] | undefined;
    return this.add(duration, (share) => {
      moves ??= Object.entries<number | undefined>(values).flatMap(([key, to]) =>
        to === undefined ? [] : { key, from: target[key] ?? 0, to },
      );
      const way = ease ? ease(share) : share;
      for (const { key, from, to } of moves) target[key] = share === 1 ? to : from + (to - from) * way;
      this.options.onChange?.();
    });
  }

  set(values: Partial<Target>): this {
    return this.add(0, () => Object.assign(this.target, values));
  }

  wait(duration: number): this {
    return this.add(duration);
  }

  call(callback: () => unknown, owner?: object): this {
    return this.add(0, () => contain('The call of a tween', () => callback.call(owner)));
  }

  stop(): void {
    running.delete(this);
  }

  private add(duration: number, apply?: Step['apply']): this {
    this.steps.push({ duration: Math.max(duration || 0, 0), apply });
    return this;
  }

  private advance(elapsed: number): void {
    this.elapsed += elapsed;
    try {
      while (running.has(this) && this.runStep());
    } catch (error) {
      this.stop();
      report('A tween failed', error);
    }
  }

  /** Runs a step. Returns false when the elapsed time is used up. */
  private runStep(): boolean {
    const step = this.steps[this.index];
    if (!step) return this.endPass();
    if (this.elapsed < step.duration) {
      step.apply?.(this.elapsed / step.duration);
      return false;
    }
    this.elapsed -= step.duration;
    this.index++;
    step.apply?.(1);
    return true;
  }

  private endPass(): boolean {
    if (!this.options.loop) this.stop();
    this.index = 0;
    const length = this.steps.reduce((sum, step) => sum + step.duration, 0);
    // After a stall the passes that were missed are skipped, not played all at once.
    this.elapsed = length > 0 ? this.elapsed % length : 0;
    return length > 0;
  }
}
