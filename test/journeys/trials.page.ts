import { FightCtrl } from '#fight/FightCtrl';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { openPlace } from '#framework';
import { EntityMgr } from '#idle/EntityMgr';
import { ETCtrl } from '#modes/trials/endless/ETCtrl';

export { openPlace };

/** The quit is sent as a record ends, ahead of the request for the next. Tells whether another fight could begin then. */
export function quitAsRecordEnds(): boolean {
  ETCtrl.gInst().run.sd11035();
  EntityMgr.gInst().replay.finishRoundFight();
  return FightCtrl.gInst().gCanFight();
}

/** Whose line-up the formation screen shows. */
export const formationType = () => EmbattleCtrl.gInst().embType;

export const isChainOn = () => FightCtrl.gInst().isShowEndless;
