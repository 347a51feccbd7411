import { type DisplayEvents, type EditOptions, TextEditor } from '#engine';
import { assign } from '#engine/assign';
import { Component } from './Component';
import { Label } from './Label';
import { insetsOf } from './layout/Layout';
import type { Skin } from './skin/Skin';
import type { TextStyleName } from './theme/textStyles';
import { watch } from './UiElement';

export interface TextInputEvents extends DisplayEvents {
  /** The player changed the text. */
  change: [text: string];
  /** Enter was pressed in a single line. */
  submit: [];
  focus: [];
  blur: [];
}

const PROMPT_ALPHA = 0.5;

/**
 * A field that the player types into. The text keeps `padding` from the edges. The skin is the background, and shows
 * the state "focused".
 */
export class TextInput extends Component {
  declare readonly eventTypes: TextInputEvents;
  declare text: string;
  /** Shown faintly while the field is empty. */
  declare prompt: string;
  declare style: TextStyleName;
  declare textAlign: Label['align'];
  declare multiline: boolean;
  declare kind: NonNullable<EditOptions['kind']>;
  /** The most characters that the player can type; 0 for no limit. */
  maxLength = 0;
  /** Matches one character that may be typed, such as `/\d/`. */
  allow: RegExp | undefined = undefined;
  override touchChildren = false;
  override solid = true;
  private readonly display = this.addChild(new Label());
  private editor: TextEditor | undefined;
  private typed = '';

  static {
    const initial = { text: '', prompt: '', style: 'body', textAlign: 'left', multiline: false, kind: 'text' } as const;
    watch(TextInput.prototype, initial, (input) => input.showText());
  }

  constructor(skin?: Skin) {
    super(skin);
    this.showText();
    this.on('tap', this.focus, this);
  }

  /** Whether the text that is shown was typed by the player, and not set by code. */
  get isWritten(): boolean {
    return this.typed !== '' && this.typed === this.text;
  }

  /** Lets the player type. A phone shows its keyboard only when this is called within a tap. */
  focus(): void {
    if (this.editor || !this.isShown) return;
    this.layoutNow();
    const { text, multiline, maxLength, allow, kind, display } = this;
    this.editor = new TextEditor(display, { text, multiline, maxLength, allow, kind, format: display.format });
    this.editor.on('change', (typed) => {
      this.typed = typed;
      this.text = typed;
      this.emit('change', typed);
    });
    this.editor.on('submit', () => this.emit('submit'));
    this.editor.on('close', () => {
      this.editor = undefined;
      this.showText();
      this.emit('blur');
    });
    this.showText();
    this.emit('focus');
  }

  blur(): void {
    this.editor?.close();
  }

  protected override activeStates(): string[] {
    return this.editor ? [...super.activeStates(), 'focused'] : super.activeStates();
  }

  protected override arrange(width: number, height: number): void {
    const insets = insetsOf(this.padding);
    const { display } = this;
    assign(display, { x: insets.x, y: insets.y, width: width - insets.width, height: height - insets.height });
    super.arrange(width, height);
    display.clip = display.getBounds();
  }

  private showText(): void {
    const { display, editor, multiline } = this;
    const shown = this.kind === 'password' ? '•'.repeat([...this.text].length) : this.text;
    editor?.setText(this.text);
    display.text = editor ? '' : shown || this.prompt;
    display.alpha = shown ? 1 : PROMPT_ALPHA;
    display.style = this.style;
    display.align = this.textAlign;
    display.verticalAlign = multiline ? 'top' : 'middle';
    display.maxLines = multiline ? Infinity : 1;
    this.showStates();
  }
}
