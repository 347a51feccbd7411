import { Tween } from '#engine';
import { Widget } from '#framework';
import { bar, defineSkin, label } from '#ui';
import type { ExpGain } from '../FightModel';

const STEP_MS = 300;

const skin = defineSkin(
  'fight/ExpBarSkin',
  { width: 330, height: 28 },
  bar('lvProgress', { fill: true, bare: true, maximum: 1 }),
  label('lvPrecentText', { style: 'outlinedSmall', center: true }),
);

const share = (exp: number, max: number) => (max > 0 ? exp / max : 0);

/**
 * The player's experience bar, which grows from the old value to the new one. Even after several level-ups it fills
 * only once.
 */
export class ExpBar extends Widget.of(skin) {
  show({ curExp, maxExp, lastCurExp, lastMaxExp }: ExpGain): void {
    const { lvProgress, lvPrecentText } = this.parts;
    lvPrecentText.text = `${curExp}/${maxExp}`;
    lvProgress.value = share(lastCurExp, lastMaxExp || maxExp);
    Tween.remove(lvProgress);
    const growth = Tween.of(lvProgress).wait(STEP_MS);
    if (lastMaxExp > 0) growth.to({ value: 1 }, STEP_MS).wait(50).set({ value: 0 });
    growth.to({ value: share(curExp, maxExp) }, STEP_MS);
  }
}
