import { Widget } from '#framework';
import { defineSkin, image, label, picture, pressable, repeat, widget } from '#ui';
import { EMBATTLE_MAX_COUNT } from '../EmbattleConst';
import { EmbattleCtrl } from '../EmbattleCtrl';
import { getMatrixHaloType, haloIconPath } from '../halo';
import { type EmbattleItem, kindsOf } from '../records';
import { halos } from '../tables';
import { EmbattleModelItem, FEET } from './EmbattleModelItem';

export const FIELD_HEIGHT = 540;
const LANES = 3;

/** Where a position is drawn. The two rows are slanted and face right, as in a fight. */
function standOf(index: number) {
  const lane = index % LANES;
  return { x: (index < LANES ? 624 : 336) - 122 * lane - FEET.x, y: 270 + 104 * lane - FEET.y };
}

const skin = defineSkin(
  'embattle/FormationFieldSkin',
  { width: 720, height: FIELD_HEIGHT },
  pressable(
    'zhenFaBtn',
    { width: 150, height: 124, right: 8, bottom: 8 },
    image('zhenFaImg', { size: 96, centerX: 0, top: 0 }),
    picture('nonematrix', { size: 96, centerX: 0, top: 0, only: ['none'] }),
    picture('ui_strip_dark', { left: -8, right: -8, bottom: 0, height: 36 }),
    label('zhenFaNameLabel', { style: 'newfontStyle50', centerX: 0, bottom: 6 }),
  ),
  repeat('item', EMBATTLE_MAX_COUNT, (name, index) =>
    widget(name, () => new EmbattleModelItem(index + 1), standOf(index)),
  ),
);

/** The six positions, and the halo that their heroes give. */
export class FormationField extends Widget.of(skin) {
  readonly slots = this.parts.item;
  private haloId: number | undefined;

  constructor() {
    super();
    this.tap(this.parts.zhenFaBtn, () => EmbattleCtrl.gInst().showMatrixUiFromEmbattle(kindsOf(this.items)));
    this.show([]);
  }

  /** The occupied positions, in order. */
  get items(): EmbattleItem[] {
    return this.slots.flatMap(({ item }) => item ?? []);
  }

  /** Puts the heroes on their positions. Heroes that the player no longer has are left out. */
  show(items: readonly EmbattleItem[]): void {
    for (const slot of this.slots) slot.updateData(items.find(({ index, baseId }) => index === slot.index && baseId));
    this.updateHalo();
  }

  updateHalo(): void {
    const { zhenFaBtn, zhenFaImg, zhenFaNameLabel } = this.parts;
    const haloId = getMatrixHaloType(kindsOf(this.items));
    if (haloId === this.haloId) return;
    this.haloId = haloId;
    const halo = halos.row(haloId);
    zhenFaBtn.currentState = halo ? '' : 'none';
    zhenFaNameLabel.text = halo?.name ?? '暂无阵法';
    this.loadVIcon(halo && haloIconPath(halo.id), zhenFaImg);
  }
}
