import { AlertCtrl, CtrlBase, EFunOpenLevel, RoleCtrl, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { HERO_SHEET, OFFICE_SHEET } from '#heroes/roster/sheets';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { itemConfigs } from '#items/tables';
import { showOdds } from '#kit/draw/odds';
import type { ShopGoods } from '#shop/goodsRules';
import { type DrawCapInfo, ECjType } from '#shop/recruit/drawCaps';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { shopType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import type { HeroTipsData } from './details/tipsRecord';
import { type GnrlEvents, OFFICE_SCENE, OfficePage, SWAP_PENDING_TIP, SWAP_STAGE } from './GnrlConst';
import { oddsGroups } from './officeRules';

const CAP_REACHED_TEXT = 8302;

const RULES = [
  {
    title: '招贤纳士说明',
    desc: '1.每个招贤令可选择任意的一个国家的武将进行一次召唤\n2.召唤有概率获得5星或4星的武将和相应的武将碎片\n3.每次召唤必定获得1个玉璧，玉璧可在商店中兑换任意武将',
  },
  {
    title: '武将置换说明',
    desc: '1.消耗置换玉可以对4星和5星武将进行转换\n2.每次只能将武将随机转换为同国家的其他武将\n3.新的武将继承原有武将的所有属性和装备',
  },
];

/** The general's office with its summon, swap and shop, and the popup with a hero's details. */
export class GnrlCtrl extends CtrlBase<GnrlEvents> {
  private tips_data: HeroTipsData | undefined;
  /** The page that the office window shows. */
  private sPage: number = OfficePage.summon;
  /** The realm of the last summon. */
  private sRlmId = 0;
  /** Whether the pending summon was requested from the reward popup. */
  private isAgain = false;
  /** Whether a swap has rolled another hero, whom the player has yet to keep or drop. */
  private isSave = false;

  override regNetLit(): void {
    this.onAccepted(30301, () => {
      const isShown = !this.isAgain && ViewMgr.gInst().viewIsVisible('generalOfficeSystemUi');
      if (isShown) this.sendEvent('SMN_EVT');
      else BackpackCtrl.gInst().rewards.showGenerEffectEndReward();
    });
    this.onAccepted(30302, ({ change_list: [waiting] }) => {
      // Show the swap that awaits the player's answer. If there is none, clear the page, unless the player has picked a
      // hero there since the request.
      if (waiting || this.isUntouched) this.showSwap(waiting);
      else this.isSave = false;
    });
    this.onAccepted(30303, (reply) => this.showSwap(reply, true));
    this.onAccepted(30304, (reply) => this.showSwap(reply));
    this.onAccepted(30305, (reply) => this.showSwap(reply));
  }

  override clearCtrlState(): void {
    this.sRlmId = 0;
    this.isSave = this.isAgain = false;
    this.sPage = OfficePage.summon;
    this.tips_data = undefined;
  }

  /** Opens the details popup with a record from `getIHeroTipsDt` or `getTipsNetDt`. */
  openHeroTips(record: HeroTipsData | undefined): void {
    if (!record) return;
    this.tips_data = record;
    this.showView('heroTips', [HERO_SHEET]);
  }

  /** Fills `heroTips`. Call it once the view has been created. */
  exeHeroTips(): void {
    if (this.tips_data) this.sendEvent('STIPS_EVT', this.tips_data);
  }

  /** Why the office is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.jiangjunfu);
  }

  openMainUi(page: number = OfficePage.summon): void {
    if (this.turnsAway(this.refusal)) return;
    this.sPage = page;
    if (ViewMgr.gInst().viewIsVisible('generalOfficeSystemUi')) this.exeMainUi();
    this.showView('generalOfficeSystemUi', [OFFICE_SHEET, OFFICE_SCENE, SWAP_STAGE]);
  }

  override pageSelect(page: number): void {
    this.sPage = page;
  }

  /** Fills `generalOfficeSystemUi`. Call it once the view has been created. */
  exeMainUi(): void {
    this.sendEvent('SPIDX_EVT', this.sPage);
    this.upDayNums();
  }

  /** Updates the number of today's summons. */
  upDayNums(): void {
    this.sendEvent('EVT0', this.dayCap);
  }

  /** Shows the odds of summoning from a realm. */
  openProUi(realm: number): void {
    showOdds({ title: '招贤概率', sections: oddsGroups(realm) });
  }

  openShopUi(): void {
    this.showView('gnrlShop');
  }

  /** The shop's goods for a realm, or all of them for realm 0. */
  getShopDtByRlm(realm: number): ShopGoods[] {
    return ShopCtrl.gInst()
      .getCfgShopList(shopType.General)
      .filter(({ base_id }) => realm === 0 || itemConfigs.row(base_id)?.realm === realm)
      .sort((a, b) => a.sort - b.sort);
  }

  clkHelp(): void {
    AlertCtrl.gInst().opETdescUi(RULES);
  }

  /** Summons from a realm. With `isAgain`, the animation is skipped. */
  send30301(realm: number, isAgain = false): void {
    const cap = this.dayCap;
    if (cap && cap.cur >= cap.max) {
      this.shLang(CAP_REACHED_TEXT);
      return;
    }
    // Don't summon while another summon is pending, not even from another realm: only one summon's reward can be held
    // back at a time.
    if (this.isUnderWay(30301) || !this.snMsg(30301, { realm_id: realm })) return;
    this.sRlmId = realm;
    this.isAgain = isAgain;
  }

  /** Summons from the same realm again. The reward popup's button calls this. */
  clickAgain(): void {
    if (this.sRlmId) this.send30301(this.sRlmId, true);
  }

  /** Handles a tap on a card of the swap page. */
  clickHeroItem(hero: HeroData): void {
    if (this.isSave || this.isUnderWay(30303)) this.showTips(SWAP_PENDING_TIP);
    else this.sendEvent('CLKH_EVT', hero);
  }

  /** Asks for the swap that the player has yet to keep or drop, if there is one. */
  send30302(): void {
    this.snMsg(30302);
  }

  /** Rolls another hero for one of the player's heroes, who only changes if the player keeps the result. */
  send30303(id: number): void {
    this.snMsg(30303, { id });
  }

  /** Turns the player's hero into the one that the swap has rolled. */
  send30304(id: number): void {
    this.snMsg(30304, { id });
  }

  /** Rejects the hero that the swap has rolled. The player's hero stays as it is. */
  send30305(id: number): void {
    this.snMsg(30305, { id });
  }

  private get dayCap(): DrawCapInfo | undefined {
    return RecruitCtrl.gInst().capOf(ECjType.jjf);
  }

  private showSwap({ id = 0, base_id = 0 }: { id?: number; base_id?: number } = {}, isMthBack = false): void {
    this.isSave = base_id !== 0;
    this.sendEvent('MTH_EVT', { heroDt: HeroCtrl.gInst().getHeroDataByHeroId(id), bId: base_id, isMthBack });
  }
}
