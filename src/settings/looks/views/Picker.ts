import { ViewMgr } from '#framework';
import type { List } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { type Marked, marked } from '../lookRules';

/** A list of looks of which one is selected and one is worn. */
export class Picker<Look extends { id: number }> {
  private looks: readonly Look[] = [];
  private selectedId: number | undefined;
  private wornId: number | undefined;

  constructor(
    private readonly list: List<Marked<Look>>,
    private readonly onSelect?: (look: Look) => void,
  ) {
    list.on('itemTap', ({ look, selected }) => {
      if (!selected) this.select(look.id);
    });
  }

  fill(looks: readonly Look[], wornId: number | undefined): void {
    this.looks = looks;
    this.wear(wornId);
  }

  wear(id: number | undefined): void {
    this.wornId = id;
    this.draw();
  }

  /** An id that is not listed leaves the selection as it is. */
  select(id: number | undefined): void {
    const look = this.looks.find((each) => each.id === id);
    if (!look) return;
    this.selectedId = id;
    this.draw();
    this.onSelect?.(look);
  }

  /** Shows the details of the selected look anew, and tells whether one is selected. */
  refresh(): boolean {
    this.select(this.selectedId);
    return this.selectedId !== undefined;
  }

  /** Selects what a reply has put on, unless the player has turned to another look since. */
  follow(id: number | undefined): void {
    if (this.selectedId === undefined || SettingCtrl.gInst().isUntouched) this.select(id);
  }

  /** Acts on the selected look, or asks for one with a tip. */
  withSelected(tip: string, act: (look: Look) => void): void {
    const look = this.looks.find(({ id }) => id === this.selectedId);
    if (look) act(look);
    else ViewMgr.gInst().showTips(tip);
  }

  private draw(): void {
    this.list.items = marked(this.looks, this.selectedId, this.wornId);
  }
}
