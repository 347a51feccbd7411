import type { ViewUiBase } from '#framework';
import type { HeroData } from '../HeroData';

/** A page of the hero main window. Its skin fills 580 x 456 of parchment. */
export interface HeroPage extends ViewUiBase {
  /** Called when its tab is selected, when the window turns to another hero, and when the hero changes. */
  showHero(hero: HeroData): void;
  /** Called while it is in sight, when the bag or the player's money changes. */
  updateGoods?(): void;
}
