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

/** A bag entry or a worn piece, as the server sends it. */
type ItemRecord = Pick<BagItem, 'id' | 'base_id'> &
  Partial<Omit<BagItem, 'exattr'>> & { exattr?: readonly ItemExAttr[] };

/** The mirror of the player's bag and artifact storage. Only the server's messages change it. */
export class BackpackCtrl extends CtrlBase<BagEvents> {
  /** The reward popup, and the rewards that wait for their feature. */
  readonly rewards = new RewardNotices(this);
  /** Using items, choice gifts and fragment compounds. */
  readonly requests = new ItemRequests(this);
  readonly sale = new BagSale(this);

  readonly getExattrVByK = getExattrVByK;
  /** The compound row of a fragment. */
  readonly gHeroComb = compoundOf;
  /** Fragments in the order of their page. */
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

  /** The artifact storage. */
  gGodData(): readonly BagItem[] {
    return this.storages.get(ARTIFACTS) ?? [];
  }

  GetItemById(id: number): BagItem | undefined {
    return this.gBagData().find((entry) => entry.id === id);
  }

  GetGodAnimalById(id: number): BagItem | undefined {
    return this.gGodData().find((entry) => entry.id === id);
  }

  /** The client's copy of an item record. */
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

  /** A divine weapon's strengthen level. */
  gSbStrengLev(item: { exattr?: readonly ItemExAttr[] } | undefined): number {
    return getExattrVByK(item?.exattr, IEquipAttrType.weaponStren);
  }

  getSealStrengLev(exattr: readonly ItemExAttr[] | undefined): number {
    return getExattrVByK(exattr, IEquipAttrType.sealStren);
  }

  getSealRefineLev(exattr: readonly ItemExAttr[] | undefined): number {
    return getExattrVByK(exattr, IEquipAttrType.sealRefine);
  }

  /** The bag entries of a catalogue group. */
  gBItemByGrp(group: number): BagItem[] {
    return this.gBagData().filter(({ base_id }) => itemConfigs.row(base_id)?.group === group);
  }

  /** The items that can stand in for a material hero; realm 0 is any, on either side. */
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

  /** After `backpackSystemUi` is created. */
  exeBagSysUi(): void {
    this.sendEvent('shown');
  }

  /** Opens the jade handbook. */
  opYsBkUi(): void {
    this.showView('ysBkui');
  }

  /** Raises the data of one of its tabs. */
  gYsBkDt(type: number): void {
    this.sendEvent('E1', { type, dt: jadeHandbook(type) });
  }

  /** The plain item tips, for an item or only a base id; `is_open_getWay` unfolds where it is obtained. */
  showItemTips(item: TippedItem | number, is_open_getWay = false): void {
    const itemdata = typeof item === 'number' ? { base_id: item } : item;
    const base_data = itemConfigs.row(itemdata.base_id);
    if (!base_data) return;
    this.showView('backpackNormalItemTips');
    this.sendEvent('BAGNOMALTS_EVT', { itemdata, base_data, is_open_getWay });
  }

  /** The fragment tips. */
  sBagDbTips(fragment: TippedItem): void {
    this.showView('backpackDebrisTipsUi');
    this.sendEvent('BAGDEBRISTS_EVT', fragment);
  }

  /** Tells the main bar whether the bag has a red dot. */
  upBagRed(): void {
    this.sendEvent('BAGREDCGE_SGC', RedCtrl.gInst().getRedDotIsShow(BagRed.main));
  }

  /** Rebuilds the page nodes. What other features hang under the bag's own node stays. */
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
      // A use that the whole bag does not confirm was lost with the connection.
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
