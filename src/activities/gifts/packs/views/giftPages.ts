/*
 * Shows a single paid gift with its model, countdown and price. A subclass sends the request when
 * it is shown, `EventPacks` passes the reply on as an event, and `showGift` draws it. The page
 * keeps the gift itself, because the message after a purchase carries only the new count, which is
 * written into the kept gift before it is drawn again.
 */
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { FightCtrl } from '#fight/FightCtrl';
import { discardChildren, timeLeftText, ViewUiBase } from '#framework';
import { getSkinList } from '#heroes/skin/tables';
import { PaidOffer } from '#kit/pack/PaidOffer';
import { column, defineSkin, group, iconButton, panel, widget } from '#ui';
import { GiftActivity, giftArt, type PaidGift, sceneOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { Featured } from '../../views/Featured';
import { placeHead } from '../../views/scenePieces';

const skin = defineSkin(
  'swingGift/SwingGiftLimitTimeGiftSkin',
  placeHead(),
  column(
    { fill: true, gap: 0 },
    group({ width: '100%', height: '100%' }, group('modelGroup', { size: 0, centerX: 0, bottom: 64 })),
    panel({ width: '100%' }, widget('offer', PaidOffer, { width: '100%' })),
  ),
  iconButton('lookBtn', giftArt('record'), '战斗演示', { right: 8, top: 8, visible: false }),
);

/** The artifact that is shown for a gift without a hero. */
const ARTIFACT_ON_SHOW = 13040060;
const ARTIFACT_NOTE = '神器符可在神器宝阁中抽取上古神器';
const MODEL_SCALE = 1.65;

/**
 * A skin comes first and gives its own attribute text, or no note if the hero's list lacks it.
 * Without a skin, a hero gets no note, and a gift without a hero gets the one about artifacts.
 */
function noteOf({ hero_base_id, skid_id }: PaidGift): string | undefined {
  if (skid_id) return getSkinList(hero_base_id).find(({ skin_id }) => skin_id === skid_id)?.att_txt;
  return hero_base_id ? undefined : ARTIFACT_NOTE;
}

/** The page of a single paid gift. It shows the hero or the artifact that the gift is about. */
export class PaidGiftPage extends ViewUiBase.of(skin) {
  protected readonly ctrl = SwingGiftCtrl.gInst();
  /**
   * Stays undefined until a gift with at least one pack arrives. Until then, purchases are
   * ignored.
   */
  private gift: PaidGift | undefined;

  /**
   * Pass `only` if the page belongs to one activity. The page then ignores other activities that use the same messages.
   */
  constructor(scene: string, reply: 19035 | 19076 | 19083 | 19091, push: 19038 | 19077 | 19084 | 19092, only?: number) {
    super();
    this.parts.scene.image.source = scene;
    // Hidden until `showGift` has something to sell, so that no empty offer appears while the
    // reply is on its way.
    this.parts.offer.visible = false;
    this.tap(this.parts.lookBtn, () => {
      if (this.gift) FightCtrl.gInst().lookRecord(this.gift.record_id);
    });
    this.aDEvtLit(this.ctrl, `SCMD_${reply}`, (gift) => {
      // Without `only`, the id is compared with itself, so every gift passes. With `only` at 3001,
      // a gift of activity 3002 is ignored.
      if ((only ?? gift.activity_id) === gift.activity_id) this.showGift(gift);
    });
    this.aDEvtLit(this.ctrl, `SCMD_${push}`, ({ charge_id, buy_times }) => {
      // A sale of another gift can arrive here too, as the event goes out for the whole kind. Its
      // `charge_id` is not in this list, so nothing changes.
      const pack = this.gift?.list.find((each) => each.charge_id === charge_id);
      if (!this.gift || !pack) return;
      pack.buy_times = buy_times;
      this.showGift(this.gift);
    });
  }

  private showGift(gift: PaidGift): void {
    const { titleLab, timeLab, modelGroup, offer, lookBtn } = this.parts;
    const { hero_base_id, skid_id, activity_id } = gift;
    const [pack] = gift.list;
    // A gift without packs leaves the page as it was. Only the first pack of the list is offered.
    if (!pack) return;
    // Keeps the model when only the count has changed. On the first call `this.gift` is undefined,
    // which differs even from a `hero_base_id` of 0, so the artifact is drawn as well. The
    // comparison must come before `this.gift` is replaced.
    if (this.gift?.hero_base_id !== hero_base_id) {
      discardChildren(modelGroup);
      modelGroup.addChild(new Featured(hero_base_id || ARTIFACT_ON_SHOW, MODEL_SCALE, skid_id));
    }
    this.gift = gift;
    titleLab.text = gift.gift_name;
    // A fight can be shown only if the gift has both a hero and a record.
    lookBtn.visible = hero_base_id !== 0 && gift.record_id.dataNum !== 0;
    this.countdown(timeLab, gift.end_time, { format: timeLeftText });
    offer.visible = true;
    offer.show({
      contents: pack.items,
      flag: `价值 : ${pack.origin}元`,
      limit: `限购 : ${pack.buy_times}/${pack.limit}`,
      price: `${pack.price} 元抢购`,
      closed: pack.buy_times >= pack.limit && '已购买',
      note: noteOf(gift),
      buy: () => this.ctrl.packs.buy(activity_id, pack.charge_id),
    });
  }
}

/** The page of the artifact gift. In every hub, it shows the `limitedGift` activity that is on the calendar now. */
export class SwingGiftLimitTimeGiftUi extends PaidGiftPage {
  constructor() {
    super(sceneOf(GiftActivity.limitedGift[0]), 19076, 19077);
  }

  override onShow(): void {
    // Takes the first listed activity that the calendar knows. If there is none, nothing is
    // requested and the offer stays hidden.
    const id = GiftActivity.limitedGift.find((each) => CalendarCtrl.gInst().exists(each));
    if (id) this.ctrl.packs.send19076(id);
  }
}

export class SwingGiftFashionGiftUi extends PaidGiftPage {
  constructor(private readonly activityId: number) {
    // The activity id serves as `only` too, because several hubs have a page of this kind and
    // share the messages.
    super(sceneOf(activityId), 19083, 19084, activityId);
  }

  override onShow(): void {
    this.ctrl.packs.send19083(this.activityId);
  }
}

export class JadeDrawLimitTimeGiftUi extends PaidGiftPage {
  constructor(private readonly activityId: number) {
    // The scene is that of the first jade activity, whichever activity the page belongs to; the
    // filter uses the page's own id.
    super(sceneOf(GiftActivity.jadeGift[0]), 19091, 19092, activityId);
  }

  override onShow(): void {
    this.ctrl.packs.send19091(this.activityId);
  }
}
