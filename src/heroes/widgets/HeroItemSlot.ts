import { Ease, report, Tween } from '#engine';
import {
  type AnimationNode,
  EBtnSoundType,
  GlobalCtrl,
  scaleValue,
  setComponentGray,
  ViewMgr,
  Widget,
} from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { EWayType } from '#items/tips/TipsConst';
import { playEffect } from '#render/playEffect';
import { HeroConst } from '../roster/HeroConst';
import { HeroCtrl } from '../roster/HeroCtrl';
import { getHName, gLock, heroColor, lockReason, MAIN_LINE } from '../roster/rosterRules';
import { heroBases } from '../roster/tables';
import { asHandbookHero, type CardRecord, heroIcon, levelStyle } from './cardRecord';
import { HeroEffect } from './HeroEffect';
import { CARD_HEIGHT, CARD_WIDTH, skin } from './HeroItemSlot.skin';

const POP_MS = 250;
const IGNORES_TAPS: readonly number[] = [EWayType.expeditionPray, EWayType.warEmbattle];
/**
 * With these way types, a tap on the card opens the player's hero. With most others, whoever creates the card must set
 * `onTap`, since the card may show another player's hero, or a hero to choose.
 */
const OPENS_OWN_HERO: readonly number[] = [EWayType.normal, EWayType.backpack];

/** The hero card, 150 x 200. A tap opens the hero, unless `onTap` is set. */
export class HeroItemSlot extends Widget.of(skin) {
  /**
   * Where the card is used. With `backpack`, it shows whether the hero is in the main line-up; with `resolve` and
   * `herotran`, heroes in use are locked; with `handbook`, a tap opens the handbook card.
   */
  wayType: number = EWayType.normal;
  /** What a tap does. If the hero is dead or locked, the tap tells the player so instead. */
  onTap: ((hero: CardRecord) => unknown) | undefined;
  /** Called when the player taps the delete button of a hero card (see `card_id`). */
  onDelete: ((cardId: number) => unknown) | undefined;
  isShowLev = true;
  isShowStar = true;
  /** Set this to false to keep an empty card visible. */
  nullVisible = true;
  isLock = false;
  isDie = false;
  /** The hero that the card shows. */
  hero: CardRecord | undefined;
  private glow: { id: number; node: AnimationNode | undefined } | undefined;
  private qualityEffect: AnimationNode | undefined;

  constructor(noClick = false) {
    super();
    this.draw(undefined);
    this.touchChildren = !noClick;
    if (noClick) return;
    this.tap(this.parts.upGroup, this.itemClick, scaleValue, EBtnSoundType.voice2);
    this.tap(this.parts.delBtn, () => {
      if (this.hero?.card_id) this.onDelete?.(this.hero.card_id);
    });
  }

  /**
   * Shows a hero, a star-up card from the bag or, with `{ base_id: 0, star: -1 }`, an empty frame. Removes the tick,
   * the red dot and other signs.
   */
  updateData(hero: CardRecord | undefined): void {
    this.visible = hero !== undefined || !this.nullVisible;
    this.draw(hero);
  }

  /** Makes a four- or five-star card shine until it is redrawn. */
  showQualityEffect(): void {
    const id = { 4: HeroEffect.fourStarDrawn, 5: HeroEffect.fiveStarDrawn }[this.hero?.star ?? 0];
    this.qualityEffect?.destroy();
    this.qualityEffect = id ? playEffect(this, id, { x: CARD_WIDTH / 2, y: CARD_HEIGHT, loop: true }) : undefined;
  }

  setLockStatus(isLock: boolean): void {
    this.isLock = this.parts.lockGroup.visible = isLock;
  }

  setShangZhen(isFielded: boolean): void {
    this.parts.shangzhenzhong.visible = isFielded;
  }

  setYuanZhu(isLent: boolean): void {
    this.parts.yuanzhu.visible = isLent;
  }

  setUse(isInUse: boolean): void {
    this.parts.useGroup.visible = isInUse;
  }

  /** With a status of 1, the card shows that the hero is away on a dispatch. */
  setExcute(status: number): void {
    this.parts.excuteGroup.visible = status === 1;
  }

  showRed(isShown: boolean): void {
    this.parts.redImg.visible = isShown;
  }

  setSelect(isSelected: boolean): void {
    this.parts.gouGroup.visible = isSelected;
  }

  setDie(isDead: boolean): void {
    this.isDie = this.parts.dieGroup.visible = isDead;
    setComponentGray(this.parts.upGroup, !isDead);
  }

  /** False greys out the portrait, and true restores its colours. */
  setGray(restore: boolean): void {
    setComponentGray(this.parts.iconImg, restore);
    setComponentGray(this.parts.typeImg, restore);
  }

  /** Makes the card swell and settle. */
  setTween(): void {
    const pose = (scale: number) => ({ scaleX: scale, scaleY: scale });
    Tween.remove(this);
    Tween.of<HeroItemSlot>(this)
      .to(pose(this.layoutScale + 0.1), POP_MS, Ease.backOut)
      .to(pose(this.layoutScale), POP_MS, Ease.backOut);
  }

  /** Shows another name, picture (below "herocard/") and realm icon than those of the hero. */
  setFace(name: string, icon: string | number | undefined, realmMark = ''): void {
    this.parts.nameLabel.text = name;
    this.parts.typeImg.source = realmMark;
    this.loadVIcon(icon === undefined ? undefined : `herocard/${icon}.png`, this.parts.iconImg);
  }

  private draw(hero: CardRecord | undefined): void {
    const { bgImg, stars, goodNum, addImg, delBtn } = this.parts;
    const { base_id = 0, star = -1, wakeLev = 0, lev = 0, card_id = 0 } = hero ?? {};
    this.hero = hero;
    bgImg.source = PropsCtrl.gInst().getHeroQualityByColor(heroColor(star, wakeLev));
    this.drawFace(hero);
    stars.visible = this.isShowStar;
    stars.show(star, wakeLev);
    goodNum.text = this.isShowLev && lev > 0 ? `Lv.${lev}` : '';
    if (hero) goodNum.style = levelStyle(hero);
    addImg.visible = card_id !== 0 && base_id === 0;
    delBtn.visible = card_id !== 0 && base_id > 0;
    this.setLockStatus((this.wayType === EWayType.resolve || this.wayType === EWayType.herotran) && gLock(hero));
    this.setShangZhen(this.wayType === EWayType.backpack && (hero?.field_list?.includes(MAIN_LINE) ?? false));
    for (const clear of [this.setSelect, this.setYuanZhu, this.setUse, this.setDie, this.showRed])
      clear.call(this, false);
    this.setExcute(0);
    this.qualityEffect?.destroy();
    const glow = wakeLev > 0 ? HeroEffect.wokenGlow : HeroEffect.tenStarGlow;
    this.setGlow(star < 10 ? 0 : glow);
  }

  private drawFace(hero: CardRecord | undefined): void {
    const kind = hero && heroBases.row(hero.base_id);
    const item = hero?.base_id ? PropsCtrl.gInst().getItemDataConfigByBaseId(hero.base_id) : undefined;
    if (hero && kind)
      this.setFace(getHName(hero.wakeLev, kind.name), heroIcon(hero), HeroConst.HREICLS_SGC[kind.realm]);
    else if (item) this.setFace(item.name, 'randomcard', HeroConst.HEROGL_SGC[item.realm]);
    else this.setFace('', undefined);
  }

  private setGlow(id: number): void {
    if (id === (this.glow?.id ?? 0)) return;
    this.glow?.node?.destroy();
    this.glow = { id, node: id ? playEffect(this.parts.effectGroup, id, { loop: true }) : undefined };
  }

  private itemClick(): void {
    const { hero } = this;
    const heroes = HeroCtrl.gInst();
    if (!hero || (hero.base_id === 0 && !hero.card_id) || IGNORES_TAPS.includes(this.wayType)) return;
    if (this.isDie) ViewMgr.gInst().showTips('该武将已阵亡');
    else if (this.isLock) GlobalCtrl.gInst().showErrorMsg(lockReason(hero));
    else if (this.onTap) this.onTap(hero);
    else if (this.wayType === EWayType.robot) ViewMgr.gInst().showTips('神秘玩家，直接打就行了');
    else if (this.wayType === EWayType.handbook) heroes.handbook.opHeroHBMUi(asHandbookHero(hero));
    else if (!OPENS_OWN_HERO.includes(this.wayType)) report(`A hero card of way type ${this.wayType} has no onTap`);
    else if (hero.id) heroes.send20001(hero.id);
  }
}
