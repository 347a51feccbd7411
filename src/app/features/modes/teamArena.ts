/*
 * Registers the team arena around DzrCtrl. Attack and defence teams are loaded and saved by the
 * same code, told apart only by the side. Fights of type dzrVd are handled as a series, built from
 * the controller's stage checks and the window dzrFrUi. wire() stores the arena's status from the
 * world state, tells the fight area whether a match is coming, and shows the standing when the
 * campaign appears.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { fightPort } from '#fight/fightPort';
import { series } from '#fight/handBack';
import { TeamTypes } from '#formation/EmbattleConst';
import type { TeamFamily } from '#formation/teams/families';
import { RoleCtrl, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { MainCtrl } from '#hub/main/MainCtrl';
import { TeamSide } from '#modes/arenas/LadderConst';
import { DzrCtrl } from '#modes/arenas/teams/DzrCtrl';
import { DzrCbUi } from '#modes/arenas/teams/views/DzrCbUi';
import { DzrFrUi } from '#modes/arenas/teams/views/DzrFrUi';
import { DzrFsUi } from '#modes/arenas/teams/views/DzrFsUi';
import { DzrRank } from '#modes/arenas/teams/views/DzrRank';
import { DzrRUi } from '#modes/arenas/teams/views/DzrRUi';
import { DzrSysUi } from '#modes/arenas/teams/views/DzrSysUi';
import { DzrTzUi } from '#modes/arenas/teams/views/DzrTzUi';
import { DzrVdUi } from '#modes/arenas/views/loggedFights';
import type { Feature } from '../../Feature';

const views = {
  dzrUi: DzrSysUi,
  dzrTzUi: DzrTzUi,
  dzrFsUi: DzrFsUi,
  dzrFrUi: DzrFrUi,
  dzrRUi: DzrRUi,
  dzrCbUi: DzrCbUi,
  dzrVdUi: DzrVdUi,
  dzrRank: DzrRank,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const arena = () => DzrCtrl.gInst();

/**
 * The side is fixed when the row is built. The attack row therefore always passes TeamSide.attack
 * and cannot touch the defence teams. Both sides set needsEveryTeam, which the league and the
 * siege leave out.
 */
const teamsOf = (side: number): TeamFamily => ({
  needsEveryTeam: true,
  load: () => arena().sd31814(side),
  save: (list) => arena().saveEmb(side, list),
});

export default {
  controllers: { DzrCtrl },
  views,
  hooks: {
    dzrUi: () => arena().exeDzrUi(),
    dzrFsUi: () => arena().exeFsUi(),
    dzrCbUi: () => arena().exeCbUi(),
    dzrRUi: () => arena().exeResultUi(),
    // The rank window sends its request directly, while the other hooks call a method made for
    // their window.
    dzrRank: () => arena().sd31813(),
  },
  places: { teamArena: { open: () => arena().opDzrUi(), refusal: () => arena().refusal } },
  fights: {
    [Type.dzrVd]: series(
      () => arena().isStageEmpty(),
      () => arena().remainStage(),
      'dzrFrUi',
    ),
  },
  teams: {
    ...rowFor(TeamTypes.arenaAttack, teamsOf(TeamSide.attack)),
    ...rowFor(TeamTypes.arenaDefence, teamsOf(TeamSide.defence)),
  },
  wire() {
    fillPort(fightPort, { isMatchComing: () => arena().isMatchComing });
    RoleCtrl.gInst().model.on('worldState', ({ kf_multiarena_status }) => {
      // Each world state overwrites the status, so the controller holds the latest one.
      arena().status = kf_multiarena_status;
    });
    // The endless trial listens to this event too, so both may act when the campaign shows.
    MainCtrl.gInst().model.on('campaignShowing', () => arena().showStanding());
  },
} satisfies Feature;
