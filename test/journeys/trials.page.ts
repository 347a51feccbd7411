import { FightCtrl } from '#fight/FightCtrl';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { openPlace } from '#framework';
import { EntityMgr } from '#idle/EntityMgr';
import { ETCtrl } from '#modes/trials/endless/ETCtrl';

export { openPlace };

/**
 * Quits the endless trial just as the replay of a fight ends, before the client asks for the next fight. Returns
 * whether another fight could begin then.
 */
export function quitAsRecordEnds(): boolean {
  ETCtrl.gInst().run.sd11035();
  EntityMgr.gInst().replay.finishRoundFight();
  return FightCtrl.gInst().gCanFight();
}

/** The line-up type that the formation screen shows. */
export const formationType = () => EmbattleCtrl.gInst().embType;

export const isChainOn = () => FightCtrl.gInst().isShowEndless;
