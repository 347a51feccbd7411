import { Tween } from '#engine';
import { setComponentGray, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, picture } from '#ui';

const APPEAR_EFFECT = 1000083;
const SHAKE = { angles: [15, -15, 15, -15, 15, 0], ms: 100 };

export interface SkillLook {
  /** The icon's path, below the icon folder. */
  icon: string;
  name?: string;
  level?: string;
  /** An icon with a state is grey, and has a plus (`empty`) or a lock (`locked`). */
  state?: 'empty' | 'locked';
}

const skin = defineSkin(
  'compentex/RtSkillSk',
  { width: 104, height: 112, solid: true, touchChildren: false },
  group(
    'body',
    { fill: true },
    image('iconImg', { size: 80, centerX: 0 }),
    picture('ui_round_add', { size: 40, centerX: 0, top: 20, only: ['empty'] }),
    image('lockImg', 'ui_lock', { centerX: 0, centerY: -16, anchorCenter: true, only: ['locked'] }),
    label('levelLab', { style: 'outlinedSmall', right: 10, top: 58 }),
    label('nameLab', { style: 'outlinedSmall', centerX: 0, top: 86 }),
  ),
  group('effects', { x: 52, y: 40, size: 0 }),
);

/** The icon of one of the year beast's skills or buffs. */
export class RtSkill extends Widget.of(skin) {
  show({ icon, name = '', level = '', state }: SkillLook): void {
    const { iconImg, nameLab, levelLab } = this.parts;
    this.currentState = state ?? '';
    this.loadVIcon(icon, iconImg);
    setComponentGray(iconImg, !state);
    nameLab.text = name;
    levelLab.text = level;
  }

  /** Hides the icon. After `delayMs`, it appears with a flash. */
  startTween(delayMs: number): void {
    const { body, effects } = this.parts;
    body.alpha = 0;
    Tween.of(body)
      .wait(delayMs + 100)
      .to({ alpha: 1 }, 1);
    this.after(delayMs, () => playEffect(effects, APPEAR_EFFECT));
  }

  /** Shakes the lock. */
  sLAction(): void {
    Tween.remove(this.parts.lockImg);
    const tween = Tween.of(this.parts.lockImg);
    for (const rotation of SHAKE.angles) tween.to({ rotation }, SHAKE.ms);
  }
}
