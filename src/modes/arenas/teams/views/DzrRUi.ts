/*
 * Shows how a team match ended: banner and band, both sides with their points, the reward, and a
 * card for each fight. The popup opens without figures and is filled once the controller sends E11
 * with the result. The score is counted from the fights themselves, and each card draws its own
 * two line-ups.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { numberToChinese, RoleCtrl, ViewUiBase, VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { replayCard } from '#kit/replay/ReplayRow';
import type { RecvRecord } from '#net/protocol';
import { button, defineSkin, scrollList, widget } from '#ui';
import { backToLadder, isWonBy, pointSides } from '../../ladder';
import { Duelists } from '../../views/Duelists';
import { lineUpOf } from '../../views/loggedFights';
import { dressResult, resultBand } from '../../views/resultBand';
import { DzrCtrl } from '../DzrCtrl';

type Result = RecvRecord<31803>;
type Fight = Result['combat_list'][number];

const rowSkin = defineSkin(
  'dzrarena/DzrRItSk',
  { layout: 'column' },
  replayCard(66),
  button('countBtn', '统计', { size: 'small', centerX: 0, bottom: 48 }),
);

/** One fight of a match. */
class DzrRItem extends VRdBase.of(rowSkin)<Fight> {
  protected override dataChanged({ index, result, record_id, fighter_list }: Fight): void {
    const { titleLabel, versus, countBtn } = this.parts;
    titleLabel.text = `第${numberToChinese(index)}场`;
    versus.show(
      [1, 2].map((group) => {
        // The two fighters are looked up by group, because their order in the list is not relied
        // on: group 1 stands left, group 2 right. With `result` 2 the right one is marked as the
        // winner.
        const fighter = fighter_list.find(({ group_1 }) => group_1 === group);
        return fighter && { name: fighter.name_1, won: result === group, heroes: lineUpOf(fighter.hero_list_1) };
      }),
    );
    this.tap(countBtn, () => FightCtrl.gInst().sd14013(record_id));
  }
}

const skin = defineSkin(
  'dzrarena/DzrRUiSk',
  resultBand(
    widget('duelists', Duelists),
    widget('awards', RewardRow, { slotScale: 0.72 }),
    scrollList('fights', DzrRItem, { width: 648, height: 400, gap: 4 }),
    button('backBtn', '返回玩法', { tone: 'primary' }),
  ),
);

/** The result of a match, fight by fight. */
export class DzrRUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ black: true });
    this.closingTap(this.parts.backBtn, () => backToLadder('dzrUi', 'teamArena'));
    this.aDEvtLit(DzrCtrl.gInst(), 'E11', this.draw);
  }

  private draw(result: Result): void {
    const { duelists, awards, fights } = this.parts;
    // Fights with the results 1, 2 and 2 give count(1) = 1 and count(2) = 2, shown as "1：2".
    const count = (outcome: number) => result.combat_list.filter((fight) => fight.result === outcome).length;
    const self = RoleCtrl.gInst().getRoleInfo();
    // As long as the own role is unknown, the match is dressed as lost.
    dressResult(this.parts, self !== undefined && isWonBy(self.rid, result));
    duelists.show(pointSides(result, '积分：'), `${count(1)}：${count(2)}`);
    awards.show(result.award);
    fights.items = result.combat_list;
  }
}
