/*
 * Shows a piece of equipment in a popup, with its attributes, its suit and the buttons that suit
 * the place it was opened from. TipsCtrl's EVT3 hands the tips to fill(), which keeps them and
 * derives the texts and buttons from them. When HeroCtrl sends EVT64, the kept tips go to
 * followGear() so that they can follow a change of gear.
 */
import { gLang, ViewUiBase } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { EQUIP_POS_TYPE_LIST } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { EWayType } from '#items/tips/TipsConst';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { type Button, button, defineSkin, label, row } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { gearAttrs } from '../describe';
import type { GearTipsData } from '../gearTips';
import { equipPower } from '../HeroEquipment';
import { attrText } from '../pieces';
import { type SuitLine, suitLines } from '../suits';
import type { TipText } from '../widgets/TipLine';
import { attrLines, tipLines, tipsSection } from '../widgets/tipsSection';

const skin = defineSkin(
  'tips/EquipTipsSkin',
  tipsPanel(
    tipsHead(
      row({ gap: 32 }, label('typeLabel', { style: 'outlined' }), label('powerLabel', { style: 'outlinedGold' })),
    ),
    tipsSection('', ['', '基础属性'], tipLines('attrList')),
    tipsSection('suitGroup', ['suitTitle', ''], tipLines('suitList')),
    label('descLabel', { width: 512, style: 'lightNote' }),
    row(
      { gap: 40 },
      button('sellBtn', '出售', { tone: 'danger' }),
      button('heroesBtn', '前往穿戴', { tone: 'primary' }),
      button('putDownBtn', '卸下', { tone: 'danger' }),
      button('changeBtn', '更换', { tone: 'primary' }),
    ),
  ),
);

const lit = (isActive: boolean) => (isActive ? 'newfontStyle28' : 'newfontStyle2');

/**
 * Puts the attribute bonuses of all lines first and the golden effects after them, so one suit
 * line can yield two texts. For a golden piece worn with one more golden and two purple ones,
 * three bonuses and two golden effects (for two and four pieces) make five entries.
 */
const suitTexts = (lines: SuitLine[]): TipText[] => [
  ...lines.map(
    (line): TipText => ({ key: line.key, text: attrText(line), note: line.desc, style: lit(line.isActivate) }),
  ),
  ...lines
    .flatMap(({ golden }) => golden ?? [])
    .map(
      ({ title, desc, isActivate }): TipText => ({
        text: desc,
        note: title,
        style: lit(isActivate),
        noteStyle: isActivate ? 'newfontStyle50' : 'newfontStyle62',
      }),
    ),
];

/** The tips of a piece of equipment, with its suit. */
export class EquipTips extends ViewUiBase.of(skin) {
  /**
   * The tips last given to fill(), or undefined before the first EVT3.
   */
  private tips: GearTipsData | undefined;

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.addVTapLit(this.parts.uiGroup, this.onHide);
    this.aDEvtLit(TipsCtrl.gInst(), 'EVT3', this.fill);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT64', () => TipsCtrl.gInst().followGear(this.tips));
  }

  private fill(tips: GearTipsData): void {
    const { parts } = this;
    const { item, worn, wayType } = tips;
    // Kept before the config check, so that followGear() gets the latest tips even if the table
    // has no row for the item.
    this.tips = tips;
    // Tips may describe a piece that carries no id or quantity. It then counts as a single piece
    // with id 0.
    const { id = 0, base_id, quantity = 1 } = item;
    const config = itemConfigs.row(base_id);
    if (!config) return;
    fillHead(parts, config, item);
    parts.typeLabel.text = `类型：${EQUIP_POS_TYPE_LIST[config.type] ?? ''}`;
    // equipPower() looks only at the base_id, so the extra attributes of this piece don't change
    // the number.
    parts.powerLabel.text = `战力：${equipPower(item)}`;
    parts.attrList.items = attrLines(gearAttrs(item));
    // Without `worn`, suitLines() counts no pieces, so each line describes the piece's own suit
    // and is inactive.
    parts.suitList.items = suitTexts(suitLines(base_id, worn));
    // A piece without a suit yields no texts, which hides the section together with its title. The
    // items must therefore be set first.
    parts.suitGroup.visible = parts.suitList.items.length > 0;
    parts.suitTitle.text = gLang(9000) + gLang(9001);
    parts.descLabel.markup = config.desc;

    const { equipment } = HeroCtrl.gInst();
    // Shows a button only for the given ways and ties it to the current piece. The actions hold
    // values of this fill, so they must be set again each time.
    const offer = (button: Button, ways: EWayType[], action: () => unknown) => {
      button.visible = ways.includes(wayType);
      this.closingTap(button, action);
    };
    offer(parts.sellBtn, [EWayType.backpack], () =>
      BackpackCtrl.gInst().sale.openSellGoodsUi({ id, base_id, quantity }),
    );
    offer(parts.heroesBtn, [EWayType.backpack], () => MainCtrl.gInst().selectMainFunc(funcGroup.hero));
    offer(parts.putDownBtn, [EWayType.hero_equip], () => equipment.takeOff(item));
    // The type of a piece of equipment is its slot, from 1 to 4, so it can be passed on as it is.
    // Without a current hero, opHCiceEUi() shows a hint and opens nothing.
    offer(parts.changeBtn, [EWayType.hero_equip, EWayType.heroShareEq], () => equipment.opHCiceEUi(config.type));
  }
}
