/** What happens after the guild's fights. */
import { EFinghtExchangType, ERoundFightType } from '#fight/FightConst';
import type { HandBack } from '#fight/handBack';
import { GldBsCtrl } from './boss/GldBsCtrl';
import { GuildCtrl } from './GuildCtrl';
import { GldWrCtrl } from './war/GldWrCtrl';

/**
 * Does not look at whether the fight was won: the damage dealt is the result.
 */
export const afterDungeonBoss: HandBack = ({ ctrl }) =>
  ctrl.results.showDungeonFightSuccess(GuildCtrl.gInst().dungeon.hurt);

/** Opens the result of a fight against the guild boss, or of a plunder. */
export const afterGuildBoss: HandBack = ({ ctrl, won }) => {
  const isSnatch = ctrl.getFightType() === ERoundFightType.guildBossSnatch;
  const values = GldBsCtrl.gInst().outcome;
  // Only a lost plunder counts as a failure. A fight against the guild boss goes on to the success
  // window even without a win.
  if (isSnatch && !won) {
    ctrl.results.showFightFailUi();
    return;
  }
  // Opened before the event is sent, so that the window can receive the values.
  ctrl.results.showExchangSuccessUi();
  if (values) ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType[isSnatch ? 'guildQd' : 'guildJg'], values);
};

export const afterWarFight: HandBack = ({ ctrl, isWatched }) => {
  const war = GldWrCtrl.gInst();
  // A watched fight calls turnBack before the result is opened.
  if (isWatched) war.turnBack();
  ctrl.results.showGldWrScsUi(war._hurt, war.attackedCity);
};
