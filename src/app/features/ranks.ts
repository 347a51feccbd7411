/*
 * Registers the ranking views and ties each board to the request that fills it. `boardView` makes
 * a view class for one `RankType`, and `asks` makes the hook that requests the list of that type.
 * A view and its hook are matched by their key, so both rows must name the same type.
 */
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { boardView, RankRunningManViewUi } from '#ranks/views/RankBoardUi';
import { RankCrossGodAnimalViewUi, RankCrossHeroViewUi } from '#ranks/views/RankCrossViewUi';
import { RankRwUi } from '#ranks/views/RankRwUi';
import { RankViewUi } from '#ranks/views/RankViewUi';
import type { Feature } from '../Feature';

/**
 * These keys are the view ids. They must match the keys under `hooks`; a view without a row there,
 * such as `rankRwUi`, simply has no hook.
 */
const views = {
  rankUi: RankViewUi,
  rankRwUi: RankRwUi,
  rankFcUi: boardView(RankType.fc),
  rankCampaginUi: boardView(RankType.campagin),
  rankRunningManUi: RankRunningManViewUi,
  rankEndlessTrailUi: boardView(RankType.endlessTrial),
  rankGuildUi: boardView(RankType.guild),
  rankArenaUi: boardView(RankType.arena),
  rankTaxesUi: boardView(RankType.taxes),
  rankWarlordsUi: boardView(RankType.warlords),
  rankQuickUi: boardView(RankType.quick),
  rankTravelUi: boardView(RankType.travel),
  rankFireUi: boardView(RankType.expedition),
  rankMaoXianUi: boardView(RankType.maoxian),
  rankCrossHeroViewUi: RankCrossHeroViewUi,
  rankCrossGodAnimalViewUi: RankCrossGodAnimalViewUi,
};

declare module '#framework/view/viewRegistry' {
  // Merges the keys above into the shared interface, for the type checker only. The classes
  // themselves are registered by `install`.
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * Only fixes the type. The controller is fetched when the hook runs, so `asks(RankType.guild)`
 * sends nothing until then.
 */
const asks = (type: number) => () => RankCtrl.gInst().send15001(type);

export default {
  controllers: { RankCtrl, RankRwCtrl },
  views,
  hooks: {
    // This view and the tower board below use methods of their own instead of a plain request by
    // type.
    rankUi: () => RankCtrl.gInst().exeHub(),
    rankFcUi: asks(RankType.fc),
    rankCampaginUi: asks(RankType.campagin),
    rankRunningManUi: () => RankCtrl.gInst().exeTowerView(),
    rankEndlessTrailUi: asks(RankType.endlessTrial),
    rankGuildUi: asks(RankType.guild),
    rankArenaUi: asks(RankType.arena),
    rankTaxesUi: asks(RankType.taxes),
    rankWarlordsUi: asks(RankType.warlords),
    rankQuickUi: asks(RankType.quick),
    rankTravelUi: asks(RankType.travel),
    rankFireUi: asks(RankType.expedition),
    rankMaoXianUi: asks(RankType.maoxian),
    rankCrossHeroViewUi: asks(RankType.kfHeroTop),
    rankCrossGodAnimalViewUi: asks(RankType.kfGodAnimal),
  },
  places: {
    ranks: () => RankCtrl.gInst().showRankMainView(),
    powerRank: () => RankCtrl.gInst().showRankView(RankType.fc),
    campaignRank: () => RankCtrl.gInst().showRankView(RankType.campagin),
  },
} satisfies Feature;
