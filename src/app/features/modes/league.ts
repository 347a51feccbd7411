/*
 * Describes the league, its mirror variant and the part run by GzlCtrl as one plain object of
 * windows, places, fights and teams. The league and the mirror share KfLolCtrl and differ only in
 * the variant number handed to it. The controllers are looked up inside functions, so building the
 * object touches none of them. wire() then connects the running controllers: it fills ports that
 * other areas read, copies the league status out of the world state, and leads the player back to
 * matching after a formation window closes.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { fightPort } from '#fight/fightPort';
import { series } from '#fight/handBack';
import { TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { RoleCtrl, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { GzlCtrl } from '#modes/arenas/league/GzlCtrl';
import { Variant } from '#modes/arenas/league/KfLolConst';
import { KfLolCtrl } from '#modes/arenas/league/KfLolCtrl';
import { GzlUi } from '#modes/arenas/league/views/GzlUi';
import { KfCbatLUi } from '#modes/arenas/league/views/KfCbatLUi';
import { KfLolUi } from '#modes/arenas/league/views/KfLolUi';
import { KfLSucUi } from '#modes/arenas/league/views/KfLSucUi';
import { KfLZJUi } from '#modes/arenas/league/views/KfLZJUi';
import { KfMatUi } from '#modes/arenas/league/views/KfMatUi';
import { KfRRankUi } from '#modes/arenas/league/views/KfRRankUi';
import { KfSeaLUi } from '#modes/arenas/league/views/KfSeaLUi';
import { KfSeaUi } from '#modes/arenas/league/views/KfSeaUi';
import { KfCbatVUi } from '#modes/arenas/views/loggedFights';
import { NetMgr } from '#net/NetMgr';
import { settingPort } from '#settings/settingPort';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { shopPort } from '#shop/shopPort';
import { socialPort } from '#social/socialPort';
import type { Feature } from '../../Feature';

const views = {
  kfLolUi: KfLolUi,
  kfMatchingUi: KfMatUi,
  kfLolSucceedUi: KfLSucUi,
  kfCombatLogUi: KfCbatLUi,
  kfCombatVideoUi: KfCbatVUi,
  kfSeasonUi: KfSeaUi,
  kfSeasonListUi: KfSeaLUi,
  kfLolZhanJiUi: KfLZJUi,
  kfRewardRankUi: KfRRankUi,
  gzlUi: GzlUi,
};

/**
 * Merges this feature's window names into the registry's type. It exists only for the type checker
 * and adds nothing at run time, so a new entry in views is known to typed lookups without an edit
 * here.
 */
declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const league = () => KfLolCtrl.gInst();

function matchingLeague(): string | undefined {
  // The flag of the normal league is tested first, so it wins if both are set. With neither set
  // the result is undefined, which callers must allow for.
  if (league().isDanMatching) return '段位赛';
  return league().isDanMatching2 ? '镜像段位赛' : undefined;
}

const leagueOf = (variant: number) => ({
  open: () => league().openKfLolUi(variant),
  refusal: () => league().refusalOf(variant),
});

export default {
  controllers: { KfLolCtrl, GzlCtrl },
  views,
  hooks: {
    kfLolUi: () => league().exeAfterKfLolUi(),
    kfMatchingUi: () => league().exeAfterMatchingUi(),
    kfSeasonUi: () => league().exeAfterSeasonUi(),
    kfLolSucceedUi: () => league().exeAfterSucceedUi(),
    // Before message 14301 has been stored there is no season, and the optional chaining passes
    // undefined instead of throwing.
    kfLolZhanJiUi: () => league().gKfZJData(league().scmd14301?.season_id),
    gzlUi: () => GzlCtrl.gInst().exeZlUi(),
  },
  places: {
    league: leagueOf(Variant.league),
    mirrorLeague: leagueOf(Variant.mirror),
    leagueShop: {
      open: () => ShopCtrl.gInst().openShopKfUi(kfTabType.kfLol),
      refusal: () => ShopCtrl.gInst().crossShopRefusal(kfTabType.kfLol),
    },
    // A place is either a bare function, as here, or an object that also has a refusal.
    leaguePass: () => GzlCtrl.gInst().showZlView(),
  },
  fights: rowFor(
    [Type.kflol, Type.xsDw],
    series(
      () => league().isStageEmpty(),
      () => league().remainStage(),
    ),
  ),
  teams: rowFor(TeamTypes.league, {
    load: () => NetMgr.gInst().sendMsg(14310),
    // The list is wrapped in an object because sendMsg takes the message body as named fields.
    save: (list) => NetMgr.gInst().sendMsg(14311, { list }),
  }),
  wire() {
    // The ports receive functions rather than values, so ViewType is compared at the moment of
    // asking and not when wire() runs.
    fillPort(fightPort, { matchingLeague, isMirrorLeague: () => league().ViewType === Variant.mirror });
    // The ring and siege features fill the same port with keys of their own, so each feature must
    // keep to distinct keys.
    fillPort(shopPort, { isLeagueOpen: () => league().showKfLol });
    fillPort(settingPort, { myDanStr: () => league().myDanStr });
    fillPort(socialPort, { getGradCfg: (level) => league().getDanInfo(level) });
    fillPort(rolePort, {
      sd19158: () => GzlCtrl.gInst().sd19158(),
      // A level without division info yields undefined instead of an error.
      divisionName: (level) => league().getDanInfo(level)?.name,
    });
    RoleCtrl.gInst().model.on('worldState', ({ kfdan_status }) => {
      league().kfLolStatus = kfdan_status;
    });
    // The single formation and the set of several teams are edited through different controllers,
    // so both closings must be heard.
    EmbattleCtrl.gInst().model.on('closed', () => league().backToMatching());
    ComEmbattleCtrl.gInst().model.on('closed', () => league().backToMatching());
  },
} satisfies Feature;
