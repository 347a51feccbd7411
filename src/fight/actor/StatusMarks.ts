/*
 * Keeps one animation node per shown mark and works out the places of all of them again whenever
 * one appears or disappears. Marks are switched through `set`, which creates or destroys the node
 * and then calls `arrange`. `stackDamageUp` keeps a count of its own and hands `set` only whether
 * it is above zero, so switching that mark directly through `set` leaves the count as it was.
 */
import { Container } from '#engine';
import { type AnimationNode, EResHttpItemType, GlobalCtrl } from '#framework';
import { Label } from '#ui';
import { FightMark } from '../FightConst';

type Mark = keyof typeof FightMark;

/**
 * The small looping animations under a hero's life bar, such as the lightning mark. They line up from the hero's front
 * to its back.
 */
export class StatusMarks extends Container {
  private readonly marks = new Map<Mark, AnimationNode>();
  private readonly stackLabel = new Label('', 'newfontStyle180');
  private damageUpStacks = 0;

  constructor(private readonly isLeft: boolean) {
    super();
  }

  has(mark: Mark): boolean {
    return this.marks.has(mark);
  }

  set(mark: Mark, shown: boolean): void {
    // A repeated request ends here, so a mark that is already running is not restarted. Going from
    // one damage-up stack to two therefore changes only the label.
    if (shown === this.has(mark)) return;
    const node = shown
      ? GlobalCtrl.gInst().res.getAnimation(FightMark[mark], EResHttpItemType.roundFightEft)
      : undefined;
    this.marks.get(mark)?.destroy();
    this.marks.delete(mark);
    // Index 0 puts the node beneath the stack label, which would otherwise be covered.
    if (node) this.marks.set(mark, this.addChildAt(node, 0));
    node?.playAni(-1);
    this.arrange();
  }

  /** Adds (1) or removes (-1) one stack of the damage-up mark. The mark disappears with the last stack. */
  stackDamageUp(change: number): void {
    this.damageUpStacks = Math.max(this.damageUpStacks + change, 0);
    this.addChild(this.stackLabel).text = this.damageUpStacks > 1 ? `x${this.damageUpStacks}` : '';
    this.set('damageUp', this.damageUpStacks > 0);
  }

  private arrange(): void {
    const front = this.isLeft ? 1 : -1;
    const sworn = +this.has('sworn');
    const damageUp = +this.has('damageUp');
    const lightning = +this.has('lightning');
    // These places are already written out for each side, so `front` must not be applied to them.
    const damageUpPlaces = this.isLeft ? { beside: -3, alone: 40 } : { beside: -9, alone: -52 };
    const damageUpX = sworn ? damageUpPlaces.beside : damageUpPlaces.alone;
    const places: Record<Mark, [x: number, y: number]> = {
      sworn: [42 * front, 30],
      damageUp: [damageUpX, 42],
      lightning: [(42 - 34 * sworn - 36 * damageUp) * front, 30],
      weak: [(42 - 36 * (sworn + damageUp + lightning)) * front, 30],
    };
    for (const [mark, node] of this.marks) [node.x, node.y] = places[mark];
    this.stackLabel.x = damageUpX - 7;
    this.stackLabel.y = 11;
  }
}
