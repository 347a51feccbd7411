/*
 * Draws the kit draw's page, with five presented items hovering around a casket, from the state
 * that `KitDrawCtrl` keeps. Taps go out through that controller, and its events bring the results
 * back. An accepted draw updates the kept state, which normally raises SCMD_19055, and then raises
 * SCMD_19056, so the counts are refreshed before the casket opens. A claimed stage reward raises
 * only the first event and leaves the casket shut.
 */
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { activityStatus, GlobalCtrl, Widget } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { DrawPage } from '#kit/draw/DrawPage';
import { ECjType, posterSource } from '#recharge/RechargeConst';
import { EShowType } from '#shop/recruit/RecruitConst';
import { defineSkin, group, image, repeat, widget } from '#ui';
import { festivalArt, KIT_OPENING } from '../../MidAutumnActivityConst';
import { KitDrawCtrl } from '../KitDrawCtrl';

/** The positions of the five presented items around the kit draw's casket. */
// biome-ignore format: places
const ARC = [[-196, 10], [-126, -104], [0, -150], [126, -104], [196, 10]] as const;
/**
 * Must outlast the start of the last effect in `KIT_OPENING`, at 1266 ms, or the casket's picture
 * would return before that effect begins.
 */
const REVEAL_MS = 1400;
const HOVER = { height: 8, ms: 1100 };

const skin = defineSkin(
  'midAutumnActivity/KitShowcaseSkin',
  { size: 0, centerX: -24, centerY: 10 },
  image('boxImg', festivalArt('kitCasket'), { size: 300, x: -150, y: -120, touchable: false }),
  group('opening', { y: 30, size: 0 }),
  repeat('item', ARC.length, (name) => widget(name, ItemSlot, { scale: 0.9 })),
);

class KitShowcase extends Widget.of(skin) {
  /**
   * The effects of the opening casket. They load with the page, so that they are ready when the first draw hides the
   * casket's own picture.
   */
  private readonly effects = KIT_OPENING.flatMap(([ms, id]) => {
    // An effect whose animation isn't available is dropped, and the others keep their start times.
    const node = GlobalCtrl.gInst().res.getAnimation(id);
    return node ? { ms, node: this.parts.opening.addChild(assign(node, { scale: 2 })) } : [];
  });

  constructor() {
    super();
    for (const [index, slot] of this.parts.item.entries()) {
      const [x, y] = ARC[index] ?? [0, 0];
      const top = y - 45;
      // Each slot takes 90 ms longer per stroke than the one before, from 1100 to 1460 ms, so the
      // five drift out of step. The third place, [0, -150], puts its slot at x -45 and lets y
      // swing between -195 and -203.
      const ms = HOVER.ms + 90 * index;
      slot.x = x - 45;
      slot.y = top;
      Tween.of(slot, { loop: true })
        .to({ y: top - HOVER.height }, ms)
        .to({ y: top }, ms);
    }
  }

  /**
   * Plays the effects of the opening casket. Meanwhile the casket's own picture is hidden, as the first effect draws a
   * casket, too.
   */
  open(): void {
    this.parts.boxImg.visible = false;
    for (const { node, ms } of this.effects) node.playAni(1, ms);
    this.after(REVEAL_MS, () => {
      this.parts.boxImg.visible = true;
    });
  }

  show(baseIds: readonly number[]): void {
    // If fewer than five ids are given, the slots left over get 0.
    for (const [index, slot] of this.parts.item.entries()) slot.showKind(baseIds[index] ?? 0);
  }
}

const certain = (left: number, kind: string) => `剩余<font color='#8bff70'>${left}</font>次必出${kind}锦囊`;

/** The page of the kit draw, in which players win silk bags. */
export class MidAutumnActivityPage3 extends DrawPage {
  private readonly ctrl = KitDrawCtrl.gInst();
  private readonly showcase = this.parts.showcase.addChild(new KitShowcase());

  constructor() {
    super({
      scene: festivalArt('kitDraw'),
      verb: '开启',
      // This callback is created before the field `ctrl` is set, so it fetches the controller
      // itself. It reads the rules at the tap, so they belong to the period that is current then.
      rules: () => TipsCtrl.gInst().showStringTips({ str: KitDrawCtrl.gInst().period?.desc ?? '' }),
    });
    const { ctrl } = this;
    this.addLink('infoBtn', posterSource('look'), '奖励详情', () => ctrl.showHeroRecruitAwardInfoUi());
    this.addLink('shopBtn', festivalArt('shop'), '积分商店', () => ctrl.showView('midAutumnActivityShopMainUi'));
    this.addLink('recordBtn', posterSource('record'), '战斗演示', () => {
      if (ctrl.scmd19055Data) FightCtrl.gInst().lookRecord(ctrl.scmd19055Data.record_id);
    });
    this.aDEvtLit(ctrl, 'SCMD_19055', this.showState);
    this.aDEvtLit(ctrl, 'SCMD_19056', this.open);
  }

  override onShow(): void {
    this.showState();
    // The kept state is drawn at once, and the reply then redraws the page through SCMD_19055.
    // With no kept state there is no activity id to ask for, so nothing is sent.
    this.ctrl.send19055();
  }

  private open(): void {
    this.showcase.open();
    // `REVEAL_MS` also times the return of the casket's picture in the showcase, so both stay in
    // step if it changes.
    this.celebrate({ effect: 0, blockMs: REVEAL_MS - 1, revealMs: REVEAL_MS });
  }

  private showState(): void {
    const { ctrl } = this;
    const { scmd19055Data: state, period } = ctrl;
    if (!state || !period) return;
    this.showcase.show(period.show_item);
    this.show({
      ...state,
      prices: period,
      showType: EShowType.kit,
      cap: ECjType.dhmb,
      pity: [certain(state.left_red_times, '红色'), certain(state.left_orange_times, '橙色')],
      boxes: { ...state, caption: '已开启', claim: (stage) => ctrl.send19057(stage) },
      // Looks the status up at each call, because the state captured here may be older than the
      // calendar's.
      isOpen: () => CalendarCtrl.gInst().getActivityStatus(state.activity_id) === activityStatus.open,
      send: (times) => ctrl.send19056(times),
    });
  }
}
