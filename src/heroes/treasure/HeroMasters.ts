import { type AttrStep, attrSteps } from '../equipment/pieces';
import type { WornItem } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { MASTER_TRACKS, masterAttrs, masterLevel, mastersOf, pairLevel, withLentLevels } from './treasureRules';

/** A master level that has been reached. */
export interface MasterLevelUp {
  /** 0 strengthening, 1 refining, 2 the hero attic's stars. */
  type: 0 | 1 | 2;
  /** The lower level of the pair, or the attic's star. */
  lev: number;
  lastLev: number;
  curLev: number;
  attr_list: AttrStep[];
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The masters view is to show this hero's pair of treasures. */
    EVT88: [heroId: number];
    /** The result view is to show this. */
    EVT89: [levelUp: MasterLevelUp];
  }
}

/** The bonuses for raising both of a hero's treasures. */
export class HeroMasters extends HeroPart {
  /** A hero's master levels, by track, before the last request. */
  private last: { heroId: number; levels: number[] } | undefined;

  override clearCtrlState(): void {
    this.last = undefined;
  }

  showHeroSealDsUi(heroId: number): void {
    this.showView('heroSealDsUi');
    this.sendEvent('EVT88', heroId);
  }

  /** Notes a hero's master levels before a request that may raise them. */
  remember(heroId: number): void {
    this.last = { heroId, levels: MASTER_TRACKS.map((track) => masterLevel(this.pairOf(heroId), track)) };
  }

  /** Announces the master level that the request has brought, if any. */
  checkDsLevUp(heroId: number): void {
    // The answer may come once another hero's treasure is being raised.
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

  /** A hero's treasures at the levels that count. */
  pairOf(heroId: number): WornItem[] {
    const hero = this.heroes.getHeroDataByHeroId(heroId);
    return hero ? withLentLevels(hero.seal_list, hero.dgnSealList) : [];
  }
}
