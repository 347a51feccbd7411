/** Where the player lands after the guild's fights. */
import { EFinghtExchangType, ERoundFightType } from '#fight/FightConst';
import { type FightMode, returnTo } from '#fight/handBack';
import { backToIdleView, isOnTab } from '#fight/mainFrame';
import { GldBsCtrl } from './boss/GldBsCtrl';
import { GuildCtrl, hasGuild } from './GuildCtrl';
import { GldWrCtrl } from './war/GldWrCtrl';

export const dungeonFight: FightMode = {
  takesTab: 'onArrival',
  handBack({ ctrl }) {
    backToIdleView();
    ctrl.results.showDungeonFightSuccess(GuildCtrl.gInst().dungeon.hurt);
  },
  resultClosed() {
    if (isOnTab('fight') && GuildCtrl.gInst().dungeon.isChanllageSuccess) GuildCtrl.gInst().openGuildDungeonUi();
  },
};

/** `hubFiles` are those of the training hub, which opens beneath the boss. */
export const bossFight = (hubFiles: readonly string[]): FightMode => ({
  handBack({ ctrl, won }) {
    const isSnatch = ctrl.getFightType() === ERoundFightType.guildBossSnatch;
    const values = GldBsCtrl.gInst().outcome;
    if (hasGuild()) returnTo('lilian', () => GldBsCtrl.gInst().openGldBsUi(hubFiles));
    if (isSnatch && !won) return ctrl.results.showFightFailUi();
    ctrl.results.showExchangSuccessUi();
    if (values) ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType[isSnatch ? 'guildQd' : 'guildJg'], values);
  },
});

function showWarCity(): void {
  backToIdleView();
  if (isOnTab('fight')) GldWrCtrl.gInst().showCtInfo();
}

export const warFight: FightMode = {
  takesTab: 'onArrival',
  handBack({ ctrl }) {
    const { _hurt, _cityDt } = GldWrCtrl.gInst();
    if (!ctrl.results.showGldWrScsUi(_hurt, _cityDt)) showWarCity();
  },
  resultClosed: showWarCity,
};
