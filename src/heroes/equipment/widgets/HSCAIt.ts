import { VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, type List, label, picture, row } from '#ui';
import { GearEffect } from '../GearEffect';
import type { AttrStep } from '../pieces';

/** The `key` of a row that shows a level instead of an attribute. */
export const LEVEL_KEY = 999;
const RIPPLE_MS = 150;

export interface AttrStepRow extends AttrStep {
  /** The row's name, if it shows a level instead of an attribute. */
  title?: string;
  /** The highest possible level, if the row shows a level. */
  cap?: number;
  /** For a destiny attribute that isn't active yet: how many floors of the four-kingdom road activate it. */
  activateLev?: number;
}

const inactive = { when: { inactive: { style: 'newfontStyle55' } } } as const;

const skin = defineSkin(
  'hero/seal/HSCAItSk',
  { layout: 'row', width: '100%', height: 44, padding: [0, 8, 0, 12], gap: 6, align: 'center' },
  picture('ui_panel_well', { fill: true }),
  image('iconImg', { size: 28 }),
  label('nameLabel', { width: 104, style: 'body', ...inactive }),
  label('curValueLabel', { width: 96, style: 'body', ...inactive }),
  picture('ui_arrow', { size: 24 }),
  row(
    { width: '100%', gap: 4, padding: [0, 0, 0, 8] },
    label('nextValueLabel', { style: 'newfontStyle34', ...inactive }),
    image('addImg', 'sys_icon_1shang', { size: 20 }),
    label('addValueLabel', { style: 'newfontStyle19', ...inactive }),
  ),
  group('effectGroup', { center: true, size: 0 }),
);

/** An attribute or a level before and after an upgrade. */
export class HSCAIt extends VRdBase.of(skin)<AttrStepRow> {
  private cancelSweep = () => {};

  /** Runs a light down the rows of a list, to show that an upgrade has succeeded. */
  static ripple(list: List<AttrStepRow, HSCAIt>): void {
    list.layoutNow();
    for (const index of list.items.keys()) list.rowAt(index)?.sweep(index * RIPPLE_MS);
  }

  protected override dataChanged({ key, curValue, nextValue, title, cap, activateLev }: AttrStepRow): void {
    const { parts } = this;
    const text = (value: number) => (cap ? `${value}/${cap}` : AttrNameConst.valueText(key, value));
    const gain = activateLev || cap ? 0 : (nextValue ?? 0) - curValue;
    this.currentState = activateLev ? 'inactive' : '';
    parts.iconImg.source = `sys_attr_icon_${key === LEVEL_KEY ? 'levmax' : key}`;
    parts.nameLabel.text = title ?? AttrNameConst.GETATTRNAME(key);
    parts.curValueLabel.text = text(curValue);
    parts.nextValueLabel.text = nextValue === undefined ? '已达上限' : text(nextValue);
    parts.addImg.visible = gain > 0;
    if (gain > 0) parts.addValueLabel.text = text(gain);
    else parts.addValueLabel.text = activateLev ? `（${activateLev}层激活）` : '';
  }

  private sweep(delay: number): void {
    this.cancelSweep();
    this.cancelSweep = this.after(delay, () => playEffect(this.parts.effectGroup, GearEffect.rowSweep));
  }
}
