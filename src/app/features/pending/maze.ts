/*
 * Connects the maze and the eight gates to places, fights and saved formations. For the maze, the
 * formation table also supplies assists and hero health, and tells the maze about the assists
 * before the formation is sent. `wire` reports lost fights, closed award popups and maze items
 * back to MzCtrl.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { returnTo } from '#fight/handBack';
import { embattleType, embattleSecType as Sign } from '#formation/EmbattleConst';
import { pending } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';

export default {
  places: {
    maze: () => pending.open('MzCtrl.opMzUi'),
    mazeHeroSwap: () => pending.open('MzCtrl.opZhdjUi'),
    eightGates: () => pending.open('ElrCtrl.opMain'),
  },
  fights: {
    [Type.maze]: {
      // Returns to the `lilian` tab and then shows the result; both steps receive `won` and
      // `isRecord`, so a replay can be told from a live fight.
      handBack({ ctrl, won, isRecord }) {
        returnTo('lilian', () => pending.tell('MzCtrl.opMzUi(true, won, isRecord)'));
        ctrl.results.opMzRsl(won, isRecord);
      },
      takesTab: 'always',
    },
    [Type.qmbg]: {
      handBack({ ctrl, won }) {
        returnTo('city', () => pending.tell('ElrCtrl.opMain(true, won, isRecord)'));
        ctrl.results.showOutcome(won);
      },
    },
  },
  formations: {
    [embattleType.maze]: {
      assists: () => pending.value('MzCtrl.gLeaseLs of the realm', []),
      // The fallback is 10000 and not 0, so a hero without a stored value does not read as having
      // no health.
      healthOf: () => pending.value('MzCtrl.gHeroBl', 10000),
      beforeSend: () => pending.tell('MzCtrl.sd20216 with the assists'),
    },
  },
  afterSave: {
    [Sign.maze]: () => pending.open('MzCtrl.chanllenge'),
    [Sign.qmbg]: () => pending.open('ElrCtrl.chanllenge'),
  },
  wire() {
    FightCtrl.gInst().model.on('mazeLost', () => pending.tell('MzCtrl.altSaveHp'));
    BackpackCtrl.gInst().model.on('awardPopupClosed', () => pending.tell('MzCtrl.altAll'));
    watchBag({ group: ItemGroup.maze }, () => pending.tell('MzCtrl.upItems'));
  },
} satisfies Feature;
