/*
 * Passes changes of the bag on to the features that depend on it, with separate entry points for a
 * replaced bag, updated entries and removed entries. The group, type or base id of the entries
 * decides whether some features hear of a change, while others are told whatever the entries are.
 * Some controllers are called directly, others are addressed by name through `pending`.
 */
import { CombCtrl } from '#bag/compose/CombCtrl';
import { TacticsCtrl } from '#formation/tactics/TacticsCtrl';
import { pending } from '#framework';
import { HAtticConst } from '#heroes/attic/HAtticConst';
import { HAtticCtrl } from '#heroes/attic/HAtticCtrl';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { ItemGroup } from '../PropsConst';
import { itemConfigs } from '../tables';
import type { BagItem } from './BackpackConst';

// The features that keep something worked out from the bag. Open views listen to the bag's events instead.

/** The `type` of the materials that a feature watches. */
const Material = { dragonVein: 2, teamArena: 4, artifact: 7 } as const;
const ATTIC_ITEMS = [HAtticConst.HAITEM_SGC, HAtticConst.HAITEM2_SGC];

/**
 * A single entry must match both group and type; without `type`, the group alone decides. An entry
 * without a config row never matches, since its group is undefined.
 */
const touches = (entries: readonly BagItem[], group: number, type?: number) =>
  entries.some(({ base_id }) => {
    const config = itemConfigs.row(base_id);
    return config?.group === group && (type === undefined || config.type === type);
  });

export function artifactsChanged(): void {
  pending.tell('GACtrl.updateGoods');
}

function checkArtifactGoods(entries: readonly BagItem[]): void {
  // The `||` lets a batch with both fragments and type 7 materials tell the feature just once.
  if (touches(entries, ItemGroup.artifactFragment) || touches(entries, ItemGroup.material, Material.artifact))
    artifactsChanged();
}

function checkAttic(entries: readonly BagItem[]): void {
  if (entries.some(({ base_id }) => ATTIC_ITEMS.includes(base_id))) HAtticCtrl.gInst().sd12801();
}

export function bagReplaced(entries: readonly BagItem[]): void {
  CombCtrl.gInst().upGoods();
  checkArtifactGoods(entries);
}

export function entriesUpdated(entries: readonly BagItem[]): void {
  // These checks are independent, so materials of types 4 and 2 in one update reach both `DzrCtrl`
  // and `DgnCtrl`.
  if (touches(entries, ItemGroup.jadeMine)) pending.tell('YsEctCtrl.upItems');
  if (touches(entries, ItemGroup.maze)) pending.tell('MzCtrl.upItems');
  if (touches(entries, ItemGroup.material, Material.teamArena)) pending.tell('DzrCtrl.upItems');
  if (touches(entries, ItemGroup.material, Material.dragonVein)) DgnCtrl.gInst().chkDgnRed();
  CombCtrl.gInst().uGoods(entries);
  CombCtrl.gInst().upGoods();
  pending.tell('ArenaCtrl.upToolsFmBag');
  pending.tell('DesenoActivityCtrl.uptChaGoods');
  TacticsCtrl.gInst().upGoodsNum();
  checkAttic(entries);
  checkArtifactGoods(entries);
}

export function entriesRemoved(entries: readonly BagItem[]): void {
  CombCtrl.gInst().upGoods();
  // Removed entries still carry their `base_id`, which is all this check reads.
  checkAttic(entries);
}
