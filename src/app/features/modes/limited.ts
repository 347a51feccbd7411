/*
 * Registers the limited-time activities, which mostly appear as tabs of one hub window.
 * DesenoActivityCtrl opens the tabs and answers whether one is refused, while the controllers for
 * goals, claims, draws and stalls request the data. Two tables are keyed by activity id:
 * activities holds the requests, and activityPages holds the functions that open a page. wire()
 * repeats some requests when the level or the calendar changes, and passes on arriving rank boards
 * and changes of the help points.
 */
import { ClaimsCtrl } from '#activities/limited/ClaimsCtrl';
import { DesenoActivityCtrl } from '#activities/limited/DesenoActivityCtrl';
import { DrawsCtrl } from '#activities/limited/DrawsCtrl';
import { GoalsCtrl } from '#activities/limited/GoalsCtrl';
import {
  ARTIFACT_DRAW_IDS,
  CHARGE_RUN_IDS,
  CONTESTS,
  EXCHANGE_IDS,
  LimitedActivity,
} from '#activities/limited/LimitedConst';
import { StallsCtrl } from '#activities/limited/StallsCtrl';
import { getAmassChargeConfigList, getGiftSnapUpConfigList } from '#activities/limited/tables';
import { CycleExchangeShopMainUi } from '#activities/limited/views/CycleExchangeShopMainUi';
import { DesenoActivityUi } from '#activities/limited/views/DesenoActivityUi';
import { PjSetsWishUi, TgysActWishUi } from '#activities/limited/views/wishViews';
import { XsFsn } from '#activities/limited/views/XsFsn';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { tabType } from '#calendar/DesenoActivityConst';
import { RoleCtrl } from '#framework';
import { rowFor } from '#framework/core/Registry';
import { RankCtrl } from '#ranks/RankCtrl';
import type { Feature } from '../../Feature';

const views = {
  desenoActivityUi: DesenoActivityUi,
  cycleExchangeShopUi: CycleExchangeShopMainUi,
  pjSetsWishUi: PjSetsWishUi,
  tgysActWishUi: TgysActWishUi,
  xsFsn: XsFsn,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const hub = () => DesenoActivityCtrl.gInst();
const stalls = () => StallsCtrl.gInst();
/**
 * Calling this opens nothing yet. It returns a function bound to the tab, so
 * opening(tabType.backHelp) can stand in a table and opens that tab only when the entry is run.
 */
const opening = (tab: number) => () => hub().openDesenoActivityUi(tab);
const hubTab = (tab: number) => ({ open: opening(tab), refusal: () => hub().refusalOf(tab) });
/**
 * The tab is fixed here because goals are requested by tab, while the activities table is keyed by
 * activity id.
 */
const askingGoals = (tab: number) => () => GoalsCtrl.gInst().ask(tab);

/**
 * Requests the data of activities that the server's list may leave out. They may open or close when the player reaches
 * a new level, or when any activity begins or ends.
 */
function askUnlisted(): void {
  // GoalsCtrl has to be asked tab by tab, whereas the three controllers after it each take one
  // call for their data.
  for (const tab of [tabType.amassChargeDays, tabType.zzlc]) GoalsCtrl.gInst().ask(tab);
  ClaimsCtrl.gInst().reqDataBeforeEnter();
  DrawsCtrl.gInst().reqDataBeforeEnter();
  hub().reqDataBeforeEnter();
}

export default {
  controllers: { DesenoActivityCtrl, GoalsCtrl, ClaimsCtrl, DrawsCtrl, StallsCtrl },
  views,
  hooks: {
    xsFsn: () => hub().exeXsFsn(),
    pjSetsWishUi: () => DrawsCtrl.gInst().exeHeroWishUi(),
    tgysActWishUi: () => DrawsCtrl.gInst().exeJadeWishUi(),
  },
  places: {
    // No tab is passed, which leaves the choice of tab to the controller.
    limitedHub: () => hub().openDesenoActivityUi(),
    packRush: hubTab(tabType.giftBagSnapUp),
    heroRollCall: hubTab(tabType.pjSetis),
    horseDraw: hubTab(tabType.charger),
    jadeDraw: hubTab(tabType.tgys),
    cycleShop: { open: () => stalls().openCycleExchangeShopMainUi(), refusal: () => stalls().shopRefusal },
    limitedChallenge: () => hub().opXsFsn(),
  },
  activities: {
    [LimitedActivity.taxes]: askingGoals(tabType.taxes),
    [LimitedActivity.amassCharge]: askingGoals(tabType.amassCharge),
    [LimitedActivity.snapUp]: () => stalls().send19026(),
    // The rows spread in below come after the fixed ones, so they would replace a fixed row with
    // the same id. Each contest contributes one row, from its id to a request for its tab.
    [LimitedActivity.helpShop]: () => stalls().sd19096(),
    ...Object.fromEntries(Object.values(CONTESTS).map(({ id, tab }) => [id, askingGoals(tab)])),
    ...rowFor(EXCHANGE_IDS, (id: number) => stalls().send19024(id)),
    ...rowFor(CHARGE_RUN_IDS, () => ClaimsCtrl.gInst().send19150()),
    ...rowFor(ARTIFACT_DRAW_IDS, (id: number) => DrawsCtrl.gInst().send19071(id)),
  },
  activityPages: {
    [LimitedActivity.levelGift]: opening(tabType.upLevelGift),
    [LimitedActivity.snapUp]: opening(tabType.giftBagSnapUp),
    [LimitedActivity.amassCharge]: opening(tabType.amassCharge),
    [LimitedActivity.totalCharge]: opening(tabType.zzlc),
    [LimitedActivity.exchange]: opening(tabType.cycleExchange),
    [LimitedActivity.helpShop]: opening(tabType.backHelp),
    ...rowFor(CHARGE_RUN_IDS, opening(tabType.lckz)),
  },
  runRewards: {
    // The level is read on each call, so the list follows the player's present level. The row
    // below needs no level and hands over the function itself.
    [LimitedActivity.snapUp]: (start, openTime) => getGiftSnapUpConfigList(start, openTime, RoleCtrl.gInst().level),
    [LimitedActivity.amassCharge]: getAmassChargeConfigList,
  },
  wire() {
    // Boards are not filtered here, so GoalsCtrl also receives those that belong to other
    // features, such as the one the tomb listens for.
    RankCtrl.gInst().model.on('RANK_EVT1', (board) => GoalsCtrl.gInst().boardArrived(board));
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      // An event names one changed field, so at most one of these two branches runs, and other
      // fields are ignored.
      if (field === 'help_point') stalls().upBackAct();
      if (field === 'lev') askUnlisted();
    });
    // Passed without a wrapper, which works because askUnlisted takes no arguments and ignores
    // whatever the event carries.
    CalendarCtrl.gInst().model.on('turned', askUnlisted);
  },
} satisfies Feature;
