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
/** The faster fight speeds: the VIP level that unlocks each, and the setting that holds its factor. */
const VIP_SPEEDS = [
  [1, 'scale1'],
  [5, 'scale5'],
] as const;

/** A product, in the form that a platform's pay call takes. */
export interface ProductInfo {
  id: string;
  name: string;
  describe: string;
  /** The price in yuan. */
  price: number;
  rechargeType: number;
  /** The number of the price tier in the app store. */
  mapId: string;
}

/** Services that all features use, and that belong to no single one. */
export class GlobalCtrl extends CtrlBase<GlobalEvents> {
  override readonly model = new GlobalModel();
  /** Creates figures and effects by their ids. */
  readonly res = new ModelResources();

  /** A global parameter by its key (`GlobalParam`). */
  readonly gConstVByK = globalParam;
  readonly getAssetsImgByLabel = getAssetsImgByLabel;
  readonly getAttrFighting = getAttrFighting;
  readonly getFighting = getFighting;
  readonly getFighting2 = getFighting2;

  /** The world level. Undefined until message 12067 has arrived. */
  worldLev?: number;
  /** 1 while the cross-server tournament is open. Undefined until message 12067 has arrived. */
  crossWarlords?: number;
  /** 1 while the cross-server rankings are open. Undefined until message 12067 has arrived. */
  crossRanks?: number;

  private speeds = [BASE_SPEED];
  private speedStep = 1;
  private channelHasAnnouncements = false;

  override clearCtrlState(): void {
    this.resetSpeedStatus();
    this.worldLev = this.crossWarlords = this.crossRanks = undefined;
  }

  /** Shows a text as a floating tip. You can pass a failure code instead of the text. */
  showErrorMsg(failure: string | number | undefined): void {
    const text = failure === undefined ? undefined : this.getNetErrorMsg(failure);
    if (text !== undefined) this.showTips(text);
  }

  getNetErrorMsg(failure: string | number): string | undefined {
    return typeof failure === 'string' ? failure : errorTexts.row(failure);
  }

  /**
   * The number of the chosen fight speed; 1 is the slowest. Setting a speed that the player has not unlocked does
   * nothing.
   */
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

  /** Unlocks the fight speeds for a VIP level, and chooses the saved speed if it is one of them. */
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

  /** The bonus gold that comes with a top-up. */
  getProductGiftMoney(productId: number): number {
    return this.model.getChargeData(productId)?.gift ?? 0;
  }

  showBoxPreviewAward(items?: readonly BoxPreviewItem[], caption = '可获得以下奖励'): void {
    this.showView('comAwardPreUi');
    if (items) this.sendEvent('UPBOAW_EVT', items, caption);
  }

  /** The version of the installed app, which is sent with the login. */
  get baseClientVer(): string {
    return storage.get('parentVer') ?? 'none';
  }

  /** Whether this channel shows the announcement button. In-house platforms always show it. */
  get isScsmChannel(): boolean {
    return !platformPort.isOutside() || this.channelHasAnnouncements;
  }

  set isScsmChannel(shows: boolean) {
    this.channelHasAnnouncements = shows;
  }

  /** Restarts the client by reloading the page. */
  flushGame(): void {
    host.reload();
  }
}
