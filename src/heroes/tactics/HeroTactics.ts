import { HeroConst } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { TacticsCtrl } from './TacticsCtrl';
import { type TacticLock, tacticLocks } from './tables';
import { hasGrownTo } from './tacticRules';

/** One of a hero's tactic slots. */
export interface TacSlotData {
  hero_id: number;
  pos: number;
  isOpen: boolean;
  /** The tactic in the slot, or 0 for none. */
  base_id: number;
  lock_cfg: TacticLock;
  /** Whether the hero has grown enough for the player to buy the slot. */
  canUnlock: boolean;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The tactics page should show these slots. */
    EVT100: [slots: TacSlotData[], bookRed: boolean];
    /** Whether there is a tactic that suits the hero shown and that nobody wears. */
    EVT102: [red: boolean];
    /** The red dot of the tactics handbook. */
    EVT103: [red: boolean];
  }
}

/** The tactics page of the hero's main window. */
export class HeroTactics extends HeroPart {
  override readonly tab = 'tacui';

  override hasRed(hero: HeroData): boolean {
    return this.roleLevel >= HeroConst.TACTICS_SGC && TacticsCtrl.gInst().gHeroWearRed(hero.id);
  }

  override hasTabRed(hero: HeroData): boolean {
    return this.hasRed(hero) || TacticsCtrl.gInst().bookRed;
  }

  /** Shows a hero's slots on the tactics page. */
  opHeroTac(hero: HeroData): void {
    const slots = tacticLocks.rows().map((lock_cfg): TacSlotData => {
      const worn = hero.tac_list.find(({ pos }) => pos === lock_cfg.index);
      const canUnlock = hasGrownTo(hero, lock_cfg.unlock_cond.current_hero);
      return {
        hero_id: hero.id,
        pos: lock_cfg.index,
        isOpen: !!worn,
        base_id: worn?.base_id ?? 0,
        lock_cfg,
        canUnlock,
      };
    });
    this.sendEvent('EVT100', slots, TacticsCtrl.gInst().bookRed);
    TacticsCtrl.gInst().sd12704(hero.id);
  }

  sTacWearRed(red: boolean): void {
    this.sendEvent('EVT102', red);
  }

  setBookRed(red: boolean): void {
    this.sendEvent('EVT103', red);
    this.heroes.reds.checkHeroSysRed();
  }
}
