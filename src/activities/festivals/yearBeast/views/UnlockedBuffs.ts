import { Widget } from '#framework';
import { defineSkin } from '#ui';
import { yearBeastIcon } from '../ActBsConst';
import { yearBeastBuffs } from '../tables';
import { RtSkill } from './RtSkill';

const APPEAR = { firstMs: 400, everyMs: 200 };

const skin = defineSkin('actboss/UnlockedBuffsSk', { layout: 'row', gap: 32 });

/** For the victory view: the slots that a fight has opened, one after another. */
export class UnlockedBuffs extends Widget.of(skin) {
  constructor(unlocked: readonly { id: number }[]) {
    super();
    for (const [index, buff] of unlocked.flatMap(({ id }) => yearBeastBuffs.row(id) ?? []).entries()) {
      const cell = this.addChild(new RtSkill());
      cell.show({ icon: yearBeastIcon(buff.buff_icon), name: buff.skill_name });
      cell.startTween(APPEAR.firstMs + APPEAR.everyMs * index);
    }
  }
}
