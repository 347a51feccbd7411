import { RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { HAtticCtrl } from '../attic/HAtticCtrl';
import type { HeroData } from './HeroData';
import { HeroPart, type HeroTabKey } from './HeroPart';
import { MAIN_LINE } from './rosterRules';

/** Collects the red dots of every `HeroPart`, after every change of the roster, the bag or the player's attributes. */
export class HeroReds extends HeroPart {
  /** The heroes of the main line-up. */
  mainSzHeroList: HeroData[] = [];
  private szRedList = new Set<number>();

  override regNetLit(): void {
    RoleCtrl.gInst().model.on('update_role_attribute', this.checkHeroSysRed, this);
    BackpackCtrl.gInst().model.on('change', this.checkHeroSysRed, this);
  }

  override clearCtrlState(): void {
    this.mainSzHeroList = [];
    this.szRedList.clear();
  }

  /** Whether any hero of the main line-up has a red dot. */
  get heroSystemRed(): boolean {
    return this.szRedList.size > 0;
  }

  /** Whether a hero's roster card has a red dot. Only heroes of the main line-up can have one. */
  getSzRed(heroId: number): boolean {
    return this.szRedList.has(heroId);
  }

  /** Whether a tab of this hero's main window has a red dot. The hero needn't stand in the main line-up. */
  getPageRed(tab: HeroTabKey, hero: HeroData): boolean {
    return this.heroes.parts.some((part) => part.tab === tab && part.hasTabRed(hero));
  }

  /** Updates all the red dots, including those on the main bar and in the city, and raises `EVT64`. */
  checkHeroSysRed(): void {
    const { heroes } = this;
    if (!heroes.getHeroData()) return;
    heroes.materials.restock();
    this.mainSzHeroList = heroes.getHeroDataByRealm().filter(({ field_list }) => field_list.includes(MAIN_LINE));
    const marked = this.mainSzHeroList.filter((hero) => heroes.parts.some((part) => part.hasRed(hero)));
    this.szRedList = new Set(marked.map(({ id }) => id));
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.hero, this.heroSystemRed || HAtticCtrl.gInst().Red);
    CityCtrl.gInst().setFuncBtnRed(EFuncType.heroFuse, heroes.starUp.getAllHeroStarUpRed());
    this.sendEvent('EVT64');
  }
}
