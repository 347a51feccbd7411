/*
 * Checks the rules for silk bags, jades and the schemes that save sets of bags, by sending a test
 * player's requests to the server and comparing replies, hero data and bag contents. Each test
 * starts from its own server and player, made by a shared setup whose level decides which
 * positions are open. Within a test the requests build on one another, so their order matters: an
 * item put on leaves the bag, and one that is displaced can be found there again. Most checks go
 * through the protocol, while a few call server code directly to change a hero's kind or build a
 * side for a fight.
 */
import { expect, test } from 'vitest';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { IEquipAttrType as ExAttr } from '#framework/ComCt';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { levelOf, rankOf, refineLevelOf, rollsOf } from '#heroes/jade/jadeRules';
import { attrValue } from '#heroes/roster/HeroData';
import { silkInfos } from '#heroes/silk/tables';
import { tactics } from '#heroes/tactics/tables';
import { suits } from '#heroes/tactics/tacticRules';
import { getExattrVByK } from '#items/catalogue';
import { TestServer } from '#test/support/TestServer';
import { playerSide } from '../fight/sides';
import { simulate } from '../fight/simulator/simulate';
import { unitSide } from '../fight/units';
import { entriesOf } from '../items/bag';
import { changeKind } from './changeKind';
import { heroOf } from './roster';

/** The id of the new player's five-star hero. The next two have six stars. */
const ZHAO = 1;
const GUAN = 2;
const LIU = 3;
const ATTACK = 9030010;
const LIFE = 9030020;
const FOR_HEALERS = 9030100;
/**
 * Any hero it suits may wear it, but it is worth half as much again on Guan: 900 instead of 600 in
 * the test of attributes.
 */
const OF_GUAN = 9050010;
/**
 * While one hero wears a copy, a second copy is refused to the others too.
 */
const UNIQUE = 9060060;

/**
 * Runs the commands in order on a fresh server: the level, two more heroes, then the goods. A
 * count left out means one.
 */
function setUp(level: number, ...items: [baseId: number, count?: number][]) {
  const goods = items.map(([baseId, count = 1]) => `获得物品 ${baseId} ${count}`);
  const player = new TestServer().enter(
    'tester',
    `设等级 ${level}`,
    '激活武将 205010 1 6',
    '激活武将 205030 1 6',
    ...goods,
  );
  // Looks only into the bag, so a worn item is missing here. Single silk bags are separate
  // entries, while a pile of feed is one entry with a quantity.
  const idsOf = (baseId: number) =>
    player.act((self) => entriesOf(self).flatMap(({ id, base_id }) => (base_id === baseId ? id : [])));
  const hero = (id: number) => player.request(20001, { id });
  return {
    player,
    idsOf,
    hero,
    silkOf: (id: number) => hero(id).jinnang_list.map(({ base_id }) => base_id),
    jadeOf: (id = GUAN) => hero(id).jade_list[0]!,
    // Takes the first copy that is in the bag at this moment and returns the reply's message,
    // which is empty on success. The item must be in the bag, or there is no id to send.
    wear: (command: 20030 | 20050, hero_id: number, pos: number, baseId: number) =>
      player.request(command, { hero_id, pos, item_id: idsOf(baseId)[0]! }).msg,
  };
}

test('a silk bag goes only where it suits, and a refusal leaves it in the bag', () => {
  const { wear, idsOf, silkOf } = setUp(56, [ATTACK, 2], [FOR_HEALERS], [UNIQUE, 2], [jadeId(1, 3)]);
  expect(wear(20030, ZHAO, 1, ATTACK)).toBe('武将6星可穿戴锦囊');
  // At level 56 the third position is still closed. The tests at level 60 use it.
  expect(wear(20030, GUAN, 3, ATTACK)).toBe('该锦囊位尚未解锁');
  expect(wear(20030, GUAN, 1, FOR_HEALERS)).toMatch('不能穿戴');
  expect(wear(20030, GUAN, 1, jadeId(1, 3))).toMatch('不能穿戴');
  expect([wear(20030, GUAN, 1, ATTACK), wear(20030, GUAN, 2, UNIQUE)]).toEqual(['', '']);
  // The first copy sits in position 1, so the second is refused even though it would replace
  // another bag in position 2.
  expect(wear(20030, GUAN, 2, ATTACK)).toBe('武将不可同时穿戴同种锦囊');
  expect(wear(20030, LIU, 1, UNIQUE)).toMatch('只能穿戴一个');
  // Two copies of each were given and one of each is worn, so one of each must be left. A refusal
  // that swallowed its item would show here.
  expect([silkOf(GUAN), silkOf(LIU), idsOf(ATTACK).length, idsOf(UNIQUE).length]).toEqual([[ATTACK, UNIQUE], [], 1, 1]);
});

test('a moved bag displaces the worn one into the bag, and a sacrificed hero gives its things back', () => {
  const { player, wear, idsOf, silkOf } = setUp(125, [ATTACK], [UNIQUE], [jadeId(1, 3)]);
  wear(20030, GUAN, 2, UNIQUE);
  wear(20030, LIU, 1, ATTACK);
  wear(20050, LIU, 1, jadeId(1, 3));
  // The list holds what other heroes wear: Liu's own bag is not in it.
  expect(player.request(20033, { hero_id: LIU }).list).toMatchObject([{ base_id: UNIQUE, pos: 2, hero_name: '关羽' }]);
  player.request(20032, { src_hero_id: GUAN, src_pos: 2, tar_hero_id: LIU, tar_pos: 1 });
  // One message carries both heroes, because the move changes the giver as well as the receiver.
  expect(player.last(20002).list.map(({ id }) => id)).toEqual([GUAN, LIU]);
  expect([silkOf(GUAN), silkOf(LIU), idsOf(ATTACK).length]).toEqual([[], [UNIQUE], 1]);
  player.command('清空武将和阵容');
  expect([idsOf(UNIQUE).length, idsOf(jadeId(1, 3)).length]).toEqual([1, 1]);
});

test('a healer who is turned into a warrior gives up the bags and tactics of healers', () => {
  const { player, wear, idsOf, silkOf, hero } = setUp(95, [ATTACK], [FOR_HEALERS]);
  const healer = 205030;
  const warrior = 205010;
  // Picks a tactic from the table that the change of kind must make unsuitable. If the table has
  // none, the test stops here.
  const { tactics_id } = tactics.rows().find((tactic) => suits(tactic, healer) && !suits(tactic, warrior))!;
  player.command('激活战法');
  wear(20030, LIU, 1, FOR_HEALERS);
  wear(20030, LIU, 2, ATTACK);
  expect(player.request(12705, { hero_id: LIU, pos: 1, base_id: tactics_id }).res).toBe(1);
  player.act((self) => changeKind(self, heroOf(self, LIU), warrior));
  expect([silkOf(LIU), idsOf(FOR_HEALERS).length]).toEqual([[ATTACK], 1]);
  // The position stays in the list with a zero, while the bag of healers above leaves no entry
  // behind.
  expect(hero(LIU).tactics_list).toEqual([{ pos: 1, base_id: 0 }]);
});

test('wearing the best keeps what is as good, replaces the weakest and never doubles a kind', () => {
  const { player, wear, silkOf } = setUp(60, [LIFE], [ATTACK, 2], [FOR_HEALERS], [OF_GUAN, 2], [UNIQUE, 2]);
  wear(20030, LIU, 1, UNIQUE);
  wear(20030, GUAN, 2, LIFE);
  player.request(12911, { hero_id: GUAN });
  // The bag that was already in position 2 stays there. The second copy of the unique bag is
  // passed over because Liu wears the first, and Guan's own bag is worn once although there are
  // two.
  expect(silkOf(GUAN)).toEqual([OF_GUAN, LIFE, ATTACK]);
  // Nothing in the bag beats what is worn now, so the request is refused instead of succeeding
  // without a change.
  expect(player.request(12911, { hero_id: GUAN }).res).toBe(0);
  player.command('获得物品 9040010 1');
  player.request(12911, { hero_id: GUAN });
  expect(silkOf(GUAN)).toEqual([OF_GUAN, LIFE, 9040010]);
  player.request(12908, { hero_id: GUAN });
  expect(player.last(20002).list).toMatchObject([{ id: GUAN, jinnang_list: [] }]);
});

test('what bags and jade promise counts in attributes and in fights', () => {
  const { player, wear, hero, idsOf } = setUp(
    155,
    [OF_GUAN, 2],
    [UNIQUE],
    [jadeFeedId(8), 20],
    [jadeId(8, 5)],
    [jadeId(3, 5)],
  );
  // Measures one attribute before and after a change. An attribute that the hero does not have yet
  // counts as zero.
  const rise = (id: number, key: number, change: () => unknown) => {
    const before = attrValue(hero(id).attr_list, key) ?? 0;
    change();
    return attrValue(hero(id).attr_list, key)! - before;
  };
  expect(rise(LIU, Id.Player_dmg_per, () => wear(20030, LIU, 1, OF_GUAN))).toBe(600);
  expect(rise(GUAN, Id.Player_dmg_per, () => wear(20030, GUAN, 1, OF_GUAN))).toBe(900);
  expect(rise(GUAN, Id.Player_dmg_enhance, () => wear(20050, GUAN, 3, jadeId(3, 5)))).toBe(300);

  // Builds the side anew at each call, so it must be called after the last change to the
  // equipment.
  const side = () => player.act((self) => playerSide(self, [{ pos: 1, hero: heroOf(self, GUAN) }]));
  const power = hero(GUAN).fc;
  wear(20030, GUAN, 2, UNIQUE);
  wear(20050, GUAN, 8, jadeId(8, 5));
  // The bag's own power from the table is only part of the rise, since a jade has been put on as
  // well.
  expect(hero(GUAN).fc).toBeGreaterThan(power + silkInfos.row(UNIQUE)!.fc);
  player.request(20054, { hero_id: GUAN, pos: 8, item_list: [{ item_id: idsOf(jadeFeedId(8))[0]!, num: 20 }] });
  const armed = side();
  // The same side without its passives. Both fights get equal arguments otherwise, so a difference
  // in their records comes from the passives.
  const bare = { ...armed, heroes: armed.heroes.map((each) => ({ ...each, passives: [] })) };
  expect(armed.heroes[0]!.passives).toEqual([{ anger: 2 }, { rage: [{ kind: 'shield', power: 76, on: 'self' }] }]);
  expect(simulate(armed, unitSide(5), 1, 1).record).not.toEqual(simulate(bare, unitSide(5), 1, 1).record);
});

test('a scheme follows its bags from hero to hero, and forgets one that is sold', () => {
  const { player, wear, idsOf, silkOf } = setUp(60, [ATTACK], [LIFE], [UNIQUE], [FOR_HEALERS]);
  wear(20030, GUAN, 1, ATTACK);
  wear(20030, GUAN, 3, UNIQUE);
  wear(20030, LIU, 2, LIFE);
  player.request(12904, { name: ' 猛攻 ', hero_id: GUAN });
  expect(player.request(12906, { scheme_id: 1, hero_id: LIU }).res).toBe(1);
  expect(player.last(20002).list.map(({ id }) => id)).toEqual([LIU, GUAN]);
  // Applying a scheme again to the hero who already wears its bags succeeds too.
  expect(player.request(12906, { scheme_id: 1, hero_id: LIU }).res).toBe(1);
  // The scheme has nothing for position 2, so the bag Liu wore there went back into the bag.
  expect([silkOf(GUAN), silkOf(LIU), idsOf(LIFE).length]).toEqual([[], [ATTACK, UNIQUE], 1]);

  player.request(20031, { hero_id: LIU, pos: 1 });
  player.request(17017, { type: 2, list: [{ id: idsOf(ATTACK)[0]!, quantity: 1 }] });
  // The scheme is read only after the processing at midnight, so nothing is checked about what it
  // lists between the sale and then.
  player.command('触发角色0点处理');
  expect(player.request(12901).scheme_list).toMatchObject([
    { name: '猛攻', jinnang_list: [{ base_id: 0 }, { base_id: 0 }, { base_id: UNIQUE, pos: 3, hero_name: '刘备' }] },
  ]);

  wear(20030, LIU, 1, FOR_HEALERS);
  player.request(12904, { name: '救治', hero_id: LIU });
  // Guan can't wear the bag for healers, so the whole scheme is refused. The unique bag would suit
  // him but stays with Liu: a scheme is not applied in part.
  expect(player.request(12906, { scheme_id: 2, hero_id: GUAN }).res).toBe(0);
  expect(silkOf(LIU)).toEqual([FOR_HEALERS, UNIQUE]);
});

test('schemes are checked, and room for more is paid for', () => {
  const { player, idsOf } = setUp(56, [ATTACK, 2]);
  const [first = 0, second = 0] = idsOf(ATTACK);
  // Scheme id 0 saves a new scheme, any other id overwrites that one. The bags are given as pairs
  // of item id and position.
  const saveOver = (scheme_id: number, name: string, ...bags: [id: number, pos: number][]) =>
    player.request(12903, {
      scheme_id,
      name,
      jinnang_list: bags.map(([id, pos]) => ({ id, pos, src_hero_id: 0, src_pos: 0 })),
    }).res;
  const save = saveOver.bind(undefined, 0);
  // In order: no bags, a blank name, a name of nine characters, an unknown item, a closed
  // position, and two bags of one kind.
  const bad = [
    save('a'),
    save(' ', [first, 1]),
    save('123456789', [first, 1]),
    save('a', [999, 1]),
    save('a', [first, 3]),
    save('a', [first, 1], [second, 2]),
  ];
  expect(bad).toEqual([0, 0, 0, 0, 0, 0]);
  // The second "a" fails because the name is taken, and "d" because three schemes fill the room.
  // One bag may belong to several schemes.
  expect(['a', 'a', 'b', 'c', 'd'].map((name) => save(name, [first, 1]))).toEqual([1, 0, 1, 1, 0]);
  player.command('一键全清元宝、铜钱');
  player.command('获得非绑元宝 160');
  expect([1, 2, 3].map(() => player.request(12909).res)).toEqual([1, 1, 0]);
  // The two purchases cost 150 of the 160 together. Scheme 2 may keep its own name when it is
  // overwritten.
  expect([player.role.gold, save('d', [first, 1]), saveOver(2, 'b', [second, 2])]).toEqual([10, 1, 1]);
  for (const scheme_id of [1, 3]) player.request(12905, { scheme_id });
  const listed = player.request(12901).scheme_list.map(({ name, jinnang_list }) => [name, jinnang_list[1]?.id]);
  expect(listed).toEqual([
    ['b', second],
    ['d', 0],
  ]);
  player.command('获得非绑元宝 9999');
  for (let purchases = 0; purchases < 20; purchases++) player.request(12909);
  expect(player.request(12901).limit).toBe(20);
});

test('a jade is strengthened by its own kind alone, and gives all its experience when it is fed', () => {
  const purple = jadeId(1, 3);
  const orange = jadeId(1, 4);
  const { player, wear, idsOf, jadeOf } = setUp(
    125,
    [purple],
    [orange],
    [jadeFeedId(1), 9],
    [jadeFeedId(2)],
    [jadeId(8, 3)],
  );
  const feed = (baseId: number, num: number) =>
    player.request(20054, { hero_id: GUAN, pos: 1, item_list: [{ item_id: idsOf(baseId)[0]!, num }] }).res;
  const progress = () => [levelOf(jadeOf()), getExattrVByK(jadeOf().exattr, ExAttr.ysExp)];
  expect([wear(20050, GUAN, 2, purple), wear(20050, GUAN, 8, jadeId(8, 3))]).toEqual([
    '该位置不能穿戴此物品',
    '该玉石位尚未解锁',
  ]);
  wear(20050, GUAN, 1, purple);
  // Refused are feed of another kind, ten pieces when there are nine, and a negative number. Then
  // four pieces are accepted.
  expect([feed(jadeFeedId(2), 1), feed(jadeFeedId(1), 10), feed(jadeFeedId(1), -1), feed(jadeFeedId(1), 4)]).toEqual([
    0, 0, 0, 1,
  ]);
  // Five pieces of feed are left, so this refusal is not for want of feed: the purple jade takes
  // no more at this point.
  expect([progress(), feed(jadeFeedId(1), 1)]).toEqual([[3, 100], 0]);
  wear(20050, GUAN, 1, orange);
  // Putting on the orange jade sent the purple one back to the bag, where it can now serve as feed
  // with the experience it has gained.
  feed(purple, 1);
  expect(progress()).toEqual([2, 50]);
});

test('a red jade ascends to the top, is refined within its rank and reforged in two steps', () => {
  const red = jadeId(2, 5);
  const { player, wear, idsOf, jadeOf, hero } = setUp(154, [red, 2], [jadeFeedId(2), 100], [2, 500]);
  const slot = { hero_id: GUAN, pos: 2 };
  const ask = (command: 20070 | 20071 | 20073 | 20074) => player.request(command, slot).res;
  const feed = (command: 20054 | 20072, num: number) =>
    player.request(command, { ...slot, item_list: [{ item_id: idsOf(jadeFeedId(2))[0]!, num }] }).res;
  wear(20050, GUAN, 2, red);
  feed(20054, 5);
  const strengthened = jadeOf().id;
  // Swaps in the untouched copy. The strengthened one goes to the bag, where the later ascents
  // could use it up.
  wear(20050, GUAN, 2, red);
  player.command(`获得物品 ${red} 9`);
  expect(ask(20070)).toBe(0);
  player.command('设等级 155');
  // Ranks, reforging and refining are refused until the jade has ascended. It ascends once, and
  // there is no reforged result to accept yet.
  expect([ask(20071), ask(20073), feed(20072, 1), ask(20070), ask(20070), ask(20074)]).toEqual([0, 0, 0, 1, 0, 0]);
  expect(jadeOf().base_id).toBe(jadeId(2, 6));

  const { attr_list } = hero(GUAN);
  feed(20072, 50);
  expect(hero(GUAN).attr_list).not.toEqual(attr_list);
  expect(refineLevelOf(jadeOf())).toBe(4);
  const gold = player.role.gold;
  // The gold is read right after reforging, so the 20 is the price of that step alone. The
  // refinement rises from 4 to 5 without new feed, because the higher rank lets it.
  expect([ask(20073), gold - player.role.gold, ask(20071), refineLevelOf(jadeOf())]).toEqual([1, 20, 1, 5]);
  // Reforging only offers new rolls. They replace the current ones when the next request accepts
  // them, and then the offer is empty.
  const offered = rollsOf(jadeOf(), ExAttr.ysAttr1_t);
  ask(20074);
  expect([offered.length, rollsOf(jadeOf()), rollsOf(jadeOf(), ExAttr.ysAttr1_t)]).toEqual([2, offered, []]);

  expect([ask(20071), ask(20071), ask(20071), ask(20071)]).toEqual([1, 1, 1, 0]);
  // Three more ranks bring the two rolls to five. Nine plain copies are used up, but the
  // strengthened one is spared.
  expect([rankOf(jadeOf()), rollsOf(jadeOf()).length, idsOf(red)]).toEqual([5, 5, [strengthened]]);
});
