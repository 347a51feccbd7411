import { ViewMgr } from '#framework';
import type { List } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { type Marked, marked } from '../lookRules';

/** A list of looks. One can be selected, and one can be worn. */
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

  /** Selects a look. If it is not in the list, the selection stays as it is. */
  select(id: number | undefined): void {
    const look = this.looks.find((each) => each.id === id);
    if (!look) return;
    this.selectedId = id;
    this.draw();
    this.onSelect?.(look);
  }

  /** Updates the details of the selected look. Returns false if none is selected. */
  refresh(): boolean {
    this.select(this.selectedId);
    return this.selectedId !== undefined;
  }

  /** Selects the look that a reply says is worn now, unless the player has tapped on something since. */
  follow(id: number | undefined): void {
    if (this.selectedId === undefined || SettingCtrl.gInst().isUntouched) this.select(id);
  }

  /** Calls `act` with the selected look. If none is selected, it shows `tip` instead. */
  withSelected(tip: string, act: (look: Look) => void): void {
    const look = this.looks.find(({ id }) => id === this.selectedId);
    if (look) act(look);
    else ViewMgr.gInst().showTips(tip);
  }

  private draw(): void {
    this.list.items = marked(this.looks, this.selectedId, this.wornId);
  }
}
