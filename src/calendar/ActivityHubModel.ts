import { ModelBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import type { EActivityId } from '#hub/city/NCityConst';

interface HubEvents {
  /** A page has been added or removed, or a red dot has changed. */
  change: [];
  /** A link wants the hub's window to show this tab. */
  select: [tab: number];
  /** A link wants the hub's window to show the page of this activity. */
  visit: [activityId: number];
}

/**
 * Keeps track of which activities have a page in a hub, and of their red dots. Also controls the hub's button in the
 * city.
 */
export class ActivityHubModel extends ModelBase<HubEvents> {
  /** The tab with which the hub's window opens; undefined for the first visible tab. */
  cur_select_index: number | undefined;
  /** The activities that currently have a page, and whether each page has a red dot. */
  private readonly pages = new Map<number, boolean>();

  constructor(private readonly button: EActivityId) {
    super();
  }

  /** Adds, updates or removes the page of an activity. The activity's feature calls this after each reply. */
  setPage(activityId: number, isLive: boolean, isRed = false): void {
    if (isLive) this.pages.set(activityId, isRed);
    else if (!this.pages.delete(activityId)) return;
    this.updateIcon();
    this.sendEvent('change');
  }

  /** Shows a tab of the hub's window. If the window is closed, it will open with this tab. */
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

  /** Removes the pages of activities that are no longer in the server's list. */
  keepOnly(isListed: (activityId: number) => boolean): void {
    for (const id of [...this.pages.keys()]) if (!isListed(id)) this.setPage(id, false);
  }

  clear(): void {
    this.pages.clear();
    this.cur_select_index = undefined;
  }
}
