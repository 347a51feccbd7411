/*
 * Lists in a log window what each activeness level above 0 gives, straight from the `activeLevels`
 * table and without waiting for a reply.
 */
import { VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { LogView } from '#kit/log/LogView';
import { card, defineSkin, label, widget } from '#ui';
import { type ActiveLevelRow, activeLevels } from '../tables';

const rowSkin = defineSkin(
  'guild/GuildActiveAwardItemSkin',
  card(label('levLab', { width: '100%' }), widget('rewards', RewardRow)),
);

/** The reward for a level of activeness. */
class GdHyAwRndr extends VRdBase.of(rowSkin)<ActiveLevelRow> {
  protected override dataChanged({ lev, award }: ActiveLevelRow): void {
    this.parts.levLab.markup = `活跃达到<font color=#38200c> ${lev} </font>级领取`;
    this.parts.rewards.show(award);
  }
}

/** The rewards of all levels of activeness. */
export class GdHyAwUi extends LogView<ActiveLevelRow> {
  constructor() {
    super({ title: '奖励预览', Row: GdHyAwRndr });
    // A row's award is for reaching that row's level, so level 0 has no place in the preview.
    this.show(activeLevels.rows().filter(({ lev }) => lev > 0));
  }
}
