/*
 * Shows who defends a city and what a victory gives, and passes the attack on to the controller.
 * The constructor only wires the buttons; the contents come from showCity(), which has to be
 * called for the city in question.
 */
import { ViewUiBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { byPosition, LineUpPreview } from '#kit/player/LineUpPreview';
import { button, defineSkin, dialog, heading, widget } from '#ui';
import { warRules } from '../../tables';
import { GldWrCtrl } from '../GldWrCtrl';
import type { GldWrCity } from '../warRules';

const skin = defineSkin(
  'guildwar/GldWrFightSk',
  dialog(
    { close: 'btClose' },
    heading('', '守军阵容'),
    widget('defenders', LineUpPreview, { hidesEmpty: true }),
    heading('', '挑战奖励'),
    widget('rewards', RewardRow),
    button('btFight', '挑战', { tone: 'primary' }),
  ),
);

/** The defenders of a city, shown before the attack. */
export class GldWrFight extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.btClose });
    this.tap(this.parts.btFight, () => GldWrCtrl.gInst().chanllenge());
  }

  showCity({ cityName, combatLs }: GldWrCity): void {
    const { titleLabel, defenders, rewards } = this.parts;
    titleLabel.text = cityName;
    // The preview wants base_id where the line-up has hero_base_id, so the fields are renamed
    // before byPosition arranges them.
    defenders.show(
      byPosition(
        combatLs.map(({ pos, hero_base_id, lev, stage, star }) => ({ pos, base_id: hero_base_id, lev, stage, star })),
      ),
    );
    // Without loaded rules the row of rewards is empty.
    rewards.show(warRules.value?.win_award.value ?? []);
  }
}
