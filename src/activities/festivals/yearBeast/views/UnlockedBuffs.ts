import { Widget } from '#framework';
import { defineSkin } from '#ui';
import { yearBeastIcon } from '../ActBsConst';
import { yearBeastBuffs } from '../tables';
import { RtSkill } from './RtSkill';

const APPEAR = { firstMs: 400, everyMs: 200 };

const skin = defineSkin('actboss/UnlockedBuffsSk', { layout: 'row', gap: 32 });

/** Shows, one after another, the buff slots that a victory has unlocked. It is part of the victory view. */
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
