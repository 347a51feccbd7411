/*
 * Confirms a reset of one career's skills by showing its price, the career's name and what comes
 * back. The opener must call offer after creating the dialog, since the constructor only wires the
 * popup. The values are a snapshot: later changes to the skills don't redraw it.
 */
import { format, gLang, ViewUiBase } from '#framework';
import { buyAtRisingPrice } from '#framework/util/risingPrice';
import { RewardRow } from '#items/widgets/RewardRow';
import { cancelOr, defineSkin, dialog, label, widget } from '#ui';
import { CAREER_NAMES, resetPrice } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import { skillRefunds } from '../tables';
import type { CareerSkills } from './skillRules';

const skin = defineSkin(
  'guild/GuildSkillResetSkin',
  dialog(
    { title: '技能重置' },
    label('descLab', { width: '100%', align: 'center' }),
    widget('refund', RewardRow, { slotScale: 1, touchable: false }),
    cancelOr('重置'),
  ),
);

/** Asks whether to reset a career's guild skills. */
export class GdSkReUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: [this.parts.closeBtn, this.parts.cancelBtn] });
  }

  offer({ career, totalLev }: CareerSkills, resetCount: number): void {
    const { descLab, refund, okBtn } = this.parts;
    // Careers count from 1 and the names from index 0, so career 3 takes CAREER_NAMES[2].
    descLab.markup = format(gLang(10052), resetPrice(resetCount, totalLev), CAREER_NAMES[career - 1] ?? '');
    // A total level without a refund row shows an empty list.
    refund.show(skillRefunds.row(totalLev)?.return ?? []);
    this.closingTap(okBtn, () => buyAtRisingPrice(() => GuildCtrl.gInst().skills.reset(career)));
  }
}
