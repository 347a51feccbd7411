import { type AttrStep, attrSteps } from '../equipment/pieces';
import type { WornItem } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { MASTER_TRACKS, masterAttrs, masterLevel, mastersOf, pairLevel, withLentLevels } from './treasureRules';

/** A master level that has been reached. */
export interface MasterLevelUp {
  /** What the master level belongs to. 0: strengthening, 1: refining, 2: the stars of the attics. */
  type: 0 | 1 | 2;
  /** The level that both treasures have reached, or the star that all attics have reached. */
  lev: number;
  lastLev: number;
  curLev: number;
  attr_list: AttrStep[];
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The masters view should show this hero's pair of treasures. */
    EVT88: [heroId: number];
    /** The result view should show this master level. */
    EVT89: [levelUp: MasterLevelUp];
  }
}

/** The master levels: bonuses that a hero gains for raising both treasures. */
export class HeroMasters extends HeroPart {
  /** A hero's master levels before the last request: the one for strengthening, then the one for refining. */
  private last: { heroId: number; levels: number[] } | undefined;

  override clearCtrlState(): void {
    this.last = undefined;
  }

  showHeroSealDsUi(heroId: number): void {
    this.showView('heroSealDsUi');
    this.sendEvent('EVT88', heroId);
  }

  /** Remembers a hero's master levels, before a request that may raise them. */
  remember(heroId: number): void {
    this.last = { heroId, levels: MASTER_TRACKS.map((track) => masterLevel(this.pairOf(heroId), track)) };
  }

  /** Announces the master level that the last request has brought, if any. */
  checkDsLevUp(heroId: number): void {
    // Announce nothing if the player is already raising another hero's treasure when the reply arrives.
    if (this.last?.heroId !== heroId) return;
    const { levels } = this.last;
    const worn = this.pairOf(heroId);
    for (const type of MASTER_TRACKS) {
      const lastLev = levels[type] ?? 0;
      const curLev = masterLevel(worn, type);
      if (curLev <= lastLev || !this.isAwaited) continue;
      const attrs = (lev: number) => masterAttrs(mastersOf(type).row(lev));
      this.showDsLevUpUi({
        type,
        lev: pairLevel(worn, type),
        lastLev,
        curLev,
        attr_list: attrSteps(attrs(lastLev), attrs(curLev)),
      });
    }
    this.remember(heroId);
  }

  showDsLevUpUi(levelUp: MasterLevelUp): void {
    this.showView('heroSealDsLevUpUi');
    this.sendEvent('EVT89', levelUp);
  }

  /** A hero's treasures, with their own or their lent levels, whichever are higher. */
  pairOf(heroId: number): WornItem[] {
    const hero = this.heroes.getHeroDataByHeroId(heroId);
    return hero ? withLentLevels(hero.seal_list, hero.dgnSealList) : [];
  }
}
