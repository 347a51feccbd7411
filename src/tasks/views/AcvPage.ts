/*
 * Builds one claim row for each achievement that the controller holds and the table knows, and
 * builds them anew on every change event. Taps on a row only call the controller, so the list
 * changes when the next event arrives.
 */
import { ViewUiBase } from '#framework';
import { type Claim, ClaimRow } from '#kit/claim/ClaimRow';
import { claimState, inShownOrder } from '#kit/claim/claimState';
import { defineSkin, emptyNote, picture, scrollList } from '#ui';
import { AcvCtrl } from '../AcvCtrl';
import { achievements } from '../tables';

const skin = defineSkin(
  'achieve/AcvPageSk',
  { layout: 'column', gap: 8 },
  picture('assets/ui/tasks/achievements.webp', { width: 672, height: 160 }),
  scrollList('achievements', ClaimRow, { width: '100%', height: '100%', gap: 4 }),
  emptyNote('empty', '成就已全部达成'),
);

/** The page with the achievements. */
export class AcvPage extends ViewUiBase.of(skin) {
  private readonly ctrl = AcvCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'change', this.draw);
    this.draw();
  }

  private draw(): void {
    const { ctrl, parts } = this;
    const rows = (ctrl.acvDt ?? []).flatMap(({ id, progress, status }): Claim | [] => {
      const row = achievements.row(id);
      // The empty array makes flatMap drop an id that the table lacks.
      if (!row) return [];
      return {
        id,
        title: row.name,
        progress: [progress, row.client_value],
        rewards: row.award,
        state: claimState(status),
        claim: () => ctrl.send12503(id),
        go: () => ctrl.jumpToFunc(row.type),
      };
    });
    parts.achievements.items = inShownOrder(parts.achievements.items, rows);
    // While acvDt is undefined the comparison is false, so the note appears only for a list that
    // is present and empty.
    parts.empty.visible = ctrl.acvDt?.length === 0;
  }
}
