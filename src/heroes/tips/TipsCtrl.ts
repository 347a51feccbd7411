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
  /** The equipment tips. */
  EVT3: [tips: GearTipsData];
  /** The tips of a divine weapon. */
  EVT7: [tips: GearTipsData];
  /** The treasure tips. */
  EVT11: [tips: GearTipsData];
  /** The horse tips. */
  E2: [horse: SlotItem, wayType: EWayType];
  /** The skill tips. */
  EVT4: [tips: { skill_id: number; skill_base: SkillRow; isHx: boolean }];
  /** The talent tips. */
  EVT5: [lines: TalentLine[]];
  /** The text tips. */
  EVT6: [tips: StringTipsData];
  /** The silk-bag tips. */
  EVT8: [bag: SlotItem];
  /** The jade tips. `worn` is the jade as the current hero wears it. */
  E1: [jade: SlotItem, worn?: WornItem];
  /** The world-level tips: where they were opened. */
  EVT9: [anchor: Point];
  /** The world-level tips: the server's answer. */
  EVT10: [state: RecvRecord<12067>];
}

/** Opens the popups that describe something, and hands them their data. */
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

  /** The hero whose gear the open tips describe may have been given something else. */
  followGear(tips: GearTipsData | undefined): void {
    const now = tips && HeroCtrl.gInst().equipment.currentTips(tips);
    if (!tips || now === tips) return;
    const isTreasure = itemConfigs.row(tips.item.base_id)?.group === ItemGroup.treasure;
    if (now) this.sendEvent(isTreasure ? 'EVT11' : 'EVT3', now);
    else this.closeView(isTreasure ? 'sealTips' : 'equipTips');
  }

  /** `anchor` is the stage position of the button that asks. */
  showWorldLevelTips(anchor: Point): void {
    this.showView('worldLevelTips');
    this.sendEvent('EVT9', anchor);
  }

  /** `isHx` shows the skill's transformed form. */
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

  /** The bag's `wayType` decides which button they offer. */
  showSilkTips(bag: SlotItem): void {
    this.showView('silkTips');
    this.sendEvent('EVT8', bag);
  }

  /** The jade tips; with `worn` they offer what can be done with it on the current hero. */
  sYsTips(jade: SlotItem, worn?: WornItem): void {
    this.showView('ysTips');
    this.sendEvent('E1', jade, worn);
  }
}
