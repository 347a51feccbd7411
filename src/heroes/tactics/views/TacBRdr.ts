/*
 * Draws one handbook set from a finished BookRow: its title, its tactics, up to four attribute
 * lines, and either a button or a mark. The sorting and the values come from bookRows, and a tap
 * only sends the request to activate the set. The row changes when the handbook arrives again.
 */
import { VRdBase } from '#framework';
import { type AttrEntry, AttrNameConst } from '#framework/role/AttrNameConst';
import { button, defineSkin, group, heading, image, label, list, redDot, repeat, row, tag, tiles } from '#ui';
import { type BookRow, BookStatus, POWER_KEY } from '../TacticsConst';
import { TacticsCtrl } from '../TacticsCtrl';
import { TacBRdrSlot } from './TacBRdrSlot';

const skin = defineSkin(
  'tactics/TacBRdrSk',
  { layout: 'column', padding: [16, 24, 20], gap: 8, align: 'center' },
  image('ground', { fill: true }),
  heading('titleLabel'),
  list('slots', TacBRdrSlot, { direction: 'horizontal', gap: 44, height: 130, virtual: false }),
  row(
    { width: '100%', height: 68, padding: [0, 0, 0, 16] },
    tiles(
      { width: '100%', columns: 2, lineGap: 6 },
      repeat('attr', 4, (name) => label(name, { style: 'body', width: 196 })),
    ),
    group('btnGroup', button('activeBtn', '激活', { size: 'small', tone: 'primary' }), redDot('red')),
    group('activeMark', tag('', '已激活', { tone: 'green', scale: 1.2 })),
  ),
);

/**
 * The fighting power isn't an attribute with a name in the table, so its key gets a fixed title,
 * as in 总战力：3750.
 */
const lineOf = ({ key, value }: AttrEntry) =>
  `${key === POWER_KEY ? '总战力' : AttrNameConst.GETATTRNAME(key)}：${AttrNameConst.valueText(key, value)}`;

/** One set in the handbook of tactics. */
export class TacBRdr extends VRdBase.of(skin)<BookRow> {
  protected override dataChanged({ id, status, titleName, tacticsList, attrList }: BookRow): void {
    const { ground, titleLabel, slots, attr, btnGroup, activeBtn, red, activeMark } = this.parts;
    const isReady = status === BookStatus.ready;
    ground.source = isReady ? 'ui_card_lit' : 'ui_card_plain';
    titleLabel.text = titleName;
    slots.items = tacticsList;
    // Goes through the labels, not the entries, so that a set with fewer attributes clears the
    // remaining lines.
    for (const [index, line] of attr.entries()) {
      const entry = attrList[index];
      line.text = entry ? lineOf(entry) : '';
    }
    // An unmet set keeps its button, but disabled and without a dot. An active one shows the mark
    // instead.
    btnGroup.visible = isReady || status === BookStatus.unmet;
    activeMark.visible = !btnGroup.visible;
    activeBtn.enabled = red.visible = isReady;
    this.tap(activeBtn, () => TacticsCtrl.gInst().sd12709(id));
  }
}
