/*
 * Previews what raising an artifact to a chosen level gives and costs, and sends the request once
 * the player confirms. `show` computes the whole dialog from an artifact and a target level. It
 * keeps the target, so that a later MAIN_EVT can redraw the dialog with newer data for the same
 * goal.
 */
import { convertNumber, format, gLang, ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { itemIconPath } from '#items/catalogue';
import { itemConfigs } from '#items/tables';
import { attrLine, cancelOr, defineSkin, dialog, group, image, label, nested, repeat, row, text, widget } from '#ui';
import { GAText } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { type Artifact, getLvAttrLs, getLvCost } from '../growth';
import { placeOf } from '../holdings';
import { ArtifactFigure } from './ArtifactFigure';
import { countText, nameOf } from './pieces';

const skin = defineSkin(
  'godanimal/GAKsQhSk',
  dialog(
    { title: '一键升级', gap: 8 },
    label('question'),
    group({ height: 240 }, widget('figure', ArtifactFigure, { y: 248, scale: 0.95 })),
    repeat('line', 5, (name) =>
      nested(
        name,
        { layout: 'row', width: '100%', gap: 8 },
        attrLine('values', { width: '100%' }),
        label('gain', { style: 'good', fontSize: 20, width: 96 }),
      ),
    ),
    row({ gap: 4, height: 56 }, text('消耗：'), image('costIcon', { size: 40 }), label('costLabel')),
    cancelOr('确定'),
  ),
);

/** Asks for confirmation before the player buys several levels at once. */
export class GAKsQhUi extends ViewUiBase.of(skin) {
  private toLev = 0;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, modal: true, close: [closeBtn, cancelBtn] });
    // Update the dialog: replies to earlier single-level requests may still arrive, and change the level and the cost.
    this.aDEvtLit(GACtrl.gInst(), 'MAIN_EVT', (artifact) => {
      // With a target of 20, an update to level 12 redraws the dialog as 12 to 20 with a new cost.
      // At 20 or above no levels are left to buy, so nothing is redrawn.
      if (artifact.lev < this.toLev) this.show(artifact, this.toLev);
    });
  }

  /** Closes the dialog, since its figures may be out of date after a reconnect. */
  override onReconnect(): void {
    this.onHide();
  }

  show(artifact: Artifact, toLev: number): void {
    const { question, figure, line, costIcon, costLabel, okBtn } = this.parts;
    const { growth, holdings } = GACtrl.gInst();
    this.toLev = toLev;
    const assist = placeOf(holdings, artifact.id)?.assist;
    // Only the level differs from the current state; the assist is the same, so the gains below
    // are due to the levels alone.
    const raised = getLvAttrLs({ ...artifact, lev: toLev }, assist);
    question.markup = format(gLang(GAText.quickLevel), artifact.isHx ? 'ce4848' : 'da720d', nameOf(artifact), toLev);
    figure.show(artifact);
    line[0]?.parts.values.show('等级', `${artifact.lev}`, `${toLev}`);
    for (const [index, { key, value }] of getLvAttrLs(artifact, assist).entries()) {
      // The two lists are matched by index. Without a counterpart the current value stands in, and
      // the gain stays blank.
      const next = raised[index]?.value ?? value;
      const { values, gain } = line[index + 1]?.parts ?? {};
      values?.show(AttrNameConst.GETATTRNAME(key), `${value}`, `${next}`);
      if (gain) gain.text = next > value ? `+${next - value}` : '';
    }
    // The defaults cover an empty cost list, which then counts as 0 of item 0 instead of throwing.
    const [{ base_id = 0, num = 0 } = {}] = getLvCost(artifact, toLev);
    const config = itemConfigs.row(base_id);
    const owned = holdings.owned(base_id);
    this.loadVIcon(config && itemIconPath(config), costIcon);
    costLabel.markup = countText(owned, num, convertNumber(owned, 1));
    // The request names the level to reach, not the number of levels to add.
    this.tap(okBtn, () => growth.send31303(artifact.id, toLev));
  }
}
