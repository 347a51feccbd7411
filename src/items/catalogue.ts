import { moneyByLabel } from './money';
import { BASE_ID_CONTRIBUTION, BASE_ID_EXP, BASE_ID_GUILD_EXP, BASE_ID_ICON, ItemGroup } from './PropsConst';
import {
  type Amount,
  artifactCompounds,
  type CompoundRow,
  type ConfigReward,
  heroCompounds,
  horseCompounds,
  type ItemConfig,
  itemConfigs,
} from './tables';

/** A reward in the form that widgets and popups take. */
export interface RewardVo {
  base_id: number;
  bind: number;
  quantity: number;
  label?: string;
}

/** A reward as tables and messages write it. Some name an item by `icon` instead of `base_id`. */
export type RewardEntry = Partial<ConfigReward> & { icon?: number };

/** An extra attribute of one piece of gear; `type` is one of `IEquipAttrType`. */
export interface ItemExAttr {
  type: number;
  target: number;
  value: number;
  desc: string;
}

const UNBOUND_MONEY = [BASE_ID_EXP, BASE_ID_ICON, BASE_ID_CONTRIBUTION, BASE_ID_GUILD_EXP];
const REALM_CHOICE_GIFT = 4;

/** Converts a reward entry, or a text such as "base id,bind,amount" or "money label,amount". */
export function getRewardVo(entry: ConfigReward): RewardVo;
export function getRewardVo(entry: RewardEntry | string | null | undefined): RewardVo | null;
export function getRewardVo(entry: RewardEntry | string | null | undefined): RewardVo | null {
  if (!entry) return null;
  if (typeof entry === 'string') {
    const [first = '', second, third] = entry.split(',');
    const money = moneyByLabel(first);
    if (money) return { base_id: money.base_id, bind: 0, quantity: Number(second) };
    return { base_id: Number(first), bind: Number(second), quantity: Number(third) };
  }
  const { label, num: quantity = 0 } = entry;
  if (!label) return null;
  if (label === 'item') return { label, base_id: entry.base_id || entry.icon || 0, bind: entry.bind ?? 1, quantity };
  const base_id = moneyByLabel(label)?.base_id ?? 0;
  return { label, base_id, bind: UNBOUND_MONEY.includes(base_id) ? 0 : 1, quantity };
}

/** Adds up amounts by base id and multiplies them by `times`. Keeps the order, and drops sums of 0. */
export function sumAmounts(amounts: readonly Amount[], times = 1): Amount[] {
  const sums = new Map<number, number>();
  for (const { base_id, num } of amounts) sums.set(base_id, (sums.get(base_id) ?? 0) + num * times);
  return [...sums].filter(([, num]) => num !== 0).map(([base_id, num]) => ({ base_id, num }));
}

/** The value of an extra attribute: the last one of that type, or 0 if there is none. */
export const getExattrVByK = (
  exattr: readonly Pick<ItemExAttr, 'type' | 'value'>[] | undefined,
  type: number,
): number => exattr?.findLast((attr) => attr.type === type)?.value ?? 0;

/** An item's picture; the path is relative to the icon folder. `next` gives the picture of a transformed artifact. */
export const itemIconPath = ({ icon, iconPath }: ItemConfig, next = false): string =>
  iconPath ?? `item/${icon + Number(next)}.png`;

export const isRealmChoiceGift = ({ group, type }: ItemConfig): boolean =>
  group === ItemGroup.gift && type === REALM_CHOICE_GIFT;

export const isChoiceGift = (config: ItemConfig): boolean =>
  isRealmChoiceGift(config) || (config.group === ItemGroup.gift && config.type === 3);

/** The selling price of one piece, in the money of its first `sell_prize` entry. */
export const unitPrice = (baseId: number): number => itemConfigs.row(baseId)?.sell_prize[0]?.num ?? 0;

/** The recipe that turns a fragment into a hero, an artifact or a horse; undefined if there is none. */
export function compoundOf(baseId: number): CompoundRow | undefined {
  switch (itemConfigs.row(baseId)?.group) {
    case ItemGroup.heroFragment:
      return heroCompounds.row(baseId);
    case ItemGroup.artifactFragment:
    case ItemGroup.artifactPiece:
      return artifactCompounds.row(baseId);
    case ItemGroup.horseFragment:
      return horseCompounds.row(baseId);
    default:
      return undefined;
  }
}

/** The artifact that a fragment belongs to. The fragment's base id is the artifact's plus a million. */
export const artifactOfFragment = (baseId: number): number => baseId - 1_000_000;
