/*
 * Registers two modes side by side: the maze, run by MzCtrl, and the one run by ElrCtrl, whose
 * fights and formations go under the key qmbg. Both follow the same path: saving a formation calls
 * the controller's chanllenge, and a finished fight comes back through handBack, which shows the
 * outcome. wire() refreshes the maze after a lost fight, a closed award popup, a change in its
 * pass or a new level.
 */
import { ERoundFightType as Type } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleType, embattleSecType as Sign } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { RoleCtrl } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ElrCtrl } from '#modes/maze/grid/ElrCtrl';
import { ElrAttr, ElrFight, ElrFns, ElrRank, ElrShop } from '#modes/maze/grid/views/dialogs';
import { ElrMain } from '#modes/maze/grid/views/ElrMain';
import { MzCtrl } from '#modes/maze/MzCtrl';
import { CngItem, MzCstl, MzHBag } from '#modes/maze/views/heroViews';
import { MaZlUi } from '#modes/maze/views/MaZlUi';
import { MzHp } from '#modes/maze/views/MzHp';
import { MzFinish, MzNext } from '#modes/maze/views/MzNext';
import { MzPub } from '#modes/maze/views/MzPub';
import { MzShop } from '#modes/maze/views/MzShop';
import { MzStFight } from '#modes/maze/views/MzStFight';
import { MzUi } from '#modes/maze/views/MzUi';
import { MzRmBag, MzRmSel } from '#modes/maze/views/relicViews';
import type { Feature } from '../../Feature';

const views = {
  mzUi: MzUi,
  mzStFight: MzStFight,
  mzPub: MzPub,
  mzHp: MzHp,
  mzShop: MzShop,
  mzNext: MzNext,
  mzFinish: MzFinish,
  mzRmSel: MzRmSel,
  mzRmBag: MzRmBag,
  mzCstl: MzCstl,
  mzHBag: MzHBag,
  mazeZlUi: MaZlUi,
  cngItem: CngItem,
  elrMain: ElrMain,
  elrFight: ElrFight,
  elrAttr: ElrAttr,
  elrFns: ElrFns,
  elrRank: ElrRank,
  elrShop: ElrShop,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const maze = () => MzCtrl.gInst();
const grid = () => ElrCtrl.gInst();

export default {
  controllers: { MzCtrl, ElrCtrl },
  views,
  hooks: {
    mzUi: () => maze().exeMzUi(),
    mazeZlUi: () => maze().zl.sd20230(),
    elrMain: () => grid().exeMain(),
    elrShop: () => grid().exeShop(),
    elrRank: () => grid().exeRank(),
    elrAttr: () => grid().exeAttr(),
  },
  places: {
    maze: { open: () => maze().opMzUi(), refusal: () => maze().refusal },
    // This place has no refusal of its own, unlike the two around it.
    mazeHeroSwap: () => maze().swap.opZhdjUi(),
    eightGates: { open: () => grid().opMain(), refusal: () => grid().refusal },
  },
  fights: {
    [Type.maze]: {
      handBack({ ctrl, won, isWatched }) {
        // The maze window is reopened before the result is shown, so the result opens last. A
        // watched loss calls opMzUi(false) and then opMzRsl(false); an unwatched one calls only
        // the second.
        if (isWatched) maze().opMzUi(won);
        ctrl.results.opMzRsl(won);
      },
    },
    [Type.qmbg]: { handBack: ({ ctrl, won }) => ctrl.results.showOutcome(won) },
  },
  formations: {
    [embattleType.maze]: {
      assists: (realm) => maze().heroes.gLeaseLs(realm),
      // The maze looks up health by hero id alone, while the qmbg row below hands the whole hero
      // to EmbattleCtrl.
      healthOf: ({ id }) => maze().heroes.gHeroBl(id),
      // The assists are handed over ahead of the formation.
      beforeSend: (assists) => maze().heroes.sd20216(assists),
    },
    [embattleType.qmbg]: { healthOf: (hero) => EmbattleCtrl.gInst().healthOf(hero) },
  },
  afterSave: {
    // These keys come from embattleSecType, while formations above uses embattleType. They are
    // separate enums and must not be swapped.
    [Sign.maze]: () => maze().chanllenge(),
    [Sign.qmbg]: () => grid().chanllenge(),
  },
  wire() {
    FightCtrl.gInst().model.on('mazeLost', () => maze().altSaveHp());
    BackpackCtrl.gInst().model.on('awardPopupClosed', () => maze().altAll());
    // The pass is reached while wire() runs, not later inside a callback, so MzCtrl must already
    // have its zl part by then.
    maze().zl.pass.model.on('change', () => maze().updateRed());
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      if (field === 'lev') maze().updateRed();
    });
  },
} satisfies Feature;
