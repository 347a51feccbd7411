import { RoleCtrl, type ViewUiBase } from '#framework';
import type { TournamentCtrl } from '#modes/tournaments/TournamentCtrl';
import { WarlCtSelUi, WarlMyJcUi } from '#modes/tournaments/views/betting';
import { RankWarlordsKfUi } from '#modes/tournaments/views/RankWarlordsKfUi';
import { WarlETipsUi, WarlLInfoUi, WarlSTipsUi } from '#modes/tournaments/views/tips';
import { WarlCtVUi } from '#modes/tournaments/views/WarlCtVUi';
import { WarlMainUi } from '#modes/tournaments/views/WarlMainUi';
import { WarlordsCtrl } from '#modes/tournaments/WarlordsCtrl';
import { WarlordsKfCtrl } from '#modes/tournaments/WarlordsKfCtrl';
import type { Feature } from '../../Feature';

const local = () => WarlordsCtrl.gInst();
const cross = () => WarlordsKfCtrl.gInst();

/**
 * Gives a window the controller of its tournament. The local and the cross-server tournament share their window
 * classes.
 */
const serving = (ctrl: () => TournamentCtrl, View: new (ctrl: TournamentCtrl) => ViewUiBase): (new () => ViewUiBase) =>
  class extends View {
    constructor() {
      super(ctrl());
    }
  };

const views = {
  warlordsMainUi: serving(local, WarlMainUi),
  warlordsContestSelectUi: serving(local, WarlCtSelUi),
  warlordsContestVedioUi: serving(local, WarlCtVUi),
  warlordslatelyInfoUi: serving(local, WarlLInfoUi),
  warlordsEndTipsUi: serving(local, WarlETipsUi),
  warlordsStartTipsUi: serving(local, WarlSTipsUi),
  warlMyJcUi: serving(local, WarlMyJcUi),
  warlordsKfMainUi: serving(cross, WarlMainUi),
  warlordsKfContestSelectUi: serving(cross, WarlCtSelUi),
  warlordsKfContestVedioUi: serving(cross, WarlCtVUi),
  warlordsKflatelyInfoUi: serving(cross, WarlLInfoUi),
  warlordsKfEndTipsUi: serving(cross, WarlETipsUi),
  warlordsKfStartTipsUi: serving(cross, WarlSTipsUi),
  warKfMyJcUi: serving(cross, WarlMyJcUi),
  rankWarlordsKfUi: RankWarlordsKfUi,
};

/**
 * Asks for the cross-server tournament's state when the world level changes, since that can open the tournament while
 * the player is online.
 */
function followWorldLevel(): void {
  let level: number | undefined;
  RoleCtrl.gInst().model.on('worldState', ({ world_lv }) => {
    // Ignore the first world level. It comes right after the login, which asks for the tournament anyway.
    if (level !== undefined && world_lv !== level) cross().ask('state');
    level = world_lv;
  });
}

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { WarlordsCtrl, WarlordsKfCtrl },
  views,
  hooks: {
    warlMyJcUi: () => local().exeJcUi(),
    warKfMyJcUi: () => cross().exeJcUi(),
    rankWarlordsKfUi: () => cross().send14288(),
  },
  places: { warlords: () => local().openWarMainUi(), crossWarlords: () => cross().openWarMainUi() },
  wire: followWorldLevel,
} satisfies Feature;
