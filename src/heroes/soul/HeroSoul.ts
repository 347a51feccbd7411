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
  /** When its activation ends, 0 for never; absent while it is not activated. */
  eTime?: number;
  /** Its wearer's id and name; 0 for nobody. */
  hId: number;
  hName: string;
  /** Whether the player has yet to see it. */
  wRed: boolean;
  /** The bag entry that would activate it. */
  aItem?: BagItem;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** All souls, the selected one, and the hero whom the soul view dresses. */
    EVT93: [souls: SoulState[], selected: SoulState | undefined, hero: HeroData];
    /** The soul tips are to show this item. */
    EVT95: [item: TippedItem];
  }
}

type ActiveSoul = RecvRecord<20700>['active_list'][number];

/** Beasts that follow one hero each, once an item has activated them. */
export class HeroSoul extends HeroPart {
  /** By soul id; absent until the server has told. */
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

  /** Whether a soul can be activated, or has not been seen yet. */
  get sASRed(): boolean {
    return this.souls.some(({ wRed, aItem }) => wRed || aItem);
  }

  /** Opens the soul view for a hero. */
  opAS({ id }: HeroData): void {
    this.heroId = id;
    this.selectedId = undefined;
    this.showView('hASUi', [HERO_SHEET, HERO_STAGE]);
  }

  /** Has the soul view draw. */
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

  /** The soul view's button: activates, wears, moves or takes off. */
  asBtnClk({ cfg, eTime, hId, hName, aItem }: SoulState): void {
    const wear = () => this.snMsg(20701, { soul_id: cfg.soul_id, hero_id: this.heroId });
    if (eTime === undefined) {
      if (aItem) this.use(aItem);
      else this.shLang(10417);
    } else if (hId === this.heroId) this.snMsg(20704, { hero_id: hId });
    else if (hId > 0) this.confirm(gLang(10415, hName), wear);
    else wear();
  }

  /** The player has seen the new souls. */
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

  /** After `hASTips` is created. */
  exeASTips(): void {
    if (this.tipped) this.sendEvent('EVT95', this.tipped);
  }

  /** Uses a soul item of the bag; it asks first when the soul is activated for good. */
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

  /** Each hero shows the soul that it now wears. */
  private dressHeroes(): void {
    const { active } = this;
    if (!active) return;
    const worn = new Map([...active.values()].map(({ hero_id, soul_id }) => [hero_id, gASEId(soul_id)]));
    this.heroes.amend(({ id }) => ({ asEId: worn.get(id) ?? 0 }));
    this.changed();
  }

  /** The soul view follows the red dots' event, as it must for the bag too. */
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
