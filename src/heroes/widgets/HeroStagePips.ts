import { Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, image, repeat } from '#ui';
import { HeroConst } from '../roster/HeroConst';
import { HeroEffect } from './HeroEffect';

const LIGHT_UP_MS = 200;

const skin = defineSkin(
  'hero/HeroStagePipsSkin',
  { layout: 'row', gap: 2, touchable: false },
  repeat('starIcon', HeroConst.HSTAGEM_SGC, (name) => image(name, 'sys_icon_pinzhitb')),
);

/** A small lantern for each stage that a hero can reach with its stars. Those it has reached are lit. */
export class HeroStagePips extends Widget.of(skin) {
  private stage = 0;

  show({ star, stage }: { star: number; stage: number }): void {
    this.stage = stage;
    for (const [index, pip] of this.parts.starIcon.entries()) {
      pip.visible = index < star;
      pip.source = index < stage ? 'sys_icon_pinzhitb2' : 'sys_icon_pinzhitb';
    }
  }

  /** Makes the lit lanterns flare up one after another, and then glow. */
  beginEffect(): void {
    for (const [index, pip] of this.parts.starIcon.slice(0, this.stage).entries()) {
      const middle = { x: pip.width / 2, y: pip.height / 2 };
      const onEnd = () => playEffect(pip, HeroEffect.pipGlow, { ...middle, loop: true });
      this.after(LIGHT_UP_MS * (index + 1), () => playEffect(pip, HeroEffect.pipLit, { ...middle, onEnd }));
    }
  }
}
