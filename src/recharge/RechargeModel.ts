import { ModelBase } from '#framework';
import type { int64, RecvRecord } from '#net/protocol';
import type { Privilege } from '#tasks/welfare/WelfareConst';
import type { Tier } from './firstCharge/tiers';
import { tabType } from './RechargeConst';

export interface ValueShopInfo {
  isOpen: boolean;
  eTime: number;
  /** Those that are not sold out first. */
  gifts: (RecvRecord<19328>['show_list'][number] & { isAll: boolean })[];
}

export interface DbGiftInfo {
  /** An `EDbgType`. */
  status: number;
  /** Its showcase fight. */
  rId: int64;
  items: { base_id: number; num: number }[];
  eTime: number;
}

/** The limited-time first charge. */
export interface XsScInfo {
  tiers: Tier[];
  sTime: number;
  eTime: number;
  /** The yuan that count for it. */
  charge: number;
}

export interface RechargeEvents {
  /** The top-ups whose doubling is used up, with the bonus gold that they bring instead. */
  RECHARGE_EVT1: [bonuses: ReadonlyMap<number, number>];
  /** The first charges have been worked out anew. */
  SCMD_12301: [];
  /** The value shop has changed. */
  EVT0: [shop: ValueShopInfo];
  /** The pushed gift offer has changed. */
  EVT2: [gift: DbGiftInfo];
  /** The timed first charge has changed. */
  EVT3: [activity: XsScInfo];
  /** A link has led to a privilege. */
  soughtPrivilege: [];
}

export class RechargeModel extends ModelBase<RechargeEvents> {
  /** The tab on which the hall opens. */
  m_cur_select_index: tabType = tabType.charge;
  /** The pack that the privilege shop has yet to bring into sight. */
  soughtPrivilege: Privilege | undefined;
}
