/*
 * Lists the handbook's artifact pairs and lets the player activate those that are ready. The popup
 * builds its list from `ctrl.handbook` when HBOOK_EVT arrives, and each row combines a pair's
 * status with the config row of the same id. A tap on the button only sends a request and doesn't
 * touch the row, whose look depends entirely on the data it is given.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import {
  button,
  card,
  column,
  defineSkin,
  dialog,
  group,
  image,
  label,
  markRed,
  nested,
  repeat,
  row,
  scrollList,
  widget,
} from '#ui';
import { PairStatus } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { handbookPairs } from '../tables';

type Pair = GACtrl['handbook'][number];

const rowSkin = defineSkin(
  'godanimal/GAHbookItemSk',
  card(
    { width: '100%', gap: 12 },
    column(
      { gap: 2 },
      label('titleLabel', { style: 'heading' }),
      row(
        { gap: 8 },
        repeat('item', 2, (name) =>
          nested(
            name,
            { layout: 'column' },
            widget('slot', ItemSlot, { scale: 0.9 }),
            label('nameLabel', { fontSize: 20 }),
          ),
        ),
      ),
    ),
    label('attrLabel', { style: 'small', width: '100%' }),
    group(
      { width: 136, height: 96 },
      button('btn', '激活', { tone: 'primary', size: 'small', center: true }),
      image('yjhImg', 'ui_stamp_done', { center: true }),
    ),
  ),
);

/** One pair of artifacts in the handbook. */
class GAHbookItem extends VRdBase.of(rowSkin)<Pair> {
  protected override dataChanged({ handbood_id, status, god_animal_1, god_animal_2 }: Pair): void {
    const { titleLabel, item, attrLabel, btn, yjhImg } = this.parts;
    const row = handbookPairs.row(handbood_id);
    if (!row) return;
    titleLabel.text = row.title;
    for (const [index, { parts }] of item.entries()) {
      // The skin repeats exactly two item cells, so index 0 takes the first artifact of the pair
      // and index 1 the second.
      const baseId = index === 0 ? row.god_animal_id1 : row.god_animal_id2;
      parts.slot.showKind(baseId);
      parts.slot.setGray(baseId === god_animal_1 || baseId === god_animal_2);
      writeName(parts.nameLabel, baseId);
    }
    const lines = AttrNameConst.GETATTRLISTBYATTR(row.attr, true).map(
      ({ key, value }) => `${AttrNameConst.GETATTRNAME(key)}：${AttrNameConst.valueText(key, value)}`,
    );
    // Adds a last line with the combat power that `HeroCtrl` computes for the whole bonus, below
    // one line for each attribute.
    attrLabel.text = [...lines, `总战力：${HeroCtrl.gInst().powerOfBonus(row.attr)}`].join('\n');
    // A status above `ready` shows the stamp in place of the button. Otherwise the button is
    // visible, but it is enabled and marked red only when the status is exactly `ready`.
    yjhImg.visible = status > PairStatus.ready;
    btn.visible = !yjhImg.visible;
    btn.enabled = status === PairStatus.ready;
    markRed(btn, btn.enabled);
    this.tap(btn, () => GACtrl.gInst().send31308(handbood_id));
  }
}

const skin = defineSkin(
  'godanimal/GAHbookUiSk',
  dialog(
    { title: '神器图鉴', width: 700, height: 960 },
    scrollList('goodsList', GAHbookItem, { width: '100%', height: '100%', gap: 8 }),
  ),
);

const ORDER: number[] = [PairStatus.ready, PairStatus.unready];
/**
 * Gives 0 to ready pairs, 1 to unready ones and 2 to any other status, which puts the pairs that
 * need a tap at the top.
 */
const rank = ({ status }: Pair) => (ORDER.includes(status) ? ORDER.indexOf(status) : ORDER.length);

/**
 * The artifact handbook. Once the player has owned both artifacts of a pair, the pair can be activated to strengthen
 * all heroes permanently.
 */
export class GAHbookUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = GACtrl.gInst();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(ctrl, 'HBOOK_EVT', () => {
      this.parts.goodsList.items = ctrl.handbook
        .filter(({ handbood_id }) => handbookPairs.row(handbood_id))
        .sort((a, b) => rank(a) - rank(b) || a.handbood_id - b.handbood_id);
    });
  }
}
