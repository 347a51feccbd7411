/*
 * Registers the local arena and the hub of the cross-server modes. Results of two kinds go through
 * showResult, which picks the success or failure window: normal arena fights come from handBack,
 * and ring fights from an event of the fight controller. The wire function also passes the world
 * state and level changes on to the cross-server hub, and gives the city its arena red point
 * through hubPort.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import type { HandBack } from '#fight/handBack';
import { selectTab } from '#fight/mainFrame';
import { RoleCtrl } from '#framework';
import { fillPort } from '#framework/ports';
import { hubPort } from '#hub/hubPort';
import { CFightCtrl } from '#modes/arenas/hub/CFightCtrl';
import { CFightUi } from '#modes/arenas/hub/CFightUi';
import { ArenaCtrl, ERsl } from '#modes/arenas/local/ArenaCtrl';
import { AnAwrdUi } from '#modes/arenas/local/views/AnAwrdUi';
import { AnDesUi } from '#modes/arenas/local/views/AnDesUi';
import { AnInfoUi } from '#modes/arenas/local/views/AnInfoUi';
import { AnRcrdUi } from '#modes/arenas/local/views/AnRcrdUi';
import { AnUi } from '#modes/arenas/local/views/AnUi';
import { AnFailUi, AnSucUi } from '#modes/arenas/local/views/results';
import { SongliGifCtrl } from '#recharge/offers/SongliGifCtrl';
import { VdoCtrl } from '#social/replays/VdoCtrl';
import type { Feature } from '../../Feature';

const views = {
  arenaUi: AnUi,
  arenaInfoUi: AnInfoUi,
  arenaDesUi: AnDesUi,
  arenaAwardUi: AnAwrdUi,
  arenaRecordUi: AnRcrdUi,
  arenaFightSucUi: AnSucUi,
  arenaFightFailUi: AnFailUi,
  crossFightUi: CFightUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * The controllers are fetched on use, so these definitions do not create them at load time.
 */
const arena = () => ArenaCtrl.gInst();
const hub = () => CFightCtrl.gInst();

/**
 * The kind tells the arena which sort of fight ended. For example, a lost ring fight calls
 * showChnlgeFail with ERsl.swd, and a won normal fight calls showChnlgeSuc with ERsl.nml.
 */
const showResult = (won: boolean, kind: number) => (won ? arena().showChnlgeSuc(kind) : arena().showChnlgeFail(kind));

const handBack: HandBack = ({ won, isWatched }) => {
  // The result window opens only for a fight that was watched. The offer call below stands outside
  // the condition, so it runs after skipped fights too.
  if (isWatched) showResult(won, ERsl.nml);
  SongliGifCtrl.gInst().delayRfmView2();
};

/** The local arena, and the hub of the cross-server modes. */
export default {
  controllers: { ArenaCtrl, CFightCtrl },
  views,
  hooks: { arenaUi: () => arena().exeAnUi(), crossFightUi: () => hub().exeCFUi() },
  places: {
    arena: { open: () => arena().opAnUi(), refusal: () => arena().refusal },
    arenaOrItsFight: {
      // During an arena fight the link goes back to the fight tab instead of opening the arena
      // window over it.
      open: () => (FightCtrl.gInst().isArenaFight() ? selectTab('fight') : arena().opAnUi()),
      // The refusal is the same as for the plain arena link and takes no account of a running
      // fight.
      refusal: () => arena().refusal,
    },
    crossFight: () => hub().openCFight(),
  },
  fights: { [Type.arena]: { handBack, watched: () => VdoCtrl.gInst().opRslt() } },
  wire() {
    // Evaluated at each call, so the hub gets the arena's red state of that moment.
    fillPort(hubPort, { isArenaRed: () => arena().isAnRed() });
    RoleCtrl.gInst().model.on('worldState', (state) => hub().setWorldState(state));
    // Update the cross-server hub at each new level, because its cards unlock at different levels.
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      if (field === 'lev') hub().exeCFUi();
    });
    // Ring fights end through this event, with their own result kind, and do not pass through
    // handBack above.
    FightCtrl.gInst().model.on('ringResult', (won) => showResult(won, ERsl.swd));
  },
} satisfies Feature;
