/*
 * Draws the announcement window, with one list row for each section. The window keeps no data
 * itself: its constructor subscribes to `SET_SCSM_DESC_UI_DATA`, and the list stays empty until
 * `ScsmCtrl.exeScsmUi` sends that event. Hence the window has to exist before the call.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { button, defineSkin, dialog, heading, label, scrollList } from '#ui';
import { ScsmCtrl, type Section } from '../ScsmCtrl';

const rowSkin = defineSkin(
  'scsm/ScsmDescItemRendererSkin',
  { layout: 'column', gap: 16, align: 'center' },
  heading('titleTxt'),
  label('descTxt', { width: '100%' }),
);

class ScsmDescItemRenderer extends VRdBase.of(rowSkin)<Section> {
  protected override dataChanged({ title, desc }: Section): void {
    this.parts.titleTxt.text = title;
    // The text of a section is markup and would show its tags if it were set as plain `text`.
    this.parts.descTxt.markup = desc;
  }
}

const skin = defineSkin(
  'scsm/ScsmUiSkin',
  dialog(
    { title: '告示' },
    scrollList('sections', ScsmDescItemRenderer, { width: '100%', height: 480 }),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** The window with the publisher's announcement. */
export class ScsmUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, okBtn, sections } = this.parts;
    this.popup({ close: [closeBtn, okBtn] });
    this.aDEvtLit(ScsmCtrl.gInst(), 'SET_SCSM_DESC_UI_DATA', (given) => {
      sections.items = given;
    });
  }
}
