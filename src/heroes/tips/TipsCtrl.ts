import type { Point } from '#engine';
import { CtrlBase } from '#framework';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { closeAllTips } from '#items/tips/closeAllTips';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType, type StringTipsData } from '#items/tips/TipsConst';
import type { RecvRecord } from '#net/protocol';
import { type SkillRow, skills } from '#skills/tables';
import type { GearTipsData } from '../equipment/gearTips';
import type { TalentLine } from '../growth/talents';
import { HeroCtrl } from '../roster/HeroCtrl';
import type { WornItem } from '../roster/HeroData';
import type { TalentLevel } from '../roster/tables';

export interface TipsEvents {
  /** The equipment tips should describe this piece. */
  EVT3: [tips: GearTipsData];
  /** The tips of a divine weapon should describe this weapon. */
  EVT7: [tips: GearTipsData];
  /** The treasure tips should describe this treasure. */
  EVT11: [tips: GearTipsData];
  /** The horse tips should describe this horse. */
  E2: [horse: SlotItem, wayType: EWayType];
  /** The skill tips should describe this skill. */
  EVT4: [tips: { skill_id: number; skill_base: SkillRow; isHx: boolean }];
  /** The talent tips should show these lines. */
  EVT5: [lines: TalentLine[]];
  /** The text tips should show this text. */
  EVT6: [tips: StringTipsData];
  /** The silk-bag tips should describe this silk bag. */
  EVT8: [bag: SlotItem];
  /** The jade tips should describe this jade. If a hero wears it, `worn` is the worn item. */
  E1: [jade: SlotItem, worn?: WornItem];
  /** The world-level tips should open below this point. */
  EVT9: [anchor: Point];
  /** The server has answered with its world level. */
  EVT10: [state: RecvRecord<12067>];
}

/** Opens the popups that describe something, and passes them their data. */
export class TipsCtrl extends CtrlBase<TipsEvents> {
  readonly closeAllTips = closeAllTips;

  showEquipTips(tips: GearTipsData): void {
    this.showView('equipTips');
    this.sendEvent('EVT3', tips);
  }

  showShenBingTips(tips: GearTipsData): void {
    this.showView('shenBingTips');
    this.sendEvent('EVT7', tips);
  }

  showSealTips(tips: GearTipsData): void {
    this.showView('sealTips');
    this.sendEvent('EVT11', tips);
  }

  opHrsTips(horse: SlotItem, wayType: EWayType = EWayType.normal): void {
    this.showView('hrsTips');
    this.sendEvent('E2', horse, wayType);
  }

  showStringTips(tips: StringTipsData): void {
    this.showView('stringTips');
    this.sendEvent('EVT6', tips);
  }

  /**
   * Makes the open tips of a worn piece follow its slot. If the hero has put on another piece there, the tips show that
   * one. If the slot is empty, they close. Changes to the same piece are not shown.
   */
  followGear(tips: GearTipsData | undefined): void {
    const now = tips && HeroCtrl.gInst().equipment.currentTips(tips);
    if (!tips || now === tips) return;
    const isTreasure = itemConfigs.row(tips.item.base_id)?.group === ItemGroup.treasure;
    if (now) this.sendEvent(isTreasure ? 'EVT11' : 'EVT3', now);
    else this.closeView(isTreasure ? 'sealTips' : 'equipTips');
  }

  /** Shows the world-level tips. `anchor` is the stage position of the button that was tapped. */
  showWorldLevelTips(anchor: Point): void {
    this.showView('worldLevelTips');
    this.sendEvent('EVT9', anchor);
  }

  /** Shows a skill's tips. With `isHx` they describe the transformed form of an artifact's skill. */
  showSkillTips(skill_id: number, isHx = false): void {
    const skill_base = skills.row(skill_id);
    if (!skill_base) return;
    this.showView('skillTips');
    this.sendEvent('EVT4', { skill_id, skill_base, isHx });
  }

  showTalentTips(hero: { base_id: number; talentLevList: readonly TalentLevel[] }, wakeLev = 0): void {
    const lines = HeroCtrl.gInst().gHTalentDLs(hero.base_id, hero.talentLevList, wakeLev);
    if (lines.length === 0) {
      this.showTips('该武将没有配置天赋');
      return;
    }
    this.showView('talentTips');
    this.sendEvent('EVT5', lines);
  }

  /** Shows a silk bag's tips. The `wayType` of `bag` decides which button the tips have. */
  showSilkTips(bag: SlotItem): void {
    this.showView('silkTips');
    this.sendEvent('EVT8', bag);
  }

  /** Shows a jade's tips. With `worn`, they have buttons for what the player can do with a worn jade. */
  sYsTips(jade: SlotItem, worn?: WornItem): void {
    this.showView('ysTips');
    this.sendEvent('E1', jade, worn);
  }
}
