/*
 * Checks that the reply to a star step is matched with the horse that was in the request, not with
 * the one selected when the reply arrives. The network and the views are replaced by spies, and
 * the registered reply handlers are kept in a map, so that the test itself decides when the server
 * answers and what the roster holds by then.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { NetMgr } from '#net/NetMgr';
import { ETrnOp } from '../roster/HeroConst';
import { HeroCtrl } from '../roster/HeroCtrl';
import type { HeroData, WornItem } from '../roster/HeroData';

const horse = (id: number, star: number): WornItem => ({
  id,
  base_id: 31_000_201,
  hero_id: 1,
  pos: id,
  isDng: false,
  exattr: [{ type: IEquipAttrType.hrsStar, target: 0, value: star, desc: '' }],
});

test('the result of a star step is that of the horse that was trained, whichever is selected by then', () => {
  const heroes = HeroCtrl.gInst();
  const { horseTraining } = heroes;
  const handlers = new Map<number, (event: never) => void>();
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
    handlers.set(id, handler as (event: never) => void);
  });
  // `train` remembers the horse only if the request counts as sent, so a false result here would
  // leave nothing to compare.
  vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(true);
  vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);
  horseTraining.regNetLit();
  const ride = (...horse_list: WornItem[]) => {
    const hero = { id: 1, name: '', horse_list } as unknown as HeroData;
    vi.spyOn(heroes, 'getHeroDataByRealm').mockReturnValue([hero]);
    vi.spyOn(heroes, 'getHeroDataByHeroId').mockReturnValue(hero);
  };
  const stars: number[] = [];
  heroes.model.on('EVT34', ({ star }) => stars.push(star));
  const answer = () => handlers.get(20060)?.({ netData: { res: 1, msg: '', hero_id: 1 } } as never);

  const young = horse(1, 0);
  const old = horse(2, 2);
  ride(young, old);
  horseTraining.opHrsTrn(young);
  horseTraining.train(ETrnOp.op1);
  horseTraining.selHrsItem({ hName: '', seal: old, select: false, red: false });
  answer();
  // The roster still has the trained horse at star 0, as in the request, so no new star is
  // announced.
  expect(stars).toEqual([]);
  ride(horse(1, 1), old);
  answer();
  expect(stars).toEqual([1]);
});
