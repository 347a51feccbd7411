/*
 * Lists every row of the recruiting table in a popup, each with its name, its odds and a few
 * sentences of rules. The sentences are derived from the numbers in the row, so a change to the
 * table changes the text too.
 */
import { HOUR } from '#engine/time/units';
import { ViewUiBase, VRdBase } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import { defineSkin, dialog, heading, label, panel, scrollList } from '#ui';
import { POINT_DRAW } from '../RecruitConst';
import { type RecruitPool, recruitPools } from '../tables';

const rowSkin = defineSkin(
  'recruit/RecruitDesRowSkin',
  { layout: 'column', gap: 8 },
  heading('title'),
  panel({ width: '100%' }, label('odds', { width: '100%', style: 'strong' }), label('rules', { width: '100%' })),
);

function rulesOf({ free_time, score, first, guarantee, odds }: RecruitPool): string {
  // A pool whose first is 0 has no such hero, and its sentence is left out.
  const opener = heroBases.row(first);
  // Rules that don't apply become false or undefined and are filtered out below. A guarantee of 30
  // reads as 29 misses in a row, after which the next draw must succeed. A pool that earns no
  // points is described as one that costs them.
  const rules = [
    free_time > 0 && `每${free_time / HOUR}小时可免费招募1次。`,
    opener && `首次招募必得${opener.star}星武将${opener.name}。`,
    guarantee > 0 && `连续${guarantee - 1}次未得${odds[0]?.star}星武将，下一次必得。`,
    score > 0 ? `每次招募获得${score}点招募积分。` : `每次消耗${POINT_DRAW.points}点招募积分。`,
  ];
  return rules.filter(Boolean).join('\n');
}

class PoolRow extends VRdBase.of(rowSkin)<RecruitPool> {
  protected override dataChanged(pool: RecruitPool): void {
    const { title, odds, rules } = this.parts;
    title.text = pool.name;
    // Weights are ten-thousandths, so 50 is shown as 0.5%.
    odds.text = pool.odds.map(({ star, weight }) => `${star}星武将　${weight / 100}%`).join('\n');
    rules.text = rulesOf(pool);
  }
}

const skin = defineSkin(
  'recruit/RecruitDesUiSkin',
  dialog({ title: '招募说明' }, scrollList('pools', PoolRow, { width: '100%', height: 800, gap: 16 })),
);

/** Explains the odds and rules of each kind of recruiting. The odds come from the same tables that the server uses. */
export class RecruitDesUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ black: true, close: this.parts.closeBtn });
    this.parts.pools.items = recruitPools.rows();
  }
}
