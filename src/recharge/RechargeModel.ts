import { ModelBase } from '#framework';
import type { int64, RecvRecord } from '#net/protocol';
import type { Privilege } from '#tasks/welfare/WelfareConst';
import type { Tier } from './firstCharge/tiers';
import { tabType } from './RechargeConst';

export interface ValueShopInfo {
  isOpen: boolean;
  eTime: number;
  /** The packs of the value shop, with sold-out ones last. */
  gifts: (RecvRecord<19328>['show_list'][number] & { isAll: boolean })[];
}

export interface DbGiftInfo {
  /** The state of the hero gift, as an `EDbgType`. */
  status: number;
  /** The id of the fight record that shows the hero in action. */
  rId: int64;
  items: { base_id: number; num: number }[];
  eTime: number;
}

/** The limited-time first charge. */
export interface XsScInfo {
  tiers: Tier[];
  sTime: number;
  eTime: number;
  /** How many yuan the player has recharged for this offer. */
  charge: number;
}

export interface RechargeEvents {
  /**
   * The bonus gold of the top-ups that the player has bought before. The first purchase of a top-up is doubled instead.
   */
  RECHARGE_EVT1: [bonuses: ReadonlyMap<number, number>];
  /** The state of the first charges has been updated. */
  SCMD_12301: [];
  /** The value shop has changed. */
  EVT0: [shop: ValueShopInfo];
  /** The hero gift has changed. */
  EVT2: [gift: DbGiftInfo];
  /** The limited-time first charge has changed. */
  EVT3: [activity: XsScInfo];
  /** The privilege shop should scroll to `soughtPrivilege`. */
  soughtPrivilege: [];
}

export class RechargeModel extends ModelBase<RechargeEvents> {
  /** The tab with which the recharge hall opens. */
  m_cur_select_index: tabType = tabType.charge;
  /** The privilege that the privilege shop has to scroll to; undefined once it has done so. */
  soughtPrivilege: Privilege | undefined;
}
