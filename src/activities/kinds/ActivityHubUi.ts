import type { ActivityHubModel } from '#calendar/ActivityHubModel';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { RoleCtrl, ViewMgr, type ViewUiBase } from '#framework';
import { TabbedHub } from '#kit/hub/TabbedHub';

interface ActivityTab {
  /** The tab's number within its hub. */
  id: number;
  activity: number;
  caption: string;
  page(activityId: number): ViewUiBase;
  /** The role level that the tab requires. */
  level?: number;
  /** False if the tab only appears once a link leads to it. The tab then stays visible until the hub closes. */
  hasButton?: false;
}

export const byLink = { hasButton: false } as const;

/** Describes a tab of an activity hub: its number in the hub, the activity, the caption and the class of the page. */
export function tab(
  id: number,
  activity: number,
  caption: string,
  Page: new (activityId: number) => ViewUiBase,
  more?: Partial<ActivityTab>,
): ActivityTab {
  return { id, activity, caption, page: (activityId) => new Page(activityId), ...more };
}

type Entrance = keyof CalendarCtrl['hubs'];

/** The window of an activity hub. It has a tab for each of its activities that is on the calendar. */
export class ActivityHubUi extends TabbedHub {
  private readonly hub: ActivityHubModel;
  private readonly linked: Set<number | undefined>;

  constructor(title: string, entrance: Entrance, tabs: readonly ActivityTab[]) {
    const calendar = CalendarCtrl.gInst();
    const hub = calendar.hubs[entrance];
    const linked = new Set([hub.cur_select_index]);
    super(
      title,
      tabs.map(({ id, activity, caption, page, level = 0, hasButton = true }) => ({
        id,
        caption,
        page: () => page(activity),
        isShown: () => (hasButton || linked.has(id)) && calendar.exists(activity) && RoleCtrl.gInst().level >= level,
        isRed: () => Object.values(calendar.hubs).some((each) => each.getRedById(activity)),
      })),
      hub.cur_select_index,
    );
    this.hub = hub;
    this.linked = linked;
    this.aDEvtLit(calendar, 'change', this.refresh);
    for (const each of Object.values(calendar.hubs)) this.aDEvtLit({ model: each }, 'change', this.refresh);
    this.aDEvtLit({ model: hub }, 'select', this.follow);
    this.aDEvtLit({ model: hub }, 'visit', (visited) =>
      this.follow(tabs.find(({ activity }) => activity === visited)?.id),
    );
  }

  override onShow(): void {
    const asked = this.hub.cur_select_index;
    // Forget the tab that a link asked for, or the hub would open with it the next time, too.
    this.hub.cur_select_index = undefined;
    super.onShow();
    if (this.selectedTab === undefined || (asked ?? this.selectedTab) !== this.selectedTab) {
      ViewMgr.gInst().showTips(ACTIVITY_ENDED);
    }
  }

  private follow(tab: number | undefined): void {
    // Forget the tab that a link asked for, or the hub would open with it the next time, too.
    this.hub.cur_select_index = undefined;
    this.linked.add(tab);
    this.refresh();
    if (tab !== undefined) this.showTab(tab);
    if (this.selectedTab !== tab) ViewMgr.gInst().showTips(ACTIVITY_ENDED);
  }
}
