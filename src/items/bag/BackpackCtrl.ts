import { report } from '#engine';
import { assign } from '#engine/assign';
import { CtrlBase, GlobalCtrl, IEquipAttrType, RedCtrl, ViewMgr } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { compoundOf, getExattrVByK, type ItemExAttr } from '../catalogue';
import { ItemGroup } from '../PropsConst';
import { itemConfigs } from '../tables';
import {
  type BagEvents,
  type BagItem,
  BagRed,
  type EItemType,
  STOREROOM,
  storageTypeGroup,
  type TippedItem,
} from './BackpackConst';
import { BagSale } from './BagSale';
import { ItemRequests } from './ItemRequests';
import { bagOrder, inCompoundOrder, jadeHandbook, litPageOf, PAGE_RED_KEYS, padded, pageEntries } from './pages';
import { RewardNotices } from './RewardNotices';

const { backpack: BAG, godAnimal: ARTIFACTS } = storageTypeGroup;

/** An item record from the server: a bag entry or a piece that a hero wears. */
type ItemRecord = Pick<BagItem, 'id' | 'base_id'> &
  Partial<Omit<BagItem, 'exattr'>> & { exattr?: readonly ItemExAttr[] };

/** Mirrors the player's bag and artifact storage. Only messages from the server change them. */
export class BackpackCtrl extends CtrlBase<BagEvents> {
  /** Shows rewards, or holds them until their feature is ready to show them. */
  readonly rewards = new RewardNotices(this);
  /** Uses items, opens choice gifts, and turns fragments into heroes, artifacts or horses. */
  readonly requests = new ItemRequests(this);
  readonly sale = new BagSale(this);

  readonly getExattrVByK = getExattrVByK;
  /** Finds the recipe that turns a fragment into a hero, an artifact or a horse. */
  readonly gHeroComb = compoundOf;
  /** Sorts fragments as the bag's fragment page does. */
  readonly gListByDbSort = inCompoundOrder;

  private readonly storages = new Map<number, BagItem[]>();

  override regNetLit(): void {
    this.onReply(17000, this.replace);
    this.onReply(17001, this.update);
    this.onReply(17002, this.remove);
    this.onReply(17017, ({ type }) => this.sale.sold(type));
    this.onReply(17021, (notice) => this.rewards.route(notice));
    this.onReply(17037, (reply) => this.requests.giftOpened(reply));
    this.onReply(17051, (reply) => this.requests.heroesCompounded(reply));
    this.onReply(17055, (reply) => this.requests.artifactsCompounded(reply));
    this.onReply(17056, ({ res, msg }) => {
      if (!res) this.showTips(msg);
    });
    this.onReply(17099, ({ code }) => this.requests.refused(code));
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(17000, { storagetype: BAG });
    this.snMsg(17000, { storagetype: ARTIFACTS });
  }

  override clearCtrlState(): void {
    this.storages.clear();
    this.rewards.clear();
    this.requests.clear();
    this.sale.clear();
  }

  gBagData(): readonly BagItem[] {
    return this.storages.get(BAG) ?? [];
  }

  /** The entries of the artifact storage. */
  gGodData(): readonly BagItem[] {
    return this.storages.get(ARTIFACTS) ?? [];
  }

  GetItemById(id: number): BagItem | undefined {
    return this.gBagData().find((entry) => entry.id === id);
  }

  GetGodAnimalById(id: number): BagItem | undefined {
    return this.gGodData().find((entry) => entry.id === id);
  }

  /** Makes a bag entry from the server's item record. */
  gItemData({ id, base_id, pos = 0, bind = 1, quantity = 1, lev = 0, color, exattr = [] }: ItemRecord): BagItem {
    const config = itemConfigs.row(base_id);
    const hasPower = config?.group === ItemGroup.equipment || config?.group === ItemGroup.artifact;
    return {
      id,
      base_id,
      pos,
      bind,
      quantity,
      lev,
      color: color ?? config?.color ?? 0,
      exattr: exattr.map((attr) => ({ ...attr })),
      power: hasPower ? GlobalCtrl.gInst().getFighting(config.attr) : undefined,
    };
  }

  /** How far a divine weapon has been strengthened. */
  gSbStrengLev(item: { exattr?: readonly ItemExAttr[] } | undefined): number {
    return getExattrVByK(item?.exattr, IEquipAttrType.weaponStren);
  }

  getSealStrengLev(exattr: readonly ItemExAttr[] | undefined): number {
    return getExattrVByK(exattr, IEquipAttrType.sealStren);
  }

  getSealRefineLev(exattr: readonly ItemExAttr[] | undefined): number {
    return getExattrVByK(exattr, IEquipAttrType.sealRefine);
  }

  /** The bag entries of an item group. */
  gBItemByGrp(group: number): BagItem[] {
    return this.gBagData().filter(({ base_id }) => itemConfigs.row(base_id)?.group === group);
  }

  /**
   * The items that can replace a hero as star-up material. Realm 0 means any realm, both as argument and in an item's
   * row.
   */
  gStarUpItem(star: number, realm: number): BagItem[] {
    return this.gBItemByGrp(ItemGroup.starUp).filter(({ base_id }) => {
      const config = itemConfigs.row(base_id);
      return config?.star === star && (realm === 0 || config.realm === 0 || config.realm === realm);
    });
  }

  getGoodsByType(page: EItemType): BagItem[] {
    return pageEntries(this.gBagData(), page);
  }

  selectBagType(page: EItemType): void {
    this.sendEvent('BAGSGOODS_EVT', padded(this.getGoodsByType(page)), page);
  }

  openBagSys(): void {
    if (ViewMgr.gInst().viewIsVisible('backpackSystemUi')) this.exeBagSysUi();
    else this.showView('backpackSystemUi', [STOREROOM]);
  }

  /** Announces that the bag window is open. Call this once `backpackSystemUi` has been created. */
  exeBagSysUi(): void {
    this.sendEvent('shown');
  }

  /** Opens the jade handbook. */
  opYsBkUi(): void {
    this.showView('ysBkui');
  }

  /** Sends the contents of a tab of the jade handbook to its view. */
  gYsBkDt(type: number): void {
    this.sendEvent('E1', { type, dt: jadeHandbook(type) });
  }

  /** Opens the plain tips for an item or a base id. With `is_open_getWay` they also list where the item is obtained. */
  showItemTips(item: TippedItem | number, is_open_getWay = false): void {
    const itemdata = typeof item === 'number' ? { base_id: item } : item;
    const base_data = itemConfigs.row(itemdata.base_id);
    if (!base_data) return;
    this.showView('backpackNormalItemTips');
    this.sendEvent('BAGNOMALTS_EVT', { itemdata, base_data, is_open_getWay });
  }

  /** Opens the tips of a fragment. */
  sBagDbTips(fragment: TippedItem): void {
    this.showView('backpackDebrisTipsUi');
    this.sendEvent('BAGDEBRISTS_EVT', fragment);
  }

  /** Tells the main bar whether the bag has a red dot. */
  upBagRed(): void {
    this.sendEvent('BAGREDCGE_SGC', RedCtrl.gInst().getRedDotIsShow(BagRed.main));
  }

  /** Rebuilds the red dots of the bag's pages. Dots that other features have added under `BagRed.main` stay. */
  private updateRedTiShi(): void {
    const red = RedCtrl.gInst();
    for (const page of PAGE_RED_KEYS) {
      red.destroyRedDot(page, BagRed.main);
      red.setRedDotState(page, BagRed.main);
    }
    for (const entry of this.gBagData()) {
      const page = litPageOf(entry);
      if (page) red.setRedDotState(BagRed.entry(entry.id), page, true);
    }
    this.upBagRed();
  }

  private known(records: readonly ItemRecord[]): BagItem[] {
    return records.flatMap((record) => {
      if (itemConfigs.row(record.base_id)) return this.gItemData(record);
      report(`The item table has no row ${record.base_id}`);
      return [];
    });
  }

  private replace({ storagetype, items }: RecvRecord<17000>): void {
    const entries = this.known(items);
    this.storages.set(storagetype, entries);
    if (storagetype === BAG) {
      entries.sort(bagOrder);
      this.bagChanged(() => this.sendEvent('BAGUPDATE_EVT'));
      // After a reconnect the whole bag arrives. Stop waiting for items that the player has used: either the bag
      // already shows the use, or the request was lost.
      this.requests.clear();
      this.sendEvent('entriesReplaced', entries);
    } else if (storagetype === ARTIFACTS) this.sendEvent('BAGGODUD_EVT');
  }

  private update(message: RecvRecord<17001>): void {
    const { storagetype, items } = message;
    const stored = this.storages.get(storagetype) ?? [];
    this.storages.set(storagetype, stored);
    const byId = new Map(stored.map((entry) => [entry.id, entry]));
    const entries = this.known(items);
    for (const entry of entries) {
      const held = byId.get(entry.id);
      if (held) assign(held, entry);
      else stored.push(entry);
    }
    if (storagetype === BAG) {
      this.bagChanged(() => this.sendEvent('BAGUPDITEM_EVT', message));
      this.sendEvent('entriesUpdated', entries);
    } else if (storagetype === ARTIFACTS) this.sendEvent('BAGGODUDIT_EVT', message);
  }

  private remove(message: RecvRecord<17002>): void {
    const { storagetype, items } = message;
    const ids = new Set(items.map(({ id }) => id));
    const stored = this.storages.get(storagetype) ?? [];
    this.storages.set(
      storagetype,
      stored.filter(({ id }) => !ids.has(id)),
    );
    if (storagetype === BAG) {
      this.bagChanged(() => this.sendEvent('BAGDELITEM_EVT', message));
      this.sendEvent(
        'entriesRemoved',
        stored.filter(({ id }) => ids.has(id)),
      );
    } else if (storagetype === ARTIFACTS) this.sendEvent('BAGGODDELIT_EVT', message);
  }

  private bagChanged(announce: () => void): void {
    this.updateRedTiShi();
    this.requests.confirmUses();
    announce();
    this.sendEvent('change');
  }
}
