/*
 * Draws one row of the feature list in the level-up popup: icon, name, description and state. Each
 * time the row receives data, `dataChanged` sets all four parts again, so nothing remains from an
 * earlier feature.
 */
import { RoleCtrl, VRdBase } from '#framework';
import { column, defineSkin, image, label, picture } from '#ui';
import type { RoleLevUpFunc } from '../GuideConst';

const OPEN = 0x8bff70;
const LOCKED = 0xba9279;

const skin = defineSkin(
  'guide/GuideRoleLevUpItemSkin',
  { layout: 'row', height: 96, padding: [0, 24, 0, 12], gap: 12, align: 'center' },
  picture('ui_panel_shade', { fill: true }),
  image('cp0', { size: 80 }),
  column(
    { width: '100%', gap: 4, align: 'start' },
    label('cp1', { style: 'lightAccent' }),
    label('cp2', { style: 'lightSmall' }),
  ),
  label('cp3', { style: 'lightStrong' }),
);

/** A feature that the new level has unlocked, or that a later level will. */
export class GuideRoleLevUpItem extends VRdBase.of(skin)<RoleLevUpFunc> {
  protected override dataChanged({ id, function: name, txt, open_lv }: RoleLevUpFunc): void {
    const { cp0, cp1, cp2, cp3 } = this.parts;
    // The required level itself counts as open. At level 10, a feature with `open_lv` 10 shows as
    // open, and one with 12 shows "12级开启".
    const isOpen = RoleCtrl.gInst().level >= open_lv;
    this.loadVIcon(`openfunction/${id}.png`, cp0);
    cp1.text = name;
    cp2.text = txt;
    cp3.text = isOpen ? '已开启' : `${open_lv}级开启`;
    cp3.color = isOpen ? OPEN : LOCKED;
  }
}
