import { FightCtrl } from '#fight/FightCtrl';
import { FightCountUi } from '#fight/views/FightCountUi';
import { FightExchangSuccessUi } from '#fight/views/FightExchangSuccessUi';
import { FightFailUi } from '#fight/views/FightFailUi';
import { FightSuccessUi } from '#fight/views/FightSuccessUi';
import { GameWorld } from '#framework';
import { fightSpeedPort } from '#framework/global/fightSpeedPort';
import { fillPort } from '#framework/ports';
import { EntityMgr } from '#idle/EntityMgr';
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
    const { replay } = EntityMgr.gInst();
    GameWorld.instance.setRoundFight(replay.layer);
    fillPort(fightSpeedPort, { setMaxFightSpeed: (steps) => replay.setMaxFightSpeed(steps) });
  },
} satisfies Feature;
