import type { Point } from '#engine';
import { CtrlBase, pending, type ViewId } from '#framework';
import type { RecvRecord } from '#net/protocol';
import type { StringTipsData } from './TipsConst';

export interface TipsEvents {
  /** The text tips. */
  EVT6: [tips: StringTipsData];
  /** The world-level tips: where they were opened, and the server's answer. */
  EVT9: [anchor: Point];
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
  showSkillTips(_skillId: number, _isHx = false): void {
    pending.open('FightCtrl.getSkillData');
  }

  showTalentTips(_hero: { base_id: number; talentLevList: readonly number[] }, _wakeLev = 0): void {
    pending.open('HeroSkin.gHTalentDLs');
  }

  /** The art behind the head of a tips panel, by quality; "" for white. */
  getEquipTitileColorImg(color: number): string {
    return TITLE_ART[color] ?? '';
  }

  closeAllTips(): void {
    for (const id of CLOSED_TOGETHER) this.closeView(id);
  }
}
