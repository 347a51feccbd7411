/*
 * Connects the league, the ring and the team arena to the places, fight, formation and port
 * tables. Most calls name their target as a string handed to `pending`: `open` for something the
 * player asked for, `tell` for a notification, `value` for a reading with a fallback. After a
 * fight the `handBack` of its type decides where the player lands, and `wire` forwards world
 * state, bag and formation events to the same targets.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { fightPort, type HandBack, series } from '#fight/handBack';
import { backToIdleView, isOnTab, selectTab } from '#fight/mainFrame';
import { TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import type { TeamFamily } from '#formation/teams/families';
import { pending, RoleCtrl, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { MainCtrl } from '#hub/main/MainCtrl';
import { Material, watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import { NetMgr } from '#net/NetMgr';
import { shopPort } from '#shop/shopPort';

/**
 * Ends a ring fight in one of three ways. A replay with `_isVdo` false goes to the idle view and
 * stops. A live fight whose player has left the fight tab only shows the result, so the player is
 * not pulled away. Otherwise the city tab is selected before opMain is told, with (false, false,
 * true) for a replay or (true, won) for a live fight.
 */
const ring: HandBack = ({ ctrl, won, isRecord }) => {
  if (isRecord && !pending.value('SwdCtrl._isVdo', false)) return backToIdleView();
  if (!isRecord && !isOnTab('fight')) return ctrl.results.opSwdRsl(won);
  selectTab('city');
  pending.tell(isRecord ? 'SwdCtrl.opMain(false, false, true)' : 'SwdCtrl.opMain(true, won)');
};

/**
 * Gives the label of the league being matched, or undefined when neither flag is set. The first
 * flag wins if both are true.
 */
function matchingLeague(): string | undefined {
  if (pending.value('KfLolCtrl.isDanMatching', false)) return '段位赛';
  return pending.value('KfLolCtrl.isDanMatching2', false) ? '镜像段位赛' : undefined;
}

/**
 * Loading tells clMatchUi first and then sends message 14310; saving sends 14311 with the whole
 * list of teams.
 */
const leagueTeams: TeamFamily = {
  load() {
    pending.tell('KfLolCtrl.clMatchUi');
    NetMgr.gInst().sendMsg(14310);
  },
  save: (list) => NetMgr.gInst().sendMsg(14311, { list }),
};

/**
 * Unlike the league's teams, these set `needsEveryTeam`, and `save` passes no list on to saveEmb.
 */
const arenaTeams = (_side: number): TeamFamily => ({
  needsEveryTeam: true,
  load: () => pending.tell('DzrCtrl.sd31814'),
  save: () => pending.open('DzrCtrl.saveEmb'),
});

export default {
  places: {
    league: () => pending.open('KfLolCtrl.openKfLolUi'),
    mirrorLeague: () => pending.open('KfLolCtrl.openKfLolUi(2)'),
    leagueShop: () => pending.open('KfLolCtrl.openShopKfUi'),
    leaguePass: () => pending.open('GzlCtrl.showZlView'),
    ring: () => pending.open('SwdCtrl.opMain'),
    ringShop: () => pending.open('SwdCtrl.opShop'),
    teamArena: () => pending.open('DzrCtrl.opDzrUi'),
  },
  fights: {
    [Type.swd]: { handBack: ring, takesTab: 'onArrival' },
    [Type.kflol]: {
      handBack: series(
        () => pending.value('KfLolCtrl.isStageEmpty(1)', true),
        () => pending.tell('KfLolCtrl.remainStage(1)'),
      ),
      takesTab: 'onArrival',
    },
    [Type.xsDw]: {
      handBack: series(
        () => pending.value('KfLolCtrl.isStageEmpty(2)', true),
        () => pending.tell('KfLolCtrl.remainStage(2)'),
      ),
      takesTab: 'onArrival',
    },
    [Type.dzrVd]: {
      handBack: series(
        () => pending.value('DzrCtrl.isStageEmpty', true),
        () => pending.tell('DzrCtrl.remainStage'),
      ),
      takesTab: 'onArrival',
    },
    [Type.kflolVd]: { handBack: () => pending.tell('KfLolCtrl.lookVdEnd') },
    [Type.xslolVd]: { handBack: () => pending.tell('KfLolCtrl.lookVdEnd2') },
    [Type.dzrfVd]: { handBack: () => pending.tell('DzrCtrl.lookVdEnd') },
  },
  teams: {
    ...rowFor(TeamTypes.league, leagueTeams),
    ...rowFor(TeamTypes.arenaAttack, arenaTeams(1)),
    ...rowFor(TeamTypes.arenaDefence, arenaTeams(2)),
  },
  wire() {
    // Both members are functions, so the league state is read on each call and is not frozen when
    // the port is filled.
    fillPort(fightPort, { matchingLeague, isMirrorLeague: () => pending.value('KfLolCtrl.ViewType is 2', false) });
    fillPort(shopPort, {
      isLeagueOpen: () => pending.value('KfLolCtrl.showKfLol', false),
      isRingOpen: () => pending.value('SwdCtrl._opSwd', false),
    });
    fillPort(rolePort, {
      sd19158: () => pending.tell('GzlCtrl.sd19158'),
      divisionName: () => pending.value('KfLolCtrl.getDanInfo', undefined),
    });
    // One world state event refreshes three separate statuses, each from its own field. The ring's
    // is a comparison with 1, while the other two take the field as it is.
    RoleCtrl.gInst().model.on('worldState', () => {
      pending.tell('KfLolCtrl.kfLolStatus = kfdan_status');
      pending.tell('DzrCtrl.status = kf_multiarena_status');
      pending.tell('SwdCtrl._opSwd = kfarena_status is 1');
    });
    MainCtrl.gInst().model.on('leftByBar', () => {
      pending.tell('SwdCtrl.resetIsVdo');
    });
    // Shared by both formation controllers, so closing either one gives the league the chance to
    // go back to its matching view. The condition is part of the named call, not checked here.
    const backToMatching = () => pending.tell('KfLolCtrl.opMatchUi if backMathing');
    EmbattleCtrl.gInst().model.on('closed', backToMatching);
    ComEmbattleCtrl.gInst().model.on('closed', backToMatching);
    // Limited to one material type, so changes to other materials do not refresh the team arena's
    // items.
    watchBag({ group: ItemGroup.material, type: Material.teamArena }, () => pending.tell('DzrCtrl.upItems'));
  },
} satisfies Feature;
