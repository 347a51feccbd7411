import { Widget } from '#framework';
import { type ButtonTone, defineSkin, image, label, picture } from '#ui';

const skinOf = (tone: ButtonTone) =>
  defineSkin(
    'dailydungeon/EntryButtonSk',
    { layout: 'row', minWidth: 168, height: 64, padding: [0, 24, 4], gap: 2, justify: 'center', solid: true },
    picture(`ui_button_${tone}`, { fill: true }),
    image('moneyImg', 'tubiao_2', { size: 36, visible: false }),
    label('caption', { style: tone === 'primary' ? 'buttonDark' : 'buttonLight', fontSize: 24 }),
  );

/** A button for a challenge or a sweep. It shows a price in gold once the free entries are used up. */
export class EntryButton extends Widget<ReturnType<typeof skinOf>> {
  constructor(tone: ButtonTone = 'secondary') {
    super(skinOf(tone));
    this.on('tap', this.becomeKnown, this);
  }

  /**
   * Identifies the button by its name, like a plain button. The check of quick taps needs this: it ignores a tap if
   * another button has just appeared under the finger.
   */
  override get subject(): unknown {
    return this.name || undefined;
  }

  show(caption: string, price = 0): void {
    this.parts.moneyImg.visible = price > 0;
    this.parts.caption.text = price > 0 ? `${price} ${caption}` : caption;
  }

  /** Lets the player go on tapping without a pause. Called after the first tap, when the player knows the button. */
  private becomeKnown(): void {
    this.isFinal = false;
  }
}
