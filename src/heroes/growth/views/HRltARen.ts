/*
 * Draws one line of an upgrade result: icon, name, old value, arrow, new value. The row's key
 * decides the name, icon, unit and title style. Once the labels are set, the content is moved off
 * to the right and slides back in, after a delay that grows with the row's index.
 */
import { Ease, Tween } from '#engine';
import { VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { playEffect } from '#render/playEffect';
import { defineSkin, image, label, picture, row } from '#ui';
import { HeroEffect } from '../../widgets/HeroEffect';
import { ResultKey, type ResultRow } from '../results';

/**
 * Start position, slide time and stagger between rows. The row at index 0 waits 100 ms and the one
 * at index 2 waits 300 ms; each then slides for 500 ms.
 */
const SLIDE = { from: 900, ms: 500, apart: 100 };

const skin = defineSkin(
  'hero/HRltARenSk',
  { width: 560, height: 46, touchable: false },
  row(
    'content',
    { width: 560, height: 46, padding: [0, 24], gap: 10 },
    picture('ui_panel_shade', { fill: true }),
    image('icon'),
    label('title', { width: 140, style: 'light' }),
    label('before', { width: '100%', style: 'lightLarge' }),
    picture('ui_arrow', { size: 28 }),
    label('after', { width: '100%', style: 'lightGood', fontSize: 26 }),
  ),
);

/**
 * Keys listed here take their name and icon from this table; any other key is looked up as an
 * attribute in AttrNameConst.
 */
const SPECIAL: Record<number, [title: string, icon: string]> = {
  [ResultKey.power]: ['战力', 'sys_attr_icon_86'],
  [ResultKey.levelCap]: ['等级上限', 'sys_attr_icon_levmax'],
  [ResultKey.starCap]: ['星级上限', 'sys_attr_icon_starup'],
  [ResultKey.bonus]: ['属性加成', 'sys_attr_icon_addUp'],
};

/** One value before and after an upgrade. Each row slides in a moment after the one above it. */
export class HRltARen extends VRdBase.of(skin)<ResultRow> {
  protected override dataChanged({ key, last_value, cur_value }: ResultRow): void {
    const { content, icon, title, before, after } = this.parts;
    const [name, source] = SPECIAL[key] ?? [AttrNameConst.GETATTRNAME(key), AttrNameConst.GETATTRTYPEICONIMG(key)];
    const unit = key === ResultKey.bonus ? '%' : '';
    icon.source = source;
    title.text = `${name}：`;
    title.style = key === ResultKey.power ? 'lightAccent' : 'light';
    // The unit is a string, so this gives text even when it is empty: 15 becomes "15%" for the
    // bonus and "15" for other keys.
    before.text = last_value + unit;
    after.text = cur_value + unit;
    content.x = SLIDE.from;
    // If the row gets new data during a slide, the old tween would fight the new one over x.
    Tween.remove(content);
    Tween.of(content)
      .wait(SLIDE.apart * (this.itemIndex + 1))
      .to({ x: 0 }, SLIDE.ms, Ease.quintIn)
      .call(() => {
        // Runs after the slide has ended, so the effect plays on a row that is already in place.
        if (key === ResultKey.power) playEffect(content, HeroEffect.powerSweep, { x: 440, y: 23 });
      });
  }
}
