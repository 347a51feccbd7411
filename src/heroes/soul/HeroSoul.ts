import { AlertCtrl, gLang, RoleCtrl } from '#framework';
import type { BagItem, TippedItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import type { HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { getHName } from '../roster/rosterRules';
import { HERO_CLOTH, HERO_SHEET, HERO_STAGE } from '../roster/sheets';
import { activationItem, gASEId, type SoulRow, soulItems, soulLevel, soulRows } from './tables';

export interface SoulState {
  cfg: SoulRow;
  /** When the activation ends, or 0 for never. Undefined if the soul isn't activated. */
  eTime?: number;
  /** The id of the hero who wears the soul, or 0 for nobody. */
  hId: number;
  /** The name of the hero who wears the soul, or empty for nobody. */
  hName: string;
  /** Whether the soul is new, and the player hasn't seen it yet. */
  wRed: boolean;
  /** The bag entry that would activate the soul. */
  aItem?: BagItem;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** All souls, the selected one, and the hero that the soul view shows. */
    EVT93: [souls: SoulState[], selected: SoulState | undefined, hero: HeroData];
    /** The preview should show this soul item. */
    EVT95: [item: TippedItem];
  }
}

type ActiveSoul = RecvRecord<20700>['active_list'][number];

/** Animal souls: beasts that an item activates, and that then follow one hero each. */
export class HeroSoul extends HeroPart {
  /** The activated souls by id. Undefined until the server has sent them. */
  private active: Map<number, ActiveSoul> | undefined;
  private selectedId: number | undefined;
  private heroId = 0;
  private tipped: TippedItem | undefined;

  override regNetLit(): void {
    this.onReply(20700, ({ active_list }) => {
      this.active = new Map(active_list.map((soul) => [soul.soul_id, soul]));
      this.dressHeroes();
    });
    this.onReply(20701, this.refused);
    this.onReply(20702, (soul) => {
      if (soul.type === 0) this.active?.set(soul.soul_id, soul);
      else this.active?.delete(soul.soul_id);
      this.dressHeroes();
    });
    this.onReply(20704, this.refused);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(soulLevel(), () => this.snMsg(20700));
  }

  override clearCtrlState(): void {
    this.active = this.tipped = undefined;
    this.selectedId = undefined;
    this.heroId = 0;
  }

  override hasRed(): boolean {
    return this.sASRed;
  }

  /** Whether there is a soul that can be activated, or that the player hasn't seen yet. */
  get sASRed(): boolean {
    return this.souls.some(({ wRed, aItem }) => wRed || aItem);
  }

  /** Opens the soul view for a hero. */
  opAS({ id }: HeroData): void {
    this.heroId = id;
    this.selectedId = undefined;
    this.showView('hASUi', [HERO_SHEET, HERO_STAGE]);
  }

  /** Redraws the soul view. */
  exeASUi(): void {
    const { souls } = this;
    const hero = this.heroes.getHeroDataByHeroId(this.heroId);
    if (hero)
      this.sendEvent('EVT93', souls, souls.find(({ cfg }) => cfg.soul_id === this.selectedId) ?? souls[0], hero);
  }

  clkASItem({ cfg }: SoulState): void {
    this.selectedId = cfg.soul_id;
    this.exeASUi();
  }

  /**
   * Handles the soul view's button, which activates a soul, puts it on, takes it over from another hero, or takes it
   * off.
   */
  asBtnClk({ cfg, eTime, hId, hName, aItem }: SoulState): void {
    const wear = () => this.snMsg(20701, { soul_id: cfg.soul_id, hero_id: this.heroId });
    if (eTime === undefined) {
      if (aItem) this.use(aItem);
      else this.shLang(10417);
    } else if (hId === this.heroId) this.snMsg(20704, { hero_id: hId });
    else if (hId > 0) this.confirm(gLang(10415, hName), wear);
    else wear();
  }

  /** Marks the new souls as seen, so that their red dots disappear. Call it when the player has seen them. */
  rmASRed(): void {
    const unseen = [...(this.active?.values() ?? [])].filter(({ red_dot_status }) => red_dot_status);
    if (unseen.length === 0) return;
    for (const soul of unseen) soul.red_dot_status = 0;
    this.snMsg(20703);
    this.changed();
  }

  opASTips(item: TippedItem): void {
    this.tipped = item;
    this.showView('hASTips', [HERO_CLOTH]);
  }

  /** Fills `hASTips`. Call it once the view has been created. */
  exeASTips(): void {
    if (this.tipped) this.sendEvent('EVT95', this.tipped);
  }

  /**
   * Uses a soul item from the bag. If its soul is already permanent, the player must confirm, because the item then
   * only turns into a refund.
   */
  sASAlert(item: TippedItem): void {
    const row = soulItems.row(item.base_id);
    if (!row) return;
    const [refund] = row.return;
    if (refund && this.active?.get(row.soul_id)?.expire === 0) {
      this.confirm(gLang(10404, `${refund.num}${itemConfigs.row(refund.base_id)?.name}`), () => this.use(item));
    } else this.use(item);
  }

  private get souls(): SoulState[] {
    const { active } = this;
    if (!active) return [];
    const bag = BackpackCtrl.gInst().gBItemByGrp(ItemGroup.animalSoul);
    return soulRows.rows().map((cfg) => {
      const soul = active.get(cfg.soul_id);
      const wearer = this.heroes.getHeroDataByHeroId(soul?.hero_id ?? 0);
      return {
        cfg,
        eTime: soul?.expire,
        wRed: soul?.red_dot_status === 1,
        hId: soul?.hero_id ?? 0,
        hName: wearer ? getHName(wearer.wakeLev, wearer.name) : '',
        aItem: soul ? undefined : activationItem(cfg.soul_id, bag),
      };
    });
  }

  /** Shows each hero with the soul that it wears now. */
  private dressHeroes(): void {
    const { active } = this;
    if (!active) return;
    const worn = new Map([...active.values()].map(({ hero_id, soul_id }) => [hero_id, gASEId(soul_id)]));
    this.heroes.amend(({ id }) => ({ asEId: worn.get(id) ?? 0 }));
    this.changed();
  }

  /** Updates the red dots. Their event also makes the soul view redraw. */
  private changed(): void {
    this.heroes.reds.checkHeroSysRed();
  }

  private use({ base_id, id = 0 }: TippedItem): void {
    BackpackCtrl.gInst().requests.useGoods(base_id, id, 1);
  }

  private confirm(str: string, backFun: () => void): void {
    AlertCtrl.gInst().showAlert({
      str,
      backFun,
      title: gLang(10401),
      leftName: gLang(10402),
      rightName: gLang(10403),
      showClose: true,
    });
  }
}
