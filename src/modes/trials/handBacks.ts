/** What happens after the fights in the dungeons. */
import { ERoundFightType } from '#fight/FightConst';
import type { HandBack } from '#fight/handBack';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { DailyDungeonCtrl } from './dungeons/DailyDungeonCtrl';

/** Shows the result and the rewards of a fight in a resource dungeon, the tower or a road. */
export const afterDungeon: HandBack = ({ ctrl, won }) => {
  const dungeons = DailyDungeonCtrl.gInst();
  const { destiny } = HeroCtrl.gInst();
  const isOfFloor = dungeons.rMFightSta;
  dungeons.dunFightSta = false;
  dungeons.rMFightSta = false;
  const { rewards } = BackpackCtrl.gInst();
  if (isOfFloor && ctrl.getFightType() !== ERoundFightType.dungeon && destiny.passjhNum) {
    const { record } = ctrl;
    const list = rewards.getRealFightReward();
    rewards.clearFightReward();
    destiny.opMgJhUi(destiny.passjhNum, () => {
      // Make this fight the current record again: another may have been played or watched while the popup was open.
      ctrl.record = record;
      if (list) rewards.route({ notice_type: Notice.fight, list });
      ctrl.results.scFightBack(won);
    });
    return;
  }
  if (isOfFloor) ctrl.results.scFightBack(won);
  else if (!won) ctrl.results.showFightFailUi(ERoundFightType.dungeon);
  rewards.showFightEndReward();
};
