import { FightCtrl, FightGate } from '#fight/FightCtrl';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { KfLolCtrl } from '#modes/arenas/league/KfLolCtrl';
import { tick } from '#test/support/page/time';

const PATIENCE_TICKS = 100;

/** The line-up type that the formation screen shows. */
export const formationType = () => EmbattleCtrl.gInst().embType;
export const teamType = () => ComEmbattleCtrl.gInst().curTeam;

/**
 * Skips up to `fights` fights of a match, each as soon as it begins. At that time, the answer to the request for the
 * fight has not arrived yet.
 */
export async function passAtOnce(fights: number): Promise<void> {
  const { replay } = EntityMgr.gInst();
  for (let fight = 0; fight < fights; fight++) {
    for (let ticks = 0; !replay.getIsFighting(); ticks++) {
      if (ticks === PATIENCE_TICKS) return;
      await tick();
    }
    replay.fightPass();
  }
}

/** Returns whether another fight could start between the end of the search for an opponent and the start of the match. */
export async function isFreeAfterSearch(): Promise<boolean> {
  while (KfLolCtrl.gInst().isDanMatching) await tick();
  return FightCtrl.gInst().gCanFight(FightGate.record);
}
