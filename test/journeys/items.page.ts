import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { GlobalCtrl, IEquipAttrType, RoleCtrl, ViewMgr, Widget } from '#framework';
import { gHTalentLevLs } from '#heroes/growth/talents';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { EHeadWayType, EWayType } from '#items/tips/TipsConst';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ItemBarSlot } from '#items/widgets/ItemBarSlot';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import { YsItemSlot } from '#items/widgets/YsItemSlot';
import { defineSkin, list, panel, repeat, row, tiles, widget } from '#ui';

/** Does what a tap on an item in the bag does. */
export function tapInBag(baseId: number): void {
  const slot = assign(new ItemSlot(), { wayType: EWayType.backpack });
  slot.updateData(PropsCtrl.gInst().findGoodsByBaseId(baseId)[0]);
  slot.itemClick();
  slot.destroy();
}

export const showGetWays = (baseId: number) => GetWayCtrl.gInst().showGetWayUi(baseId);
export const showText = (str: string) => TipsCtrl.gInst().showStringTips({ str });
export const showSkill = (id: number) => TipsCtrl.gInst().showSkillTips(id);
export const showTalents = (base_id: number) =>
  TipsCtrl.gInst().showTalentTips({ base_id, talentLevList: gHTalentLevLs(5, 4) });
export const showWorldLevel = () => TipsCtrl.gInst().showWorldLevelTips({ x: 60, y: 100 });
export const showSummon = () => BackpackCtrl.gInst().rewards.showGenerEffectEndReward();
export const showHunt = () => BackpackCtrl.gInst().rewards.showTreasureEndReward({ type: 1, num: 2 });
export const showRewards = (count: number) =>
  BackpackCtrl.gInst().rewards.showAwGUi(
    PropsCtrl.gInst().findConfigGoodsByGroupAndType(ItemGroup.material).slice(0, count),
  );
export const previewBox = () => GlobalCtrl.gInst().showBoxPreviewAward([{ itemId: 2, count: 20000 }]);
export const changePower = (from: number, to: number) =>
  RoleCtrl.gInst().sendEvent('update_role_attribute', 'fc', to, from);

const skin = defineSkin(
  'test/Widgets',
  panel(
    { width: 680, x: 20, y: 200, gap: 16 },
    tiles(
      { columns: 5, gap: 16 },
      repeat('slot', 10, (name) => widget(name, ItemSlot)),
    ),
    row(
      { gap: 24 },
      widget('stranger', HeadSlot),
      widget('cost', ItemCost),
      widget('glowing', ItemSlot),
      widget('jade', YsItemSlot),
      widget('fragment', ItemBarSlot),
    ),
    widget('rewards', RewardRow),
    list('goods', GoodsRndr, { direction: 'horizontal' }),
  ),
);

let sampler: Widget<typeof skin>;

/** Shows every widget, with all the marks that a slot can have. */
export function showWidgets(): void {
  sampler = new Widget(skin);
  ViewMgr.gInst().addChildToTop(sampler);
  const { slot: slots, stranger: head, cost, glowing, jade, fragment, rewards, goods } = sampler.parts;
  const grown = (group: number, values: Partial<Record<keyof typeof IEquipAttrType, number>>) => (slot: ItemSlot) => {
    const exattr = Object.entries(values).map(([name, value]) => ({
      type: Reflect.get(IEquipAttrType, name),
      value,
      target: 0,
      desc: '',
    }));
    const config = PropsCtrl.gInst().getItemDataConfigByBaseId(18);
    slot.updateData({ base_id: Item.summonsJade, exattr }, config && { ...config, group });
  };
  const marks: ((slot: ItemSlot) => void)[] = [
    (slot) => slot.setFlag('firstPassGroup', true),
    (slot) => slot.setGetStatus(true),
    (slot) => slot.setSelectStatus(true),
    (slot) => slot.setSelect(true),
    (slot) => slot.setRed(true),
    (slot) => slot.setGray(false),
    grown(ItemGroup.treasure, { sealStren: 42, sealRefine: 7 }),
    grown(ItemGroup.jade, { ysLev: 7, ysRankNum: 2, ysTlLev: 4 }),
    grown(ItemGroup.horse, { hrsLv: 30, hrsStar: 3, hrsStg: 2 }),
    (slot) => slot.updateData({ base_id: Item.weiFragment, quantity: 35 }),
  ];
  for (const [index, slot] of slots.entries()) {
    slot.updateData({ base_id: Item.heroOrder, quantity: 12345 });
    marks[index]?.(slot);
  }
  glowing.showKind(2);
  glowing.playEff();
  jade.showKind(18);
  fragment.updateData({ base_id: Item.fiveStarFragment, quantity: 35 });
  head.wayType = EHeadWayType.chat_province;
  head.updateData({ lev: 30, level: 45, icon: 105010 });
  cost.show({ base_id: Item.recruitOrder, num: 10 });
  rewards.show([
    { base_id: Item.gold, num: 20000 },
    { base_id: Item.coin, num: 20000 },
  ]);
  goods.items = [Item.recruitOrder, Item.fiveStarFragment, Item.fragmentChoice].map((base_id) => ({
    base_id,
    quantity: 5,
    showName: true,
  }));
}

/**
 * Fills the glowing slot again after giving it a second effect. Returns how many children the slot had before, and has
 * now.
 */
export function refillGlowingSlot(): number[] {
  const slot = sampler.parts.glowing;
  slot.playEff();
  const before = slot.children.length;
  slot.showKind(4);
  return [before, slot.children.length];
}

export const removeWidgets = () => sampler.destroy();
