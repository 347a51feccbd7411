/*
 * Sets the state before a new star beside the state after it, for an artifact or an attic. `show`
 * tells the two apart by the `artifact` key, fills the stars that both kinds share, leaves the
 * rest to one of two private methods, and calls `play` last, when all parts are filled.
 * `raisesMaster` is kept until the window hides, when it decides whether the attic's controller is
 * called.
 */
import { ATTIC_ICONS, type AtticStar, atticName } from '#heroes/attic/HAtticConst';
import { HAtticCtrl } from '#heroes/attic/HAtticCtrl';
import { ResultKey } from '#heroes/growth/results';
import { type Artifact, bonusPercent } from '../growth';
import { starSkill } from '../skillLists';
import { ChangeShow } from './ChangeShow';
import { nameOf } from './pieces';

/** An artifact or attic in its new state, just after it has gained a star. */
export type StarResult = { artifact: Artifact } | AtticStar;

/** Celebrates a new star of an artifact or an attic. */
export class GAStRslt extends ChangeShow {
  private raisesMaster = false;

  override onHide(): void {
    super.onHide();
    if (this.raisesMaster) HAtticCtrl.gInst().opHaDsSu();
  }

  show(result: StarResult, raisesMaster: boolean): void {
    const { before, after } = this.parts;
    // Both kinds carry the star after the rise, so the old one is derived: a result with star 3
    // shows 2 beside 3.
    const star = 'artifact' in result ? result.artifact.star : result.cur_star;
    this.raisesMaster = raisesMaster;
    before.parts.stars.show(star - 1);
    after.parts.stars.show(star);
    if ('artifact' in result) this.showArtifact(result.artifact);
    else this.showAttic(result);
    this.play('升星成功');
  }

  private showArtifact(artifact: Artifact): void {
    const { before, after, rows, gainLabel, descTitle, descLabel } = this.parts;
    const { name = '', desc = '' } = starSkill(artifact) ?? {};
    for (const { parts } of [before, after]) {
      parts.figure.show(artifact, false);
      parts.nameLabel.text = nameOf(artifact);
    }
    // The old bonus is computed from a copy with one star less. If the results are 20 before and
    // 30 now, the gain reads +10%.
    const last_value = bonusPercent({ ...artifact, star: artifact.star - 1 });
    rows.items = [{ key: ResultKey.bonus, last_value, cur_value: bonusPercent(artifact) }];
    gainLabel.visible = true;
    gainLabel.text = `全部属性 +${bonusPercent(artifact) - last_value}%`;
    descTitle.text = `${name} Lv.${artifact.star + 1}：`;
    descLabel.markup = desc;
  }

  private showAttic({ bId, cur_star, tx_desc }: AtticStar): void {
    const { before, after, descTitle, descLabel } = this.parts;
    for (const { parts } of [before, after]) {
      parts.stage.height = 160;
      // `bId` counts from 1 and the list from 0. An id without an icon gets an empty source.
      parts.icon.source = ATTIC_ICONS[bId - 1] ?? '';
      parts.nameLabel.text = atticName(bId);
    }
    descTitle.text = `【${cur_star}星天赋】`;
    descLabel.text = tx_desc;
  }
}
