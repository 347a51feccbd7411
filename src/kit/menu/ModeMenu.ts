import type { DisplayObject } from '#engine';
import { type GuideStep, ViewUiBase } from '#framework';
import { defineSkin, findByPath, screenFrame, scrollList } from '#ui';
import { ModeCard, type ModeEntry } from './ModeCard';

const menuSkin = (title: string, ground: string) =>
  defineSkin(
    'kit/ModeMenu',
    screenFrame({ title, ground }, scrollList('modes', ModeCard, { width: '100%', height: '100%', gap: 8 })),
  );

/** A screen of large picture cards over a scene, each the way into a mode. */
export class ModeMenu extends ViewUiBase<ReturnType<typeof menuSkin>> {
  /** `ground` is the scene's source. The back button closes the menu, unless `back` does something else. */
  constructor(title: string, ground: string, back?: () => void) {
    super(menuSkin(title, ground));
    this.tap(this.parts.backBtn, back ?? this.onHide);
  }

  /** It keeps its place in the list, as a red dot may change while the player scrolls. */
  show(entries: readonly ModeEntry[]): void {
    this.parts.modes.items = entries;
    this.resumeGuide();
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    const { modes } = this.parts;
    const [name, ...path] = step.targetPath.split('_');
    const index = modes.items.findIndex(({ guide }) => guide === name);
    if (index < 0) return super.guideTarget(step);
    modes.scrollToIndex(index);
    this.layoutNow();
    const card = modes.rowAt(index);
    return card && findByPath(card, path);
  }
}
