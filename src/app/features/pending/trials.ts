/*
 * Ties the daily dungeons, the tower, the four-kingdom road, the secret realms and the endless
 * trial to the fight, formation and place tables. The work itself goes out through `pending`,
 * under keys that name a controller and a method, so this code needs no import of those
 * controllers. When a fight ends, the `handBack` of its type decides which screen comes back and
 * which result is shown. The rows are keyed by fight or formation type, and types that act alike
 * share one row through `rowFor`.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { fightPort, type HandBack, returnTo } from '#fight/handBack';
import { restoreIdleView, selectTab } from '#fight/mainFrame';
import { embattleType, embattleSecType as Sign } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import type { FormationMode } from '#formation/modes';
import { pending, rowFor } from '#framework';
import { fairylandPort, fillPort } from '#framework/ports';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { MainCtrl } from '#hub/main/MainCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { SongliGifCtrl } from '#recharge/offers/SongliGifCtrl';

/** The daily dungeons, the tower and the four-kingdom road. */
const trial: HandBack = ({ ctrl, won }) => {
  // The keys say that reading a flag also clears it, so read each one once per fight. The tower
  // flag is asked for only if the dungeon flag is not set.
  if (pending.value('DailyDungeonCtrl.dunFightSta (read and clear)', false)) {
    returnTo('lilian', () => pending.tell('DailyDungeonCtrl.openDDgn'));
    // Only a loss has a view of its own here. A won dungeon fight goes straight on to the rewards
    // below.
    if (!won) ctrl.results.showFightFailUi(Type.dungeon);
  } else if (pending.value('DailyDungeonCtrl.rMFightSta (read and clear)', false)) {
    returnTo('city', () => pending.tell('DailyDungeonCtrl.openRunManUi'));
    // This hand-back serves the dungeon type and the four `singCamp` types, so a type other than
    // dungeon must be one of those four.
    const isRoad = ctrl.getFightType() !== Type.dungeon;
    const { destiny } = HeroCtrl.gInst();
    // With a nonzero `passjhNum`, `opMgJhUi` comes first and `scFightBack` is its callback.
    // Returning 'stop' also skips `showFightEndReward`. With 0 or no number, `scFightBack` runs at
    // once.
    if (isRoad && destiny.passjhNum) {
      destiny.opMgJhUi(destiny.passjhNum, () => ctrl.results.scFightBack());
      return 'stop';
    }
    ctrl.results.scFightBack();
  } else {
    // Neither flag was set, so no dungeon or tower screen is reopened and the player goes back to
    // the city tab and the idle view.
    selectTab('city');
    SongliGifCtrl.gInst().delayRfmView();
    restoreIdleView();
  }
  BackpackCtrl.gInst().rewards.showFightEndReward();
  return undefined;
};

const secretRealm: HandBack = ({ ctrl, won }) => {
  // Both messages are sent from the callback, and in this order: `openFaMainUi` before
  // `openFightBack`.
  returnTo('city', () => {
    pending.tell('DailyDungeonCtrl.openFaMainUi');
    pending.tell('DailyDungeonCtrl.openFightBack');
  });
  ctrl.results.showOutcome(won);
};

const endlessTrial: HandBack = ({ ctrl, skipped }) => {
  // A skipped fight ends the endless display without asking `isStillEndlessFight`. Otherwise the
  // flag is cleared only once the run is over, and stays as it is between stages.
  if (skipped || !ctrl.isStillEndlessFight()) ctrl.isShowEndless = false;
  pending.tell(skipped ? 'ETCtrl.finishEtFight' : 'ETCtrl.exeStageShow');
};

/** A type or a sign for each realm, from that of Wei. */
const realms = (wei: number) => [wei, wei + 1, wei + 2, wei + 3];

/**
 * All four `singCamp` formations share this one object. With several assists, `at(-1)` hands over
 * the last one; with an empty list, `setScHelper` gets undefined.
 */
const road: FormationMode = {
  assists: () => pending.value('ETCtrl.gAslsByType of the camp', []),
  afterSend: (assists) => EmbattleCtrl.gInst().setScHelper(assists.at(-1)),
};

export default {
  places: {
    // The bottom bar switches to `trainingHub` once it is here: EpncCtrl.showMain.
    coinDungeon: () => pending.open('DailyDungeonCtrl.openDDgn(coin)'),
    expDungeon: () => pending.open('DailyDungeonCtrl.openDDgn(exp)'),
    heroDungeon: () => pending.open('DailyDungeonCtrl.openDDgn(hero)'),
    weaponDungeon: () => pending.open('DailyDungeonCtrl.openDDgn(shenqi)'),
    silkDungeon: () => pending.open('DailyDungeonCtrl.openDDgn(fuwen)'),
    tower: () => pending.open('DailyDungeonCtrl.openRunManUi'),
    towerWithReturn: () => pending.open('DailyDungeonCtrl.openRunManUi(0, the return flag)'),
    kingdomRoad: () => pending.open('DailyDungeonCtrl.opSCpCyUi'),
    secretRealm: () => pending.open('DailyDungeonCtrl.openFaMainUi'),
    endlessTrial: () => pending.open('ETCtrl.opLessUi'),
  },
  fights: {
    ...rowFor([Type.dungeon, ...realms(Type.singCamp_wei)], { handBack: trial }),
    ...rowFor(realms(Type.fairyland_wei), { handBack: secretRealm }),
    [Type.endlessTrial]: { handBack: endlessTrial, arrived: () => pending.tell('ETCtrl.opETFightUi') },
  },
  formations: {
    ...rowFor(realms(embattleType.singCamp_wei), road),
    ...rowFor(realms(embattleType.fairyland_wei), {
      realmNeed: () => pending.value('DailyDungeonCtrl.gFaId entry condition', undefined),
    }),
    [embattleType.trial]: {
      assists: () => pending.value('ETCtrl.gAslsByType', []),
      afterSend: () => pending.open('ETCtrl.opEBuffUi with the last assist'),
    },
  },
  afterSave: {
    // These rows are keyed by `Sign`, not by `embattleType` as the formations above are. Keep the
    // two enums apart when adding a row.
    [Sign.runningMan]: () => pending.open('DailyDungeonCtrl.inRManFight'),
    ...rowFor(realms(Sign.fairyland_wei), () => pending.open('DailyDungeonCtrl.intoFaFight')),
    ...rowFor(realms(Sign.singCamp_wei), () => pending.open('DailyDungeonCtrl.intoScFight with the assist')),
  },
  wire() {
    fillPort(fightPort, { isEndlessOver: () => pending.value('ETCtrl.isStageEmpty', true) });
    fillPort(fairylandPort, { isActive: () => pending.value('DailyDungeonCtrl.isActive', false) });
    // The same message as `arrived` of the endless trial sends, so `opETFightUi` can be reached
    // from a fight and from the campaign screen.
    MainCtrl.gInst().model.on('campaignShowing', () => pending.tell('ETCtrl.opETFightUi'));
  },
} satisfies Feature;
