/*
 * Wraps the engine's bitmap text as a layout element whose size comes from the measured text. The
 * font is named by a resource key and may arrive late: the setter uses it at once if it is loaded
 * and otherwise starts loading, and the text gets its font when that ends.
 */
import { BitmapText, loader, type TextAlign } from '#engine';
import { UiElement } from './UiElement';

/** One line of text in a bitmap font, used for fighting power, for example. */
export class BitmapLabel extends UiElement {
  override touchChildren = false;
  private readonly line = this.addChild(new BitmapText());
  private fontKey = '';

  constructor(font: string, text = '') {
    super();
    this.line.verticalAlign = 'middle';
    this.font = font;
    this.text = text;
  }

  /** The font's resource key. */
  get font(): string {
    return this.fontKey;
  }
  set font(key: string) {
    this.fontKey = key;
    this.line.font = loader.getFont(key);
    if (!this.line.font) this.load();
  }

  get text(): string {
    return this.line.text;
  }
  set text(text: string) {
    this.line.text = text;
  }

  get letterSpacing(): number {
    return this.line.letterSpacing;
  }
  set letterSpacing(spacing: number) {
    this.line.letterSpacing = spacing;
  }

  get align(): TextAlign {
    return this.line.align;
  }
  set align(align: TextAlign) {
    this.line.align = align;
  }

  override childChanged(): void {
    // arrange() resizes the line itself. Without this check, such a change could invalidate the
    // layout that is just being carried out.
    if (!this.isArranging) this.invalidateLayout();
  }

  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    // A second chance for a font that was not available when the key was set.
    if (onStage && !this.line.font) this.load();
  }

  protected override measureWidth(): number {
    return this.line.textWidth;
  }

  protected override measureHeight(): number {
    return this.line.textHeight;
  }

  protected override arrange(width: number, height: number): void {
    this.line.width = width;
    this.line.height = height;
  }

  private load(): void {
    void loader.load(this.fontKey).then(() => {
      // Reads the key again instead of remembering it. If the font was changed during loading, an
      // older request cannot bring back the former font.
      this.line.font = loader.getFont(this.fontKey);
    });
  }
}
