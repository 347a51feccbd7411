import {
  type Color,
  defaultTextFormat,
  mergeFormat,
  parseMarkup,
  report,
  type TextAlign,
  type TextEvents,
  TextField,
  type TextFormat,
  type TextRun,
  type VerticalAlign,
} from '#engine';
import { type TextStyleName, textStyles } from './theme/textStyles';
import { UiElement, watch } from './UiElement';

const UNSET = { color: undefined, fontSize: undefined, bold: undefined, stroke: undefined, lineSpacing: undefined };

/**
 * Plain or rich text in a named style. It is as wide as its text, and wraps when a width, pins, `maxWidth` or a column
 * leave it too little room. A tap on an "event:" link raises "link".
 */
export class Label extends UiElement {
  declare readonly eventTypes: TextEvents;
  declare style: TextStyleName;
  /** While they are set, `color`, `fontSize`, `bold`, `stroke` and `lineSpacing` override the style. */
  declare color: Color | undefined;
  declare fontSize: number | undefined;
  declare bold: boolean | undefined;
  declare stroke: number | undefined;
  declare lineSpacing: number | undefined;
  declare underline: boolean;
  declare align: TextAlign;
  declare verticalAlign: VerticalAlign;
  /** Longer text is cut short with "…". */
  declare maxLines: number;
  override touchChildren = false;
  override readonly wraps = true;
  private readonly field = this.addChild(new TextField());

  static {
    const lines = { underline: false, align: 'left', verticalAlign: 'middle', maxLines: Infinity } as const;
    watch(Label.prototype, { style: 'body', ...UNSET, ...lines }, (label) => label.restyle());
  }

  constructor(text = '', style?: TextStyleName) {
    super();
    if (style && style !== this.style) this.style = style;
    else this.restyle();
    this.text = text;
  }

  /** A text that is set here is never read as markup. */
  get text(): string {
    return this.field.text;
  }
  set text(text: string) {
    this.field.text = text;
    this.touchChildren = false;
  }

  get runs(): readonly TextRun[] {
    return this.field.runs;
  }
  set runs(runs: readonly TextRun[]) {
    this.field.runs = runs;
    const hasLinks = runs.some((run) => run.style?.href);
    this.touchChildren = this.touchable && hasLinks;
    if (hasLinks) this.field.on('link', this.passOnLink, this);
  }

  /** Rich text. Pass whatever another player has written through `escapeMarkup` first. */
  set markup(markup: string) {
    this.runs = parseMarkup(markup);
  }

  get format(): Readonly<TextFormat> {
    return this.field.format;
  }

  /** The width of the longest line, after the text has been wrapped. */
  get textWidth(): number {
    return this.field.measureText(this.width).width;
  }

  get textHeight(): number {
    return this.measureHeight(this.width);
  }

  override childChanged(): void {
    if (!this.isArranging) this.invalidateLayout();
  }

  /** The box of each character that is part of a link, with the link's address. */
  protected linkAreas(): ReturnType<TextField['linkAreas']> {
    return this.field.linkAreas();
  }

  protected override measureWidth(): number {
    return Math.ceil(this.field.measureText().width);
  }

  protected override measureHeight(width: number): number {
    return this.field.measureText(width).height;
  }

  protected override arrange(width: number, height: number): void {
    this.field.width = width;
    this.field.height = height;
  }

  private passOnLink(link: string): void {
    this.emit('link', link);
  }

  private restyle(): void {
    const named = textStyles[this.style];
    if (!named) report(`No text style is named ${this.style}`);
    const { underline, align, verticalAlign, maxLines } = this;
    const { color, fontSize: size, bold, stroke, lineSpacing } = this;
    const own = { color, size, bold, stroke, lineSpacing, underline, align, verticalAlign, maxLines };
    this.field.setFormat(mergeFormat(mergeFormat(defaultTextFormat, named ?? textStyles.body), own));
  }
}
