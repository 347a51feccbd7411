import { contain } from '#engine';
import { Group } from './Group';
import { applyProps, snapshot } from './skin/props';
import type { Skin, SkinParts } from './skin/Skin';
import { buildChildren, type Scope } from './skin/SkinNode';
import { States } from './skin/States';
import type { UiElement } from './UiElement';

interface Worn {
  skin: Skin;
  scope: Scope;
  elements: UiElement[];
  /** The component's own properties before the skin set them. `after` has the values that the skin gave them. */
  before: Record<string, unknown>;
  after: Record<string, unknown>;
}

/** A group whose children come from a skin. The skin is built at once, so a constructor can use `parts`. */
export class Component<S extends Skin = Skin> extends Group {
  private worn: Worn | undefined;
  private state = '';
  private created = false;

  constructor(skin?: S) {
    super();
    if (skin) this.wear(skin);
  }

  /** The named nodes of the skin. */
  get parts(): SkinParts<S> {
    return (this.worn?.scope.parts ?? {}) as SkinParts<S>;
  }

  get skinPath(): string | undefined {
    return this.worn?.skin.path;
  }

  /**
   * Decides which `when` and `only` props of the skin's nodes apply. A state that no node mentions gives the plain
   * look.
   */
  get currentState(): string {
    return this.state;
  }
  set currentState(state: string) {
    this.state = state;
    this.showStates();
  }

  /** Replaces the skin. Children and properties that the old skin did not set stay as they are. */
  setSkin(skin: S): void {
    if (skin === this.worn?.skin) return;
    this.wear(skin);
    this.skinChanged();
    this.showStates();
  }

  override syncStage(onStage?: boolean): void {
    super.syncStage(onStage);
    if (!this.onStage || this.created) return;
    this.created = true;
    contain(`Creating ${this.skinPath ?? this.constructor.name}`, () => this.childrenCreated());
  }

  /**
   * Hook: runs once, when the component first comes on to the stage, after the same hook of every component inside it.
   */
  protected childrenCreated(): void {}

  /** Hook: `setSkin` has replaced the parts. */
  protected skinChanged(): void {}

  /**
   * Hook: the states to show. Where two of them set the same prop, the later one wins. Call `showStates` when they
   * change.
   */
  protected activeStates(): string[] {
    return [this.state];
  }

  protected showStates(): void {
    this.worn?.scope.states.show(this.activeStates());
  }

  /** Finds a part that not every skin has. */
  protected optionalPart<Part>(name: string, type: abstract new (...args: never[]) => Part): Part | undefined {
    const part = this.worn?.scope.parts[name];
    return part instanceof type ? part : undefined;
  }

  private wear(skin: Skin): void {
    const overridden = this.takeOff();
    const { props } = skin;
    const { when, only } = props;
    const before = snapshot(this, props);
    applyProps(this, props);
    const after = snapshot(this, props);
    Object.assign(this, overridden);
    const scope: Scope = { path: skin.path, parts: {}, states: new States() };
    if (when || only) scope.states.add(this, when, only);
    const elements = buildChildren(skin.children, scope);
    this.worn = { skin, scope, elements, before, after };
    for (const [index, element] of elements.entries()) this.addChildAt(element, index);
    scope.states.show([this.state]);
  }

  /**
   * Removes the skin and restores the component's properties. Returns the properties that were changed after the skin
   * had set them.
   */
  private takeOff(): object {
    if (!this.worn) return {};
    const { skin, scope, elements, before, after } = this.worn;
    scope.states.undo();
    for (const element of elements) element.removeFromParent();
    const now = Object.entries(snapshot(this, skin.props));
    Object.assign(this, before);
    return Object.fromEntries(now.filter(([key, value]) => value !== after[key]));
  }
}
