/*
 * Fills the upgrade animation with an artifact's plain and transformed forms and compares their
 * star cap, bonus and level cap.
 */
import { ResultKey } from '#heroes/growth/results';
import { type Artifact, bonusPercent, levelCap, starCap } from '../growth';
import { ChangeShow } from './ChangeShow';
import { nameOf } from './pieces';

/** Shows an artifact before and after its transform, in a short animation. */
export class GAHxCgUi extends ChangeShow {
  show(artifact: Artifact): void {
    const { before, after, rows, descGroup } = this.parts;
    // Both forms are copies with `isHx` forced, so the comparison comes out the same whether or
    // not the given artifact is already marked as transformed.
    const plain = { ...artifact, isHx: false };
    const changed = { ...artifact, isHx: true };
    for (const [{ parts }, form] of [
      [before, plain],
      [after, changed],
    ] as const) {
      parts.figure.show(form, false);
      parts.nameLabel.text = nameOf(form);
      parts.stars.show(form.star);
      parts.skill.show(form);
    }
    descGroup.visible = false;
    rows.items = [
      { key: ResultKey.starCap, last_value: starCap(false), cur_value: starCap(true) },
      { key: ResultKey.bonus, last_value: bonusPercent(plain), cur_value: bonusPercent(changed) },
      { key: ResultKey.levelCap, last_value: levelCap(plain), cur_value: levelCap(changed) },
    ];
    // Comes last, when both sides and the rows have their contents.
    this.play('幻形成功');
  }
}
