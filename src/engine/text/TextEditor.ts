import { assign } from '../assign';
import { cssColor } from '../color';
import type { DisplayObject } from '../display/DisplayObject';
import { stage } from '../display/Stage';
import { EventDispatcher } from '../EventDispatcher';
import { clock } from '../time/Clock';
import type { Touch } from '../touch/Touch';
import { DESCENT } from './drawText';
import { defaultTextFormat, mergeFormat, type TextFormat } from './format';
import { cssFont, measureFont } from './measure';

export interface EditOptions {
  text: string;
  format?: Partial<TextFormat>;
  multiline?: boolean;
  /** The maximum number of characters. 0 or undefined means no limit. */
  maxLength?: number;
  /** Matches one character that may be typed, such as `/\d/`. */
  allow?: RegExp;
  /** Which keyboard a phone shows; "password" also hides what is typed. */
  kind?: 'text' | 'number' | 'password';
}

interface EditorEvents {
  /** Raised with the whole text after each change, but not while an input method is still composing. */
  change: string;
  /** Enter was pressed in a single line; "close" follows. */
  submit: undefined;
  close: undefined;
}

/** Removes characters that are not allowed, and cuts the text to its maximum length. */
export function limitText(text: string, { allow, maxLength }: Pick<EditOptions, 'allow' | 'maxLength'>): string {
  const chars = [...text].filter((char) => !allow || char.search(allow) >= 0);
  return chars.slice(0, maxLength || undefined).join('');
}

/**
 * The browser's own input element, laid over a display object while the player types, so that input methods, phone
 * keyboards, selection and paste all work. Create it within a tap, or a phone shows no keyboard.
 * It closes on a touch elsewhere, when it loses the focus, and when its object is hidden or leaves the stage. The
 * phone's keyboard stays until the finger is lifted, because the page moves when the keyboard disappears.
 */
export class TextEditor extends EventDispatcher<EditorEvents> {
  private static current: TextEditor | undefined;
  private readonly element: HTMLInputElement | HTMLTextAreaElement;
  private text: string;
  /** How far the browser would set the text below its place on the canvas, in the area's own units. */
  private drop = 0;
  private isComposing = false;
  private isOpen = true;
  private readonly listening = new AbortController();

  /** The editor covers `area`, which should hide its own text until the editor closes. */
  constructor(
    private readonly area: DisplayObject,
    private readonly options: EditOptions,
  ) {
    super();
    TextEditor.closeCurrent();
    TextEditor.current = this;
    this.text = options.text;
    this.element = this.createElement();
    stage.screen?.showOverlay(this.element);
    this.follow();
    this.element.focus({ preventScroll: true });
    this.element.setSelectionRange(this.text.length, this.text.length);
    clock.addTick(this.follow, this);
    stage.on('touchBegin', this.closeUnlessInside, this);
    area.on('removedFromStage', this.close, this);
  }

  /** Closes the editor that is open, if any. */
  static closeCurrent(): void {
    TextEditor.current?.close();
  }

  /** Replaces what is being edited, without raising "change". */
  setText(text: string): void {
    this.text = text;
    if (this.element.value !== text) this.element.value = text;
  }

  close(): void {
    if (!this.isOpen) return;
    this.isOpen = false;
    this.isComposing = false;
    TextEditor.current = undefined;
    this.readText();
    this.listening.abort();
    clock.offOwner(this);
    stage.offOwner(this);
    this.area.offOwner(this);
    this.element.style.opacity = '0';
    stage.touch.whenLifted(() => stage.screen?.hideOverlay(this.element));
    this.emit('close');
  }

  protected override get isLasting(): boolean {
    return false;
  }

  private createElement(): HTMLInputElement | HTMLTextAreaElement {
    const { multiline, kind = 'text' } = this.options;
    const format = mergeFormat(defaultTextFormat, this.options.format);
    const element = document.createElement(multiline ? 'textarea' : 'input');
    if (kind === 'password') element.setAttribute('type', 'password');
    assign(element, { value: this.text, spellcheck: false, autocomplete: 'off', autocapitalize: 'off' });
    element.setAttribute('autocorrect', 'off');
    element.inputMode = kind === 'number' ? 'numeric' : 'text';
    element.style.cssText =
      'position:absolute;box-sizing:border-box;transform-origin:0 0;margin:0;padding:0;border:0;outline:0;resize:none;' +
      'background:none';
    assign(element.style, { font: cssFont(format), color: cssColor(format.color), textAlign: format.align });
    this.matchCanvas(element.style, format);
    this.listenTo(element);
    return element;
  }

  /** Makes the browser set the text as the canvas draws it. Otherwise it would move when the editor opens or closes. */
  private matchCanvas(style: CSSStyleDeclaration, format: TextFormat): void {
    const { size, lineSpacing } = format;
    const { ascent, descent } = measureFont(format);
    // The browser centres the font's own box in each line, the canvas the square of a Chinese character.
    this.drop = (ascent - descent) / 2 - size * (0.5 - DESCENT);
    if (this.options.multiline) {
      // The browser puts half of the spacing above each line, the canvas all of it below.
      this.drop += lineSpacing / 2;
      style.lineHeight = `${size + lineSpacing}px`;
    } else {
      // Leave the line no room to move in: WebKit centres it once more whenever the element is transformed.
      const lineHeight = ascent + descent;
      style.lineHeight = `${lineHeight}px`;
      style.padding = `${(this.area.height - lineHeight) / 2}px 0`;
    }
    // WebKit's canvas can't do without kerning.
    if ('fontKerning' in CanvasRenderingContext2D.prototype) style.fontKerning = 'none';
  }

  private listenTo(element: HTMLElement): void {
    const { signal } = this.listening;
    const listen = <Type extends keyof HTMLElementEventMap>(
      type: Type,
      handle: (event: HTMLElementEventMap[Type]) => void,
    ) => element.addEventListener(type, handle, { signal });
    listen('compositionstart', () => {
      this.isComposing = true;
    });
    listen('compositionend', () => {
      this.isComposing = false;
      this.readText();
    });
    listen('input', () => this.readText());
    listen('blur', () => this.close());
    listen('keydown', ({ key, keyCode }) => {
      // Ignore an Enter that only chooses a word in the input method. Some browsers send it after the composition has
      // ended, with the key code 229.
      if (this.isComposing || keyCode === 229) return;
      const submits = key === 'Enter' && !this.options.multiline;
      if (submits) this.emit('submit');
      if (submits || key === 'Escape') this.close();
    });
  }

  private readText(): void {
    if (this.isComposing || this.element.value === this.text) return;
    const before = this.text;
    this.setText(limitText(this.element.value, this.options));
    if (this.text !== before) this.emit('change', this.text);
  }

  private follow(): void {
    if (!this.area.isShown) {
      this.close();
      return;
    }
    stage.screen?.placeOverlay(this.element, this.area);
    const { style } = this.element;
    // Firefox would round a margin to whole pixels. Neither is scaled with the element.
    style.translate = `0 ${-this.drop * new DOMMatrix(style.transform).d}px`;
  }

  private closeUnlessInside(touch: Touch): void {
    if (!this.area.hitTestPoint(touch.stageX, touch.stageY)) this.close();
  }
}
