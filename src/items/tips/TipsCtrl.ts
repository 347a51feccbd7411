import type { Point } from '#engine';
import { type SkillRow, skills } from '#fight/tables';
import { CtrlBase, type ViewId } from '#framework';
import type { GearTipsData } from '#heroes/equipment/gearTips';
import type { TalentLine } from '#heroes/growth/talents';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { WornItem } from '#heroes/roster/HeroData';
import type { TalentLevel } from '#heroes/roster/tables';
import type { RecvRecord } from '#net/protocol';
import type { SlotItem } from './openTips';
import { EWayType, type StringTipsData } from './TipsConst';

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

/** Treasure, jade, horse, tactic, text and world-level tips are not among them. */
const CLOSED_TOGETHER: ViewId[] = [
  'equipTips',
  'talentTips',
  'shenBingTips',
  'silkTips',
  'skillTips',
  'backpackNormalItemTips',
  'backpackDebrisTipsUi',
];

const TITLE_ART = ['', 'bb_bg_tips2l', 'bb_bg_tips5l', 'bb_bg_tips4z', 'bb_bg_tips3h', 'bb_bg_tips1h', 'bb_bg_tips6j'];

/** Opens the popups that describe something, and hands them their data. */
export class TipsCtrl extends CtrlBase<TipsEvents> {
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

  /** The art behind the head of a tips panel, by quality; "" for white. */
  getEquipTitileColorImg(color: number): string {
    return TITLE_ART[color] ?? '';
  }

  closeAllTips(): void {
    for (const id of CLOSED_TOGETHER) this.closeView(id);
  }
}
