/*
 * Registers the windows for the roster, growth, handbook and tips of the heroes, and connects
 * `HeroCtrl` with the city, the hub and the bag. The controller is split into parts such as
 * `starUp`, `wake` and `sacrifice`, and each hook goes to the part that its window needs. All
 * calls look the controller up when they run, so installing the feature only stores functions and
 * adds listeners.
 */
import { RoleCtrl } from '#framework';
import { fillPort } from '#framework/ports';
import { HAttRsUi } from '#heroes/growth/views/HAttRsUi';
import { HeroChoiceUi } from '#heroes/growth/views/HeroChoiceUi';
import { HeroComTfUi } from '#heroes/growth/views/HeroComTfUi';
import { HPUi } from '#heroes/growth/views/HPUi';
import { HResetUi } from '#heroes/growth/views/HResetUi';
import { HRlveRUi } from '#heroes/growth/views/HRlveRUi';
import { HWakeRtUi } from '#heroes/growth/views/HWakeRtUi';
import { ResSysUi } from '#heroes/growth/views/ResSysUi';
import { HHBMainUi } from '#heroes/handbook/views/HHBMainUi';
import { HInstrucUi } from '#heroes/handbook/views/HInstrucUi';
import { HPVUi } from '#heroes/handbook/views/HPVUi';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { HAttSUi } from '#heroes/roster/views/HAttSUi';
import { HBuyGUi } from '#heroes/roster/views/HBuyGUi';
import { HeroMainUi } from '#heroes/roster/views/HeroMainUi';
import { HeroSysUi } from '#heroes/roster/views/HeroSysUi';
import { GASkUi } from '#heroes/tips/GASkUi';
import { SkillTips } from '#heroes/tips/SkillTips';
import { StringTips } from '#heroes/tips/StringTips';
import { TalentTips } from '#heroes/tips/TalentTips';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { WorldLevelTips } from '#heroes/tips/WorldLevelTips';
import { CityCtrl } from '#hub/city/CityCtrl';
import { hubPort } from '#hub/hubPort';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { Feature } from '../Feature';

/**
 * These ids are what other modules use to open a window, so they have to stay as they are even if
 * a class is renamed. The tips at the end are opened by id like the windows.
 */
const views = {
  heroSystemUi: HeroSysUi,
  heroMainUi: HeroMainUi,
  heroBuyGirdUi: HBuyGUi,
  heroAttrbuteShowUi: HAttSUi,
  heroPromotionUi: HPUi,
  heroChoiceUi: HeroChoiceUi,
  heroAttributeResultUi: HAttRsUi,
  heroWakeRtUi: HWakeRtUi,
  heroComTfUi: HeroComTfUi,
  resolveSystemUi: ResSysUi,
  heroResolveRewardUi: HRlveRUi,
  hResetUi: HResetUi,
  heroHandBookMainUi: HHBMainUi,
  heroInstructionsUi: HInstrucUi,
  heroPreviewUi: HPVUi,
  skillTips: SkillTips,
  talentTips: TalentTips,
  gASkUi: GASkUi,
  stringTips: StringTips,
  worldLevelTips: WorldLevelTips,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { HeroCtrl },
  views,
  hooks: {
    // The first two hooks call the controller itself, and the other five go through one of its
    // parts. A new window with work to do after opening needs a row here as well as one in
    // `views`.
    heroSystemUi: () => HeroCtrl.gInst().exeHSysUi(),
    heroMainUi: () => HeroCtrl.gInst().exeHMainUi(),
    heroAttributeResultUi: () => HeroCtrl.gInst().starUp.exeAfterAttrResultUi(),
    heroWakeRtUi: () => HeroCtrl.gInst().wake.exeWakeRtUi(),
    resolveSystemUi: () => HeroCtrl.gInst().sacrifice.exeResolveUi(),
    heroHandBookMainUi: () => HeroCtrl.gInst().handbook.exeHBMUi(),
    heroPreviewUi: () => HeroCtrl.gInst().previews.exeAHPrevUi(),
  },
  places: {
    // Unlike the places of some other features, this one has no `refusal`, so no condition is
    // stated here for opening it.
    sacrifice: () => HeroCtrl.gInst().sacrifice.openHeroResolveUi(),
  },
  wire() {
    // The hub opens the roster through this port and so needs no import of the hero code.
    fillPort(hubPort, { openHeroes: () => HeroCtrl.gInst().opHSysUi() });
    // The red dot of the heroes is checked again each time the city is shown, so changes made in
    // other screens are picked up on the way back.
    CityCtrl.gInst().model.on('shown', () => HeroCtrl.gInst().reds.checkHeroSysRed());
    // The role's event is passed on as `EVT10` of `TipsCtrl`, with the state unchanged. Whatever
    // listens to the tips controller therefore hears of a new world state without listening to the
    // role.
    RoleCtrl.gInst().model.on('worldState', (state) => TipsCtrl.gInst().sendEvent('EVT10', state));
    // Other features may open another popup when the reward popup closes. The priority of -1 lets them do so first.
    BackpackCtrl.gInst().model.on('awardPopupClosed', () => HeroCtrl.gInst().skin.alertGoSk(), null, -1);
  },
} satisfies Feature;
