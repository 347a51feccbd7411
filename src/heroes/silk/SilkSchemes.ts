import { AlertCtrl, GlobalCtrl, gLang, Schedule } from '#framework';
import { GlobalParam } from '#framework/global/tables';
import type { RecvRecord } from '#net/protocol';
import { HeroPart } from '../roster/HeroPart';
import type { SilkSlotEntry } from './HeroSilk';
import { filled, proposedName, type SilkScheme, type SilkSchemeEntry, schemeOf } from './schemeRules';

const ONE_TAP_PAUSE_MS = 1500;

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The scheme box should list these schemes. */
    EVT120: [schemes: SilkScheme[]];
    /** The scheme box should show these slots of the current hero. */
    EVT121: [slots: SilkSlotEntry[]];
    /** A scheme has a new name. */
    EVT124: [renamed: { scheme_id: number; name: string }];
    /**
     * The number of schemes, the most that the player may have, and whether the box offers to save what the hero wears.
     */
    EVT125: [counts: { maxNum: number; curNum: number; isShowBtn: boolean }];
    /**
     * The dialog that asks for confirmation before a scheme is applied should list the silk bags that other heroes
     * would lose.
     */
    EVT126: [taken: SilkSchemeEntry[], isEquipTip: boolean, schemeId: number];
    /** The naming view should propose this name, and pass the name that the player enters to `use`. */
    EVT127: [proposed: string, use: (name: string) => void];
    /** `bagsInUse` has been updated. */
    bagsInUse: [];
  }
}

/** The player's saved sets of silk bags, and the one-tap buttons of the silk-bag page. */
export class SilkSchemes extends HeroPart {
  /** Whether the player has asked not to be warned again when other heroes would lose silk bags. */
  IsEquipTip = false;
  /** The ids of all silk bags that are part of a scheme. */
  bagsInUse: ReadonlySet<number> = new Set();
  private schemes: SilkScheme[] = [];
  private limit = 0;
  private nextCost = 0;
  private renaming: { scheme_id: number; name: string } | undefined;
  private isPaused = false;

  override regNetLit(): void {
    this.onReply(12901, this.keepSchemes);
    for (const id of [12904, 12905, 12909] as const) this.onAccepted(id, () => this.sd12901());
    for (const id of [12908, 12911] as const) this.onReply(id, this.refused);
    this.onAccepted(12906, this.schemeApplied);
    this.onReply(12910, this.schemeRenamed);
  }

  override clearCtrlState(): void {
    this.schemes = [];
    this.bagsInUse = new Set();
    this.limit = this.nextCost = 0;
    this.renaming = undefined;
    this.IsEquipTip = this.isPaused = false;
  }

  get isFull(): boolean {
    return this.limit > 0 && this.schemes.length >= this.limit;
  }

  opSilkBox(): void {
    this.showView('hsBoxUi');
  }

  /** Asks for the player's schemes. The scheme box shows them, so call it once `hsBoxUi` has been created. */
  sd12901(): void {
    this.snMsg(12901);
  }

  /** Offers to buy room for another scheme. Does nothing until the server has sent the price. */
  clickAdd(): void {
    if (this.limit === 0) return;
    if (this.limit >= (GlobalCtrl.gInst().gConstVByK(GlobalParam.maxSilkBagSchemes) ?? 0)) this.shLang(10806);
    else this.heroes.openHeroBuyGirdUi({ money: this.nextCost, txt: gLang(10808), buy: () => this.snMsg(12909) });
  }

  /** Asks for the name of a new scheme, unless it would contain no silk bags. */
  opGetName(bags: readonly unknown[], save: (name: string) => void): void {
    if (bags.length === 0) this.shLang(10809);
    else this.askName(proposedName(this.schemes) ?? '', save);
  }

  /** Saves what the current hero wears as a new scheme. */
  saveWorn(): void {
    const hero = this.heroes.curHDt;
    if (hero) this.opGetName(hero.jinnang_list, (name) => this.snMsg(12904, { name, hero_id: hero.id }));
  }

  rename(scheme_id: number): void {
    this.askName('', (name) => {
      this.renaming = { scheme_id, name };
      this.snMsg(12910, this.renaming);
    });
  }

  clickDelete(scheme_id: number): void {
    AlertCtrl.gInst().showAlert({ str: gLang(10810), backFun: () => this.snMsg(12905, { scheme_id }) });
  }

  /** Asks for confirmation, and then applies a scheme. */
  clickEquipScheme({ id, jinnang_list }: SilkScheme): void {
    const taken = filled(jinnang_list).filter(({ hero_id }) => hero_id && hero_id !== this.heroes.curHDt?.id);
    if (taken.length === 0) {
      AlertCtrl.gInst().showAlert({ str: '确定要使用该锦囊方案吗?', backFun: () => this.sd12906(id) });
    } else if (this.IsEquipTip) this.sd12906(id);
    else {
      this.showView('hsBEquipUi');
      this.sendEvent('EVT126', taken, this.IsEquipTip, id);
    }
  }

  /** Applies a scheme to the current hero. */
  sd12906(scheme_id: number): void {
    const hero = this.heroes.curHDt;
    if (hero) this.snMsg(12906, { scheme_id, hero_id: hero.id });
  }

  /** Takes off all of a hero's silk bags. */
  sd12908(hero_id: number): void {
    this.snMsg(12908, { hero_id });
  }

  /** Puts the best silk bags on a hero. */
  sd12911(hero_id: number): void {
    if (this.isPaused) {
      this.shLang(10804);
      return;
    }
    this.isPaused = true;
    Schedule.gInst().onceCall(ONE_TAP_PAUSE_MS, () => {
      this.isPaused = false;
    });
    this.snMsg(12911, { hero_id });
  }

  private askName(proposed: string, use: (name: string) => void): void {
    this.showView('hsBNameUi');
    this.sendEvent('EVT127', proposed, (typed) => (typed.trim() ? use(typed.trim()) : this.shLang(10805)));
  }

  private keepSchemes({ limit, next_cost, scheme_list }: RecvRecord<12901>): void {
    this.bagsInUse = new Set(scheme_list.flatMap(({ jinnang_list }) => jinnang_list.map(({ id }) => id)));
    this.sendEvent('bagsInUse');
    const hero = this.heroes.curHDt;
    if (!hero) return;
    this.limit = limit;
    this.nextCost = next_cost;
    this.schemes = scheme_list.map((scheme) => schemeOf(scheme, hero));
    const isShowBtn = hero.jinnang_list.length > 0 && !this.schemes.some(({ isCur }) => isCur);
    this.heroes.schemeEditor.closeIfSaved(this.schemes);
    this.sendEvent('EVT120', this.schemes);
    this.sendEvent(
      'EVT121',
      this.heroes.silk.getHeroSilkListByHeroData(hero).filter(({ openLev }) => openLev === undefined),
    );
    this.sendEvent('EVT125', { maxNum: limit, curNum: scheme_list.length, isShowBtn });
  }

  private schemeApplied(): void {
    this.closeView('hsBEquipUi');
    this.sd12901();
  }

  private schemeRenamed(reply: RecvRecord<12910>): void {
    const { renaming } = this;
    if (this.refused(reply) || !renaming) return;
    this.renaming = undefined;
    for (const scheme of this.schemes) if (scheme.id === renaming.scheme_id) scheme.name = renaming.name;
    this.sendEvent('EVT124', renaming);
  }
}
