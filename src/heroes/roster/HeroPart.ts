import { CtrlPart, RoleCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { SendId } from '#net/protocol';
import type { HeroCtrl } from './HeroCtrl';
import type { HeroData } from './HeroData';
import type { HeroEvents } from './HeroEvents';

export type HeroTabKey = 'infoui' | 'equipui' | 'herogodui' | 'starupui' | 'silkui' | 'tacui' | 'ysui' | 'hrsui';

/**
 * One concern of `HeroCtrl`, which calls only three hooks of its parts: `regNetLit`, `reqDataBeforeEnter` and
 * `clearCtrlState`. Reach a part through its owner, as in `HeroCtrl.gInst().starUp`.
 */
export class HeroPart extends CtrlPart<HeroEvents> {
  /** The tab of the main window that gets a red dot if `hasRed` says so. */
  readonly tab: HeroTabKey | undefined;
  /** Moves of pieces that wait until an earlier move is done, in the order of the taps. */
  private waitingMoves: (() => void)[] = [];

  constructor(protected readonly heroes: HeroCtrl) {
    super(heroes.model);
  }

  /** Drops the moves that are still waiting. They aren't made up for after a lost connection. */
  override reqDataBeforeEnter(): void {
    this.waitingMoves = [];
  }

  override clearCtrlState(): void {
    this.waitingMoves = [];
  }

  /**
   * Hook: whether there is something to do for this hero. If so, its tab, its roster card and the main bar get a red
   * dot.
   */
  hasRed(_hero: HeroData): boolean {
    return false;
  }

  /**
   * Hook: whether the tab gets a red dot. Override it if the tab needs one for reasons that must not mark the hero's
   * roster card.
   */
  hasTabRed(hero: HeroData): boolean {
    return this.hasRed(hero);
  }

  /**
   * Moves pieces between the bag and a hero. While one of `commands` is under way, its pieces still show in their old
   * place, so this move waits for the reply. Later moves of the same part wait for their turn.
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
