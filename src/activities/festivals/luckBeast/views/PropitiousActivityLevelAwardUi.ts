/*
 * Lists the rewards for the beast's levels and lets the player claim them. SCMD_19060 gives the
 * status of each level and the table gives its rewards, and each such event rebuilds the list.
 */
import { ViewUiBase } from '#framework';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { claimState, inShownOrder } from '#kit/claim/claimState';
import { defineSkin, dialog, scrollList } from '#ui';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';
import { levelsOf } from '../tables';

const skin = defineSkin(
  'propitiousActivity/LevelAwardSkin',
  dialog({ title: '等级奖励', height: 960 }, scrollList('levels', ClaimRow, { width: '100%', height: '100%', gap: 4 })),
);

export class PropitiousActivityLevelAwardUi extends ViewUiBase.of(skin) {
  private readonly ctrl = PropitiousActivityCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'SCMD_19060', this.draw);
  }

  private draw(): void {
    const { levels } = this.parts;
    const { unique_id = 0, buy_list = [], join_flag } = this.ctrl.scmd19060Data ?? {};
    const claims = levelsOf(unique_id).flatMap(({ lev, award }) => {
      const level = buy_list.find((each) => each.lev === lev);
      // Drops level 0 and any level that the reply does not list, so without a reply no row is
      // made.
      if (!level || lev === 0) return [];
      return {
        id: lev,
        title: `${lev}级`,
        rewards: award,
        state: claimState(level.treasure_status),
        isRed: join_flag === 1,
        claim: () => this.ctrl.send19065(lev),
      };
    });
    levels.items = inShownOrder(levels.items, claims);
  }
}
