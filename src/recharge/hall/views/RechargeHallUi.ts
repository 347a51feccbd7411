/*
 * Puts the recharge pages behind one row of tabs. The tab table holds functions, so a page is
 * built only when its function is called, and visibility and red dots come from the controllers'
 * current state. Selecting a tab can clear a flag in the welfare model, after which the hub is
 * refreshed.
 */
import { type HubTab, TabbedHub } from '#kit/hub/TabbedHub';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import { tabType } from '../../RechargeConst';
import { RechargeCtrl } from '../../RechargeCtrl';
import { RcgXFZG } from './RcgXFZG';
import { RechargeDayGiftUi } from './RechargeDayGiftUi';
import { RechargeGrowUpGiftNewUi } from './RechargeGrowUpGiftNewUi';
import { RechargeMoneyUi } from './RechargeMoneyUi';
import { RechargePrivilegeShopUi } from './RechargePrivilegeShopUi';

/**
 * A function, so that loading this module does not yet touch the controller.
 */
const welfare = () => WelfareCtrl.gInst().model;

const TABS: HubTab[] = [
  {
    id: tabType.type4,
    caption: '新服限购',
    page: () => new RcgXFZG(),
    // Without valueShop data the tab stays hidden.
    isShown: () => RechargeCtrl.gInst().valueShop?.isOpen ?? false,
  },
  { id: tabType.charge, caption: '元宝充值', page: () => new RechargeMoneyUi() },
  {
    id: tabType.dayGift,
    caption: '每日礼包',
    page: () => new RechargeDayGiftUi(),
    isRed: () => welfare().dayChargeFlag,
  },
  {
    id: tabType.privilegeShop,
    caption: '特权商城',
    page: () => new RechargePrivilegeShopUi(),
    isRed: () => welfare().privilegeShopFlag,
  },
  {
    id: tabType.growUpGift,
    caption: '成长礼包',
    page: () => new RechargeGrowUpGiftNewUi(),
    isShown: () => welfare().growUpGiftOpenStatus,
    isRed: () => welfare().groupUpGiftFlag,
  },
];

export class RechargeHallUi extends TabbedHub {
  constructor() {
    super('充值', TABS, RechargeCtrl.gInst().model.m_cur_select_index);
    for (const event of ['SCMD_30108', 'SCMD_30118', 'SCMD_31001'] as const)
      this.aDEvtLit(welfare(), event, this.refresh);
    this.aDEvtLit(RechargeCtrl.gInst(), 'EVT0', this.refresh);
  }

  /** Selects a tab. A visit to the privileges or the growth gifts removes the tab's red dot. */
  override selectTab(index: number): void {
    // Must come first: the checks below read selectedTab, which has to be the new tab already. The
    // daily gifts have no branch, so a visit leaves their flag alone.
    super.selectTab(index);
    if (this.selectedTab === tabType.privilegeShop) welfare().setPrivilegerRes(false);
    else if (this.selectedTab === tabType.growUpGift) welfare().setGrowUpGiftRed(false);
    // Runs after the flags are cleared, so that the dots follow the new values.
    this.refresh();
  }
}
