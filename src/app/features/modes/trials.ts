/*
 * Registers the trials: daily dungeons, the tower and kingdom road, the secret realms and the
 * endless trial. DailyDungeonCtrl runs all but the last, through its floors and realms parts, and
 * ETCtrl runs the endless trial. Formations supply the assists, a saved formation starts the
 * fight, and the fights table takes over when it ends. Modes that exist once per realm get four
 * equal rows through realms(). wire() lets the fight, rank and fairyland areas ask these
 * controllers, and passes on changes of level, VIP level and privileges.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { fightPort } from '#fight/fightPort';
import type { FightMode } from '#fight/handBack';
import { campRealm, embattleHelpType, embattleType, embattleSecType as Sign } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { RoleCtrl, rowFor } from '#framework';
import { fairylandPort, fillPort } from '#framework/ports';
import { MainCtrl } from '#hub/main/MainCtrl';
import { RelicsAdvCtrl } from '#modes/adventure/hub/RelicsAdvCtrl';
import { ETHelpSys } from '#modes/trials/assists/views/ETHelpSys';
import { dailyDungeonType, dailyDungeonPage as Page } from '#modes/trials/dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '#modes/trials/dungeons/DailyDungeonCtrl';
import { DDgnSysUi } from '#modes/trials/dungeons/views/DDgnSysUi';
import { ETCtrl } from '#modes/trials/endless/ETCtrl';
import { ETBfUi } from '#modes/trials/endless/views/ETBfUi';
import { ETFightUi } from '#modes/trials/endless/views/ETFightUi';
import { ETMainUi } from '#modes/trials/endless/views/ETMainUi';
import { RunningManChallengeUi } from '#modes/trials/floors/views/RunningManChallengeUi';
import { RunningManChallengeVideoUi } from '#modes/trials/floors/views/RunningManChallengeVideoUi';
import { RunningManPassAwardUi } from '#modes/trials/floors/views/RunningManPassAwardUi';
import { RunningManUi } from '#modes/trials/floors/views/RunningManUi';
import { SCampCopyUi } from '#modes/trials/floors/views/SCampCopyUi';
import { SCampCyTip } from '#modes/trials/floors/views/SCampCyTip';
import { afterDungeon } from '#modes/trials/handBacks';
import { EpncCtrl } from '#modes/trials/hub/EpncCtrl';
import { EpncUi } from '#modes/trials/hub/EpncUi';
import { FaMainUi } from '#modes/trials/realms/views/FaMainUi';
import { FaRankUi } from '#modes/trials/realms/views/FaRankUi';
import { FaSelectUi } from '#modes/trials/realms/views/FaSelectUi';
import { rankPort } from '#ranks/rankPort';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import type { Feature } from '../../Feature';

const views = {
  experienceUi: EpncUi,
  dailyDungeonSysUi: DDgnSysUi,
  runningManUi: RunningManUi,
  runningManChallengeUi: RunningManChallengeUi,
  runningManChallengeVideoUi: RunningManChallengeVideoUi,
  runningManPassAwardUi: RunningManPassAwardUi,
  sCampCopyUi: SCampCopyUi,
  sCampCyTipUi: SCampCyTip,
  faMainUi: FaMainUi,
  faSelectUi: FaSelectUi,
  faRankUi: FaRankUi,
  eTMainUi: ETMainUi,
  eTBfUi: ETBfUi,
  eTFightUi: ETFightUi,
  eTHelpSys: ETHelpSys,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const dungeons = () => DailyDungeonCtrl.gInst();
const endless = () => ETCtrl.gInst();

/** A link to a screen that unlocks at the same level as a type of dungeon. */
const trial = (type: number, open: () => void) => ({ open, refusal: () => dungeons().refusalOf(type) });

/**
 * Takes the plain realm number, 1 for Wei, 2 for Shu, 3 for Wu and 4 for Qun, not one of the enum
 * values that realms() yields.
 */
const secretRealm = (realm: number) => ({
  open: () => dungeons().realms.openFightBack(realm),
  refusal: () => dungeons().realms.refusalOf(realm),
});

const afterSecretRealm: FightMode = {
  handBack({ ctrl, won, isWatched }) {
    // Only a watched fight turns back to the realm, and it does so before the outcome is shown, so
    // that the outcome opens last. The one object serves all four realms, so it must not keep
    // anything about a single fight.
    if (isWatched) dungeons().realms.turnBack();
    ctrl.results.showOutcome(won);
  },
};

/**
 * The numbers of the four realms in an enum such as `Type`. Pass the number of Wei; those of the other three follow it.
 */
const realms = (wei: number) => [wei, wei + 1, wei + 2, wei + 3];

export default {
  controllers: { DailyDungeonCtrl, ETCtrl, EpncCtrl },
  views,
  hooks: {
    experienceUi: () => EpncCtrl.gInst().exeEpncUi(),
    dailyDungeonSysUi: () => dungeons().exeAfterDailyDungeon(),
    runningManUi: () => dungeons().floors.exeRunMan(),
    runningManChallengeUi: () => dungeons().floors.exeChallenge(),
    sCampCopyUi: () => dungeons().floors.exeSCpCy(),
    faMainUi: () => dungeons().realms.exeFaMainUi(),
    faSelectUi: () => dungeons().realms.exeFaSelUi(),
    faRankUi: () => dungeons().realms.exeFaRankUi(),
    eTMainUi: () => endless().exeElessTUi(),
    // The assists belong to the endless controller, though the camps of the kingdom road borrow
    // from them too, as the formations below show.
    eTHelpSys: () => endless().assists.exeHelpSys(),
  },
  places: {
    // Has no refusal, so the hub opens without a level check here. The tower, its variant with a
    // return and the kingdom road below all ask about the runningMan type, so they unlock
    // together.
    trainingHub: () => EpncCtrl.gInst().showMain(),
    coinDungeon: trial(dailyDungeonType.coin, () => dungeons().openDDgn(Page.coin)),
    expDungeon: trial(dailyDungeonType.exp, () => dungeons().openDDgn(Page.exp)),
    heroDungeon: trial(dailyDungeonType.hero, () => dungeons().openDDgn(Page.hero)),
    weaponDungeon: trial(dailyDungeonType.shenqi, () => dungeons().openDDgn(Page.shenqi)),
    silkDungeon: trial(dailyDungeonType.fuwen, () => dungeons().openDDgn(Page.fuwen)),
    tower: trial(dailyDungeonType.runningMan, () => dungeons().floors.openRunManUi()),
    towerWithReturn: trial(dailyDungeonType.runningMan, () => dungeons().floors.openRunManUi(0, true)),
    kingdomRoad: trial(dailyDungeonType.runningMan, () => dungeons().floors.opSCpCyUi()),
    secretRealm: trial(dailyDungeonType.fairyland, () => dungeons().realms.openFaMainUi()),
    weiSecretRealm: secretRealm(1),
    shuSecretRealm: secretRealm(2),
    wuSecretRealm: secretRealm(3),
    qunSecretRealm: secretRealm(4),
    endlessTrial: { open: () => endless().opLessUi(), refusal: () => endless().refusal },
  },
  fights: {
    ...rowFor([Type.dungeon, ...realms(Type.singCamp_wei)], { handBack: afterDungeon }),
    ...rowFor(realms(Type.fairyland_wei), afterSecretRealm),
    [Type.endlessTrial]: {
      overlay: 'eTFightUi',
      // exeStageShow does the work and also answers whether the fight goes on. For a skipped fight
      // the first test is already false, so it is never called and the answer is false.
      goesOn: ({ skipped }) => !skipped && endless().run.exeStageShow(),
      // The result of the fight is not passed on; only whether it was watched.
      handBack: ({ isWatched }) => endless().run.finishEtFight(isWatched),
      // A batch that is undefined means nothing is pending, so the run must clear it to undefined
      // once it is done.
      isAwaited: () => endless().run.batch !== undefined,
      arrived: () => endless().run.opETFightUi(),
    },
  },
  formations: {
    ...rowFor(realms(embattleType.singCamp_wei), {
      // The realm is worked out from the formation type being edited at the time of the call,
      // because one function serves all four camps. The endless trial below receives its realm as
      // an argument instead.
      assists: () =>
        endless().assists.gAslsByType(embattleHelpType.singCamp, 'sel', campRealm(EmbattleCtrl.gInst().embType)),
      // Only the last assist in the list is kept as the helper: of two, the second. An empty list
      // gives undefined, so the setter must accept that.
      afterSend: (assists) => EmbattleCtrl.gInst().setScHelper(assists.at(-1)),
    }),
    ...rowFor(realms(embattleType.fairyland_wei), { realmNeed: () => dungeons().realms.realmNeed() }),
    [embattleType.trial]: {
      assists: (realm) => endless().assists.gAslsByType(embattleHelpType.emdless, 'sel', realm),
      // The buff window opens only after the formation has been sent, and also gets just the last
      // assist, or undefined if none was chosen.
      afterSend: (assists) => endless().run.opEBuffUi(assists.at(-1)),
    },
  },
  afterSave: {
    // The rows below count on from Wei: were its value 11, they would fill 11, 12, 13 and 14. The
    // four realms must therefore stay consecutive and in the same order in Sign, just as in the
    // enums used for the fights and formations above.
    [Sign.runningMan]: () => dungeons().floors.inRManFight(),
    ...rowFor(realms(Sign.fairyland_wei), () => dungeons().realms.intoFaFight()),
    ...rowFor(realms(Sign.singCamp_wei), (assist) => dungeons().floors.intoScFight(assist)),
  },
  wire() {
    // This port is shared with the league and the team arena, which fill in other keys.
    fillPort(fightPort, { isEndlessOver: () => endless().run.isStageEmpty() });
    fillPort(fairylandPort, { isActive: () => dungeons().realms.isActive });
    fillPort(rankPort, {
      // Reads a current value, while the two entries below pass an arrived board on to the
      // controller that shows it.
      roadType: () => dungeons().floors.RmType,
      endlessTop: (board) => endless().setRankData(board),
      fairylandTop: (board) => dungeons().realms.sFaAwardData(board),
    });
    // The same call as in arrived above, so the endless fight window can come back when the player
    // returns to the campaign.
    MainCtrl.gInst().model.on('campaignShowing', () => endless().run.opETFightUi());
    dungeons().model.on('EVT1', ({ type }) => {
      // Other dungeon types also raise this event, but only the secret realms affect the red mark
      // of the adventure hub.
      if (type === dailyDungeonType.fairyland) RelicsAdvCtrl.gInst().checkRed();
    });
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      // A new level concerns the endless trial and a new VIP level the dungeons. Changes of other
      // attributes are ignored.
      if (field === 'lev') endless().updateRed();
      if (field === 'vip_lev') dungeons().noticeVip();
    });
    // The model is fetched once and then used both to listen and to read.
    const { model: welfare } = WelfareCtrl.gInst();
    // The privilege's state is read inside the callback, so the realms get its value at the time
    // of the event rather than the one from start-up.
    welfare.on('SCMD_31001', () =>
      dungeons().realms.noticePrivilege(welfare.getPrivilegeGiftSats(Privilege.secretRealm)),
    );
  },
} satisfies Feature;
