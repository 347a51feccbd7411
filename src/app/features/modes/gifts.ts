/*
 * Registers the gift activities, from draws and packs to the treasure and the boss. The activities
 * table does most of the work: asks and asksDraw turn a kind into rows keyed by activity id, and
 * each row sends the request for that id through a part of SwingGiftCtrl. Links reuse the same id
 * lists through pageOf. The boss is also a fight, whose rows pass damage to the controller, read
 * it for the result and clear it afterwards.
 */
import { HyBossProgressUi } from '#activities/gifts/boss/views/HyBossProgressUi';
import { HyBossShopMainUi } from '#activities/gifts/boss/views/HyBossShopMainUi';
import { AwardInfoUi } from '#activities/gifts/draws/views/AwardInfoUi';
import { StageAwardUi } from '#activities/gifts/draws/views/StageAwardUi';
import { SwingGiftEffectUi } from '#activities/gifts/draws/views/SwingGiftEffectUi';
import { UpChoiceUi } from '#activities/gifts/draws/views/UpChoiceUi';
import { DzlbSelUi } from '#activities/gifts/packs/views/DzlbSelUi';
import { LimitDtUi } from '#activities/gifts/packs/views/LimitDtUi';
import { XrscActUi } from '#activities/gifts/packs/views/XrscActUi';
import { GiftActivity as Id } from '#activities/gifts/SwingGiftConst';
import { SwingGiftCtrl } from '#activities/gifts/SwingGiftCtrl';
import type { DrawKind } from '#activities/gifts/tables';
import { SdgcSeSureUi, SdgcSeUi } from '#activities/gifts/treasure/views/choiceViews';
import { SdgcActRewUi, SdgcActTipUi } from '#activities/gifts/treasure/views/infoViews';
import { SwingGiftMainUi } from '#activities/gifts/views/SwingGiftMainUi';
import { ARTIFACT_DRAW_IDS } from '#activities/limited/LimitedConst';
import { hubRefusal, pageOf } from '#calendar/activityPages';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { ERoundFightType as Type } from '#fight/FightConst';
import { embattleSecType as Sign } from '#formation/EmbattleConst';
import { rowFor } from '#framework';
import { watchBag } from '#items/bag/watchBag';
import { SpecialItem } from '#items/PropsConst';
import type { Feature } from '../../Feature';

/**
 * Some classes stand under two names, such as SwingGiftEffectUi, AwardInfoUi and UpChoiceUi. Each
 * name is a window of its own to the registry, so hooks and strings must use the right one.
 */
const views = {
  swingGiftMainUi: SwingGiftMainUi,
  swingGiftEffectUi: SwingGiftEffectUi,
  swingGiftEffectNewUi: SwingGiftEffectUi,
  swingGiftHeroRecruitAwardUi: StageAwardUi,
  swingGiftHeroRecruitAwardInfoUi: AwardInfoUi,
  godAnimalLottoShootUpAwardInfoUi: AwardInfoUi,
  xjSelUi: UpChoiceUi,
  gdAmlSeUi: UpChoiceUi,
  dzlbSelUi: DzlbSelUi,
  limitDiscountUi: LimitDtUi,
  xrscActUi: XrscActUi,
  sdgcSeUi: SdgcSeUi,
  sdgcSureUi: SdgcSeSureUi,
  sdgcRewUi: SdgcActRewUi,
  sdgcTipUi: SdgcActTipUi,
  hyBsShopUi: HyBossShopMainUi,
  hyBsProgressUi: HyBossProgressUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * Activity ids for the silk draw link from chat. They are listed here because the link takes them
 * straight and not from the Id table.
 */
const SILK_DRAWS = [2001, 2002, 2003];

const gifts = () => SwingGiftCtrl.gInst();
/**
 * Builds table rows for one kind of gift. The kind is a key of the Id table, so a misspelt name
 * fails to compile, and the ids listed under it share one request function.
 */
const asks = (kind: keyof typeof Id, ask: (activityId: number) => void) => rowFor(Id[kind], ask);
/**
 * Draws share one request method, so the kind is passed along with the activity id to tell them
 * apart.
 */
const asksDraw = (kind: DrawKind) => asks(kind, (id) => gifts().draws.ask(kind, id));
/**
 * These three pages are made once and used under two place names each, so the plain link and the
 * link from chat cannot drift apart.
 */
const limitedRecruit = pageOf(Id.limitedRecruit);
const newHeroRecruit = pageOf(Id.newHeroRecruit);
const chosenRecruit = pageOf(Id.chosenRecruit);

export default {
  controllers: { SwingGiftCtrl },
  views,
  hooks: {
    // The effect class is registered under two names, so the hook must be given for both. With one
    // missing, the window opened under that name would not run showGainHeroEffect.
    swingGiftEffectUi: () => gifts().draws.showGainHeroEffect(),
    swingGiftEffectNewUi: () => gifts().draws.showGainHeroEffect(),
    limitDiscountUi: () => gifts().offers.send19074(),
    // A window hook receives no activity id here, so it asks for the first id in the rebate list.
    // The activity row below passes the id it is given.
    xrscActUi: () => gifts().offers.sd19088(Id.rebate[0]),
    sdgcRewUi: () => gifts().treasure.send19226(),
  },
  places: {
    limitedRecruit,
    newHeroRecruit,
    chosenRecruit,
    limitedRecruitFromChat: limitedRecruit,
    newHeroRecruitFromChat: newHeroRecruit,
    chosenRecruitFromChat: chosenRecruit,
    silkDrawFromChat: pageOf(SILK_DRAWS),
    chosenArtifactDraw: pageOf([...Id.chosenArtifact, ...ARTIFACT_DRAW_IDS]),
    floorTreasure: pageOf(Id.treasure),
    lottery: pageOf(Id.lottery),
    giftHub: { open: () => gifts().showSwingGiftMainUi(), refusal: hubRefusal(EEnterType.swing) },
    giftHubTab6: pageOf(Id.skinGift),
    // This and the newcomer link are bare functions, so they carry no refusal. The limited shop's
    // activity page opens the same window as this one.
    limitedDiscount: () => gifts().offers.openLimitDtUi(),
    newcomerCharge: () => gifts().offers.openXrscActUi(),
  },
  activityPages: rowFor(Id.limitedShop, () => gifts().offers.openLimitDtUi()),
  activities: {
    ...asks('festivalMarket', (id) => gifts().packs.send19031(id)),
    ...asks('market', (id) => gifts().packs.send19301(id)),
    ...asks('festivalGift', (id) => gifts().packs.send19035(id)),
    ...asks('limitedGift', (id) => gifts().packs.send19076(id)),
    ...asks('skinGift', (id) => gifts().packs.send19083(id)),
    ...asks('jadeGift', (id) => gifts().packs.send19091(id)),
    ...asks('limitedShop', () => gifts().offers.send19074()),
    ...asks('rebate', (id) => gifts().offers.sd19088(id)),
    ...asks('customGift', (id) => gifts().custom.send19401(id)),
    ...asks('dayList', (id) => gifts().goals.send19033(id)),
    ...asks('charge', (id) => gifts().goals.send19040(id)),
    ...asks('risingStar', () => gifts().goals.send19081()),
    ...asks('spending', (id) => gifts().goals.send19325(id)),
    ...asks('targets', (id) => gifts().goals.send19370(id)),
    ...asks('goldShop', (id) => gifts().shop.sd19089(id)),
    ...asks('arrow', (id) => gifts().arrow.send19085(id)),
    ...asks('lottery', (id) => gifts().lottery.send19170(id)),
    ...asks('treasure', (id) => gifts().treasure.send19221(id)),
    ...asks('boss', () => gifts().boss.send19313()),
    ...asksDraw('limitedRecruit'),
    ...asksDraw('newHeroRecruit'),
    ...asksDraw('chosenRecruit'),
    ...asksDraw('chosenArtifact'),
  },
  fights: {
    [Type.hyBs]: {
      // Only the fight controller is taken from the arguments, so a win and a loss open the same
      // result window. It shows the damage held by the boss part of the gift controller.
      handBack({ ctrl }) {
        ctrl.results.showHyBsFightSuccess(gifts().boss.hurt);
      },
      overlay: 'hyBsProgressUi',
      // During the fight the percentage goes to the boss part, which owns the progress data behind
      // the overlay named above.
      bossHurt: (percent) => gifts().boss.uptBossJd(percent),
      // Clears the progress data only when the result is closed, so that it does not carry over
      // into the next fight.
      resultClosed: () => gifts().boss.clearJdDat(),
    },
  },
  afterSave: { [Sign.hyBoss]: () => gifts().boss.send19314() },
  wire() {
    // The arrow game's red point is checked again when the watched arrow item changes in the bag.
    watchBag({ ids: [SpecialItem.BASE_ID_ARROW] }, () => gifts().arrow.updateRed());
  },
} satisfies Feature;
