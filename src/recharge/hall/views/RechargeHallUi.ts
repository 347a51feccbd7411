import { type HubTab, TabbedHub } from '#kit/hub/TabbedHub';
import { tabType } from '../../RechargeConst';
import { RechargeCtrl } from '../../RechargeCtrl';
import { RcgXFZG } from './RcgXFZG';
import { RechargeMoneyUi } from './RechargeMoneyUi';

const TABS: HubTab[] = [
  {
    id: tabType.type4,
    caption: '新服限购',
    page: () => new RcgXFZG(),
    isShown: () => RechargeCtrl.gInst().valueShop?.isOpen ?? false,
  },
  { id: tabType.charge, caption: '元宝充值', page: () => new RechargeMoneyUi() },
];

export class RechargeHallUi extends TabbedHub {
  constructor() {
    super('充值', TABS, RechargeCtrl.gInst().model.m_cur_select_index);
    this.aDEvtLit(RechargeCtrl.gInst(), 'EVT0', this.refresh);
  }
}
