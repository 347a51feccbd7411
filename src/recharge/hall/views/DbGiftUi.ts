/*
 * Shows the hero gift with its rewards, the time left and a button that fits its state. Everything
 * that varies arrives with event `EVT2` and is drawn by `show`. The buttons lead to the value
 * shop, claim the gift, preview the hero or replay a fight.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { convertActivityTime, GlobalCtrl, gLang, ViewUiBase } from '#framework';
import { GlobalParam } from '#framework/global/tables';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { RewardRow } from '#items/widgets/RewardRow';
import { playEffect } from '#render/playEffect';
import { button, defineSkin, dialog, group, label, panel, widget } from '#ui';
import { heroPoster } from '../../posters';
import { EDbgType, RechargeEffect } from '../../RechargeConst';
import { RechargeCtrl } from '../../RechargeCtrl';
import type { DbGiftInfo } from '../../RechargeModel';

/**
 * The id of the language text that wraps the remaining time.
 */
const TIME_LEFT_TEXT = 7307;

const skin = defineSkin(
  'recharge/DbGiftSk',
  dialog(
    { title: '惊喜礼包' },
    heroPoster('heroGift'),
    group('glow', { left: 276, top: 300, touchable: false }),
    panel({ tone: 'well', width: '100%' }, widget('goods', RewardRow, { slotScale: 1 })),
    label('timeLab'),
    button('goBtn', '前往限购', { tone: 'primary', size: 'large', visible: false }),
    button('getBtn', '领取奖励', { tone: 'primary', size: 'large', visible: false }),
  ),
);

/**
 * The parameter is a comma-separated list, of which the fourth number is skipped:
 * 10,6,255,0,205010 gives star 10, stage 6, level 255 and hero 205010. If the parameter is absent
 * or has no hero id, the tap does nothing.
 */
function previewHero(): void {
  const numbers = GlobalCtrl.gInst().gConstVByK(GlobalParam.giftPreviewHero)?.split(',').map(Number) ?? [];
  const [star = 0, stage = 0, lev = 0, , base_id] = numbers;
  if (base_id) HeroCtrl.gInst().handbook.opHeroHBMUi({ base_id, star, stage, lev }, { showBtn: false });
}

/** The popup of the hero gift, which the player earns by spending in the limited value shop. */
export class DbGiftUi extends ViewUiBase.of(skin) {
  private readonly ctrl = RechargeCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, lookBtn, goBtn, getBtn, glow } = this.parts;
    this.popup({ tween: window, close: closeBtn, modal: true });
    this.tap(lookBtn, previewHero);
    this.closingTap(goBtn, () => this.ctrl.openValueShop());
    this.tap(getBtn, () => this.ctrl.sd12311());
    this.aDEvtLit(this.ctrl, 'EVT2', this.show);
    playEffect(glow, RechargeEffect.giftRays, { loop: true });
  }

  private show({ status, rId, items, eTime }: DbGiftInfo): void {
    const { goBtn, getBtn, recordBtn, goods, timeLab } = this.parts;
    // Below `act` the player is sent to the shop, at `act` the gift can be claimed, and above it
    // neither button shows.
    goBtn.visible = status < EDbgType.act;
    getBtn.visible = status === EDbgType.act;
    // Bound here and not in the constructor, because the record's id comes with the event.
    this.tap(recordBtn, () => FightCtrl.gInst().lookRecord(rId));
    goods.show(items);
    const hero = items.findIndex(({ base_id }) => itemConfigs.row(base_id)?.group === ItemGroup.heroFragment);
    // Without a hero fragment the index is -1, which finds no slot, so no glow is played.
    goods.slots[hero]?.playEff(RechargeEffect.fragmentGlow);
    this.countdown(timeLab, eTime, {
      format: (left) => gLang(TIME_LEFT_TEXT, convertActivityTime(left)),
      over: '',
    });
  }
}
