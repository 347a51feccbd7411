import { host, storage } from '#engine';
import { ModelResources } from '../anim/ModelResources';
import { GameConfig } from '../config/GameConfig';
import { CtrlBase } from '../core/CtrlBase';
import { type BoxPreviewItem, platformPort } from '../ports';
import { getAssetsImgByLabel } from './currencyIcons';
import { getAttrFighting, getFighting, getFighting2 } from './fighting';
import { fightSpeedPort } from './fightSpeedPort';
import { type GlobalEvents, GlobalModel } from './GlobalModel';
import { errorTexts, globalParam } from './tables';

const BASE_SPEED = 1.2;
/** The further speed steps: the VIP level that earns each, and the key of its multiplier. */
const VIP_SPEEDS = [
  [1, 'scale1'],
  [5, 'scale5'],
] as const;

/** A product as a platform's pay call takes it. */
export interface ProductInfo {
  id: string;
  name: string;
  describe: string;
  /** In yuan. */
  price: number;
  rechargeType: number;
  /** The store's number of the price tier. */
  mapId: string;
}

/** The services that every feature calls and none owns. */
export class GlobalCtrl extends CtrlBase<GlobalEvents> {
  override readonly model = new GlobalModel();
  /** Hero models, skills and effects. */
  readonly res = new ModelResources();

  /** A global parameter by its key (`GlobalParam`). */
  readonly gConstVByK = globalParam;
  readonly getAssetsImgByLabel = getAssetsImgByLabel;
  readonly getAttrFighting = getAttrFighting;
  readonly getFighting = getFighting;
  readonly getFighting2 = getFighting2;

  /** The world level and whether the cross-server tournament and rankings are open; absent until 12067 tells. */
  worldLev?: number;
  crossWarlords?: number;
  crossRanks?: number;

  private speeds = [BASE_SPEED];
  private speedStep = 1;
  private channelHasAnnouncements = false;

  override clearCtrlState(): void {
    this.resetSpeedStatus();
    this.worldLev = this.crossWarlords = this.crossRanks = undefined;
  }

  /** Shows a text, or the text of a failure code, as a floating tip. */
  showErrorMsg(failure: string | number | undefined): void {
    const text = failure === undefined ? undefined : this.getNetErrorMsg(failure);
    if (text !== undefined) this.showTips(text);
  }

  getNetErrorMsg(failure: string | number): string | undefined {
    return typeof failure === 'string' ? failure : errorTexts.row(failure);
  }

  /** The chosen step of the fight speed, counted from 1. A step that the player does not have is ignored. */
  get curSpeedIndex(): number {
    return this.speedStep;
  }

  set curSpeedIndex(step: number) {
    const speed = this.speeds[step - 1];
    if (speed === undefined) return;
    this.speedStep = step;
    GameConfig.globalSpeed = speed;
  }

  get maxSpeedIndex(): number {
    return this.speeds.length;
  }

  /** Gives the player the speed steps of a VIP level, and chooses the saved one if it is among them. */
  initSpeedStatus(vipLevel: number): void {
    const earned = VIP_SPEEDS.filter(([level]) => vipLevel >= level);
    this.speeds = [BASE_SPEED, ...earned.flatMap(([, key]) => GameConfig.gInst().getDynamicValue(key) ?? [])];
    const step = fightSpeedPort.savedStep() || this.speedStep;
    this.curSpeedIndex = step > this.maxSpeedIndex ? 1 : step;
    this.saveCurSpeedIndex();
    fightSpeedPort.setMaxFightSpeed(this.maxSpeedIndex);
  }

  saveCurSpeedIndex(): void {
    fightSpeedPort.saveStep(this.speedStep);
  }

  resetSpeedStatus(): void {
    this.speeds = [BASE_SPEED];
    this.curSpeedIndex = 1;
  }

  getProductInfo(productId: number): ProductInfo | null {
    const product = this.model.getChargeData(productId);
    if (!product) return null;
    const { name, price, type, ios_id } = product;
    return { id: String(productId), name, describe: name, price, rechargeType: type, mapId: String(ios_id) };
  }

  /** The bonus gold of a top-up. */
  getProductGiftMoney(productId: number): number {
    return this.model.getChargeData(productId)?.gift ?? 0;
  }

  showBoxPreviewAward(items?: readonly BoxPreviewItem[], caption = '可获得以下奖励'): void {
    this.showView('comAwardPreUi');
    if (items) this.sendEvent('UPBOAW_EVT', items, caption);
  }

  /** The version of the installed package, which the login sends. */
  get baseClientVer(): string {
    return storage.get('parentVer') ?? 'none';
  }

  /** Whether this channel shows the announcement button; in-house platforms always do. */
  get isScsmChannel(): boolean {
    return !platformPort.isOutside() || this.channelHasAnnouncements;
  }

  set isScsmChannel(shows: boolean) {
    this.channelHasAnnouncements = shows;
  }

  /** Reloads the page, and so starts the client from nothing. */
  flushGame(): void {
    host.reload();
  }
}
