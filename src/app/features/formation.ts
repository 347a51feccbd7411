/*
 * Registers line-ups, team line-ups and tactics, which share this feature but have a controller
 * each. The hooks and places lead to those controllers, and `wire` keeps the tactics up to date
 * with the bag and the city. It also lets the fight module show a halo without importing the
 * formation code.
 */
import { fightPort } from '#fight/fightPort';
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { ComEmbattleUi } from '#formation/teams/ComEmbattleUi';
import { EbMatrixUi } from '#formation/views/EbMatrixUi';
import { EmbattleUi } from '#formation/views/EmbattleUi';
import { RecommondBattleUi } from '#formation/views/RecommondBattleUi';
import { fillPort } from '#framework/ports';
import { TacticsCtrl } from '#heroes/tactics/TacticsCtrl';
import { TacActSucUi } from '#heroes/tactics/views/TacActSucUi';
import { TacBookUi } from '#heroes/tactics/views/TacBookUi';
import { TacMainUi } from '#heroes/tactics/views/TacMainUi';
import { TacTips } from '#heroes/tactics/views/TacTips';
import { TacWearUi } from '#heroes/tactics/views/TacWearUi';
import { CityCtrl } from '#hub/city/CityCtrl';
import { watchBag } from '#items/bag/watchBag';
import type { Feature } from '../Feature';

const views = {
  embattleUi: EmbattleUi,
  embattleMatrixUi: EbMatrixUi,
  recommondBattleUi: RecommondBattleUi,
  comEmbattleUi: ComEmbattleUi,
  tacMainUi: TacMainUi,
  tacActUi: TacActSucUi,
  tacWearUi: TacWearUi,
  tacBookUi: TacBookUi,
  tacTips: TacTips,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { EmbattleCtrl, ComEmbattleCtrl, TacticsCtrl },
  views,
  hooks: {
    // Each of these hooks starts the controller's part of the work once the window has opened, so
    // opening a window by its id is enough to get it filled.
    embattleUi: () => EmbattleCtrl.gInst().exeAfterEmbattleUi(),
    comEmbattleUi: () => ComEmbattleCtrl.gInst().exeAfterComEmbattleUi(),
    tacMainUi: () => TacticsCtrl.gInst().exeMain(),
  },
  places: {
    // The place opens the base line-up, one of several kinds in `embattleType`. Other kinds need
    // their own call with another value.
    lineUp: () => EmbattleCtrl.gInst().openEmbattle(embattleType.base),
    lineUpAdvice: () => EmbattleCtrl.gInst().openRecommondBattle(),
    tactics: { open: () => TacticsCtrl.gInst().opMain(), refusal: () => TacticsCtrl.gInst().refusal },
  },
  wire() {
    // The fight module knows only the halo's id and passes it on, and the formation controller
    // picks the window.
    fillPort(fightPort, { showHalo: (haloId) => EmbattleCtrl.gInst().showMatrixUi(haloId) });
    // The empty filter names neither a group nor a type, so the watch isn't narrowed to certain
    // items as those of other features are.
    watchBag({}, () => TacticsCtrl.gInst().upGoodsNum());
    // Whether a tactic can be drawn also depends on the heroes' growth, so check that again when the city is shown.
    CityCtrl.gInst().model.on('shown', () => TacticsCtrl.gInst().upGoodsNum());
  },
} satisfies Feature;
