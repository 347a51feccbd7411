import { FightCtrl } from '#fight/FightCtrl';
import { openPlace } from '#framework';
import { ETCtrl } from '#modes/trials/endless/ETCtrl';
import { EntityMgr } from '#render/EntityMgr';

export { openPlace };

/** The quit is sent as a record ends, ahead of the request for the next. */
export function quitAsRecordEnds(): void {
  ETCtrl.gInst().run.sd11035();
  EntityMgr.gInst().replay.finishRoundFight();
}

export const isChainOn = () => FightCtrl.gInst().isShowEndless;
