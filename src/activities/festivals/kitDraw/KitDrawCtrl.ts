import { showAwardInfo } from '#activities/gifts/draws/awardInfo';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { activityStatus, CtrlBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { BoxStatus, oddsText } from '#kit/draw/drawRules';
import { sectionsOf } from '#kit/draw/odds';
import type { RecvRecord } from '#net/protocol';
import { CLASS_NAMES, KitClass, type KitPeriod, kitPeriods, poolOf } from './tables';

interface KitDrawEvents {
  /** The state of the kit draw has changed. */
  SCMD_19055: [];
  /** The player has used the kit draw. */
  SCMD_19056: [];
  /** The purchase counts in the kit draw's shop have changed. */
  SCMD_19058: [];
}

/** Controls the kit draw, in which players win silk bags, and its shop. The draw has a page in several hubs. */
export class KitDrawCtrl extends CtrlBase<KitDrawEvents> {
  scmd19055Data: RecvRecord<19055> | undefined;
  scmd19058Data: RecvRecord<19058> | undefined;

  override regNetLit(): void {
    this.onReply(19055, this.keep);
    this.onReply(19056, (reply) => {
      if (this.change(reply)) this.sendEvent('SCMD_19056');
    });
    this.onReply(19057, this.change);
    this.onReply(19058, this.keepShop);
    this.onAccepted(19059, this.bought);
  }

  override clearCtrlState(): void {
    this.scmd19055Data = this.scmd19058Data = undefined;
  }

  get period(): KitPeriod | undefined {
    return kitPeriods.row(this.scmd19055Data?.unique_id ?? 0);
  }

  /** Opens the window with the featured silk bags, the rules and the odds. */
  showHeroRecruitAwardInfoUi(): void {
    const { scmd19055Data: draw, period } = this;
    if (!draw || !period) return;
    const pool = poolOf(period.unique_id);
    const featured = pool.filter(({ is_up }) => is_up);
    const classes = [
      ...featured.map(
        (kit) => ['红色锦囊 UP!', itemConfigs.row(kit.item_id)?.name ?? '', oddsText([kit], pool)] as const,
      ),
      ...Object.values(KitClass).map((kind) => {
        const prizes = pool.filter(({ type, is_up }) => type === kind && !is_up);
        return [CLASS_NAMES[kind] ?? '', kind === KitClass.red ? '其他红色锦囊' : '', oddsText(prizes, pool)] as const;
      }),
    ];
    const odds = { title: '秘宝概率', sections: sectionsOf(pool, ({ type }) => CLASS_NAMES[type] ?? '') };
    showAwardInfo({ ...draw, desc: period.desc, featured: featured.map(({ item_id }) => item_id), classes, odds });
  }

  /** Asks for the state of a kit draw, by default of the current one. */
  send19055(activity_id = this.scmd19055Data?.activity_id): void {
    if (activity_id) this.snMsg(19055, { activity_id });
  }

  /** Makes `times` draws. */
  send19056(times: number): void {
    if (this.isUnderWay(19056)) this.showTips('抽奖正在进行中');
    else this.snMsg(19056, { times });
  }

  /** Claims the reward for having drawn `stage` times. */
  send19057(stage: number): void {
    this.snMsg(19057, { stage });
  }

  /** Asks what the player has bought in the kit draw's shop. */
  send19058(): void {
    this.snMsg(19058);
  }

  /** Buys in the kit draw's shop. */
  send19059(shop_id: number, num: number): void {
    this.snMsg(19059, { shop_id, num });
  }

  private keep(draw: RecvRecord<19055>): void {
    const isOpen = draw.status === activityStatus.open;
    const hasGift = draw.left_free_times > 0 || draw.stage_list.some(({ status }) => status === BoxStatus.claimable);
    if (!CalendarCtrl.gInst().markPage(draw, isOpen && hasGift, isOpen || draw.status === activityStatus.end)) return;
    this.scmd19055Data = draw;
    this.sendEvent('SCMD_19055');
  }

  private change(reply: RecvRecord<19056> | RecvRecord<19057>): boolean {
    if (this.refused(reply) || !this.scmd19055Data) return false;
    this.keep({ ...this.scmd19055Data, ...reply });
    return true;
  }

  private keepShop(shop: RecvRecord<19058>): void {
    this.scmd19058Data = shop;
    this.sendEvent('SCMD_19058');
  }

  private bought(reply: RecvRecord<19059>): void {
    if (!this.scmd19058Data) return;
    const others = this.scmd19058Data.buy_list.filter(({ shop_id }) => shop_id !== reply.shop_id);
    this.keepShop({ buy_list: [...others, reply] });
  }
}
