import type { DisplayObject } from '#engine';
import { type GuideStep, ViewUiBase } from '#framework';
import { defineSkin, findByPath, screenFrame, scrollList } from '#ui';
import { ModeCard, type ModeEntry } from './ModeCard';

const menuSkin = (title: string, ground: string) =>
  defineSkin(
    'kit/ModeMenu',
    screenFrame({ title, ground }, scrollList('modes', ModeCard, { width: '100%', height: '100%', gap: 8 })),
  );

/** A screen with large picture cards in front of a scene. Each card opens a game mode. */
export class ModeMenu extends ViewUiBase<ReturnType<typeof menuSkin>> {
  /** `ground` is the source of the scene. The back button calls `back`; without it, the button closes the menu. */
  constructor(title: string, ground: string, back?: () => void) {
    super(menuSkin(title, ground));
    this.tap(this.parts.backBtn, back ?? this.onHide);
  }

  /** Updates the cards. The list keeps its scroll position, since this also happens when a red dot changes. */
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
