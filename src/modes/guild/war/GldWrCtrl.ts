import { FightCtrl } from '#fight/FightCtrl';
import { isOnTab, selectTab } from '#fight/mainFrame';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, CtrlBase, gLang, RedCtrl, RoleCtrl, ruleTexts, SoundMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { rankRewards } from '#kit/rank/bands';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { GuildRed, WAR_FIRST_DAY } from '../GuildConst';
import { GuildCtrl, hasGuild } from '../GuildCtrl';
import { CITY_SCENE, GuildSound, WAR_MAP, WAR_SHEET } from '../paintings';
import { crossWarBands, warRules } from '../tables';
import type { Scores } from '../views/ScoreBoard';
import { cityOf, type GldWrBase, type GldWrCity, guildScores, playerScores } from './warRules';

export type GldWrAwardDt = Pick<RecvRecord<18131>, 'all_num' | 'type' | 'award_list'>;

interface GldWrEvents {
  /** The war's times or the player's tries (`wrBaseDt`) have changed. */
  BASE_EVT: [];
  /** The ten cities (`cityLs`) have changed. */
  CITYS_EVT: [];
  /** The ranking of a city has arrived. */
  CRANK_EVT: [scores: Scores];
  /** The ranking of the whole war has arrived. */
  ARANK_EVT: [scores: Scores];
  /** The boxes that the guild has won have arrived. */
  AWARD_EVT: [boxes: GldWrAwardDt];
  /** The servers that take part in a cross-server war have arrived. */
  KFSER_EVT: [own: number, servers: number[]];
}

/** For each set of rules: the language id of its first title, and the number of its sections. */
const RULES = { map: [1103, 4], city: [1111, 1], boxes: [1113, 1] } as const;

/** The guild war, which is fought over ten cities. */
export class GldWrCtrl extends CtrlBase<GldWrEvents> {
  /** The state of the war: its times, and the player's tries. */
  wrBaseDt: GldWrBase | undefined;
  /** The ten cities. */
  cityLs: GldWrCity[] = [];
  /** The damage of the last attack. */
  _hurt = 0;
  private awardInfo: GldWrAwardDt | undefined;
  private cityIdx = -1;
  /** The index of the city that was attacked last. */
  private attackedIdx = -1;
  /** Whether the player may attack in this war. Members who joined too late may not. */
  private isEnter = true;
  private isCity = false;
  /** Whether to open the rewards of the cross-server war as soon as the guild's rank arrives. */
  private isRw = false;

  override regNetLit(): void {
    this.onReply(18125, (reply) => {
      if (this.isOk(reply)) this.setBase(reply);
    });
    this.onReply(18126, (reply) => {
      if (!this.isOk(reply) || reply.city_occupy.length === 0) return;
      this.cityLs = reply.city_occupy.map(cityOf);
      this.sendEvent('CITYS_EVT');
    });
    this.onReply(18127, (reply) => {
      if (this.isOk(reply)) this.sendEvent('CRANK_EVT', guildScores(reply, reply.city_guild_rank));
    });
    this.onReply(18128, (reply) => {
      if (this.isOk(reply)) this.sendEvent('CRANK_EVT', playerScores(reply, reply.city_role_rank));
    });
    this.onReply(18129, (reply) => {
      if (this.isOk(reply)) this.sendEvent('ARANK_EVT', guildScores(reply, reply.guild_rank));
      if (reply.code && this.isRw && this.isAwaited) this.showCrossRewards(reply.my_rank);
      this.isRw = false;
    });
    this.onReply(18130, (reply) => {
      if (this.isOk(reply)) this.sendEvent('ARANK_EVT', playerScores(reply, reply.role_rank));
    });
    this.onReply(18131, (reply) => {
      if (this.isOk(reply)) this.setBoxes(reply);
    });
    this.onReply(18132, (reply) => {
      if (this.isOk(reply)) this.boxOpened(reply);
    });
    this.onReply(18133, (reply) => {
      if (!this.isOk(reply)) return;
      this._hurt = reply.damage.dataNum;
      // The attack has used up a try, so ask for the state and the red dots again.
      for (const id of [18125, 18134] as const) this.snMsg(id);
    });
    this.onReply(18134, ({ has_box, is_before }) => {
      this.isEnter = is_before === 1;
      this.setRed(GuildRed.warBox, has_box === 1);
      this.showFightRed();
    });
    this.onReply(18135, ({ my_zone_id, zone_list }) =>
      this.sendEvent(
        'KFSER_EVT',
        my_zone_id,
        zone_list.map(({ zone_id }) => zone_id),
      ),
    );
  }

  override reqDataBeforeEnter(): void {
    this.isRw = false;
    if (NetMgr.gInst().getTheServerDay() >= WAR_FIRST_DAY)
      for (const id of [18125, 18126, 18134] as const) this.snMsg(id);
  }

  override clearCtrlState(): void {
    this.wrBaseDt = this.awardInfo = undefined;
    this.cityLs = [];
    this._hurt = 0;
    this.cityIdx = this.attackedIdx = -1;
    this.isEnter = true;
    this.isCity = this.isRw = false;
  }

  /** The city that was chosen last. */
  get _cityDt(): GldWrCity | undefined {
    return this.cityLs[this.cityIdx];
  }

  get attackedCity(): GldWrCity | undefined {
    return this.cityLs[this.attackedIdx];
  }

  setIsCity(isCity: boolean): void {
    this.isCity = isCity;
  }

  /** Opens the war's map. When it is closed, the player comes back to `tab`. */
  openFrom(tab: 'city' | 'guild'): void {
    this.setIsCity(tab === 'city');
    this.showMainUi();
  }

  /** Why the war's map can't be opened, or undefined if it can. */
  get refusal(): string | undefined {
    if (NetMgr.gInst().getTheServerDay() < WAR_FIRST_DAY) return `开服${WAR_FIRST_DAY}天后开启`;
    return hasGuild() ? undefined : '尚未加入军团';
  }

  /** Why a link to the cross-server war can't be followed, or undefined if it can. */
  get crossRefusal(): string | undefined {
    return this.wrBaseDt?.isKf ? this.refusal : gLang(1115);
  }

  showMainUi(): void {
    if (this.turnsAway(this.refusal)) return;
    if (this.wrBaseDt?.isOpen) SoundMgr.gInst().playSound(GuildSound.war);
    this.showView('gldWrUi', ['guild.json', WAR_SHEET, WAR_MAP]);
  }

  jumpKfMain(): void {
    if (!this.turnsAway(this.crossRefusal)) this.showMainUi();
  }

  /** Asks for everything that the war's map shows. Runs after `gldWrUi` is created. */
  exeGldWrUi(): void {
    for (const id of [18125, 18126, 18134, 18135] as const) this.snMsg(id);
  }

  closeMainUi(): void {
    const tab = this.isCity ? 'city' : 'guild';
    this.closeView('gldWrUi');
    if (!isOnTab(tab)) selectTab(tab);
  }

  askCities(): void {
    this.snMsg(18126);
  }

  /** Switches the war on or off when the time of its phase is up, before the server confirms it. */
  resetStatus(): void {
    const base = this.wrBaseDt;
    if (!base || base.isFlipped) return;
    base.isOpen = !base.isOpen;
    base.isFlipped = true;
    this.sendEvent('BASE_EVT');
    this.exeGldWrUi();
  }

  setGldwrIcon(): void {
    if (this.wrBaseDt?.isOpen) CityCtrl.gInst().setGldwrIcon(this.wrBaseDt.isKf);
  }

  /** Opens the city with the index `place`; by default, the one that was chosen last. */
  showCtInfo(place = this.cityIdx): void {
    // Close the views of another city, which are still open if the player has come back to the map by a link.
    if (place !== this.cityIdx) for (const id of ['gldWrCtInfo', 'gldWrFight'] as const) this.closeView(id);
    this.cityIdx = place;
    if (this._cityDt && hasGuild()) this.showView('gldWrCtInfo', [WAR_SHEET, CITY_SCENE]);
  }

  /**
   * Asks for the state of all cities, since an attack may have won the city that is shown. Runs after `gldWrCtInfo` is
   * created.
   */
  exeCtInfo(): void {
    this.askCities();
  }

  closeCtInfo(): void {
    this.closeView('gldWrCtInfo');
    this.showMainUi();
  }

  askCityRanks(isSingle: boolean): void {
    if (this._cityDt) this.snMsg(isSingle ? 18128 : 18127, { city_id: this._cityDt.cityId });
  }

  askRanks(isSingle: boolean): void {
    this.snMsg(isSingle ? 18130 : 18129);
  }

  showFightUi(): void {
    if (!this.wrBaseDt?.isOpen) this.showTips('挑战未开启');
    else if (this._cityDt) this.showView('gldWrFight')?.showCity(this._cityDt);
  }

  chanllenge(): void {
    if (!this.wrBaseDt?.isOpen) this.showTips('挑战未开启');
    else if (this.wrBaseDt.triesLeft <= 0) this.showTips('剩余挑战次数不足');
    else if (!this.isEnter) this.showTips('需在挑战阶段前加入军团才能挑战');
    else if (FightCtrl.gInst().gCanFight()) {
      this.closeView('gldWrFight');
      EmbattleCtrl.gInst().openEmbattle(embattleType.gldWr, embattleSecType.gldWr);
    }
  }

  /** Starts the attack on the chosen city. Runs after the formation is saved. */
  chanllegeHdr(): void {
    if (this._cityDt && this.snMsg(18133, { city_id: this._cityDt.cityId })) this.attackedIdx = this.cityIdx;
  }

  /** Leads from a fight back to the attacked city, even if the player has looked at another meanwhile. */
  turnBack(): void {
    if (this.attackedIdx !== this.cityIdx) this.showCtInfo(this.attackedIdx);
  }

  /** Asks for the boxes that the guild has won. Runs after `gldWrAward` is created. */
  askBoxes(): void {
    this.snMsg(18131);
    this.snMsg(18134);
  }

  openBox(pos: number): void {
    this.snMsg(18132, { pos });
  }

  /** Opens the rewards of the cross-server war. It first asks for the guild's rank. */
  showAwKf(): void {
    this.isRw = true;
    this.askRanks(false);
  }

  showRules(of: keyof typeof RULES): void {
    const [first, count] = RULES[of];
    AlertCtrl.gInst().opETdescUi(ruleTexts(first, count));
  }

  private isOk({ code, msg }: { code: number; msg: string }): boolean {
    return !this.refused({ res: code, msg });
  }

  private setBase(reply: RecvRecord<18125>): void {
    const city = CityCtrl.gInst();
    const isOpen = reply.status === 1;
    this.wrBaseDt = {
      isOpen,
      isKf: reply.is_cls === 1,
      isFlipped: false,
      sTime: reply.challenge_stime,
      eTime: reply.challenge_etime,
      awrdTime: reply.box_etime,
      triesLeft: (warRules.value?.role_times.value ?? 0) - reply.challenge_times,
    };
    if (isOpen) {
      // Load the sound now, since it has to play as soon as the map opens.
      SoundMgr.gInst().loadSound(GuildSound.war);
      city.addAcivityBtn(EActivityId.guideWar);
      city.setAcivityBtnTime(EActivityId.guideWar, reply.challenge_etime, 'gldwr');
    } else city.delAcivityBtn(EActivityId.guideWar);
    this.showFightRed();
    this.sendEvent('BASE_EVT');
    this.setGldwrIcon();
  }

  private showFightRed(): void {
    const { isOpen = false, triesLeft = 0 } = this.wrBaseDt ?? {};
    const isRed = isOpen && triesLeft > 0 && this.isEnter;
    this.setRed(GuildRed.warFight, isRed);
    CityCtrl.gInst().setAcivityBtnRed(EActivityId.guideWar, isRed);
  }

  private setRed(key: string, isRed: boolean): void {
    RedCtrl.gInst().setRedDotState(key, GuildRed.war, isRed);
    GuildCtrl.gInst().uptRed();
  }

  private setBoxes(boxes: GldWrAwardDt): void {
    this.awardInfo = boxes;
    this.sendEvent('AWARD_EVT', boxes);
  }

  private boxOpened(box: RecvRecord<18132>): void {
    if (box.award_id === 0) return;
    if (box.role_id.dataNum === RoleCtrl.gInst().getRoleInfo()?.rid.dataNum) this.setRed(GuildRed.warBox, false);
    if (this.awardInfo) this.setBoxes({ ...this.awardInfo, award_list: [...this.awardInfo.award_list, box] });
  }

  private showCrossRewards(rank: number): void {
    const rwLs = crossWarBands
      .rows()
      .map(({ rank_min, rank_max, award }) => ({ rank1: rank_min, rank2: rank_max, rwDtLs: award }));
    RankRwCtrl.gInst().opRankRw(
      rankRewards({ title: '跨服排行奖励', descTxt: gLang(1116), rTt: '军团排名', rank, rwLs }),
    );
  }
}
