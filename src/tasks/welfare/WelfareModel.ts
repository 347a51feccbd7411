import { ModelBase, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { fundRowsOf, giftRowsOf, growGiftRowsOf, monthCardRows, privilegeRows, signInRowsOf } from './tables';
import { GiftType, SignType, tabType } from './WelfareConst';

/** An event such as `SCMD_30101` says that the data from the reply with that number has changed. */
interface WelfareEvents {
  /** The monthly sign-in has changed. */
  SCMD_30101: [];
  /** The month cards have changed. */
  SCMD_30105: [];
  /** The daily, weekly or monthly packs have changed. */
  SCMD_30108: [];
  /** The growth fund has changed. */
  SCMD_30112: [];
  /** The old kind of growth gifts has changed. */
  SCMD_30116: [];
  /** The growth gifts have changed. */
  SCMD_30118: [];
  /** The privileges have changed. */
  SCMD_31001: [];
  /** A privilege has been bought with gold. */
  SCMD_31002: [giftId: number];
  /** The player has gained a privilege. */
  SCMD_31003: [privilegeId: number];
  /** A privilege has expired. */
  SCMD_31004: [privilegeId: number];
  /** The share link and the address of its QR picture have arrived. */
  EVT1: [url: string, qrUrl: string];
  /** The state of the share reward has changed. */
  EVT2: [shareStatus: number];
}

const role = () => RoleCtrl.gInst().getRoleInfo();
const now = () => NetMgr.gInst().getTime();

/**
 * Keeps the server's last replies about the welfare pages, and answers questions about them with the help of the
 * tables.
 */
export class WelfareModel extends ModelBase<WelfareEvents> {
  /** The monthly sign-in. */
  scmd30101Data: RecvRecord<30101> | undefined;
  /** The month cards. */
  scmd30105Data: RecvRecord<30105> | undefined;
  /** The daily, weekly and monthly packs. */
  scmd30108Data: RecvRecord<30108> | undefined;
  /** The growth fund. */
  scmd30112Data: RecvRecord<30112> | undefined;
  /** The old kind of growth gifts. */
  scmd30116Data: RecvRecord<30116> | undefined;
  /** The new kind of growth gifts. */
  scmd30118Data: RecvRecord<30118> | undefined;
  /** The privileges that the player has. */
  scmd31001Data: RecvRecord<31001> | undefined;
  /** Whether the recharge hall's tab with the growth gifts has a red dot. A visit to the tab removes it. */
  groupUpGiftFlag = false;
  /** Whether the recharge hall's tab with the privileges has a red dot. A visit to the tab removes it. */
  privilegeShopFlag = false;
  /** The page that the welfare window opens with. */
  m_cur_index: number = tabType.signIn;

  get canTakeExtra(): boolean {
    const state = this.scmd30101Data;
    return state?.is_sign === 1 && state.is_crg_award === 0 && (role()?.every_day_charge ?? 0) > 0;
  }

  get signInRedFlag(): boolean {
    const state = this.scmd30101Data;
    if (!state) return false;
    const isAtBox = signInRowsOf(SignType.box, state.cont_cycle).some(({ day }) => day === state.cont_days);
    return state.is_sign === 0 || this.canTakeExtra || (isAtBox && state.is_cont_award === 0);
  }

  get monthCardFlag(): boolean {
    return this.scmd30105Data?.card_list.some(({ expire, is_award }) => expire >= now() && is_award === 0) ?? false;
  }

  get growUpFundFlag(): boolean {
    return this.scmd30112Data?.fund_list.some(({ is_reach, is_reward }) => is_reach === 1 && is_reward === 0) ?? false;
  }

  /** Whether the free daily gift can be claimed. */
  get dayChargeFlag(): boolean {
    return this.scmd30108Data?.is_reward === 0;
  }

  /** Whether growth gifts are on sale. */
  get growUpGiftOpenStatus(): boolean {
    return this.scmd30118Data !== undefined || (this.scmd30116Data?.end_time ?? 0) > now();
  }

  /** The month cards, with the highest id first. */
  getMonthCardList() {
    return monthCardRows.rows().toReversed();
  }

  getMonthCardDataById(cardId: number) {
    return this.scmd30105Data?.card_list.find(({ card_id }) => card_id === cardId);
  }

  getGiftListByType(giftType: number, cycle: number) {
    return giftRowsOf(giftType, cycle, role()?.lev ?? 0);
  }

  /** The record of how often the player has bought a pack; undefined for never. */
  getGiftDataById(giftId: number) {
    return this.scmd30108Data?.gift_list.find(({ id }) => id === giftId);
  }

  /** The rewards of a fund grade, with the unclaimed ones first. */
  getFundListByType(grade: number) {
    const isClaimed = (id: number) => this.getFundDataById(id)?.is_reward ?? 0;
    return fundRowsOf(grade).sort((a, b) => isClaimed(a.id) - isClaimed(b.id));
  }

  getFundDataById(fundId: number) {
    return this.scmd30112Data?.fund_list.find(({ fund_id }) => fund_id === fundId);
  }

  getGrowUpGiftNewById(giftId: number) {
    return this.scmd30118Data?.gift_list.find(({ id }) => id === giftId);
  }

  /** The growth gifts that are listed for a player who has recharged `money` yuan in total. */
  getGrowGiftList(money = 0) {
    return role() ? growGiftRowsOf(money, NetMgr.gInst().getOpenServerTime()) : [];
  }

  getPrivilegeShopList() {
    const level = role()?.lev ?? 0;
    return privilegeRows
      .rows()
      .filter(({ lev }) => lev <= level)
      .sort((a, b) => a.sort - b.sort);
  }

  /** The record of a privilege; undefined if the player does not have it. */
  getPrivilegeShopById(id: number) {
    return this.scmd31001Data?.privilege_list.find(({ gift_id }) => gift_id === id);
  }

  /** Whether the player has a privilege. */
  getPrivilegeGiftSats(id: number): boolean {
    return this.getPrivilegeShopById(id) !== undefined;
  }

  setOldGrowthGifts(state: RecvRecord<30116>): void {
    this.scmd30116Data = state;
    const free = this.getGiftListByType(GiftType.oldGrowth, 1).filter(({ price, gold }) => price + gold === 0);
    const waits = free.some(({ gift_id }) => !state.gift_list.some(({ id }) => id === gift_id));
    this.groupUpGiftFlag = this.growUpGiftOpenStatus && waits;
    this.changed('SCMD_30116');
  }

  setGrowthGifts(state: RecvRecord<30118>): void {
    const isFirst = !this.scmd30118Data;
    const { money = 0, gold = 0 } = role() ?? {};
    this.scmd30118Data = state;
    const unbought = this.getGrowGiftList(money).filter(({ gift_id }) => !this.getGrowUpGiftNewById(gift_id));
    if (isFirst) this.groupUpGiftFlag = unbought.some((row) => money >= row.price && gold >= row.present_price);
    this.changed('SCMD_30118');
  }

  setPrivileges(state: RecvRecord<31001>): void {
    const isFirst = !this.scmd31001Data;
    this.scmd31001Data = state;
    const forGold = this.getPrivilegeShopList().filter(({ loss }) => loss[0]?.label === 'gold');
    if (isFirst) this.privilegeShopFlag = forGold.some(({ id }) => !this.getPrivilegeGiftSats(id));
    this.changed('SCMD_31001');
  }

  setGrowUpGiftRed(isRed: boolean): void {
    this.groupUpGiftFlag = isRed;
    this.updateRechargeRed();
  }

  setPrivilegerRes(isRed: boolean): void {
    this.privilegeShopFlag = isRed;
    this.updateRechargeRed();
  }

  changed(event: `SCMD_${30101 | 30105 | 30108 | 30112 | 30116 | 30118 | 31001}`): void {
    this.updateWelfareRed();
    this.updateRechargeRed();
    this.sendEvent(event);
  }

  clear(): void {
    this.scmd30101Data = this.scmd30105Data = this.scmd30108Data = this.scmd30112Data = undefined;
    this.scmd30116Data = this.scmd30118Data = this.scmd31001Data = undefined;
    this.groupUpGiftFlag = this.privilegeShopFlag = false;
    this.m_cur_index = tabType.signIn;
  }

  private updateWelfareRed(): void {
    const isRed = this.signInRedFlag || this.monthCardFlag || this.growUpFundFlag;
    CityCtrl.gInst().setAcivityBtnRed(EActivityId.welfareGroup, isRed);
  }

  private updateRechargeRed(): void {
    const isRed = this.dayChargeFlag || this.privilegeShopFlag || this.groupUpGiftFlag;
    CityCtrl.gInst().setAcivityBtnRed(EActivityId.rechargeGroup, isRed);
  }
}
