import { CtrlPart, RoleCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { SendId } from '#net/protocol';
import type { HeroCtrl } from './HeroCtrl';
import type { HeroData } from './HeroData';
import type { HeroEvents } from './HeroEvents';

export type HeroTabKey = 'infoui' | 'equipui' | 'herogodui' | 'starupui' | 'silkui' | 'tacui' | 'ysui' | 'hrsui';

/** One concern of `HeroCtrl`, which gets all its hooks. It is reached through its owner: `HeroCtrl.gInst().starUp`. */
export class HeroPart extends CtrlPart<HeroEvents> {
  /** The tab of the main window that `hasRed` marks. */
  readonly tab: HeroTabKey | undefined;
  /** The earliest tap's first. */
  private waitingMoves: (() => void)[] = [];

  constructor(protected readonly heroes: HeroCtrl) {
    super(heroes.model);
  }

  /** What a lost connection has left waiting is not done later. */
  override reqDataBeforeEnter(): void {
    this.waitingMoves = [];
  }

  override clearCtrlState(): void {
    this.waitingMoves = [];
  }

  /** Hook: whether there is something to do for this hero. It marks the tab, the roster card and the main bar. */
  hasRed(_hero: HeroData): boolean {
    return false;
  }

  /** Hook: for a part whose tab has more reasons for a dot than the hero has. */
  hasTabRed(hero: HeroData): boolean {
    return this.hasRed(hero);
  }

  /**
   * Moves pieces between the bag and a hero. While one of `commands` is under way, what it moves still shows in its old place,
   * so this waits, and later calls of the same part wait their turn. Other taps don't.
   */
  protected onceMoved(heroId: number, commands: readonly SendId[], move: (hero: HeroData) => void): void {
    this.waitingMoves.push(() => {
      const hero = this.heroes.getHeroDataByHeroId(heroId);
      if (hero) move(hero);
    });
    this.makeMoves(commands);
  }

  private makeMoves(commands: readonly SendId[]): void {
    while (this.waitingMoves.length > 0 && !this.isUnderWay(...commands)) this.waitingMoves.shift()?.();
    if (this.waitingMoves.length > 0) NetMgr.gInst().whenAnswered(() => this.makeMoves(commands));
  }

  protected get roleLevel(): number {
    return RoleCtrl.gInst().level;
  }
}
