/*
 * Registers the windows for a fight's result and lends the replay to modules that don't import it.
 * `wire` hands out one `ReplayScheduler`: its layer goes to the game world, and two ports expose
 * its state and its speed limit.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { ReplayScheduler } from '#fight/replay/ReplayScheduler';
import { FightCountUi } from '#fight/views/FightCountUi';
import { FightExchangSuccessUi } from '#fight/views/FightExchangSuccessUi';
import { FightFailUi } from '#fight/views/FightFailUi';
import { FightSuccessUi } from '#fight/views/FightSuccessUi';
import { GameWorld } from '#framework';
import { fightSpeedPort } from '#framework/global/fightSpeedPort';
import { fillPort } from '#framework/ports';
import { hubPort } from '#hub/hubPort';
import type { Feature } from '../Feature';

const views = {
  fightSuccessUi: FightSuccessUi,
  fightFailUi: FightFailUi,
  exchangSuccessUi: FightExchangSuccessUi,
  fightCountUi: FightCountUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { FightCtrl },
  views,
  wire() {
    const replay = ReplayScheduler.gInst();
    // The port holds a function and not a value, so the hub learns whether a fight is running at
    // the moment it asks.
    fillPort(hubPort, { isFighting: () => replay.getIsFighting() });
    GameWorld.instance.setRoundFight(replay.layer);
    fillPort(fightSpeedPort, { setMaxFightSpeed: (steps) => replay.setMaxFightSpeed(steps) });
  },
} satisfies Feature;
