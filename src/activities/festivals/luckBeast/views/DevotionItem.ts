import { Widget } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, group, label, roundButton, widget } from '#ui';
import type { Devotion } from '../PropitiousActivityConst';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';

const REPEAT_MS = 200;

const skin = defineSkin(
  'propitiousActivity/DevotionItemSkin',
  { width: 168, height: 132 },
  group(
    'icon',
    { size: 100, centerX: 0, solid: true, touchChildren: false },
    widget('slot', () => new ItemSlot(true)),
  ),
  label('numLab', { style: 'light', centerX: 0, bottom: 0 }),
  roundButton('addBtn', 'add', { right: -8, top: -12, scale: 0.8 }),
);

/** One kind of offering. A tap devotes one, and holding it goes on. */
export class DevotionItem extends Widget.of(skin) {
  private readonly ctrl = PropitiousActivityCtrl.gInst();
  private stopRepeat: (() => void) | undefined;
  /** The press that is ending has devoted some already. */
  private hasRepeated = false;

  constructor(private readonly devotion: Devotion) {
    super();
    const { icon, slot } = this.parts;
    slot.showKind(devotion.base_id);
    this.addVTapLit(icon, () => {
      if (!this.hasRepeated) this.devote();
    });
    this.addObjEvtLit(icon, 'touchBegin', this.hold);
    for (const end of ['touchEnd', 'touchCancel', 'releaseOutside'] as const)
      this.addObjEvtLit(icon, end, this.release);
    this.aDEvtLit(this.ctrl, 'SCMD_19062', ({ res }) => {
      if (res === 0) this.release();
    });
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.showCount);
    this.showCount();
  }

  private showCount(): void {
    const count = PropsCtrl.gInst().getOwned(this.devotion.base_id);
    this.parts.numLab.text = `拥有 ${count}`;
    this.parts.addBtn.visible = count === 0;
  }

  private devote(): void {
    if (!this.ctrl.devote(this.devotion)) this.release();
  }

  private hold(): void {
    this.release();
    this.hasRepeated = false;
    this.stopRepeat = this.every(REPEAT_MS, () => {
      this.hasRepeated = true;
      this.devote();
    });
  }

  private release(): void {
    this.stopRepeat?.();
    this.stopRepeat = undefined;
  }
}
