import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import {
  convertNumber,
  discardChildren,
  GlobalCtrl,
  IEquipAttrType,
  RoleCtrl,
  scaleValue,
  setComponentGray,
  Widget,
} from '#framework';
import { GlobalParam } from '#framework/global/tables';
import { Component, Image, type SkinParts } from '#ui';
import { getExattrVByK, itemIconPath } from '../catalogue';
import { linkPort } from '../linkPort';
import { ItemGroup, Quality } from '../PropsConst';
import { PropsCtrl } from '../PropsCtrl';
import { type ItemConfig, itemConfigs } from '../tables';
import type { SlotItem } from '../tips/SlotItem';
import { EWayType } from '../tips/TipsConst';
import { marksSkin, skin } from './ItemSlot.skin';
import { jadeStageText, starPictures } from './slotMarks';

type Marks = SkinParts<typeof marksSkin>;
type TextMark = 'lbTopL' | 'jlLabel' | 'levLabel' | 'stageLab' | 'tlLev' | 'mgLev' | 'rank';

const GLOW_EFFECT = 1000017;
const STAR_SIZE = 20;
const FRAGMENTS: number[] = [
  ItemGroup.heroFragment,
  ItemGroup.artifactFragment,
  ItemGroup.horseFragment,
  ItemGroup.artifactPiece,
];
/**
 * The places in which an empty slot stays visible, so that the player can put something in. A tap on the empty slot
 * calls the function from `setBackFun`.
 */
const PLACES: EWayType[] = [EWayType.heroEquipSeal, EWayType.hrsRd, EWayType.silkBox];
/** The texts that are cleared when the slot gets another item. */
const TEXT_MARKS: TextMark[] = ['lbTopL', 'jlLabel', 'levLabel', 'stageLab', 'tlLev', 'mgLev', 'rank'];
/** The marks that are hidden when the slot gets another item. All other marks stay until the caller hides them. */
const ITEM_MARKS = ['selectImg', 'useImg', 'gouGroup', 'redImg'] as const;

/**
 * The item icon used throughout the game, 100 pixels square: frame, picture, count and marks. A tap opens the item's
 * tips.
 */
export class ItemSlot extends Widget.of(skin) {
  wayType: EWayType = EWayType.normal;
  isShowNum = true;
  /** If false, a tap on an item does nothing in this slot, but still reaches the slot's parents. */
  isUseClick = true;
  /** Whether the slot is selected, as last set by `setSelect`. */
  selected = false;
  /**
   * Whether the slot has a tick, or the stamp of a claimed reward, as last set by `setSelectStatus` or `setGetStatus`.
   */
  getStatus = false;

  private item: SlotItem | undefined;
  private config: ItemConfig | undefined;
  private isKind = false;
  private isHero = false;
  private backFun: (() => void) | undefined;
  private markLayer: Component<typeof marksSkin> | undefined;
  private effects: (() => void)[] = [];

  /** With `noClick`, a tap has no press effect and opens no tips. */
  constructor(noClick = false) {
    super();
    this.setQBg(Quality.lowest);
    if (!noClick) this.tap(this.parts.itemGroup, this.itemClick, scaleValue);
  }

  /** Shows an item. Without one, the slot is empty, and hidden unless it is a bag cell or in one of `PLACES`. */
  updateData(item: SlotItem | null | undefined, config = itemConfigs.row(item?.base_id ?? 0)): void {
    this.resetView();
    if (!item) return;
    this.visible = true;
    this.item = item;
    this.config = config;
    if (config) this.drawKind(config, item);
    if (item.star) this.setStarNum(item.star);
    const count = item.quantity || item.num;
    if (count && this.isShowNum) this.setNum(count, item.is_show_one);
  }

  /** Shows a kind of item, not a particular piece. */
  showKind(baseId: number, count = 0): void {
    this.updateData({ base_id: baseId });
    this.isKind = true;
    this.setNum(count);
  }

  resetView(): void {
    const { parts, wayType } = this;
    this.item = this.config = undefined;
    this.isKind = this.isHero = false;
    this.visible = wayType === EWayType.backpack || PLACES.includes(wayType);
    this.removeEff();
    this.loadVIcon(undefined, parts.iconImg);
    discardChildren(parts.treasureGroup);
    this.setQBg(Quality.lowest);
    this.setStarNum(0);
    this.setRealm(0);
    this.setSuipian(false);
    parts.goodNum.text = '';
    for (const mark of TEXT_MARKS) this.write(mark, '');
    for (const mark of ITEM_MARKS) this.flag(mark, false);
  }

  itemClick(): void {
    const { item, config, wayType, isKind, isHero } = this;
    if (!item) {
      if (PLACES.includes(wayType)) this.backFun?.();
    } else if (config && this.isUseClick) linkPort.openTips({ item, config, wayType, isKind, isHero });
  }

  /** Sets what a tap on the empty slot does. This only matters in `PLACES`, where empty slots stay visible. */
  setBackFun(backFun: () => void): void {
    this.backFun = backFun;
  }

  /** Shows the count. A count of 1 is only shown with `force`. */
  setNum(count: number, force = false): void {
    this.parts.goodNum.text = count > 1 || force ? convertNumber(count, 1, this.config?.base_id) : '';
  }

  setStarNum(star: number): void {
    const { starGroup, goodNum } = this.parts;
    const pictures = starPictures(star, this.config?.group === ItemGroup.equipment);
    starGroup.removeChildren();
    for (const source of pictures)
      starGroup.addChild(assign(new Image(source), { width: STAR_SIZE, height: STAR_SIZE }));
    goodNum.bottom = pictures.length > 0 ? STAR_SIZE + 2 : 5;
  }

  /** Sets the frame for a quality. */
  setQBg(color: number): void {
    this.parts.bgImg.source = PropsCtrl.gInst().getQualityByColor(color);
  }

  /** Shows a realm's icon. Realm 0 shows none, or with `force` the icon for "any realm". */
  setRealm(realm: number, force = false): void {
    this.parts.realmImg.source = realm || force ? `sys_icon_zy${realm || 5}` : '';
  }

  /** Shows or hides the fragment mark. */
  setSuipian(isFragment: boolean): void {
    this.parts.spImg.visible = isFragment;
  }

  /** Lets the slot show a fragment as if it were the hero, without the fragment mark. */
  setIsHero(isHero: boolean): void {
    this.isHero = isHero;
    if (isHero) this.setSuipian(false);
  }

  /** Writes a level at the top right. */
  setLevStr(text: string): void {
    this.write('rank', text);
  }

  sTopLeft(text: string): void {
    this.write('lbTopL', text);
  }

  /** Shows how far a treasure has been refined. */
  setJlLev(level: number): void {
    this.write('jlLabel', level ? `+${level}` : '');
  }

  setStrengLev(level: number): void {
    this.write('levLabel', level ? String(level) : '');
  }

  setMgLev(level: number): void {
    const opensAt = GlobalCtrl.gInst().gConstVByK(GlobalParam.destinyLevel) ?? 0;
    this.write('mgLev', level && RoleCtrl.gInst().level >= opensAt ? `命${level}` : '');
  }

  /** Shows a jade's stage: `stage` plus the stage that `jade` already has. */
  setYsStage(stage: number, jade?: Pick<SlotItem, 'exattr'>): void {
    this.write('stageLab', jadeStageText(stage + getExattrVByK(jade?.exattr, IEquipAttrType.ysRankNum)));
  }

  /** Shows how far a jade has been refined. */
  setYsTlLev(level: number): void {
    this.write('tlLev', level ? `+${level}` : '');
  }

  /** Shows a horse's stage. */
  sBtmRight(stage: number): void {
    this.write('rank', stage > 0 ? `${stage}阶` : '');
  }

  /** Writes markup at the bottom of the slot. */
  sOtherLabel(markup: string, width = 100): void {
    this.marks.otherLabel.markup = markup;
    this.marks.otherLabel.width = width;
  }

  /** Shows or hides a mark: "双倍", "通用", "首通", "过期", "使用中", the plus or the lock. */
  setFlag(
    mark: 'doubleGroup' | 'commonGroup' | 'firstPassGroup' | 'overdueGroup' | 'useImg' | 'imgAdd' | 'imgLock',
    shown: boolean,
  ): void {
    this.flag(mark, shown);
  }

  setRed(shown: boolean): void {
    this.flag('redImg', shown);
  }

  /** Shows or hides the selection frame. */
  setSelect(selected: boolean): void {
    this.selected = selected;
    this.flag('selectImg', selected);
  }

  /** Shows or hides the tick. */
  setSelectStatus(ticked: boolean): void {
    this.getStatus = ticked;
    this.flag('gouGroup', ticked);
  }

  /** Shows or hides the "已领取" stamp. */
  setGetStatus(claimed: boolean): void {
    this.getStatus = claimed;
    this.flag('getFlagGroup', claimed);
  }

  /** Greys out the slot if `inColor` is false. */
  setGray(inColor: boolean): void {
    setComponentGray(this, inColor);
  }

  /** Makes the icon swell for a moment. */
  setTween(): void {
    const group = assign(this.parts.itemGroup, { anchorCenter: true, centerX: 0, centerY: 0 });
    Tween.remove(group);
    Tween.of(group).to({ scaleX: 1.1, scaleY: 1.1 }, 250, Ease.backOut).to({ scaleX: 1, scaleY: 1 }, 250, Ease.backOut);
  }

  /** Loops an effect over the slot until it gets another item. Several effects can play at once. */
  playEff(id = GLOW_EFFECT): void {
    const effect = GlobalCtrl.gInst().res.getAnimation(id);
    if (!effect) return;
    this.addChild(assign(effect, { x: this.parts.treasureGroup.x, y: this.parts.treasureGroup.y })).playAni(-1);
    this.effects.push(this.own(effect));
  }

  removeEff(): void {
    for (const remove of this.effects.splice(0)) remove();
  }

  private drawKind(config: ItemConfig, item: SlotItem): void {
    const attr = (name: keyof typeof IEquipAttrType) =>
      getExattrVByK(item.scmdData?.exattr ?? item.exattr, IEquipAttrType[name]);
    const { group } = config;
    const isTransformed = group === ItemGroup.artifact && attr('godChange') === 1;
    if (group === ItemGroup.treasure) {
      this.setJlLev(attr('sealRefine'));
      this.setStrengLev(attr('sealStren'));
      this.setMgLev(attr('mgLev'));
    } else if (group === ItemGroup.divineWeapon) {
      this.setLevStr(attr('weaponStren') > 0 ? `+${attr('weaponStren')}` : '');
    } else if (group === ItemGroup.jade) {
      this.setStarNum(attr('ysLev'));
      this.setYsStage(attr('ysRankNum'));
      this.setYsTlLev(attr('ysTlLev'));
    } else if (group === ItemGroup.horse) {
      this.sTopLeft(attr('hrsLv') > 0 ? `+${attr('hrsLv')}` : '');
      this.setStarNum(attr('hrsStar'));
      this.sBtmRight(attr('hrsStg'));
    } else if (group === ItemGroup.artifact) {
      this.setStrengLev(attr('godStren'));
      this.setStarNum(attr('godStar'));
    }
    this.setSuipian(FRAGMENTS.includes(group));
    if (group !== ItemGroup.divineWeapon) this.setRealm(config.realm, group === ItemGroup.starUp);
    if (config.star) this.setStarNum(config.star);
    this.setQBg(isTransformed ? Quality.red : config.color);
    this.loadVIcon(itemIconPath(config, isTransformed), this.parts.iconImg);
    const effect = GlobalCtrl.gInst().res.getAnimation(config.treasure_effect);
    if (effect) this.parts.treasureGroup.addChild(effect).playAni(-1);
  }

  protected get marks(): Marks {
    this.markLayer ??= this.parts.itemGroup.addChild(new Component(marksSkin));
    return this.markLayer.parts;
  }

  private write(mark: TextMark, text: string): void {
    if (text || this.markLayer) this.marks[mark].text = text;
  }

  private flag(mark: keyof Marks, shown: boolean): void {
    if (shown || this.markLayer) this.marks[mark].visible = shown;
  }
}
