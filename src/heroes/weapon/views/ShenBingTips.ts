import { assign } from '#engine/assign';
import { setComponentGray, ViewMgr, ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { EWayType } from '#items/tips/TipsConst';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { button, defineSkin, group, label, redDot, row } from '#ui';
import { gearAttrs } from '../../equipment/describe';
import type { GearTipsData } from '../../equipment/gearTips';
import { levelStyle } from '../../equipment/widgets/GearSlot';
import { attrLines, tipLines, tipsSection } from '../../equipment/widgets/tipsSection';
import { equipTypeList } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { OWN_TALENT_LEVEL, talentsOf, weaponLevel } from '../weaponRules';

const skin = defineSkin(
  'tips/ShenBingTipsSkin',
  tipsPanel(
    tipsHead(label('levLabel')),
    label('descLabel', { width: 512, style: 'light' }),
    tipsSection('', ['', '基础属性'], tipLines('attrList')),
    tipsSection('', ['', '神兵天赋'], tipLines('talentList')),
    button('resolveBtn', '回收', { tone: 'danger' }),
    row(
      'wornGroup',
      { gap: 24 },
      button('putDownBtn', '卸下', { tone: 'danger', size: 'small' }),
      group(button('changeBtn', '更换', { size: 'small' }), redDot('changeRed')),
      group(button('strengBtn', '强化', { tone: 'primary', size: 'small' }), redDot('strengRed')),
    ),
  ),
);

const UNLOCKED = "<font color='#8bff70'>（已解锁）</font>";
const LOCKED = `<font color='#ffcc53'>（神兵+${OWN_TALENT_LEVEL}解锁）</font>`;

/** The tips of a divine weapon, with its talents. */
export class ShenBingTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(TipsCtrl.gInst(), 'EVT7', this.fill);
  }

  private fill(tips: GearTipsData): void {
    const { parts } = this;
    const { item, isNotStreng = false } = tips;
    const config = itemConfigs.row(item.base_id);
    if (!config) return;
    const lev = weaponLevel(item);
    fillHead(parts, config, item);
    assign(parts.levLabel, { text: lev ? `强化 +${lev}` : '', style: levelStyle(isNotStreng), fontSize: 22 });
    parts.descLabel.markup = config.desc + (lev >= OWN_TALENT_LEVEL ? UNLOCKED : LOCKED);
    parts.attrList.items = attrLines(gearAttrs(item));
    parts.talentList.items = talentsOf(item.base_id).map((talent) => ({
      text: talent.desc,
      style: lev >= talent.lev ? 'newfontStyle28' : 'newfontStyle84',
    }));
    this.offerActions(tips);
  }

  private offerActions({ item, wayType, isNotStreng }: GearTipsData): void {
    const { parts } = this;
    const { equipment, weapon } = HeroCtrl.gInst();
    parts.resolveBtn.visible = wayType === EWayType.backpack;
    parts.wornGroup.visible = wayType === EWayType.hero_equip;
    parts.changeRed.visible = weapon.getShenBingChangeRed(item);
    parts.strengRed.visible = !isNotStreng && weapon.getShenBingStrengRed(item);
    setComponentGray(parts.strengBtn, !isNotStreng);
    this.closingTap(parts.resolveBtn, () => weapon.openShenBingResolvetUi(item));
    this.closingTap(parts.putDownBtn, () => equipment.takeOff(item));
    this.closingTap(parts.changeBtn, () => equipment.opHCiceEUi(equipTypeList.shenbing));
    if (isNotStreng) this.tap(parts.strengBtn, () => ViewMgr.gInst().showLangTips(8536));
    else this.closingTap(parts.strengBtn, () => weapon.openShenBingStrengthenUi(item));
  }
}
