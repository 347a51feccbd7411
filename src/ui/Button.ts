import { type DisplayObject, stage } from '#engine';
import { Component } from './Component';
import { Image } from './Image';
import { Label } from './Label';
import type { Skin } from './skin/Skin';
import { watch } from './UiElement';

/**
 * Takes taps on its whole box. Its skin may have a label "caption" and an image "icon", and shows the states
 * "selected", "down" and "disabled".
 */
export class Button extends Component {
  /** The caption's text and the icon's source; undefined leaves those of the skin. */
  declare label: string | undefined;
  declare icon: string | undefined;
  declare selected: boolean;
  /** A touch on a disabled button counts as one on its parent. */
  declare enabled: boolean;
  override touchChildren = false;
  override solid = true;
  private isDown = false;

  static {
    watch(Button.prototype, { label: undefined, icon: undefined }, (button) => button.skinChanged());
    watch(Button.prototype, { selected: false, enabled: true }, (button) => button.showStates());
  }

  constructor(skin: Skin) {
    super(skin);
    this.on('touchBegin', this.press, this);
    this.on('touchCancel', this.lift, this);
  }

  /** The caption itself, to restyle it. */
  get caption(): Label | undefined {
    return this.optionalPart('caption', Label);
  }

  /** Its name, and not itself: a view may draw its buttons anew under a player who taps fast. */
  override get subject(): unknown {
    return this.name || undefined;
  }

  protected override pickContent(x: number, y: number): DisplayObject | undefined {
    const found = super.pickContent(x, y);
    return found && !this.enabled ? (this.parent ?? found) : found;
  }

  protected override activeStates(): string[] {
    const own = { selected: this.selected, down: this.isDown, disabled: !this.enabled };
    return [...super.activeStates(), ...Object.entries(own).flatMap(([state, holds]) => (holds ? state : []))];
  }

  protected override skinChanged(): void {
    const icon = this.optionalPart('icon', Image);
    if (icon && this.icon !== undefined) icon.source = this.icon;
    if (this.caption && this.label !== undefined) this.caption.text = this.label;
  }

  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    if (!onStage) this.lift();
  }

  private press(): void {
    this.isDown = true;
    this.showStates();
    stage.on('touchEnd', this.lift, this);
  }

  private lift(): void {
    this.isDown = false;
    this.showStates();
    stage.off('touchEnd', this.lift, this);
  }
}
