import { Alarm, AlertCtrl, CtrlBase, gLang, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { Amount } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { HeroCtrl } from '../roster/HeroCtrl';
import type { HeroData } from '../roster/HeroData';
import { getHName } from '../roster/rosterRules';
import { weaponLevel } from '../weapon/weaponRules';
import { ENVOY_COUNT, VEIN_SCENE, VeinState } from './DgnConst';
import {
  type Comparison,
  type DgnShareDt,
  envoyComparison,
  receiverComparison,
  shareOf,
  summaryLines,
  type VeinRecord,
} from './shares';
import { type DgnSlotRow, slotRows } from './slotRows';
import { cooldownPrice, slotPrices, veinLevels } from './tables';

/** The vein as the main view shows it. */
export interface DgnBaseDt {
  lv: number;
  /** The vein's level cap. */
  mLv: number;
  /** The vein's state, one of `VeinState`. */
  cSt: number;
  /** What the vein's next level costs. */
  costLs: readonly Amount[];
  /** Whether the player can pay for the vein's next level. */
  lvRed: boolean;
  /** The six envoys. */
  heroLs: (HeroData | undefined)[];
  rows: DgnSlotRow[];
}

/** A hero in a slot, its level without the vein, and what the slot does for it. */
export interface SeatedHero {
  hero: HeroData;
  oldLv: number;
  lines: Comparison[];
}

/** What the hero picker offers, and what happens with the picked hero. */
export interface Picking {
  /** The id of the title's text. */
  title: number;
  isEnvoy: boolean;
  candidates(realm: number): HeroData[];
  confirm(hero: HeroData): void;
}

interface DgnEvents {
  /** The vein has changed. */
  EVT0: [vein: DgnBaseDt];
  /** The hero picker should open for this purpose. */
  EVT2: [picking: Picking];
  /** The preview before a hero leaves the vein should show this hero. */
  EVT3: [seated: SeatedHero, confirm: () => void];
  /** The result after a hero has entered the vein should show this hero. */
  EVT10: [seated: SeatedHero];
  /** The vein has just been activated. An `EVT0` with its new state follows. */
  EVT4: [];
  /** The vein's level has been raised. */
  EVT5: [];
  /** The lines for the window that says which gear the envoys share. */
  EVT11: [lines: string[]];
}

const heroById = (id: number) => HeroCtrl.gInst().getHeroDataByHeroId(id);
const roleLevel = () => RoleCtrl.gInst().level;
const isHeld = (costs: readonly Amount[]) => costs.length > 0 && !PropsCtrl.gInst().findLacking(costs);
const ask = (str: string, backFun: () => unknown) => AlertCtrl.gInst().showAlert({ str, backFun });

const bestFirst = (realm: number) =>
  HeroCtrl.gInst()
    .getHeroDataByRealm(realm)
    .sort((a, b) => b.star - a.star || b.wakeLev - a.wakeLev || b.fc - a.fc);

/** The dragon vein, where six envoys share their growth with the heroes in the other slots. */
export class DgnCtrl extends CtrlBase<DgnEvents> {
  private record: VeinRecord | undefined;
  private kept: RecvRecord<12610>['kept_list'] = [];
  private readonly nextSeat = new Alarm(() => this.chkDgnRed());

  override regNetLit(): void {
    this.onReply(12601, this.keepVein);
    this.onReply(12602, (envoys) => this.change(() => envoys));
    this.onReply(12603, ({ slot_hero_list: pushed }) =>
      this.change(({ slot_hero_list: held }) => ({
        slot_hero_list: [...held.filter(({ index }) => !pushed.some((slot) => slot.index === index)), ...pushed],
      })),
    );
    this.onAccepted(12605, this.veinRaised);
    this.onAccepted(12606, this.heroPlaced);
    this.onAccepted(12608, this.slotUnlocked);
    for (const id of [12604, 12607, 12609] as const) this.onReply(id, this.refused);
    this.onReply(12610, ({ kept_list }) => {
      this.kept = kept_list;
    });
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(12601);
  }

  override clearCtrlState(): void {
    this.nextSeat.cancel();
    this.record = undefined;
    this.kept = [];
  }

  /**
   * The level up to which a hero's training belongs to the vein and isn't given back. 0 if all of it is the hero's own.
   */
  keptLevel(heroId: number): number {
    return this.kept.find(({ hero_id }) => hero_id === heroId)?.lev ?? 0;
  }

  opMain(): void {
    this.showView('dgnUi', [VEIN_SCENE]);
  }

  /** Updates `dgnUi`. Call it once the view has been created. */
  exeMain(): void {
    this.chkDgnRed();
    this.snMsg(12601);
  }

  /**
   * Updates the slots and the red dot on the city's button. Call it when the bag or the money has changed, or a
   * cooldown is over.
   */
  chkDgnRed(): void {
    const { vein } = this;
    if (!vein) return;
    this.nextSeat.set(...vein.rows.flatMap(({ isCd, eTime }) => (isCd ? eTime : [])));
    CityCtrl.gInst().setActBtnRed(EActType.dgn, vein.lvRed || vein.rows.some(({ red }) => red));
    this.sendEvent('EVT0', vein);
  }

  /** Opens the summary of what the envoys share. */
  opDngTip(): void {
    const { record } = this;
    if (!record) return;
    const envoy = (id: number) => {
      const hero = heroById(id);
      return hero && { name: getHName(hero.wakeLev, hero.name), lev: hero.lev };
    };
    this.showView('dngTips');
    this.sendEvent('EVT11', summaryLines(record, this.share, roleLevel(), envoy));
  }

  /** Handles a tap on a slot of the dragon vein. */
  clkPutRd(row: DgnSlotRow): void {
    if (!row.isCLock) this.shLang(8512);
    else if (row.heroDt) this.opDemount(row);
    else if (row.isLock) this.askToUnlock(row);
    else if (row.isCd) this.askToEndCooldown(row);
    else this.pickForSlot(row);
  }

  clkAddBtn(): void {
    const locked = this.vein?.rows.find(({ isLock }) => isLock);
    if (locked) this.clkPutRd(locked);
  }

  /** Activates the vein, once the player has confirmed. */
  sd12604(): void {
    ask(gLang(8548), () => this.snMsg(12604));
  }

  /** Raises the vein by one level. */
  sd12605(): void {
    const { lv = 0, mLv = 0 } = this.vein ?? {};
    if (lv >= mLv) this.shLang(8514);
    else this.snMsg(12605);
  }

  /** Opens the hero picker for an empty hero card in a formation. */
  pickForCard(confirm: (hero: HeroData) => void): void {
    this.opSel({ title: 10900, isEnvoy: false, candidates: bestFirst, confirm });
  }

  private get vein(): DgnBaseDt | undefined {
    const { record, nextUnlock } = this;
    if (!record) return undefined;
    const { dragon_level: lv, max_dragon_level: mLv, active_status: cSt, envoy_list } = record;
    const costLs = (cSt === VeinState.sec1 && lv < mLv && veinLevels.row(lv)?.upgrade_loss) || [];
    const envoyAt = (at: number) => heroById(envoy_list.find(({ index }) => index === at + 1)?.hero_id ?? 0);
    const canUnlock = nextUnlock !== undefined && isHeld([nextUnlock.dragon_loss]);
    return {
      lv,
      mLv,
      cSt,
      costLs,
      lvRed: isHeld(costLs),
      heroLs: Array.from({ length: ENVOY_COUNT }, (_, at) => envoyAt(at)),
      rows: slotRows(record, { now: NetMgr.gInst().getTime(), canUnlock, hero: heroById }),
    };
  }

  private get nextUnlock() {
    return this.record && slotPrices.row(this.record.player_unlock_num + 1);
  }

  private get share(): DgnShareDt {
    const { record } = this;
    return record ? shareOf(record, weaponLevel(heroById(record.weapon_hero_id)?.weapon_list[0])) : {};
  }

  private change(changes: (record: VeinRecord) => Partial<VeinRecord>): void {
    if (this.record) this.record = { ...this.record, ...changes(this.record) };
    this.chkDgnRed();
  }

  private opSel(picking: Picking): void {
    this.showView('dgnSel');
    this.sendEvent('EVT2', picking);
  }

  private pickForSlot({ pos, isEnvoy }: DgnSlotRow): void {
    const { heroLs = [], rows = [] } = this.vein ?? {};
    const taken = [...heroLs, ...rows.map(({ heroDt }) => heroDt)].map((hero) => hero?.id);
    this.opSel({
      title: isEnvoy ? 8526 : 8525,
      isEnvoy,
      candidates: (realm) => bestFirst(realm).filter(({ id }) => !taken.includes(id)),
      confirm: ({ id }) => this.snMsg(12606, { index: pos, hero_id: id }),
    });
  }

  /**
   * What the views `dgnDmt` and `dgnRslt` show about a hero. `none` has two ids of texts for values that the vein
   * doesn't share: one for an envoy, and one for any other hero.
   */
  private seated(
    { heroDt: hero, oldLv, isEnvoy }: DgnSlotRow,
    share: DgnShareDt,
    none: [number, number],
  ): SeatedHero | undefined {
    if (!hero) return undefined;
    const lines = isEnvoy
      ? envoyComparison(share, roleLevel(), gLang(none[0]))
      : receiverComparison(hero, share, roleLevel(), gLang(none[1]));
    return { hero, oldLv, lines };
  }

  private opDemount(row: DgnSlotRow): void {
    const seated = this.seated(row, this.share, [8545, 8544]);
    if (!seated) return;
    this.showView('dgnDmt');
    this.sendEvent('EVT3', seated, () => this.snMsg(12607, { index: row.pos }));
  }

  private askToUnlock({ pos }: DgnSlotRow): void {
    if (!this.nextUnlock) return;
    const { dragon_loss, gold_loss } = this.nextUnlock;
    ask(gLang(isHeld([dragon_loss]) ? 8509 : 8510, dragon_loss.num, gold_loss.num), () =>
      this.snMsg(12608, { index: pos }),
    );
  }

  private askToEndCooldown({ pos, eTime }: DgnSlotRow): void {
    const price = cooldownPrice(eTime - NetMgr.gInst().getTime());
    if (price) ask(gLang(8511, price.num), () => this.snMsg(12609, { index: pos }));
  }

  private keepVein(record: VeinRecord): void {
    if (this.record?.active_status === VeinState.sec0 && record.active_status === VeinState.sec1)
      this.sendEvent('EVT4');
    this.record = record;
    this.chkDgnRed();
  }

  private veinRaised(reply: RecvRecord<12605>): void {
    this.change(() => ({ dragon_level: reply.dragon_level }));
    this.sendEvent('EVT5');
  }

  private heroPlaced(reply: RecvRecord<12606>): void {
    if (!this.isAwaited) return;
    const row = this.vein?.rows.find(({ heroDt }) => heroDt?.id === reply.hero_id);
    const seated =
      row && this.seated(row, shareOf(reply, row.isEnvoy ? reply.all_weapon_lev : reply.weapon_lev), [8531, 8521]);
    if (!seated) return;
    this.showView('dgnRslt');
    this.sendEvent('EVT10', seated);
  }

  private slotUnlocked(): void {
    this.change(({ slot_num, player_unlock_num }) => ({
      slot_num: slot_num + 1,
      player_unlock_num: player_unlock_num + 1,
    }));
  }
}
