import type { DisplayObject } from '#engine';
import { RoleCtrl } from '#framework';
import { ERoundFightType as Type } from '../FightConst';
import type { FightResultInfo, RewardInfo, YearBeastResult } from '../FightModel';
import { skin } from './FightSuccessUi.skin';
import { ResultView } from './ResultView';

type Variant = 'ordinary' | 'damage' | 'expedition' | 'guildWar' | 'yearBeast';

/**
 * The victory view. The type of the fight decides what is shown above the rewards and what happens when the view
 * closes.
 */
export class FightSuccessUi extends ResultView<typeof skin> {
  constructor() {
    super(skin);
    const { ctrl, parts } = this;
    this.wireFrame(parts, ({ target }) => parts.awards.contains(target));
    this.aDEvtLit(ctrl, 'UPDATE_SUCCESS_RESULT_EVT', this.showOrdinary);
    this.aDEvtLit(ctrl, 'UPDATE_GUILD_DUNGEON_SUCCESS_RESULT_EVT', (info) => this.show('damage', Type.guild, info));
    this.aDEvtLit(ctrl, 'UPDATE_HY_BOSS_RESULT_EVT', (info) => this.show('damage', Type.hyBs, info));
    this.aDEvtLit(ctrl, 'UPDATE_EXPEDITION_SUCCESS_RESULT_EVT', (info) =>
      this.show('expedition', Type.expedition, info),
    );
    this.aDEvtLit(ctrl, 'FGT0_EVT', (info, city) => {
      this.show('guildWar', Type.gldWr, info);
      if (city) parts.lbTgt.text = `您挑战了${city.cityName}守城将`;
    });
    this.aDEvtLit(ctrl, 'EVT0', this.showYearBeast);
  }

  /** In this view the tutorial can only point at the label that says how to close it. */
  protected override guideTarget(): DisplayObject {
    return this.parts.remainLabel;
  }

  private show(variant: Variant, viewType: number, { awardsInfo = [], hurt = 0 }: RewardInfo): void {
    const { hurtBmLab, awardBox, awards } = this.parts;
    this.currentState = variant;
    this.viewType = viewType;
    hurtBmLab.text = String(hurt);
    awardBox.visible = awardsInfo.length > 0;
    awards.show(awardsInfo);
  }

  private showOrdinary(info: FightResultInfo, viewType: number = Type.test): void {
    const { head, lvText, expBar } = this.parts;
    this.show('ordinary', viewType, info);
    head.updateData({ looks: RoleCtrl.gInst().getRoleInfo()?.looks });
    lvText.text = `${info.lv}级`;
    expBar.show(info);
  }

  private showYearBeast({ gSc, hDif, cDif, buffs }: YearBeastResult): void {
    const { awardBox, awards, cp0, cp31, cp32, cp33, cp34 } = this.parts;
    this.show('yearBeast', Type.test, {});
    // The brush font makes Latin letters hard to read, so use another style here.
    cp0.text = '解锁BUFF';
    cp0.style = 'outlinedGold';
    awards.visible = false;
    awardBox.visible = buffs !== undefined;
    if (buffs) awardBox.addChild(buffs);
    cp32.text = String(gSc);
    cp33.text = String(hDif);
    cp34.text = String(cDif);
    for (const gain of [cp31, cp34]) gain.visible = cDif > 0;
  }
}
