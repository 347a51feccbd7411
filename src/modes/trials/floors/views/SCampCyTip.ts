/*
 * Shows a popup that lists attribute steps, each with the number of passed floors that activates
 * it. The popup brings no rows of its own: they come from the steps that DailyDungeonCtrl sends
 * with EVT6, and such an event replaces the whole list. SCpCyTipRdr then writes each step as one
 * line.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { defineSkin, label, panel, scrollList, text } from '#ui';
import type { DestinyStep } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';

const rowSkin = defineSkin('runningMan/SCpCyTipRdrSk', { height: 44 }, label('line', { left: 0, centerY: 0 }));

/** A destiny attribute, with the number of floors that activates it. */
class SCpCyTipRdr extends VRdBase.of(rowSkin)<DestinyStep> {
  protected override dataChanged({ curNum, minNum, desc, isActive }: DestinyStep): void {
    const { line } = this.parts;
    // An inactive step also shows its progress: with minNum 50 and curNum 30 the line starts with
    // 总计通关50层(30/50). An active one drops the brackets.
    line.text = `总计通关${minNum}层${isActive ? '' : `(${curNum}/${minNum})`}，激活宝器命格属性：${desc}`;
    line.style = isActive ? 'newfontStyle28' : 'newfontStyle84';
    line.fontSize = 21;
  }
}

const skin = defineSkin(
  'runningMan/SCampCyTipSk',
  panel(
    { tone: 'dark', width: 672, center: true, padding: 28, solid: true },
    text('宝器命格', { style: 'lightHeading' }),
    scrollList('steps', SCpCyTipRdr, { width: '100%', height: 704 }),
  ),
);

/** The destiny attributes that passed road floors activate. */
export class SCampCyTip extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup();
    this.aDEvtLit(DailyDungeonCtrl.gInst(), 'EVT6', (steps) => {
      this.parts.steps.items = steps;
    });
  }
}
