/*
 * Lists the tower floors that carry a pass award and lets the player claim them. Each draw
 * rebuilds the claims from the current tower view, and EVT1 triggers it again when the data
 * changes.
 */
import { ViewUiBase } from '#framework';
import { type Claim, ClaimRow } from '#kit/claim/ClaimRow';
import { inShownOrder, stateOf } from '#kit/claim/claimState';
import { defineSkin, dialog, scrollList } from '#ui';
import { dailyDungeonType, PassAward } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { floorsPassed } from '../floorRules';

const skin = defineSkin(
  'runningMan/RunningManPassAwardSkin',
  dialog({ title: '通关奖励' }, scrollList('awards', ClaimRow, { width: '100%', height: 700, gap: 6 })),
);

/** The awards for passing certain floors of the tower. */
export class RunningManPassAwardUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DailyDungeonCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'EVT1', this.draw);
    // Draws what is already loaded instead of waiting for the next EVT1.
    this.draw();
  }

  private draw(): void {
    const view = this.ctrl.viewOf(dailyDungeonType.runningMan);
    if (!view) return;
    const passed = floorsPassed(view);
    const claims = view.dungeon_data_list.flatMap(({ dungeon_cfg: floor, is_pass, get_pass }): Claim[] => {
      // flatMap flattens the empty array away, so such a floor gets no row.
      if (floor.pass_award === '') return [];
      const claim = () => this.ctrl.floors.send11006(floor.id);
      const state = stateOf(is_pass, get_pass === PassAward.taken);
      // The brackets hold progress and goal: with 12 floors passed, the award of floor 20 reads
      // （12/20）.
      const title = `通关${floor.name}（${passed}/${floor.pass}）`;
      // Going to the task just closes this popup.
      return [{ id: floor.id, title, rewards: floor.pass_award, state, claim, go: () => this.onHide() }];
    });
    this.parts.awards.items = inShownOrder(this.parts.awards.items, claims);
  }
}
