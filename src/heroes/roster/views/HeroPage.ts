import type { ViewUiBase } from '#framework';
import type { HeroData } from '../HeroData';

/** A page of the hero's main window. Its skin fills the window's parchment, which is 580 x 456. */
export interface HeroPage extends ViewUiBase {
  /** Called when the page's tab is selected, when the window switches to another hero, and when the hero changes. */
  showHero(hero: HeroData): void;
  /** Called while the page is visible, when the bag or the player's money changes. */
  updateGoods?(): void;
}
