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
  /**
   * `label` is the caption's text, and `icon` the icon's source. While they are undefined, the skin's own caption and
   * icon show.
   */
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

  /** The label that shows the caption, in case you want to restyle it. */
  get caption(): Label | undefined {
    return this.optionalPart('caption', Label);
  }

  /**
   * What a tap on the button is about: the button's name. The button itself won't do, since a view may rebuild its
   * buttons while the player taps fast.
   */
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
