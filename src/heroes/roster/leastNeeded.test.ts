/*
 * Checks the automatic choice of heroes to use up against random rosters on a test server. `deal`
 * changes the player's roster on the server and then loads it into the client through message
 * 20000. The client's choice is judged by `regrets`, and in the sacrifice and fusion tests also by
 * the server's answer. Client requests go straight to the player on the test server, and the reply
 * is kept in `answer`. The dice are seeded, so a failing roster comes back on the next run.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { RoleCtrl, ViewMgr } from '#framework';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { NetMgr } from '#net/NetMgr';
import type { SendId, SendRecord } from '#net/protocol';
import { setLineUp } from '#server/formation/lineUps';
import { addHeroes, heroesOf, removeHeroes } from '#server/heroes/roster';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { type FuseTarget, hFViewDtType } from '../fusion/HeroFuseConst';
import { HeroFuseCtrl } from '../fusion/HeroFuseCtrl';
import { fits, isChosenUnasked, type MaterialNode } from '../growth/materials';
import { HeroCtrl } from './HeroCtrl';
import type { HeroData } from './HeroData';
import { gLock, lockReason } from './rosterRules';

/**
 * Used for the player on the server and for the mocked `RoleCtrl` alike. Both sides have to agree
 * on the level, since each applies its own rules to the same heroes.
 */
const LEVEL = 120;
const ZHAO_YUN = 205050;
const WEI_YAN = 204010;
/** The base ids of heroes with three, four and five stars from one realm, and of one hero from another realm. */
const KINDS = [WEI_YAN, 204020, 203010, 203020, ZHAO_YUN, 205010, 205040, 105020];
const LINE_UPS = [...Object.values(embattleType), ...Object.values(TeamTypes).flat()];

const handlers = new Map<number, (event: unknown) => void>();
const net = NetMgr.gInst();
vi.spyOn(net, 'addNetEventListener').mockImplementation((id, handler) => void handlers.set(id, handler as never));
vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);
vi.spyOn(RoleCtrl.gInst(), 'level', 'get').mockReturnValue(LEVEL);

const heroes = HeroCtrl.gInst();
const fusion = HeroFuseCtrl.gInst();
heroes.regNetLit();

let player: TestPlayer;
/** The server's answer to the client's last request. */
let answer: { res: number; msg: string };
beforeEach(() => {
  player = new TestServer().enter('tester', `设等级 ${LEVEL}`, `获得物品 ${Item.growthPill} 90000000`);
  // The reply is kept in `answer` but not passed to the client's handlers. The client's roster
  // therefore changes only when a test hands it a new 20000.
  vi.spyOn(net, 'sendMsg').mockImplementation((id: SendId, record: unknown) => {
    answer = player.request(id as 20006, record as SendRecord<20006>);
    return true;
  });
});

/**
 * Gives the player a random roster. Some heroes stand in the main line-up, some in the given line-up, and some are
 * locked.
 */
function deal(dice: SeededRandom, lineUp: number): void {
  player.act((self) => {
    // The fusion test deals many times to one player, so the heroes of the last round have to go
    // first.
    removeHeroes(self, heroesOf(self));
    for (let count = 0; count < 40; count++) {
      // Level 1 fills three of the six places, so about half of the heroes are untrained and there
      // is often someone cheaper to use up.
      const [hero] = addHeroes(self, [dice.pick(KINDS)], { lev: dice.pick([1, 1, 1, 20, 60, 100]) });
      if (dice.chance(0.3)) hero!.star = dice.pick([5, 6, 10]);
      hero!.locked = dice.chance(0.1);
    }
    for (const type of [embattleType.base, lineUp]) {
      // The same hero can be drawn more than once, and the set below drops the repeats. Draws of
      // 4, 4, 9, 4, 2, 9 give a line-up of 4, 9 and 2 at positions 1 to 3.
      const ids = Array.from({ length: 6 }, () => dice.pick(heroesOf(self)).id);
      setLineUp(
        self,
        type,
        [...new Set(ids)].map((id, index) => ({ pos: index + 1, id })),
      );
    }
  });
  handlers.get(20000)?.({ netData: player.request(20000) });
}

const roster = () => heroes.getHeroDataByRealm();
const isFielded = ({ field_list }: HeroData) => field_list.length > 0;

/** The chosen heroes that should have been spared, because others could have been used up instead. */
function regrets(taken: number[], used: number[], canFill: (hero: HeroData) => boolean, raised?: HeroData): HeroData[] {
  // Those who could have gone instead: they fit, are not locked, are not taken for any slot and
  // are not the hero being raised.
  const others = roster().filter((hero) => canFill(hero) && !gLock(hero) && !used.includes(hero.id) && hero !== raised);
  const isOwn = ({ base_id }: HeroData) => base_id === raised?.base_id;
  // Being in a line-up weighs most. Between two of the same kind, the higher level should be
  // spared. Between different kinds the level doesn't count, and only a copy of the raised hero is
  // worth sparing. So level 60 taken while level 1 of the same kind is free is a regret.
  const isWorse = (hero: HeroData, other: HeroData) => {
    if (isFielded(hero) !== isFielded(other)) return isFielded(hero);
    if (hero.base_id === other.base_id) return hero.lev > other.lev;
    return isOwn(hero);
  };
  // A locked hero is a regret even if nobody else could have taken the place.
  return roster().filter(
    (hero) => taken.includes(hero.id) && (gLock(hero) || others.some((other) => isWorse(hero, other))),
  );
}

/** Has all the material for a star-up or a wake chosen automatically, and returns the ids for each material slot. */
function chooseMaterial(hero: HeroData, nodes: readonly MaterialNode[]): number[][] {
  const { materials } = heroes;
  heroes.curHDt = hero;
  materials.clearSaveStarUpChoiceData();
  materials.autoPut(nodes);
  return nodes.map((node) => {
    // Each slot is opened, filled and saved before the next one, and `working` is read while it
    // still belongs to this slot.
    materials.opHCUiFun(node);
    if (!isChosenUnasked(node)) materials.autoChoice(node);
    materials.saveStarUpDataByType(node.listIndex);
    return materials.working;
  });
}

test.each(LINE_UPS)('no automatic choice uses up who stands in line-up %i, is locked or is trained best', (lineUp) => {
  // The line-up's number is the seed, so each case has its own roster and keeps it from run to
  // run.
  deal(new SeededRandom(lineUp), lineUp);
  for (const hero of roster()) {
    const { starUp, wake, materials } = heroes;
    const cost = starUp.costOf(hero) ?? wake.costOf(hero);
    if (!cost) continue;
    const chosen = chooseMaterial(hero, cost.nodes);
    for (const [index, node] of cost.nodes.entries())
      expect(regrets(chosen[index]!, chosen.flat(), (other) => fits(node, other), hero)).toEqual([]);
    const isFilled = cost.nodes.every((node, index) => chosen[index]!.length === node.num);
    // The item costs are left out, so `affords` answers for the heroes alone. It must say yes
    // exactly when the automatic choice fills every slot, or the red dot would promise something
    // else than the window delivers.
    expect(isFilled).toBe(materials.affords(hero, { items: [], nodes: cost.nodes }));
  }

  heroes.sacrifice.clearAllResolve();
  heroes.sacrifice.quickAddResolve();
  const { resolveList } = heroes.sacrifice;
  expect(regrets(resolveList, resolveList, ({ star }) => star <= 3)).toEqual([]);
  // Stricter than `regrets`, which lets a hero from a line-up go if no other is left. The altar
  // must not take one even then.
  expect(roster().filter((hero) => resolveList.includes(hero.id) && isFielded(hero))).toEqual([]);

  // The server has to refuse each hero that the client treats as locked, and with the same reason.
  for (const hero of roster().filter(gLock))
    expect(player.request(20012, { ids: [{ id: hero.id }] })).toMatchObject({ res: 0, msg: lockReason(hero) });
});

test('the quick choice fills the altar with as many as the server takes', () => {
  player.act((self) => addHeroes(self, Array(12).fill(203010)));
  handlers.get(20000)?.({ netData: player.request(20000) });
  const { sacrifice } = heroes;
  sacrifice.clearAllResolve();
  sacrifice.quickAddResolve();
  expect(sacrifice.resolveList).toHaveLength(8);
  expect(player.request(20012, { ids: sacrifice.resolveList.map((id) => ({ id })) })).toMatchObject({ res: 1 });
});

test('what the fusion screen shows as complete is fused at once, and raises the most trained', () => {
  const dice = new SeededRandom(1);
  let fused = 0;
  // The fusion screen doesn't take cards, so they must not cause a red dot on its building.
  const cards = vi.spyOn(BackpackCtrl.gInst(), 'gStarUpItem').mockReturnValue([{ quantity: 9 } as BagItem]);
  for (let round = 0; round < 40; round++) {
    deal(dice, dice.pick(LINE_UPS));
    const target = fusion.gHFuseData(hFViewDtType.fuse, 0)[0] as FuseTarget;
    // Compares the dot with the first target alone, so a complete target has to be listed before
    // the incomplete ones.
    expect(heroes.starUp.getAllHeroStarUpRed()).toBe(target.curNum === target.maxNum);
    if (target.curNum < target.maxNum) continue;
    fusion.clearData();
    fusion.clickHeroItem(target);
    fusion.autoPut();
    const { nodes, savedFor } = fusion.choice!;
    for (const node of nodes.filter((each) => !isChosenUnasked(each))) {
      fusion.opHCUiFun(node);
      fusion.autoChoice(node);
      fusion.saSUpData(node);
    }
    // The first node is the hero that rises, and the rest are material. `savedFor` was taken off
    // its object above, so `call` gives it back its `this`.
    const [main, ...material] = nodes.map((node) => savedFor.call(fusion.choice, node));
    const [riser] = main!;
    const used = material.flat().map(({ id }) => id);
    const better = roster().filter((hero) => fits(nodes[0]!, hero) && hero.lev > riser!.lev);
    // A fitting hero with a higher level may be passed over in one case only: the chosen one is
    // locked and the other is not.
    expect(better.every((hero) => gLock(riser) && !gLock(hero))).toBe(true);
    for (const [index, taken] of material.entries()) {
      const ids = taken.map(({ id }) => id);
      expect(regrets(ids, used, (hero) => fits(nodes[index + 1]!, hero), riser)).toEqual([]);
    }
    fusion.send20006();
    expect(answer).toMatchObject({ res: 1 });
    fused++;
  }
  cards.mockRestore();
  // Rounds without a complete target are skipped, so this makes sure that enough fusions were
  // really tried.
  expect(fused).toBeGreaterThan(5);
});
