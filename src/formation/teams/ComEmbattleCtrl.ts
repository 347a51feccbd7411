import { CtrlBase } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { saySaved } from '../afterSave';
import { freePosition } from '../choice';
import { type EmbattleItem, type FormationHero, itemOf, placeOf } from '../records';
import { FORMATION_FILES } from '../sheets';
import { type TeamFamily, teamFamilies } from './families';
import { type ComTeam, refusalFor, type TeamPlaces, teamOfHero } from './teamRules';

interface ComEmbattleEvents {
  /** The player has left the multi-team screen. */
  closed: [];
  /** Nothing was saved, because the team at this index is empty. */
  EVT1: [index: number];
  /** The screen should show this team. */
  EVT2: [team: ComTeam, index: number];
  /** The heroes of the selected realm tab are ready. */
  EVT3: [heroes: FormationHero[]];
  /** A hero has joined the current team. */
  EVT4: [hero: FormationHero];
  /** A hero has left its team. */
  EVT5: [hero: FormationHero];
}

/** Edits all teams of a mode in which the player has several, and saves them in one request. */
export class ComEmbattleCtrl extends CtrlBase<ComEmbattleEvents> {
  /** The type of the team on the screen; 0 while the screen is closed. */
  curTeam = 0;
  /** Whether every team may be edited. If not, `sNum` says how many. */
  sAllTeam = true;
  /** How many teams may be edited if `sAllTeam` is false. With 1, no team tabs are shown. */
  sNum = 0;
  private teamLs: readonly number[] = [];
  /** The teams being edited, in the order of `teamLs`. The list is empty until the saved teams have arrived. */
  private teams: ComTeam[] = [];

  get isLoaded(): boolean {
    return this.teams.length > 0;
  }

  get teamNum(): number {
    return this.teamLs.length;
  }

  override regNetLit(): void {
    this.onReply(14310, ({ list }) => this.embattleBackList(list));
    this.onAccepted(14311, this.teamsSaved);
  }

  override clearCtrlState(): void {
    this.curTeam = 0;
    this.teams = [];
    this.sAllTeam = true;
    this.sNum = 0;
    this.teamLs = [];
  }

  openComEmbattleUi(teamTypes: readonly number[], showAll = true, curTeam = 0, num = 0): void {
    this.closeView('comEmbattleUi');
    this.teams = [];
    this.teamLs = teamTypes;
    this.sAllTeam = showAll;
    this.sNum = num;
    this.curTeam = curTeam || (teamTypes[0] ?? 0);
    this.showView('comEmbattleUi', FORMATION_FILES);
  }

  /** Requests the saved teams. Call this when `comEmbattleUi` has been created. */
  exeAfterComEmbattleUi(): void {
    // Show the first team if none is selected. This happens when the end of a fight reopens the screen, because
    // `leftScreen` has cleared the selection.
    this.curTeam ||= this.teamLs[0] ?? 0;
    this.family?.load();
  }

  closeComEmbattleUi(): void {
    this.family?.leave?.();
    this.closeView('comEmbattleUi');
    this.sendEvent('closed');
  }

  /** Forgets the teams. Call this when the screen has closed, however the player left it. */
  leftScreen(): void {
    this.curTeam = 0;
    this.teams = [];
  }

  /** Takes over the saved teams, unless they belong to another mode than the open one. */
  embattleBackList(list: readonly TeamPlaces[]): void {
    const saved = list.filter(({ type }) => this.teamLs.includes(type));
    if (!this.curTeam || (saved.length === 0 && list.length > 0)) return;
    // Keep the teams if the player may have rearranged them since the request.
    if (this.isLoaded && !this.isUntouched) return;
    if (this.teams.length === 0) this.teams = this.teamLs.map((type) => ({ type, hero_list: [] }));
    for (const { type, pos_list } of saved) {
      const members = pos_list.map((place) => itemOf(place, HeroCtrl.gInst().getHeroDataByHeroId(place.id)));
      this.saveTempHeroByTeamType(type, members);
    }
    this.showTeam();
  }

  /** The team type at an index of the screen's tabs. */
  gTeamType(index: number): number | undefined {
    return this.teamLs[index];
  }

  /** Replaces a team's heroes and their positions with those on the screen. */
  saveTempHeroByTeamType(teamType: number, members: readonly EmbattleItem[]): void {
    const team = this.team(teamType);
    if (team) team.hero_list = [...members];
  }

  changeTeam(teamType: number): void {
    if (teamType === this.curTeam) return;
    this.curTeam = teamType;
    this.showTeam();
  }

  /** Lists the heroes of one realm, once the teams have arrived; 0 stands for all realms. */
  getHeroDataByRealmAndTeam(realm: number): void {
    const heroes = HeroCtrl.gInst();
    if (this.teams.length > 0) this.sendEvent('EVT3', sortHeroList(heroes.getHeroDataByRealm(realm)));
  }

  /** Whether the hero is in any of the teams. */
  isEmbattleChoice(hero: FormationHero): boolean {
    return teamOfHero(this.teams, hero.id) !== undefined;
  }

  /**
   * Called for a tap on a hero's card: takes the hero out of its team, or adds it to the current team if it has none.
   */
  clickEmbattleHeroItem(hero: FormationHero): void {
    if (isSecondTap(hero)) return;
    if (this.isEmbattleChoice(hero)) this.delEmbattleById(hero);
    else this.addEmbattleById(hero);
  }

  delEmbattleById(hero: FormationHero): void {
    const team = teamOfHero(this.teams, hero.id);
    if (!team) return;
    team.hero_list = team.hero_list.filter(({ heroId }) => heroId !== hero.id);
    this.sendEvent('EVT5', hero);
  }

  /** Empties every team. */
  cAllElb(): void {
    for (const team of this.teams) {
      const members = team.hero_list.splice(0).reverse();
      for (const { hero_data } of members) if (hero_data) this.sendEvent('EVT5', hero_data);
    }
  }

  /** Saves every team. `members` are the heroes on the screen, which replace those of the team `shownType`. */
  saveEmb(shownType: number, members: readonly EmbattleItem[]): void {
    // Until the saved teams have arrived, saving would overwrite them with empty ones.
    if (this.teams.length === 0) return;
    this.saveTempHeroByTeamType(shownType, members);
    const list = this.teams.map(({ type, hero_list }) => ({ type, pos_list: hero_list.map(placeOf) }));
    const empty = this.family?.needsEveryTeam ? list.findIndex(({ pos_list }) => pos_list.length === 0) : -1;
    if (empty < 0) {
      this.family?.save(list);
      return;
    }
    this.showTips(`请编辑您的第${empty + 1}支队伍`);
    this.sendEvent('EVT1', empty);
  }

  private get family(): TeamFamily | undefined {
    return teamFamilies.get(this.teamLs[0] ?? 0);
  }

  private team(teamType: number): ComTeam | undefined {
    return this.teams.find(({ type }) => type === teamType);
  }

  private showTeam(): void {
    const team = this.team(this.curTeam);
    if (team) this.sendEvent('EVT2', team, this.teamLs.indexOf(team.type));
  }

  private addEmbattleById(hero: FormationHero): void {
    const team = this.team(this.curTeam);
    if (!team) return;
    const refusal = refusalFor(this.teams, team, hero);
    const pos = freePosition(team.hero_list);
    if (refusal) this.showTips(refusal);
    else if (pos) {
      team.hero_list.push(itemOf({ pos, id: hero.id }, hero));
      this.sendEvent('EVT4', hero);
    }
  }

  private teamsSaved(): void {
    saySaved();
    this.snMsg(14310);
  }
}
