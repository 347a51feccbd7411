import { AlertCtrl, gLang, ViewMgr } from '#framework';
import { entranceOf } from '#framework/places';
import type { BagItem, TippedItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import type { RecvRecord } from '#net/protocol';
import { HeroPart } from '../roster/HeroPart';
import { HERO_CLOTH, HERO_SHEET, HERO_STAGE } from '../roster/sheets';
import { getSkinList, gskCfg, type SkinRow, skinItemIn } from './tables';

export interface SkinEntry {
  skinCfg: SkinRow;
  /** Whether the hero wears this skin. */
  isWear: boolean;
  /** Whether this skin is the selected one. */
  isCur: boolean;
  /** When the skin expires, or 0 for never. Undefined if the player doesn't own it. */
  time?: number;
  /** The item in the bag that would activate the skin, if the player doesn't own the skin yet. */
  item?: BagItem;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The skin view should show these skins of its hero. */
    EVT2: [entries: SkinEntry[]];
    /** The preview should show this skin item. */
    EVT5: [item: TippedItem];
  }
}

/** When the player is asked whether to put on a skin, after using its item. */
const Prompt = { atOnce: 1, afterRewards: 3 } as const;

/** The skins that heroes can wear instead of their own look. */
export class HeroSkin extends HeroPart {
  /** The skins that the player owns, by the hero's `base_id`, as the server last listed them. */
  private readonly owned = new Map<number, RecvRecord<20045>['active_skin_list']>();
  /** The `base_id` of the hero whose skins the skin view shows. */
  private heroBaseId = 0;
  /** The skin that is selected in the skin view. */
  private curSkinId = 0;
  private showData: TippedItem | undefined;
  /**
   * The skin item that was used last, kept until the reward popup has closed. Only then is the player asked whether to
   * put the skin on. 0 for none.
   */
  private skHId = 0;

  override regNetLit(): void {
    this.onAccepted(20045, (reply) => this.keep(reply));
    this.onReply(20046, this.refused);
    this.onAccepted(20047, (reply) => {
      const { hero_base_id, skin_id } = reply;
      this.heroes.amend((hero) => (hero.base_id === hero_base_id ? { skin_id } : {}));
      this.keep(reply);
    });
    this.onReply(20049, ({ op_type, base_id }) => {
      if (op_type === Prompt.atOnce) this.alertSk(base_id);
      else if (op_type === Prompt.afterRewards) this.skHId = base_id;
    });
  }

  override clearCtrlState(): void {
    this.owned.clear();
    this.showData = undefined;
    this.skHId = 0;
    this.heroBaseId = this.curSkinId = 0;
  }

  openSkinUi(kind: number): void {
    this.heroBaseId = kind;
    this.curSkinId = this.heroes.getSkinId(kind);
    this.showView('heroSkinUi', [HERO_SHEET, HERO_STAGE]);
  }

  /** Fills `heroSkinUi`, and asks which skins the player owns. Call it once the view has been created. */
  exeSkinUi(): void {
    this.showSkins();
    this.snMsg(20045, { hero_base_id: this.heroBaseId });
  }

  skItemClick({ skinCfg }: SkinEntry): void {
    this.curSkinId = skinCfg.skin_id;
    this.showSkins();
  }

  /** Puts on a skin. */
  send20046({ hero_id, skin_id }: SkinRow): void {
    if (skin_id === this.heroes.getSkinId(hero_id)) this.showTips('时装穿戴中');
    else this.snMsg(20046, { hero_base_id: hero_id, skin_id });
  }

  onOpenShop(): void {
    entranceOf('skinShop').open();
  }

  /** Opens the preview of a skin item, and asks which of the hero's skins the player owns. */
  openSkinShowUi(item: TippedItem): void {
    const row = gskCfg(item.base_id);
    this.showData = item;
    this.showView('heroSkinShowUi', [HERO_CLOTH]);
    if (row) this.snMsg(20045, { hero_base_id: row.hero_id });
  }

  /** Fills `heroSkinShowUi`. Call it once the view has been created. */
  exeSkinShowUi(): void {
    if (this.showData) this.sendEvent('EVT5', this.showData);
  }

  /**
   * Uses a skin item from the bag. If the player already owns the skin permanently, offers to sell the item instead.
   */
  clickUseBtn({ base_id, id = 0 }: TippedItem): void {
    const { requests, sale } = BackpackCtrl.gInst();
    const row = gskCfg(base_id);
    if (row && this.getSkinTime(row) === 0) {
      AlertCtrl.gInst().showAlert({
        str: gLang(3423),
        rightName: '确认',
        backFun: () => sale.sendSellGoods([{ id, quantity: 1 }]),
      });
    } else requests.useGoods(base_id, id, 1);
  }

  /** Asks whether to put on the skin whose item has just been used. Call it when the reward popup has closed. */
  alertGoSk(): void {
    this.alertSk(this.skHId);
    this.skHId = 0;
  }

  private getSkinTime({ hero_id, skin_id }: SkinRow): number | undefined {
    return this.owned.get(hero_id)?.find((skin) => skin.skin_id === skin_id)?.expire;
  }

  private keep({ hero_base_id, active_skin_list }: RecvRecord<20045>): void {
    this.owned.set(hero_base_id, active_skin_list);
    if (hero_base_id === this.heroBaseId) this.showSkins();
  }

  private showSkins(): void {
    const worn = this.heroes.getSkinId(this.heroBaseId);
    const bag = BackpackCtrl.gInst().gBItemByGrp(ItemGroup.skin);
    const entries = getSkinList(this.heroBaseId).map((skinCfg) => {
      const time = this.getSkinTime(skinCfg);
      return {
        skinCfg,
        time,
        item: time === undefined ? skinItemIn(bag, skinCfg) : undefined,
        isWear: skinCfg.skin_id === worn,
        isCur: skinCfg.skin_id === this.curSkinId,
      };
    });
    this.sendEvent('EVT2', entries);
  }

  private alertSk(itemId: number): void {
    const row = itemId ? gskCfg(itemId) : undefined;
    // Don't ask in the skin view, since it already has a button for putting the skin on.
    if (!row || ViewMgr.gInst().viewIsVisible('heroSkinUi')) return;
    AlertCtrl.gInst().showAlert({
      str: '时装使用成功，是否前往穿戴时装？',
      rightName: '前往',
      backFun: () => this.linktoSkin(row.hero_id),
    });
  }

  /** Opens the main window of the strongest hero with the base id `kind`. */
  private linktoSkin(kind: number): void {
    const ofKind = this.heroes.getHeroDataByRealm().filter(({ base_id }) => base_id === kind);
    const [strongest] = ofKind.sort((a, b) => b.fc - a.fc);
    if (strongest) this.heroes.opHMainFun(strongest);
    else this.showTips('尚未拥有该武将');
  }
}
