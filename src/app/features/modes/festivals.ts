/*
 * Registers three festival groups, which are the mid-autumn festival with its kit draw, the luck
 * beast and the year beast. Data is requested in two ways: hooks ask by window name, and the
 * activities table asks by activity id, often with the same message. The year beast is also a
 * fight, so it has a handBack that turns the stored result into a result window, and an afterSave
 * row that sends a message once its formation is saved.
 */
import { KitDrawCtrl } from '#activities/festivals/kitDraw/KitDrawCtrl';
import { MidAutumnActivityShopMainUi } from '#activities/festivals/kitDraw/views/MidAutumnActivityShopMainUi';
import { MidAutumnKitRecruitAwardUi } from '#activities/festivals/kitDraw/views/MidAutumnKitRecruitAwardUi';
import { LUCK_BEAST, LUCK_BEAST_SHOP } from '#activities/festivals/luckBeast/PropitiousActivityConst';
import { PropitiousActivityCtrl } from '#activities/festivals/luckBeast/PropitiousActivityCtrl';
import { PropitiousActivityLevelAwardUi } from '#activities/festivals/luckBeast/views/PropitiousActivityLevelAwardUi';
import { PropitiousActivityLuckyBagUi } from '#activities/festivals/luckBeast/views/PropitiousActivityLuckyBagUi';
import { PropitiousActivityShopMainUi } from '#activities/festivals/luckBeast/views/PropitiousActivityShopMainUi';
import {
  KfGdRkUi,
  PropitiousActivityRankAwardUi,
  RankPropitiousViewUi,
} from '#activities/festivals/luckBeast/views/ranks';
import { FestivalActivity } from '#activities/festivals/MidAutumnActivityConst';
import { MidAutumnActivityCtrl } from '#activities/festivals/MidAutumnActivityCtrl';
import { MidAutumnActivityMainUi, PropitiousActivityMainUi } from '#activities/festivals/views/hubs';
import { YEAR_BEAST } from '#activities/festivals/yearBeast/ActBsConst';
import { ActBsCtrl } from '#activities/festivals/yearBeast/ActBsCtrl';
import { ActBsAw } from '#activities/festivals/yearBeast/views/ActBsAw';
import { ActBsBf } from '#activities/festivals/yearBeast/views/ActBsBf';
import { ActBsRank } from '#activities/festivals/yearBeast/views/ActBsRank';
import { ActBsUi } from '#activities/festivals/yearBeast/views/ActBsUi';
import { UnlockedBuffs } from '#activities/festivals/yearBeast/views/UnlockedBuffs';
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { hubRefusal, pageOf } from '#calendar/activityPages';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { ERoundFightType } from '#fight/FightConst';
import type { HandBack } from '#fight/handBack';
import { embattleSecType } from '#formation/EmbattleConst';
import { rowFor } from '#framework/core/Registry';
import type { Feature } from '../../Feature';

/**
 * The keys must match those used in the hooks below, since a hook finds its window by this name.
 */
const views = {
  midAutumnActivityUi: MidAutumnActivityMainUi,
  midAutumnActivityShopMainUi: MidAutumnActivityShopMainUi,
  midAutumnKitRecruitAwardUi: MidAutumnKitRecruitAwardUi,
  propitiousActivityMainUi: PropitiousActivityMainUi,
  propitiousActivityShopMain: PropitiousActivityShopMainUi,
  propitiousActivityLevelAwardUi: PropitiousActivityLevelAwardUi,
  propitiousActivityLuckyBagUi: PropitiousActivityLuckyBagUi,
  propitiousActivityRankAwardUi: PropitiousActivityRankAwardUi,
  rankPropitious: RankPropitiousViewUi,
  kfGdRkView: KfGdRkUi,
  actBsUi: ActBsUi,
  actBsBf: ActBsBf,
  actBsAw: ActBsAw,
  actBsRank: ActBsRank,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * The accessors look the controller up on each call, so the tables below can be built before a
 * controller is needed.
 */
const festival = () => MidAutumnActivityCtrl.gInst();
const luckBeast = () => PropitiousActivityCtrl.gInst();
const yearBeast = () => ActBsCtrl.gInst();

/**
 * Gathers the year beast's result from its controller, since the fight itself passes in only the
 * outcome and the fight controller. The data must therefore be stored in _rslDt before the fight
 * hands back.
 */
const handBack: HandBack = ({ ctrl, won }) => {
  // A missing result object, or missing fields in it, fall back to zeros and an empty list. For
  // example, a result with only difficulty_lev 2 and add_score 30 gives hDif 2, cDif 0, gSc 30 and
  // no buffs.
  const {
    difficulty_lev: hDif = 0,
    add_lev: cDif = 0,
    add_score: gSc = 0,
    unlock_buff_list = [],
  } = yearBeast()._rslDt ?? {};
  // A loss needs none of the values above and returns here, before a buff view is built.
  if (!won) return ctrl.results.showFightFailUi();
  // With an empty list no view is created, and buffs is passed on as undefined. A list of one or
  // more buffs gives a new UnlockedBuffs.
  const buffs = unlock_buff_list.length > 0 ? new UnlockedBuffs(unlock_buff_list) : undefined;
  return ctrl.results.opActBsSucc({ hDif, cDif, gSc, buffs });
};

/**
 * The year beast can be opened in two ways that end in the same call: the yearBeast place carries
 * a refusal, while its activityPages row is a bare function.
 */
export default {
  controllers: { MidAutumnActivityCtrl, KitDrawCtrl, PropitiousActivityCtrl, ActBsCtrl },
  views,
  hooks: {
    // The kit draw's shop window and its activity row send different messages: 19058 here, without
    // an id, and 19055 with the activity id below.
    midAutumnActivityShopMainUi: () => KitDrawCtrl.gInst().send19058(),
    propitiousActivityShopMain: () => luckBeast().send19066(LUCK_BEAST),
    // The level award and the lucky bag each ask for their own data here. The activity row of the
    // luck beast sends both messages at once.
    propitiousActivityLevelAwardUi: () => luckBeast().send19060(),
    propitiousActivityLuckyBagUi: () => luckBeast().send19063(),
    rankPropitious: () => luckBeast().send19176(),
    kfGdRkView: () => luckBeast().send19177(),
    actBsUi: () => yearBeast().send19201(),
    actBsRank: () => yearBeast().send19206(),
  },
  places: {
    festival: { open: () => festival().selectTab(), refusal: hubRefusal(EEnterType.midm) },
    festivalTab12: pageOf(GiftActivity.skinGift),
    luckBeast: { open: () => luckBeast().selectTab(), refusal: () => luckBeast().hubRefusal },
    // The lucky bag link has no refusal, unlike the other two luck beast links.
    luckyBag: () => luckBeast().openPropitiousActivityLuckyBagUi(),
    luckBeastShop: {
      // The shop is guarded by shopRefusal and the main window by hubRefusal, so one may be open
      // while the other is refused.
      open: () => luckBeast().openPropitiousActivityShopMainUi(),
      refusal: () => luckBeast().shopRefusal,
    },
    yearBeast: { open: () => yearBeast().opActBsUi(), refusal: () => yearBeast().refusal },
  },
  activityPages: { [YEAR_BEAST]: () => yearBeast().opActBsUi() },
  activities: {
    ...rowFor(FestivalActivity.signIn, (id: number) => festival().send19145(id)),
    ...rowFor(FestivalActivity.tasks, (id: number) => festival().send19155(id)),
    ...rowFor(FestivalActivity.kitDraw, (id: number) => KitDrawCtrl.gInst().send19055(id)),
    ...rowFor(FestivalActivity.targets, () => festival().send19425()),
    // One activity needs two answers, the level award and the lucky bag, so its row is a method
    // with two requests. Dropping either would leave that window's data unasked until its own hook
    // runs.
    [LUCK_BEAST]() {
      luckBeast().send19060();
      luckBeast().send19063();
    },
    // This row passes on the id it is called with, so the answer belongs to the activity that was
    // asked for.
    [LUCK_BEAST_SHOP]: (id) => luckBeast().send19066(id),
    // The same message as the actBsUi hook, so the data can be asked for by activity or by window.
    [YEAR_BEAST]: () => yearBeast().send19201(),
  },
  fights: { [ERoundFightType.actBs]: { handBack } },
  afterSave: { [embattleSecType.actBs]: () => yearBeast().send19203() },
} satisfies Feature;
