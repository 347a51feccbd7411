import { defineSkin, dialog, list, scroller } from '#ui';
import type { RuleSection } from '../alert/AlertConst';
import { ViewMgr } from '../view/ViewMgr';
import { ViewUiBase } from '../view/ViewUiBase';
import { ETDescRndr } from './ETDescRndr';

const skin = defineSkin(
  'endlesstrial/ETDescUiSk',
  dialog(
    { close: 'cp2' },
    scroller(
      'cp0',
      { width: '100%', minHeight: 240, maxHeight: 720 },
      list('cp1', ETDescRndr, { gap: 24, virtual: false }),
    ),
  ),
);

/** The rules popup: a list of sections, each with a title. */
export class ETDescUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    // Leave the main frame's bars visible, unless a dialog is open: the popup must not open behind that dialog.
    const views = ViewMgr.gInst();
    const front = views.openViews.findLast(({ viewId }) => viewId && views.viewIsVisible(viewId));
    this.popup({ close: this.parts.cp2, isMainDown: front?.viewId === 'mainUpUi' });
  }

  upDesc(sections: readonly RuleSection[], title = '规则说明'): void {
    this.parts.titleLabel.text = title;
    this.parts.cp1.items = sections;
  }
}
