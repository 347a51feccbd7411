import { CtrlBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { saySaved } from '../afterSave';
import { freePosition } from '../choice';
import { type EmbattleItem, type FormationHero, itemOf, placeOf } from '../records';
import { FORMATION_FILES } from '../sheets';
import { type TeamFamily, teamFamilies } from './families';
import { type ComTeam, refusalFor, type TeamPlaces, teamOfHero } from './teamRules';

interface ComEmbattleEvents {
  /** The player has left the screen. */
  closed: [];
  /** A save found the team at this index empty. */
  EVT1: [index: number];
  /** The current team is to be shown. */
  EVT2: [team: ComTeam, index: number];
  /** The heroes of a realm tab are ready. */
  EVT3: [heroes: FormationHero[]];
  /** A hero has joined the current team. */
  EVT4: [hero: FormationHero];
  /** A hero has left its team. */
  EVT5: [hero: FormationHero];
}

/** Edits all the teams of a mode that fields several, and saves them in one request. */
export class ComEmbattleCtrl extends CtrlBase<ComEmbattleEvents> {
  /** The type of the team on the screen; 0 while it is closed. */
  curTeam = 0;
  /** Whether every team may be edited, and else how many. */
  sAllTeam = true;
  sNum = 0;
  private teamLs: readonly number[] = [];
  /** The editable teams, in the order of `teamLs`; none until they have been loaded. */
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

  /** After `comEmbattleUi` is created. */
  exeAfterComEmbattleUi(): void {
    this.family?.load();
  }

  closeComEmbattleUi(): void {
    this.family?.leave?.();
    this.closeView('comEmbattleUi');
    this.sendEvent('closed');
  }

  /** The screen is gone, by whatever way it was left. */
  leftScreen(): void {
    this.curTeam = 0;
    this.teams = [];
  }

  /** Takes the saved teams. Those of another mode than the open one are ignored. */
  embattleBackList(list: readonly TeamPlaces[]): void {
    const saved = list.filter(({ type }) => this.teamLs.includes(type));
    if (!this.curTeam || (saved.length === 0 && list.length > 0)) return;
    // The teams may have been rearranged since they were saved.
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

  /** Takes over a team's positions from the screen. */
  saveTempHeroByTeamType(teamType: number, members: readonly EmbattleItem[]): void {
    const team = this.team(teamType);
    if (team) team.hero_list = [...members];
  }

  changeTeam(teamType: number): void {
    if (teamType === this.curTeam) return;
    this.curTeam = teamType;
    this.showTeam();
  }

  /** Offers the heroes of a realm, or of all for 0, once the teams are there. */
  getHeroDataByRealmAndTeam(realm: number): void {
    const heroes = HeroCtrl.gInst();
    if (this.teams.length > 0) this.sendEvent('EVT3', sortHeroList(heroes.getHeroDataByRealm(realm)));
  }

  /** Whether the hero stands in any of the teams. */
  isEmbattleChoice(hero: FormationHero): boolean {
    return teamOfHero(this.teams, hero.id) !== undefined;
  }

  /** A tap on a hero's card frees it from whichever team has it, or else puts it into the current one. */
  clickEmbattleHeroItem(hero: FormationHero): void {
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

  /** Saves every team, the shown one as it stands on the screen. */
  saveEmb(shownType: number, members: readonly EmbattleItem[]): void {
    // Before the load there is nothing to save, and empty teams would wipe the saved ones.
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
