/*
 * Shows a dialog for picking an artifact for one position, either to deploy it or to assist there.
 * The constructor binds what doesn't depend on the position; `show` must follow, since it supplies
 * the type and position from which the list, title and buttons are worked out. The rows send the
 * request themselves, and the controller's `change` event fills the list again.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, emptyNote, group, scrollList } from '#ui';
import { EGodAnimalListUiType } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { getLsByUiType } from '../holdings';
import { GALsRndr } from './GALsRndr';

const skin = defineSkin(
  'godanimal/GALsUiSk',
  dialog(
    { height: 940 },
    group(
      { width: '100%', height: '100%' },
      scrollList('list', GALsRndr, { fill: true, gap: 8 }),
      emptyNote('empty', '没有可用的神器'),
    ),
    button('goBtn', '前往搜寻', { tone: 'primary' }),
    button('takeOffBtn', '卸下协阵', { tone: 'danger' }),
  ),
);

/** Lets the player choose an artifact for a position, or the assist of the artifact there. */
export class GALsUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GACtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.closingTap(this.parts.goBtn, () => ViewMgr.gInst().followLink(() => this.ctrl.showLtUi()));
  }

  /** Lists the artifacts for a position, or those that may assist there. `type` is an `EGodAnimalListUiType`. */
  show(type: number, pos: number): void {
    const { titleLabel, list, empty, goBtn, takeOffBtn } = this.parts;
    const isAssist = type === EGodAnimalListUiType.xiezhen;
    // Reads `holdings` anew at each call but keeps the `type` and `pos` of this `show`, so it can
    // serve both the first display and later changes.
    const fill = () => {
      const held = this.ctrl.holdings;
      list.items = getLsByUiType(held, type, pos);
      empty.visible = list.items.length === 0;
      // The way to the search screen is offered only when there is nothing to deploy. An empty
      // assist list shows just the note.
      goBtn.visible = empty.visible && !isAssist;
      takeOffBtn.visible = isAssist && held.deployed.some((place) => place.pos === pos && place.assist);
    };
    titleLabel.text = isAssist ? '神器协阵' : '神器上阵';
    this.tap(takeOffBtn, () => this.ctrl.growth.sd31312(pos, 1));
    this.aDEvtLit(this.ctrl, 'change', fill);
    fill();
  }
}
