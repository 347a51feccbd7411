/*
 * Registers the artifact windows and keeps `GACtrl` up to date with everything that its state
 * depends on. Most of the work is in `wire`: changes in the bag, the role's attributes, resolved
 * horses and starred attic entries all end in a call to that one controller. It is looked up
 * inside each callback, not when the feature is installed.
 */
import { EUiT, ResolvePage } from '#artifacts/GAConst';
import { GACtrl } from '#artifacts/GACtrl';
import { lookOf } from '#artifacts/growth';
import { GAAdtnUi } from '#artifacts/views/GAAdtnUi';
import { GAHbookUi } from '#artifacts/views/GAHbookUi';
import { GAHxCgUi } from '#artifacts/views/GAHxCgUi';
import { GAHxSkillUi } from '#artifacts/views/GAHxSkillUi';
import { GAKsQhUi } from '#artifacts/views/GAKsQhUi';
import { GALsSysUi } from '#artifacts/views/GALsSysUi';
import { GALsUi } from '#artifacts/views/GALsUi';
import { GALtRslt } from '#artifacts/views/GALtRslt';
import { GALtShop } from '#artifacts/views/GALtShop';
import { GALtUi } from '#artifacts/views/GALtUi';
import { GAMain } from '#artifacts/views/GAMain';
import { GAResUi } from '#artifacts/views/GAResUi';
import { GARslt } from '#artifacts/views/GARslt';
import { GAStRslt } from '#artifacts/views/GAStRslt';
import { GAUp } from '#artifacts/views/GAUp';
import { RoleCtrl } from '#framework';
import { artifactPort, fillPort } from '#framework/ports';
import { HAtticCtrl } from '#heroes/attic/HAtticCtrl';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { Material, watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import type { Feature } from '../Feature';

/**
 * `GALsUi` stands here under two ids, so the same class serves two views. Code that starts from
 * the class can't tell which of them is meant.
 */
const views = {
  gAUp: GAUp,
  gAMain: GAMain,
  gALsSysUi: GALsSysUi,
  gALsUi: GALsUi,
  gAXzLsUi: GALsUi,
  gAHbookUi: GAHbookUi,
  gAAdtnUi: GAAdtnUi,
  gARslt: GARslt,
  gAStRslt: GAStRslt,
  gAHxSkUi: GAHxSkillUi,
  gAHxCgUi: GAHxCgUi,
  gAKsQhUi: GAKsQhUi,
  gAResUi: GAResUi,
  gALtUi: GALtUi,
  gALtShop: GALtShop,
  gALtRslt: GALtRslt,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { GACtrl },
  views,
  hooks: {
    gAMain: () => GACtrl.gInst().growth.exeMainUi(),
    gAHbookUi: () => GACtrl.gInst().send31302(),
    gAResUi: () => GACtrl.gInst().exeGaResUi(),
  },
  places: {
    // In the two rows after this one, `refusal` is read inside a function, so each attempt to open
    // the place gets the value of that moment and not the one from installation.
    horseRebirth: () => GACtrl.gInst().showGAResUi(EUiT.ui1, ResolvePage.rebirth),
    artifacts: { open: () => GACtrl.gInst().showUpUi(), refusal: () => GACtrl.gInst().refusal },
    artifactSearch: { open: () => GACtrl.gInst().showLtUi(), refusal: () => GACtrl.gInst().refusal },
  },
  wire() {
    // One function serves all sources below, so a bag change and a change of `knife_stone` lead to
    // the same update.
    const updateGoods = () => GACtrl.gInst().updateGoods();
    // `lookOf` may find nothing for an id. The port then answers `undefined`, and the caller has
    // to cope with that.
    fillPort(artifactPort, { getArtifactModelPath: (baseId, isHx) => lookOf(baseId, isHx)?.filePath });
    // Fragments count whatever their type, but materials only if they are of the artifact type.
    // Both watches name the same two additional events, so replaced and removed entries are
    // noticed as well.
    for (const watched of [
      { group: ItemGroup.artifactFragment },
      { group: ItemGroup.material, type: Material.artifact },
    ])
      watchBag(watched, updateGoods, 'entriesReplaced', 'entriesRemoved');
    // `as const` keeps the exact event names in the type. Without it they would widen to `string`,
    // and `on` could no longer check them. Unlike the watches above, these listeners have no
    // filter for the kind of item.
    for (const event of ['BAGGODUD_EVT', 'BAGGODUDIT_EVT', 'BAGGODDELIT_EVT'] as const)
      BackpackCtrl.gInst().model.on(event, updateGoods);
    BackpackCtrl.gInst().model.on('sold', () => GACtrl.gInst().upRsvView());
    HeroCtrl.gInst().model.on('horsesResolved', () => GACtrl.gInst().upHrsRsv());
    HAtticCtrl.gInst().model.on('starred', (star, raisesMaster) => GACtrl.gInst().showGAStRslt(star, raisesMaster));
    // The event carries the name of the changed attribute, and all but two are ignored.
    // `knife_stone` is an attribute of the role, so the watches on the bag wouldn't report it. A
    // change of `lev` only checks the red dots again.
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      if (field === 'knife_stone') updateGoods();
      if (field === 'lev') GACtrl.gInst().checkRed();
    });
  },
} satisfies Feature;
