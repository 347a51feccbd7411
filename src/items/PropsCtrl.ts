import { CtrlBase, IEquipAttrType, RoleCtrl } from '#framework';
import type { BagItem } from './bag/BackpackConst';
import { BackpackCtrl } from './bag/BackpackCtrl';
import { getExattrVByK, getRewardVo, isChoiceGift, sumAmounts } from './catalogue';
import { moneyKind } from './money';
import { ItemGroup } from './PropsConst';
import { type Amount, type ItemConfig, itemConfigs, type SuitAttrRow, suitAttr, suitBase, suitMap } from './tables';

const TEXT_COLORS = ['#FFFFFF', '#448822', '#1c76c8', '#ac60c0', '#da720d', '#ce4848', '#ffae00'];
const ITEM_FRAMES: Record<number, number> = { 1: 2, 2: 3, 3: 4, 4: 5, 5: 6, 6: 8, 8: 1, 888: 8 };
const MONEY_ICONS: Record<number, number> = { 2: 2, 4: 4, 13: 13, 63: 36, 80: 53 };
const WOKEN = 888;
const EMPTY_CARD = -1;

const fits = (config: ItemConfig | undefined, group: number, type?: number) =>
  config?.group === group && (type === undefined || config.type === type);

const total = (entries: readonly BagItem[]) => entries.reduce((sum, { quantity }) => sum + quantity, 0);

/** Looks up items by base id: their catalogue rows, their quality's art, and how many the player owns. */
export class PropsCtrl extends CtrlBase {
  readonly getRewardVo = getRewardVo;

  getItemDataConfigByBaseId(baseId: number): ItemConfig | undefined {
    return itemConfigs.row(baseId);
  }

  /** Catalogue rows of a group, sorted by base id. */
  findConfigGoodsByGroupAndType(group: number, type?: number): ItemConfig[] {
    return itemConfigs.rows().filter((config) => fits(config, group, type));
  }

  getIsChoiceGift(baseId: number): boolean {
    const config = itemConfigs.row(baseId);
    return config !== undefined && isChoiceGift(config);
  }

  getIsHongbao(baseId: number): boolean {
    return fits(itemConfigs.row(baseId), ItemGroup.redPacket);
  }

  /** The picture of the item frame for a quality. */
  getQualityByColor(color: number): string {
    return `sys_icon_djbg${ITEM_FRAMES[color] ?? 7}`;
  }

  getHeroQualityByColor(color: number): string {
    if (color === EMPTY_CARD) return 'sz_bg_kkp';
    if (color === WOKEN) return 'sys_bg_wujiang11';
    return `sys_bg_wujiang${color >= 1 && color <= 7 ? color : 1}`;
  }

  getHeroSilkQualityByColor(color: number): string {
    return `wj_bg_jntb${color >= 1 && color <= 5 ? color + 1 : 1}`;
  }

  /** The markup colour for the names of a quality. */
  getPropsColorStr(color: number): string {
    return TEXT_COLORS[color] ?? '#FFFFFF';
  }

  /** The small icon of a money kind that the top bar shows; "" for any other kind. */
  getMoneyImgByMoneyBaseId(baseId: number): string {
    return baseId in MONEY_ICONS ? `tubiao_${MONEY_ICONS[baseId]}` : '';
  }

  /** The player's balance of a money kind. */
  getNumVlaueByMoneyBaseId(baseId: number): number {
    const field = moneyKind(baseId)?.field;
    return (field && RoleCtrl.gInst().getRoleInfo()?.[field]) ?? 0;
  }

  /** How much the player has of a money kind or of a bag item. */
  getOwned(baseId: number): number {
    return moneyKind(baseId) ? this.getNumVlaueByMoneyBaseId(baseId) : this.findGoodsNum(baseId);
  }

  /** The first cost that the player cannot pay. */
  findLacking(costs: readonly Amount[]): Amount | undefined {
    return sumAmounts(costs).find(({ base_id, num }) => this.getOwned(base_id) < num);
  }

  findGoodsNum(baseId: number, bind?: number): number {
    return total(this.findGoodsByBaseId(baseId).filter((entry) => bind === undefined || entry.bind === bind));
  }

  /** The number of treasures of a kind that can serve as material: only those not yet upgraded. */
  findSealGoodsNum(baseId: number): number {
    return this.countWithout(baseId, IEquipAttrType.sealStren, IEquipAttrType.sealRefine, IEquipAttrType.mgLev);
  }

  findShenBingGoodsNum(baseId: number): number {
    return this.countWithout(baseId, IEquipAttrType.weaponStren);
  }

  findHrsNum(baseId: number): number {
    return this.countWithout(baseId, IEquipAttrType.hrsLv, IEquipAttrType.hrsStar);
  }

  /** The bag id of the first entry with this base id; 0 if there is none. */
  findGoodsId(baseId: number): number {
    return this.findGoodsByBaseId(baseId)[0]?.id ?? 0;
  }

  findGoodsByBaseId(baseId: number): BagItem[] {
    return this.bag.filter(({ base_id }) => base_id === baseId);
  }

  findGoodsByGroupAndType(group: number, type?: number): BagItem[] {
    return this.bag.filter(({ base_id }) => fits(itemConfigs.row(base_id), group, type));
  }

  findSealGoodsByGroupAndTypeAndRealm(group: number, type: number, realm: number): BagItem[] {
    return this.findGoodsByGroupAndType(group, type).filter(({ base_id }) => itemConfigs.row(base_id)?.realm === realm);
  }

  /** The id of the first suit with this quality and star count; 0 if there is none. */
  gSuitId(color: number, star: number): number {
    return suitBase.rows().find((suit) => suit.color === color && suit.star === star)?.suit_id ?? 0;
  }

  /** A suit's bonuses, sorted by how many worn pieces they need. */
  getEquipSuitAttrDataBySuitId(suitId: number): SuitAttrRow[] {
    return suitAttr
      .rows()
      .filter(({ suit_id }) => suit_id === suitId)
      .sort((a, b) => a.num - b.num);
  }

  /** How many of the worn pieces belong to the same suit as `baseId`. */
  getHeroSuitNum(baseId: number, worn: readonly { base_id: number }[] = []): number {
    const suit = suitMap.row(baseId)?.suit_id;
    return suit ? worn.filter(({ base_id }) => suitMap.row(base_id)?.suit_id === suit).length : 0;
  }

  private get bag(): readonly BagItem[] {
    return BackpackCtrl.gInst().gBagData();
  }

  private countWithout(baseId: number, ...types: number[]): number {
    const isPlain = ({ exattr }: BagItem) => types.every((type) => getExattrVByK(exattr, type) === 0);
    return total(this.findGoodsByBaseId(baseId).filter(isPlain));
  }
}
