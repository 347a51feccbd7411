/*
 * Covers the guild's own views, its dungeon, its boss and the guild war. Places open the views,
 * `afterSave` carries a saved formation on to the matching challenge, and each fight's hand-back
 * picks the tab and result view. The current tab is checked again at each step, so a player who
 * has gone elsewhere is not dragged back by the dungeon or war.
 */
import type { Feature } from '#app/Feature';
import { EFinghtExchangType, ERoundFightType as Type } from '#fight/FightConst';
import type { HandBack } from '#fight/handBack';
import { isOnTab, selectTab } from '#fight/mainFrame';
import { embattleSecType as Sign } from '#formation/EmbattleConst';
import { pending, rowFor } from '#framework';
import { fillPort } from '#framework/ports';
import { heroPort } from '#heroes/roster/heroPort';
import { CityCtrl } from '#hub/city/CityCtrl';

/**
 * The second check runs after selectTab, so a player coming from the fight tab can pass both and
 * see the dungeon view. On an unrelated tab both fail and only the result is shown.
 */
const guildDungeon: HandBack = ({ ctrl }) => {
  if (isOnTab('fight')) selectTab('guild');
  if (isOnTab('guild')) pending.tell('GuildCtrl.openGuildDungeonUiWithOut');
  ctrl.results.showDungeonFightSuccess(pending.value('GuildCtrl.setFightSuccessInfoHurt', 0));
};

/**
 * Serves both boss fight types. The values are taken before the boss view is opened, and the named
 * call reads and clears them, so it should run once per fight. A lost snatch ends in the failure
 * view and drops the values; the other type goes to the success view whatever `won` says. The
 * values go out last, as an event, once that view has been shown.
 */
const guildBoss: HandBack = ({ ctrl, won }) => {
  const isSnatch = ctrl.getFightType() === Type.guildBossSnatch;
  const values = pending.value<{ value1: number; value2?: number } | undefined>(
    isSnatch ? 'GldBsCtrl.get31206Data (read and clear)' : 'GldBsCtrl.get31204Data (read and clear)',
    undefined,
  );
  selectTab('lilian');
  pending.tell('GldBsCtrl.openGldBsUi');
  if (isSnatch && !won) return ctrl.results.showFightFailUi();
  ctrl.results.showExchangSuccessUi();
  if (values) ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', EFinghtExchangType[isSnatch ? 'guildQd' : 'guildJg'], values);
};

/**
 * Used both by the hand-back and when the result closes. The tab check makes it do nothing once
 * the player has left the fight.
 */
function showWarCity(): void {
  if (isOnTab('fight')) pending.tell('GldWrCtrl.showCtInfo');
}

/**
 * When showGldWrScsUi returns a falsy value, the city is shown at once. Otherwise that waits for
 * `resultClosed`, which calls the same function.
 */
const guildWar: HandBack = ({ ctrl }) => {
  const hurt = pending.value('GldWrCtrl.hurt', 0);
  if (!ctrl.results.showGldWrScsUi(hurt, pending.value('GldWrCtrl._cityDt', undefined))) showWarCity();
};

export default {
  places: {
    // The bottom bar switches to `guild` once it is here: GuildCtrl.openGuildMainFunc.
    guildDungeon: () => pending.open('GuildCtrl.openGuildDungeonUi'),
    guildDungeonFromOutside: () => pending.open('GuildCtrl.openGuildDungeonUiWithOut'),
    guildActivity: () => pending.open('GuildCtrl.openGuildActiveUi'),
    guildHelp: () => pending.open('GuildCtrl.openGuildHelpUi'),
    guildHelpOthers: () => pending.open('GuildCtrl.openGuildHelpUi(1)'),
    guildRites: () => pending.open('GuildCtrl.openGuildFeteUi'),
    guildRitesFromOutside: () => pending.open('GuildCtrl.openGuildFeteUiWithOut'),
    guildSkills: () => pending.open('GuildCtrl.openGuildSkillUi from the city'),
    guildBoss: () => pending.open('GldBsCtrl.openGldBsUi'),
    guildWar: () => pending.open('GldWrCtrl.showMainUi'),
    guildWarFromCity: () => pending.open('GldWrCtrl.setIsCity(true), showMainUi'),
    crossGuildWar: () => pending.open('GldWrCtrl.jumpKfMain'),
  },
  fights: {
    [Type.guild]: {
      handBack: guildDungeon,
      takesTab: 'onArrival',
      // Reopens the dungeon only after a successful challenge and only while the player is still
      // on the fight tab.
      resultClosed() {
        if (isOnTab('fight') && pending.value('GuildCtrl.isChanllageSuccess', false))
          pending.tell('GuildCtrl.openGuildDungeonUiWithOut');
      },
    },
    [Type.guildWar]: { takesTab: 'onArrival' },
    [Type.gldWr]: { handBack: guildWar, takesTab: 'onArrival', resultClosed: showWarCity },
    ...rowFor([Type.guildBoss, Type.guildBossSnatch], { handBack: guildBoss }),
  },
  afterSave: {
    [Sign.guildDungeon]: () => pending.open('GuildCtrl.send18053Msg'),
    [Sign.guildBossJg]: () => pending.open('GldBsCtrl.jgHandler'),
    [Sign.guildBossQd]: () => pending.open('GldBsCtrl.qdHandler'),
    [Sign.gldWr]: () => pending.open('GldWrCtrl.chanllegeHdr'),
  },
  wire() {
    // A level of 0 stands in when none is known, so callers can calculate with the number without
    // a null check.
    fillPort(heroPort, { guildSkillLevel: () => pending.value('GuildCtrl.gGdSklLev', 0) });
    CityCtrl.gInst().model.on('shown', () => pending.tell('GldWrCtrl.setGldwrIcon'));
  },
} satisfies Feature;
