import { CtrlPart, RoleCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { SendId } from '#net/protocol';
import type { HeroCtrl } from './HeroCtrl';
import type { HeroData } from './HeroData';
import type { HeroEvents } from './HeroEvents';

export type HeroTabKey = 'infoui' | 'equipui' | 'herogodui' | 'starupui' | 'silkui' | 'tacui' | 'ysui' | 'hrsui';

/**
 * One part of `HeroCtrl`, such as silk bags. `HeroCtrl` calls only three hooks of its parts: `regNetLit`,
 * `reqDataBeforeEnter` and `clearCtrlState`. Reach a part through `HeroCtrl`, as in `HeroCtrl.gInst().starUp`.
 */
export class HeroPart extends CtrlPart<HeroEvents> {
  /** The tab of the hero's main window that gets a red dot if `hasRed` says so. */
  readonly tab: HeroTabKey | undefined;
  /** Requests to put on or take off gear that wait until an earlier request is answered, in the order of the taps. */
  private waitingMoves: (() => void)[] = [];

  constructor(protected readonly heroes: HeroCtrl) {
    super(heroes.model);
  }

  /** After a lost connection, drops the requests that were still waiting. */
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
   * Hook: whether the tab gets a red dot. Override it if the tab needs a red dot in cases in which the hero's roster
   * card must not have one.
   */
  hasTabRed(hero: HeroData): boolean {
    return this.hasRed(hero);
  }

  /**
   * Puts on or takes off gear by calling `move`. While a request with one of these `commands` is unanswered, its gear
   * still shows in the old place, so `move` waits for the reply. Later calls wait for their turn.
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
