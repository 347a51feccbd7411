/** Where the player lands after the fights of the dungeon types. */
import { ERoundFightType } from '#fight/FightConst';
import { type HandBack, returnTo } from '#fight/handBack';
import { isOnTab, restoreIdleView, selectTab } from '#fight/mainFrame';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { SongliGifCtrl } from '#recharge/offers/SongliGifCtrl';
import { DailyDungeonCtrl } from './dungeons/DailyDungeonCtrl';

/** A resource dungeon, the tower or a road, or the record of a floor. */
export const afterDungeon: HandBack = ({ ctrl, won }) => {
  const dungeons = DailyDungeonCtrl.gInst();
  const { dunFightSta, rMFightSta, floors } = dungeons;
  dungeons.dunFightSta = dungeons.rMFightSta = false;
  if (dunFightSta) {
    returnTo('lilian', () => dungeons.openDDgn(dungeons.dailyDungeonPage));
    if (!won) ctrl.results.showFightFailUi(ERoundFightType.dungeon);
  } else if (rMFightSta) {
    returnTo('city', () => floors.openRunManUi(floors.RmType, true));
    const { destiny } = HeroCtrl.gInst();
    if (ctrl.getFightType() !== ERoundFightType.dungeon && destiny.passjhNum) {
      destiny.opMgJhUi(destiny.passjhNum, () => ctrl.results.scFightBack());
      return undefined;
    }
    ctrl.results.scFightBack();
  } else {
    if (isOnTab('fight')) selectTab('city');
    SongliGifCtrl.gInst().delayRfmView();
    restoreIdleView();
  }
  BackpackCtrl.gInst().rewards.showFightEndReward();
  return undefined;
};

export const afterSecretRealm: HandBack = ({ ctrl, won }) => {
  returnTo('city', () => DailyDungeonCtrl.gInst().realms.openFightBack());
  ctrl.results.showOutcome(won);
};
