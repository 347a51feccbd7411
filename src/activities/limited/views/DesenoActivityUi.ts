/*
 * Lists the tabs of the limited-time window and keeps them in step with the hub model of
 * `DesenoActivityCtrl`. The model supplies the status and the red mark of a tab, unless the tab
 * brings its own check. Its `change` event and a new player level refresh the tabs, while its
 * `select` event moves the window to another tab. A tab requested before the window opens waits in
 * `cur_select_index` until `onShow` follows it.
 */
import { tabType as Tab } from '#calendar/DesenoActivityConst';
import { RoleCtrl, ViewMgr } from '#framework';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { type HubTab, TabbedHub } from '#kit/hub/TabbedHub';
import { GiftPackPage } from '#tasks/welfare/views/GiftPackPage';
import { GiftType } from '#tasks/welfare/WelfareConst';
import { DesenoActivityCtrl } from '../DesenoActivityCtrl';
import { ADVANCE_PACKS_LEVEL, artOf, LimitedActivity } from '../LimitedConst';
import { ChargerUi } from './ChargerUi';
import { CycleExchangeUi } from './CycleExchangeUi';
import { DsoSkin } from './DsoSkin';
import { GiftBagSnapUpUi } from './GiftBagSnapUpUi';
import { GoalPage } from './GoalPage';
import { type GoalTab, goalLooks } from './goalLooks';
import { HelpShopUi } from './HelpShopUi';
import { MidAutumnActivityPage4 } from './MidAutumnActivityPage4';
import { PjSetsUi } from './PjSetsUi';
import { TgysActUi } from './TgysActUi';
import { UplevelGiftUi } from './UplevelGiftUi';
import { WeekendActivityUi } from './WeekendActivityUi';

/**
 * A missing level counts as 0, so an unset parameter hides nothing.
 */
const fromLevel = (level = 0) => RoleCtrl.gInst().level >= level;
/**
 * One name selects the tab id, the banner art and the look, so it has to exist under the same key
 * in all three.
 */
const goals = (name: GoalTab, caption: string): HubTab => ({
  id: Tab[name],
  caption,
  page: () => new GoalPage(Tab[name], artOf(name), goalLooks[name]),
});

/** The hub's tabs. A tab without `isShown` is visible while the controller of its page says so (see `markTab`). */
const TABS: readonly HubTab[] = [
  { id: Tab.backHelp, caption: '互助商店', page: () => new HelpShopUi() },
  { id: Tab.pjSetis, caption: '点将台', page: () => new PjSetsUi() },
  { id: Tab.charger, caption: '伯乐相马', page: () => new ChargerUi() },
  { id: Tab.tgys, caption: '天工玉石', page: () => new TgysActUi() },
  {
    id: Tab.jjth,
    caption: '进阶特惠',
    page: () => new GiftPackPage(GiftType.advance, artOf('jjth')),
    isShown: () => fromLevel(ADVANCE_PACKS_LEVEL),
  },
  { id: Tab.upLevelGift, caption: '升级有礼', page: () => new UplevelGiftUi() },
  goals('taxes', '征收达人'),
  goals('quick', '速战速决'),
  { id: Tab.cycleExchange, caption: '限时兑换', page: () => new CycleExchangeUi(LimitedActivity.exchange) },
  { id: Tab.giftBagSnapUp, caption: '礼包抢购', page: () => new GiftBagSnapUpUi() },
  goals('amassCharge', '累计充值'),
  goals('zzlc', '至尊累充'),
  goals('travel', '游历天下'),
  goals('fire', '单骑救主'),
  goals('maoxian', '皇陵探秘'),
  { ...goals('amassChargeDays', '积天豪礼'), isShown: () => true },
  { id: Tab.weekendActivity, caption: '周末福利', page: () => new WeekendActivityUi() },
  {
    id: Tab.dhcd,
    caption: '时装商城',
    page: () => new DsoSkin(),
    isShown: () => fromLevel(globalParam(GlobalParam.skinShopLevel)),
  },
  { id: Tab.lckz, caption: '连充好礼', page: () => new MidAutumnActivityPage4() },
];

/** The window of the limited-time hub. */
export class DesenoActivityUi extends TabbedHub {
  private readonly hub = DesenoActivityCtrl.gInst().hub;

  constructor() {
    const { hub } = DesenoActivityCtrl.gInst();
    // The spread of `tab` comes last, so a tab's own `isShown` replaces the hub status, as
    // `amassChargeDays` does to stay visible. The local `hub` is needed because the field of that
    // name is not set until `super` returns.
    super(
      '限时活动',
      TABS.map((tab) => ({ isShown: () => hub.getStatusById(tab.id), isRed: () => hub.getRedById(tab.id), ...tab })),
      hub.cur_select_index,
    );
    this.aDEvtLit({ model: hub }, 'change', this.refresh);
    this.aDEvtLit({ model: hub }, 'select', this.follow);
    // Of the role's attributes, only the level decides whether a tab is shown, so other changes
    // need no refresh.
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', (field) => {
      if (field === 'lev') this.refresh();
    });
  }

  override onShow(): void {
    super.onShow();
    // The comparison with `undefined` makes sure that a tab id of 0 would be followed, too.
    if (this.hub.cur_select_index !== undefined) this.follow(this.hub.cur_select_index);
  }

  private follow(tab: number): void {
    // Forget the tab that a link asked for, or the hub would open with it the next time, too.
    this.hub.cur_select_index = undefined;
    this.showTab(tab);
    // If the selection is not the requested tab after `showTab`, the tab could not be opened, and
    // the player is told that the activity isn't open.
    if (tab !== this.selectedTab) ViewMgr.gInst().showTips('活动未开启');
  }
}
