/*
 * Shows the figures in a list beside a booth where one of them stands, with its two unlock
 * conditions underneath. The list reply sorts the figures, fills the picker and puts the worn
 * figure in the booth. A tap on another figure replaces it there, and the reply to a change only
 * moves the worn mark.
 */
import { Widget } from '#framework';
import { PlayerFigure } from '#kit/player/PlayerFigure';
import { column, defineSkin, divider, group, heading, label, panel, picture, row, scrollList, widget } from '#ui';
import { BOOTH, PAINTINGS } from '../../paintings';
import { SettingCtrl } from '../../SettingCtrl';
import { type Likeness, LookTab, sortLikenesses } from '../lookRules';
import { ChangeHeadItem } from './lookItems';
import { Picker } from './Picker';
import { page, wearButton, wholeList } from './pagePieces';

const skin = defineSkin(
  'setting/FigurePageSkin',
  page,
  row(
    { ...wholeList, gap: 8, align: 'start' },
    panel(
      { tone: 'well', width: 296, height: '100%', padding: [14, 4] },
      scrollList('figures', ChangeHeadItem, { ...wholeList, columns: 2 }),
    ),
    column(
      { width: BOOTH.width, gap: 12 },
      group(
        BOOTH,
        picture(PAINTINGS.booth, BOOTH),
        widget('figure', PlayerFigure, { centerX: 0, bottom: 30, scale: 1.5 }),
      ),
      heading('', '解锁条件', { minWidth: 300, padding: [0, 80] }),
      panel(
        { width: '100%', align: 'start' },
        label('cond1Txt'),
        label('status1Txt'),
        divider(),
        label('cond2Txt'),
        label('status2Txt'),
      ),
    ),
  ),
  wearButton('changeFigureBtn'),
);

export class FigurePage extends Widget.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();

  constructor() {
    super();
    const { ctrl } = this;
    const picker = new Picker(this.parts.figures, (figure) => this.setHeroModel(figure));
    this.aDEvtLit(ctrl, 'SCMD_12241', () => {
      const list = ctrl.model.scmd12241Data;
      const worn = list?.arr.find(({ id }) => id === list.cur_id);
      // Sorted by `cond1` downwards, then by id: ids 1, 2 and 3 with `cond1` 0, 1 and 1 are listed
      // as 2, 3, 1.
      picker.fill(sortLikenesses(list?.arr ?? []), list?.cur_id);
      // Shows the worn figure without selecting it. Until the player taps on a figure, the button
      // therefore answers with a tip.
      if (worn) this.setHeroModel(worn);
    });
    this.aDEvtLit(ctrl, 'SCMD_12242', (id) => picker.wear(id));
    this.tap(this.parts.changeFigureBtn, () =>
      picker.withSelected('请选择要更换的形象', ({ id }) => ctrl.wearLook(LookTab.figure, id)),
    );
  }

  private setHeroModel(figure: Likeness): void {
    const { parts } = this;
    const row = this.ctrl.model.getFigureConfigById(figure.id);
    // A figure without a row in the tables leaves the booth and the conditions as they were.
    if (!row) return;
    parts.figure.show({}, figure.id);
    // The number builds the names of the fields and labels, so `cond1`, `cond1_txt`, `cond1Txt`
    // and `status1Txt` must stay in step. A figure with `cond1` 0 and `cond2` 1 reads 未完成, then
    // 已达成.
    for (const number of [1, 2] as const) {
      const isMet = figure[`cond${number}`] === 1;
      parts[`cond${number}Txt`].text = row[`cond${number}_txt`];
      parts[`status${number}Txt`].text = isMet ? '已达成' : '未完成';
      parts[`status${number}Txt`].style = isMet ? 'newfontStyle45' : 'newfontStyle41';
    }
  }
}
