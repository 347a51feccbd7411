import { FightCtrl } from '#fight/FightCtrl';
import { isOnTab } from '#fight/mainFrame';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { activityStatus } from '#framework';
import { offerTry } from '#kit/tries/offerTry';
import type { RecvRecord } from '#net/protocol';
import { GiftPart } from '../GiftPart';
import { BOSS_TRY_PRICES } from '../SwingGiftConst';

type Boss = RecvRecord<19313>;

/** The activity boss: the player's tries and fights, and the shop that takes the score as payment. */
export class ActivityBoss extends GiftPart {
  scmd19313Data: Boss | undefined;
  scmd19316Data: RecvRecord<19316> | undefined;
  /**
   * The reward boxes for damaging the boss, in the order in which the player reaches them. Only set from the fight
   * until its result is closed.
   */
  scmd19319Data: RecvRecord<19319>['show_award'] | undefined;
  /** The damage that the player dealt in the last fight. */
  hurt = 0;

  override regNetLit(): void {
    this.onReply(19313, this.setBoss);
    this.onDone(19314, ({ all_dmg }) => {
      this.hurt = all_dmg.dataNum;
    });
    this.onReply(19315, ({ res, msg, ...tries }) => {
      this.showTips(msg);
      if (res === 1) this.update(tries);
    });
    this.onReply(19316, (shop) => {
      this.scmd19316Data = shop;
      this.sendEvent('EVT14');
    });
    this.onDone(19317, ({ shop_id, num }) => {
      const offer = this.scmd19316Data?.buy_list.find((each) => each.shop_id === shop_id);
      if (offer) offer.had_num = num;
      this.sendEvent('EVT14');
    });
    this.onReply(19318, this.update);
    this.onReply(19319, ({ show_award }) => {
      this.scmd19319Data = show_award.toSorted((a, b) => a.hp_stage - b.hp_stage);
      this.sendEvent('EVT17');
    });
  }

  override clearCtrlState(): void {
    this.scmd19313Data = this.scmd19316Data = this.scmd19319Data = undefined;
    this.hurt = 0;
  }

  /** Asks for the boss's state, with the player's tries and score. */
  send19313(): void {
    this.snMsg(19313);
  }

  /** Starts the fight against the boss. This is called once the player's formation is saved. */
  send19314(): void {
    this.snMsg(19314);
  }

  /** Asks for the boss's shop. */
  send19316(): void {
    this.snMsg(19316);
  }

  /** Buys in the boss's shop. */
  send19317(shop_id: number, num: number): void {
    this.snMsg(19317, { shop_id, num });
  }

  challenge(): void {
    if (!this.scmd19313Data?.remain_enter_num) this.buyTry();
    else if (FightCtrl.gInst().gCanFight())
      EmbattleCtrl.gInst().openEmbattle(embattleType.actBs, embattleSecType.hyBoss);
  }

  buyTry(): void {
    if (!this.scmd19313Data) return;
    const { remain_enter_num, remain_buy_num, fight_max_num, cost_num } = this.scmd19313Data;
    if (remain_buy_num > 0 && remain_enter_num >= fight_max_num) {
      this.showTips('挑战次数已达上限');
      return;
    }
    offerTry({
      hasFree: remain_enter_num > BOSS_TRY_PRICES.length - remain_buy_num,
      buysLeft: remain_buy_num,
      price: cost_num,
      soldOut: '剩余可购买次数不足',
      question: '是否消耗[0]元宝购买一次挑战次数？',
      buy: () => this.snMsg(19315),
    });
  }

  openHyBossShopMainUi(): void {
    this.showView('hyBsShopUi');
  }

  /**
   * Updates the bar above the replay that shows the next reward box. Called whenever the boss loses life; `percent` is
   * the share that it has lost in all.
   */
  uptBossJd(percent: number): void {
    if (isOnTab('fight')) this.showView('hyBsProgressUi');
    this.sendEvent('EVT18', percent);
  }

  clearJdDat(): void {
    this.scmd19319Data = undefined;
  }

  private setBoss(boss: Boss): void {
    const status = boss.activity_status;
    const isListed = status === activityStatus.open || status === activityStatus.end;
    this.scmd19313Data = boss;
    if (this.calendar.markPage({ ...boss, status }, false, isListed)) this.sendEvent('EVT11', boss);
  }

  private update(changes: Partial<Boss>): void {
    if (this.scmd19313Data) this.setBoss({ ...this.scmd19313Data, ...changes });
  }
}
