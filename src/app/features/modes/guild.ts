/*
 * Registers the guild with its boss and war, each under its own controller. Links made with
 * inGuild share the guild's refusal, while the boss and the war have refusals of their own. Hooks
 * ask for a window's data, fights name the handlers for their results, and afterSave rows start
 * the action that a saved formation was meant for. The wire function serves the hero and social
 * ports and reacts to changes of the role, such as joining a guild or gaining contribution.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { selectTab } from '#fight/mainFrame';
import { embattleSecType as Sign } from '#formation/EmbattleConst';
import { RoleCtrl, rowFor, ViewMgr } from '#framework';
import { fillPort } from '#framework/ports';
import { heroPort } from '#heroes/roster/heroPort';
import { CityCtrl } from '#hub/city/CityCtrl';
import { GdHyAwUi } from '#modes/guild/activeness/GdHyAwUi';
import { GdHyUi } from '#modes/guild/activeness/GdHyUi';
import { GldBsCtrl } from '#modes/guild/boss/GldBsCtrl';
import { GldBsRcrdUi, GldBsRwrdUi, GldBsScUi } from '#modes/guild/boss/views/bossPopups';
import { GldBsUi } from '#modes/guild/boss/views/GldBsUi';
import { GdDgnUi } from '#modes/guild/dungeon/GdDgnUi';
import { GdFeteUi } from '#modes/guild/fete/GdFeteUi';
import { GuildCtrl } from '#modes/guild/GuildCtrl';
import { afterDungeonBoss, afterGuildBoss, afterWarFight } from '#modes/guild/handBacks';
import { GdHpSelUi } from '#modes/guild/help/GdHpSelUi';
import { GdHpUi } from '#modes/guild/help/GdHpUi';
import { GdSkillUi } from '#modes/guild/skills/GdSkillUi';
import { GdSkReUi } from '#modes/guild/skills/GdSkReUi';
import { GdApproveUi } from '#modes/guild/views/GdApproveUi';
import { GdInfoUi } from '#modes/guild/views/GdInfoUi';
import { GdMgerSetUi } from '#modes/guild/views/GdMgerSetUi';
import { GuildMainUi } from '#modes/guild/views/GuildMainUi';
import { GuildUi } from '#modes/guild/views/GuildUi';
import { GdCgeNoticeUi, GdCgnNameUi, GdJoinSetUi, GdMailUi, GdRecruitUi } from '#modes/guild/views/officerForms';
import { GldWrCtrl } from '#modes/guild/war/GldWrCtrl';
import { GldWrAward } from '#modes/guild/war/views/GldWrAward';
import { GldWrCtInfo } from '#modes/guild/war/views/GldWrCtInfo';
import { GldWrFight } from '#modes/guild/war/views/GldWrFight';
import { GldWrRank } from '#modes/guild/war/views/GldWrRank';
import { GldWrUi } from '#modes/guild/war/views/GldWrUi';
import { IType } from '#modes/trials/hub/EpncConst';
import { EpncCtrl } from '#modes/trials/hub/EpncCtrl';
import { socialPort } from '#social/socialPort';
import type { Feature } from '../../Feature';

const views = {
  guildUi: GuildUi,
  guildMainUi: GuildMainUi,
  guildInfoUi: GdInfoUi,
  gdMgerSetUi: GdMgerSetUi,
  gdApproveUi: GdApproveUi,
  gdJoinSetUi: GdJoinSetUi,
  gdCgeNoticeUi: GdCgeNoticeUi,
  gdCgeNameUi: GdCgnNameUi,
  guildMailUi: GdMailUi,
  gdRecruitUi: GdRecruitUi,
  gdHyUi: GdHyUi,
  gdHyAwUi: GdHyAwUi,
  gdSkillUi: GdSkillUi,
  gdSkReUi: GdSkReUi,
  gdFeteUi: GdFeteUi,
  gdHpUi: GdHpUi,
  gdHpSelUi: GdHpSelUi,
  gdDgnUi: GdDgnUi,
  gldBsUi: GldBsUi,
  gldBsScUi: GldBsScUi,
  gldBsRwrdUi: GldBsRwrdUi,
  gldBsRcrdUi: GldBsRcrdUi,
  gldWrUi: GldWrUi,
  gldWrCtInfo: GldWrCtInfo,
  gldWrFight: GldWrFight,
  gldWrRank: GldWrRank,
  gldWrAward: GldWrAward,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * Controllers are looked up on each call, so the tables below hold no instance of their own.
 */
const guild = () => GuildCtrl.gInst();
const boss = () => GldBsCtrl.gInst();
const war = () => GldWrCtrl.gInst();

/**
 * Copies the guild boss's red state to its entry in the trials hub. It runs on the boss's
 * information event, so the entry is only as fresh as the last such event.
 */
const showBossRed = () => EpncCtrl.gInst().setModeRed(IType.jtboss, boss().getRed());

/** A link to a screen of the guild. A player without a guild comes to the list of guilds instead. */
const inGuild = (open: () => void) => ({ open, refusal: () => guild().refusal });

export default {
  controllers: { GuildCtrl, GldBsCtrl, GldWrCtrl },
  views,
  hooks: {
    // The list of guilds and the main guild window run the same hook, so the controller itself has
    // to deal with a player in either state.
    guildUi: () => guild().exeAfterGuildMain(),
    guildMainUi: () => guild().exeAfterGuildMain(),
    guildInfoUi: () => guild().membership.askOwnGuild(),
    gdHyUi: () => guild().activeness.ask(),
    gdSkillUi: () => guild().skills.ask(),
    gdFeteUi: () => guild().fete.ask(),
    gdHpUi: () => guild().help.ask(),
    gdDgnUi: () => guild().dungeon.ask(),
    gldBsUi: () => boss().exeGldBsUi(),
    // This window and the war's rank list make their own request, so the hook finds the open view
    // by name. If none is found, the optional call does nothing and no request is sent.
    gldBsRwrdUi: () => ViewMgr.gInst().getViewByName('gldBsRwrdUi')?.ask(),
    gldWrUi: () => war().exeGldWrUi(),
    gldWrCtInfo: () => war().exeCtInfo(),
    gldWrRank: () => ViewMgr.gInst().getViewByName('gldWrRank')?.ask(),
    // The award window asks through the war controller and not through the view, so it needs no
    // lookup by name.
    gldWrAward: () => war().askBoxes(),
  },
  places: {
    guild: inGuild(() => guild().openGuildMainFunc()),
    guildDungeon: inGuild(() => guild().openGuildDungeonUi()),
    guildDungeonFromOutside: inGuild(() => guild().openGuildDungeonUiWithOut()),
    guildRites: inGuild(() => guild().openGuildFeteUi()),
    guildRitesFromOutside: inGuild(() => guild().openGuildFeteUiWithOut()),
    guildActivity: inGuild(() => guild().openGuildActiveUi()),
    guildHelp: inGuild(() => guild().openGuildHelpUi()),
    guildHelpOthers: inGuild(() => guild().openGuildHelpUi(1)),
    guildSkills: inGuild(() => {
      // Guild skills are reached from the city, so the link switches the main frame to that tab
      // first and then opens the window.
      selectTab('city');
      guild().openGuildSkillUi();
    }),
    guildBoss: { open: () => boss().openGldBsUi(), refusal: () => boss().refusal },
    guildWar: { open: () => war().openFrom('city'), refusal: () => war().refusal },
    guildWarFromCity: { open: () => war().openFrom('city'), refusal: () => war().refusal },
    crossGuildWar: { open: () => war().jumpKfMain(), refusal: () => war().crossRefusal },
  },
  fights: {
    [Type.guild]: { handBack: afterDungeonBoss },
    [Type.gldWr]: { handBack: afterWarFight },
    ...rowFor([Type.guildBoss, Type.guildBossSnatch], { handBack: afterGuildBoss }),
  },
  afterSave: {
    // Saving a formation is the first half of a challenge. Each sign leads to the action that
    // follows: the dungeon sends its message, and the boss and the war call their handlers.
    [Sign.guildDungeon]: () => guild().dungeon.send18053Msg(),
    // The guild boss has two formation signs, each with a handler of its own, so the two must not
    // be swapped.
    [Sign.guildBossJg]: () => boss().jgHandler(),
    [Sign.guildBossQd]: () => boss().qdHandler(),
    [Sign.gldWr]: () => war().chanllegeHdr(),
  },
  wire() {
    // Lets the hero code read a guild skill level by career without importing the guild. The
    // controller is asked at each call, so the level is not a copy from wiring time.
    fillPort(heroPort, { guildSkillLevel: (career) => guild().gGdSklLev(career) });
    fillPort(socialPort, { send18004Msg: (id) => guild().send18004Msg(id) });
    // The war's icon is set again each time the city reports that it is shown.
    CityCtrl.gInst().model.on('shown', () => war().setGldwrIcon());
    boss().model.on('BSINFO_EVT', showBossRed);
    // One event covers each role attribute, and the chain runs at most one branch for it. Fields
    // not named here are ignored.
    RoleCtrl.gInst().model.on('update_role_attribute', (field, value, old) => {
      if (field === 'guild_id') guild().guildChanged();
      else if (field === 'contribution' && Number(value) > Number(old)) guild().skills.contributionRose();
      else if (field === 'lev') guild().uptRed();
      else if (field === 'guild_name') guild().renamed();
    });
  },
} satisfies Feature;
