import type { DisplayObject } from '#engine';
import { type GuideStep, SystemBaseWin } from '#framework';
import { findByPath } from '#ui';
import { HAtticCtrl } from '../../attic/HAtticCtrl';
import { HAtticUi } from '../../attic/views/HAtticUi';
import { HHBUi } from '../../handbook/views/HHBUi';
import { heroSysTabType } from '../HeroConst';
import { HeroCtrl } from '../HeroCtrl';
import { HBagUi } from './HBagUi';

/**
 * The hero window, which the main bar's hero button opens. It has no back button, since the player leaves it through
 * the main bar.
 */
export class HeroSysUi extends SystemBaseWin {
  protected override isCanSetName = true;
  private readonly heroes = HeroCtrl.gInst();

  constructor() {
    super('武将');
    this.hideBackBtn();
    this.setMaskClickFunc(() => {});
    this.aDEvtLit(this.heroes, 'EVT110', this.buildTabs);
    this.aDEvtLit(this.heroes, 'EVT64', this.showReds);
  }

  override selectTab(index: number): void {
    this.heroes.tabIndex = index in this.tabs ? index : heroSysTabType.hero;
    super.selectTab(this.heroes.tabIndex);
  }

  /** Finds the part that a tutorial step points to. The first name in the step's path stands for the roster page. */
  protected override guideTarget({ targetPath }: GuideStep): DisplayObject | undefined {
    const page = this.pageAt(heroSysTabType.hero);
    return page?.visible ? findByPath(page, targetPath.split('_').slice(1)) : undefined;
  }

  private buildTabs(atticOpen: boolean, tab: number): void {
    this.addTabGroup(['武将', '图鉴', ...(atticOpen ? ['武阁'] : [])], [HBagUi, HHBUi, HAtticUi]);
    this.showReds();
    this.selectTab(tab);
  }

  private showReds(): void {
    this.setTagRedIsVisible(heroSysTabType.hero, this.heroes.reds.heroSystemRed);
    this.setTagRedIsVisible(heroSysTabType.attic, HAtticCtrl.gInst().Red);
  }
}
