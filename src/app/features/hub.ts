/*
 * Registers the main frame, city, guide and power screens with the app as one feature object. Its
 * wire function fills ports with calls into the city, main and guide controllers and subscribes to
 * events of the login, the bag and the window manager. The guide lives on those events: a missing
 * or closed window, or a role being created, moves it on. On entering the main screen,
 * showMainFrame puts up the frame, selects the city and then lets the guide greet the player.
 */
import { ViewMgr } from '#framework';
import { fillPort, framePort, guidePort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { CityCtrl } from '#hub/city/CityCtrl';
import { CHANNEL_GIFT_TITLE } from '#hub/city/NCityConst';
import { CityMainUi } from '#hub/city/views/CityMainUi';
import { HBUi } from '#hub/city/views/HBUi';
import { SFGiftUi } from '#hub/city/views/SFGiftUi';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { GuideNameUi } from '#hub/guide/views/GuideNameUi';
import { GuideRoleLevUpUi } from '#hub/guide/views/GuideRoleLevUpUi';
import { GuideStoryUi } from '#hub/guide/views/GuideStoryUi';
import { GuideUi } from '#hub/guide/views/GuideUi';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { MainUpUi } from '#hub/main/views/MainUpUi';
import { ChangePowerCtrl } from '#hub/power/ChangePowerCtrl';
import { ChangePowerUi } from '#hub/power/ChangePowerUi';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { publisherPort } from '#platform/ports';
import { UpdateCtrl } from '#platform/update/UpdateCtrl';
import type { Feature } from '../Feature';

/**
 * The keys are the names that showView and the window events use, such as 'mainUpUi' below.
 * Renaming a key means changing each string that refers to it.
 */
const views = {
  mainUpUi: MainUpUi,
  cityMainUi: CityMainUi,
  hbUi: HBUi,
  sfGift: SFGiftUi,
  guideUi: GuideUi,
  guideStoryUi: GuideStoryUi,
  guideNameUi: GuideNameUi,
  guideRoleLevUi: GuideRoleLevUpUi,
  changePowerUi: ChangePowerUi,
};

/**
 * Adds the keys of the table above to the shared interface by declaration merging, so a new view
 * needs only its row there to be known to the type checker.
 */
declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * The order matters for whoever adds a step: the gift flag is stored before a window opens, the
 * frame is asked for before a tab is selected in it, and the guide comes last.
 */
function showMainFrame(): void {
  // A flag that is null or undefined counts as false.
  CityCtrl.gInst().sfGiftShow = UpdateCtrl.gInst().sfGiftShow ?? false;
  ViewMgr.gInst().showView('mainUpUi');
  MainCtrl.gInst().initFightIconEffect();
  MainCtrl.gInst().selectMainFunc(funcGroup.city);
  GuideCtrl.gInst().welcome();
}

export default {
  controllers: { CityCtrl, GuideCtrl, MainCtrl, ChangePowerCtrl },
  views,
  hooks: { hbUi: () => CityCtrl.gInst().exeHBUi() },
  places: {
    // A place is either a bare function or a pair of open and refusal. The closed place opens
    // nothing and answers each refusal call with its text.
    city: () => MainCtrl.gInst().selectMainFunc(funcGroup.city),
    campaign: () => MainCtrl.gInst().selectMainFunc(funcGroup.fight),
    heroes: () => MainCtrl.gInst().selectMainFunc(funcGroup.hero),
    bag: () => MainCtrl.gInst().selectMainFunc(funcGroup.bag),
    channelGift: () => ViewMgr.gInst().showView('sfGift', [CHANNEL_GIFT_TITLE]),
    closed: { open() {}, refusal: () => '暂未开放' },
  },
  wire() {
    const city = CityCtrl.gInst();
    // This supplies just two members of rolePort. The idle and adventure features supply others,
    // so a name used here must not be reused there.
    fillPort(rolePort, { initShowBtnList: () => city.initShowBtnList(), showArenaRed: () => city.showArenaRed() });
    const guide = GuideCtrl.gInst();
    LoginCtrl.gInst().model.on('creatingRole', () => guide.expectNewcomer());
    ViewMgr.gInst().events.on('missing', (id) => {
      MainCtrl.gInst().missMainFunc(id);
      guide.missWindow(id);
    });
    const bag = BackpackCtrl.gInst().model;
    bag.on('shown', () => MainCtrl.gInst().enterWindow('backpackSystemUi'));
    bag.on('BAGREDCGE_SGC', (isRed) => MainCtrl.gInst().setFuncRedPointVisible(funcGroup.bag, isRed));
    fillPort(framePort, { leaveFight: () => MainCtrl.gInst().leaveFight() });
    fillPort(guidePort, {
      isGuideIng: () => guide.isGuideIng,
      openGuideUi: (target, step) => guide.openGuideUi(target, step),
      clickGuideStep: (step) => guide.clickGuideStep(step),
    });
    // The id is ignored, so this runs for each closed window. A window with a dark mask makes the
    // guide go on, and one without makes it start.
    ViewMgr.gInst().events.on('closed', (_, view) => {
      if (view.hasDarkMask) guide.goOnSoon();
      else guide.startSoon();
    });
    fillPort(publisherPort, { showGgIcon: (shown) => city.showGgIcon(shown) });
  },
  enterMain: { order: 0, run: showMainFrame },
} satisfies Feature;
