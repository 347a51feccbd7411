import { GACtrl } from '#artifacts/GACtrl';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { TacticsCtrl } from '#heroes/tactics/TacticsCtrl';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { isChoiceGift } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import type { Tap } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { getIHeroTipsDt } from '#office/details/tipsRecord';
import { GnrlCtrl } from '#office/GnrlCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';

/** The chat's item panel doesn't share these items. A tap opens their tips, as everywhere else. */
const NEVER_SHARED: number[] = [
  ItemGroup.heroFragment,
  ItemGroup.horseFragment,
  ItemGroup.artifactPiece,
  ItemGroup.artifact,
  ItemGroup.horse,
  ItemGroup.tactic,
];
/** When the player shares these items in the chat, the server creates the link. */
const SHARED_BY_SERVER: number[] = [ItemGroup.divineWeapon, ItemGroup.treasure, ItemGroup.jade];

function fragmentTips(tap: Tap): void {
  const { item, config, wayType, isKind, isHero } = tap;
  if (isKind && config.group !== ItemGroup.horseFragment) plainTips(tap);
  else if (isHero) GnrlCtrl.gInst().openHeroTips(getIHeroTipsDt({ base_id: config.base_id, star: config.star }, false));
  else BackpackCtrl.gInst().sBagDbTips({ ...item, wayType: item.wayType ?? (wayType || undefined) });
}

function plainTips({ item, config, wayType }: Tap): void {
  if (isChoiceGift(config)) BackpackCtrl.gInst().requests.cNcOne(item);
  else BackpackCtrl.gInst().showItemTips({ ...item, wayType });
}

function artifactWindow({ item: { id = 0, base_id } }: Tap): void {
  if (BackpackCtrl.gInst().GetGodAnimalById(id)?.base_id === base_id) GACtrl.gInst().showMain(id, 'levUp', true);
  else GACtrl.gInst().showMainByBId(base_id);
}

/** What opens the tips of each item group. Groups that are not listed have plain tips. */
const TIPS_OF_GROUP: Partial<Record<number, (tap: Tap) => void>> = {
  [ItemGroup.heroFragment]: fragmentTips,
  [ItemGroup.horseFragment]: fragmentTips,
  [ItemGroup.artifactPiece]: fragmentTips,

  [ItemGroup.equipment]: (tap) => TipsCtrl.gInst().showEquipTips(tap),
  [ItemGroup.divineWeapon]: (tap) => TipsCtrl.gInst().showShenBingTips(tap),
  [ItemGroup.treasure]: (tap) => TipsCtrl.gInst().showSealTips(tap),

  [ItemGroup.silkBag]: ({ item, wayType }) => TipsCtrl.gInst().showSilkTips({ ...item, wayType }),
  [ItemGroup.jade]: ({ item }) => TipsCtrl.gInst().sYsTips(item),

  [ItemGroup.horse]: ({ item, wayType }) => TipsCtrl.gInst().opHrsTips(item, wayType),

  [ItemGroup.skin]: ({ item, wayType }) => HeroCtrl.gInst().skin.openSkinShowUi({ ...item, wayType }),
  [ItemGroup.animalSoul]: ({ item, wayType }) => HeroCtrl.gInst().soul.opASTips({ ...item, wayType }),

  [ItemGroup.tactic]: ({ config }) => TacticsCtrl.gInst().showTacTips({ base_id: config.base_id }),

  [ItemGroup.artifact]: artifactWindow,
};

/** Handles a tap on an item. It opens the item's tips, or shares the item if it is in the chat's item panel. */
export function openTips(tap: Tap): void {
  const { item } = tap;
  const { group } = tap.config;
  if (tap.wayType !== EWayType.facePanel || NEVER_SHARED.includes(group)) (TIPS_OF_GROUP[group] ?? plainTips)(tap);
  else if (SHARED_BY_SERVER.includes(group)) ChatCtrl.gInst().send10416(item.hero_id ?? 0, group, item.id ?? 0);
  else ChatCtrl.gInst().sendEvent('CHAT_EVT1', group, item);
}
