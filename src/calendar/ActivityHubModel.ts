import { ModelBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import type { EActivityId } from '#hub/city/NCityConst';

interface HubEvents {
  /** A page has come or gone, or a red dot has changed. */
  change: [];
  /** A link asks for a tab. */
  select: [tab: number];
  /** The same by the activity whose page it is. */
  visit: [activityId: number];
}

/** Which activities have a live page in one hub, and their red dots. It keeps the hub's city button. */
export class ActivityHubModel extends ModelBase<HubEvents> {
  /** The tab on which the hub's window opens; the first that shows when absent. */
  cur_select_index: number | undefined;
  /** The red dot of each live page. */
  private readonly pages = new Map<number, boolean>();

  constructor(private readonly button: EActivityId) {
    super();
  }

  /** What an activity's owner says after each reply. */
  setPage(activityId: number, isLive: boolean, isRed = false): void {
    if (isLive) this.pages.set(activityId, isRed);
    else if (!this.pages.delete(activityId)) return;
    this.updateIcon();
    this.sendEvent('change');
  }

  /** Switches the hub's window to a tab if it is open, and else has it open there. */
  requestTab(tab?: number): void {
    this.cur_select_index = tab;
    if (tab !== undefined) this.sendEvent('select', tab);
  }

  /** Whether the hub has any page to show. */
  get isLive(): boolean {
    return this.pages.size > 0;
  }

  getStatusById(activityId: number): boolean {
    return this.pages.has(activityId);
  }

  getRedById(activityId: number): boolean {
    return this.pages.get(activityId) ?? false;
  }

  getRedStatus(): boolean {
    return [...this.pages.values()].includes(true);
  }

  updateIcon(): void {
    CityCtrl.gInst().setActivityBtn(this.button, this.isLive, { isRed: this.getRedStatus() });
  }

  /** Drops the pages of activities that are no longer listed. */
  keepOnly(isListed: (activityId: number) => boolean): void {
    for (const id of [...this.pages.keys()]) if (!isListed(id)) this.setPage(id, false);
  }

  clear(): void {
    this.pages.clear();
    this.cur_select_index = undefined;
  }
}
