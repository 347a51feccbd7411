/*
 * Lists the boss awards in a popup. One event fills the whole list, and another marks a single
 * award as claimed by its stage id. The rows send the claims themselves, so this window only
 * listens.
 */
import type { DisplayObject } from '#engine';
import { type GuideStep, ViewUiBase } from '#framework';
import { defineSkin, dialog, scrollList } from '#ui';
import { HangupCtrl } from '../HangupCtrl';
import { HgBossItemRender } from './HgBossItemRender';

const skin = defineSkin(
  'hangup/HgBossAwardUiSkin',
  dialog({ title: '通关奖励' }, scrollList('awards', HgBossItemRender, { width: '100%', height: 760, gap: 6 })),
);

/** The rewards for the campaign's bosses. */
export class HgBossAwardUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = HangupCtrl.gInst();
    const { awards, closeBtn } = this.parts;
    this.popup({ close: closeBtn, modal: true, isMainDown: true });
    this.aDEvtLit(ctrl, 'UPDATE_BOSS_VIEW_EVT', (entries) => {
      awards.items = entries;
    });
    this.aDEvtLit(ctrl, 'UPDATE_BOSS_ITEM_STATUS_EVT', (stageId) => {
      const entry = awards.items.find((item) => item.stageId === stageId);
      // The entry is changed in place, which the list cannot notice, so the refresh is needed to
      // redraw its row.
      if (entry) entry.isGain = true;
      awards.collection.refresh();
    });
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    // The tutorial points at the button in the first row. While there is no such row, the step has
    // no target.
    return step.targetPath === 'gainBtn' ? this.parts.awards.rowAt(0)?.parts.gainBtn : super.guideTarget(step);
  }
}
