import { TeamTypes } from '#formation/EmbattleConst';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import type { TeamPlaces } from '#formation/teams/teamRules';
import { RoleCtrl, ViewMgr } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { SIEGE_SHEET } from './paintings';
import { Phase } from './SiegeConst';
import { SiegePart } from './SiegePart';
import { heroesIn, teamCountAt } from './siegeRules';

/** The player's three teams, and the cities where they stand. */
export class SiegeTeams extends SiegePart {
  private teams: RecvRecord<31912>['embattle_list'] = [];
  /** The cities that `sGhTUi` offers once it has loaded. */
  private cityChoice: RecvRecord<31913> | undefined;
  /** The team that the player is moving, or moved last. */
  private movingTeam = 0;
  /** The teams that `sCTeamUi` offers once it has loaded. */
  private teamChoice: RecvRecord<31925>['city_emb_lists'] = [];

  override regNetLit(): void {
    this.onReply(31911, ({ msg }) => this.showTips(msg));
    this.onReply(31912, this.takeTeams);
    this.onReply(31913, (choice) => {
      if (choice.type !== this.movingTeam) return;
      this.cityChoice = choice;
      if (this.isAwaited) this.showView('sGhTUi', [SIEGE_SHEET]);
    });
    this.onAccepted(31914, (reply) => {
      this.shLang(10609);
      this.teams = this.teams.map((team) => (team.type === reply.type ? { ...team, city_id: reply.city_id } : team));
      this.ctrl.sendEvent('teams', this.teams);
      this.ctrl.reports.refreshHeader();
    });
    this.onReply(31923, (guards) => {
      if (this.isAwaited) this.showView('sFightUi')?.show(heroesIn(guards));
    });
    this.onReply(31925, ({ city_emb_lists }) => {
      this.teamChoice = city_emb_lists;
      if (this.isAwaited) this.showView('sCTeamUi', [SIEGE_SHEET]);
    });
  }

  override clearCtrlState(): void {
    this.teams = [];
    this.teamChoice = [];
    this.cityChoice = undefined;
    this.movingTeam = 0;
  }

  /** Opens the overview of the teams. If that is open already, it opens the formation of a team. */
  opEmb(team = 0): void {
    const count = teamCountAt(RoleCtrl.gInst().level);
    if (!ViewMgr.gInst().viewIsVisible('sEmbUi')) this.sd31912();
    else ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.siege, count === TeamTypes.siege.length, team, count);
  }

  /** Asks for the player's teams. */
  sd31912(): void {
    this.snMsg(31912);
  }

  saveEmb(list: readonly TeamPlaces[]): void {
    const cityOf = (type: number) => this.teams.find((team) => team.type === type)?.city_id ?? 0;
    this.snMsg(31911, { list: list.map((team) => ({ ...team, city_id: cityOf(team.type) })) });
  }

  /** Asks for the cities that a team can move to. */
  askCities(type: number, city_id: number): void {
    this.movingTeam = type;
    this.snMsg(31913, { city_id, type });
  }

  /** Gives `sGhTUi` the cities that the player can choose. Runs after that view is created. */
  exeSGhTUi(): void {
    if (this.cityChoice) this.ctrl.sendEvent('cityChoice', this.cityChoice);
  }

  /** Asks which of the player's teams can move to the city whose window is open. */
  askTeams(): void {
    if (this.ctrl.infoDt?.status === Phase.deploy) this.snMsg(31925, { city_id: this.ctrl.reports.opCityId });
  }

  /** Gives `sCTeamUi` the teams that the player can choose. Runs after that view is created. */
  exeSCTeamUi(): void {
    this.ctrl.sendEvent('teamChoice', this.teamChoice);
  }

  move(type: number, city_id: number): void {
    this.snMsg(31914, { city_id, type });
  }

  /** Asks for the guards of the city whose window is open. */
  askGuards(): void {
    this.snMsg(31923, { city_id: this.ctrl.reports.opCityId });
  }

  /** Passes the player's teams on to the formation screen if that is open, or else to the overview. */
  private takeTeams({ embattle_list }: RecvRecord<31912>): void {
    const formation = ComEmbattleCtrl.gInst();
    this.teams = embattle_list;
    if (TeamTypes.siege.some((type) => type === formation.curTeam)) {
      this.closeView('sEmbUi');
      formation.embattleBackList(embattle_list);
    } else {
      if (this.isAwaited) this.showView('sEmbUi');
      this.ctrl.sendEvent('teams', embattle_list);
    }
  }
}
