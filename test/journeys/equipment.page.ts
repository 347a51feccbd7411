import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { NetMgr } from '#net/NetMgr';

/** Asks for a hundred levels of the shown hero's divine weapon, and for ten quick steps of each of its treasures. */
export function strengthenToTheTop(): void {
  const hero_id = HeroCtrl.gInst().curHDt?.id ?? 0;
  const net = NetMgr.gInst();
  const take = (step: number) => {
    net.sendMsg(20022, { hero_id, pos: 1 });
    if (step < 20) net.sendMsg(20042, { hero_id, pos: 1 + (step % 2), up_num: 10 });
    if (step < 99) net.whenAnswered(() => take(step + 1));
  };
  take(0);
}

/** Shows the treasure's new destiny, as after a fight on the four-kingdom road. */
export function announceDestiny(): void {
  const { destiny } = HeroCtrl.gInst();
  destiny.opMgJhUi(destiny.passjhNum);
}

export const pendingFloors = (): number => HeroCtrl.gInst().destiny.passjhNum;

/** Turns the shown hero into an envoy of the dragon vein, so that one tap replaces its lent equipment. */
export function loosenLentGear(): void {
  const heroes = HeroCtrl.gInst();
  const hero = heroes.getHeroDataByHeroId(heroes.curHDt?.id ?? 0);
  if (hero) hero.dragon_slot = 1;
}

export const pickForCard = (cardId: number): void =>
  DgnCtrl.gInst().pickForCard(({ id }) => EmbattleCtrl.gInst().cards.sd14328(id, cardId));
