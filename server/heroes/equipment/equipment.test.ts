/*
 * Checks gear and the dragon vein through the requests that a client would send. Each test enters
 * a player on a new `TestServer`, prepares it with chat-like commands or the veteran's ready-made
 * heroes, and compares replies, pushed messages, bag counts and attributes. `player.act` reaches
 * into the server's state where no request shows or sets what a test needs. Steps within a test
 * build on each other, so their order matters.
 */
import { describe, expect, test } from 'vitest';
import { equipmentId, treasureId, weaponId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { IEquipAttrType } from '#framework/ComCt';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { suitBonuses } from '#heroes/equipment/suits';
import { Track } from '#heroes/treasure/growth';
import { strengthenMasters } from '#heroes/treasure/tables';
import { attrsWearing, masterLevel, withLentLevels } from '#heroes/treasure/treasureRules';
import { VEIN_ITEM } from '#heroes/vein/DgnConst';
import { weaponTalents } from '#heroes/weapon/tables';
import { getExattrVByK } from '#items/catalogue';
import { Quality } from '#items/PropsConst';
import { DAY } from '#server/core';
import { saved, setLineUp } from '#server/formation/lineUps';
import { changeKind } from '#server/heroes/changeKind';
import { heroEntry, heroesOf, heroOf } from '#server/heroes/roster';
import { configOf, entriesOf, setExattr } from '#server/items/bag';
import { lifetime } from '#server/tasks/deeds';
import type { Deed } from '#tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { wornTreasures } from '../treasure/treasures';
import { wornWeapons } from '../weapon/weapons';
import { makePiece } from './stock';

const give = (id: number, count = 1) => `获得物品 ${id} ${count} 0`;
/**
 * Takes the last entry of this kind, which matters when the bag holds several. Throws if there is
 * none, so a wrong setup fails here and not in a later assertion.
 */
const bagId = (player: TestPlayer, baseId: number) =>
  player.act((self) => entriesOf(self).findLast(({ base_id }) => base_id === baseId)!.id);
const done = (player: TestPlayer, deed: Deed) => player.act((self) => lifetime.of(self, deed));
/**
 * Asks for the hero as the client sees it, with lent levels and gear included.
 */
const hero = (player: TestPlayer, id: number) => player.request(20001, { id });
/** The id of the veteran's first hero, at level 1. The next six are the dragon vein's envoys. */
const NOVICE = 1;
const ENVOY = 2;

describe('gear', () => {
  const SWORD = equipmentId(1, 0);
  const BETTER = equipmentId(1, 5);
  // The weapon that belongs to hero 1: the table of refusals below turns it down only for the
  // hero's stars, and the strengthening test puts it on.
  const SPEAR = weaponId(205050);
  const SEAL = treasureId(2, 1, 2);

  test('a replaced piece goes back into the bag, and the hero is pushed before the reply', () => {
    const player = new TestServer().enter('tester', give(SWORD, 2), give(BETTER));
    const bare = hero(player, 1).fc;
    // Two swords are given and one is put on. The better piece then pushes it out, so the bag ends
    // with two swords and no better piece.
    for (const kind of [SWORD, BETTER]) player.send(20010, { hero_id: 1, item_id: bagId(player, kind) });
    // `Wardrobe.wear` pushes the hero as 20002 and only then does the handler reply, so the client
    // already has the new state when 20010 arrives.
    expect(player.commands.filter((id) => id >= 20000)).toEqual([20002, 20010]);
    expect([player.owned(SWORD), player.owned(BETTER)]).toEqual([2, 0]);
    expect(hero(player, 1).fc).toBeGreaterThan(bare);
    // Removes the heroes, which runs the wardrobe's `heroRemoved` hook. The worn piece must return
    // to the bag and not vanish with its wearer.
    player.command('清空武将和阵容');
    expect(player.owned(BETTER)).toBe(1);
  });

  // Each row pairs a piece with a command that sets the scene for one particular refusal. The
  // first argument of `treasureId` is the realm, so realm 1 is turned down for a hero whom `SEAL`,
  // of realm 2, suits.
  test.each([
    [20010, SEAL, '设等级 75', '物品类型不符'],
    [20020, SPEAR, '设等级 75', '武将6星解锁神兵'],
    [20020, weaponId(205010), '一键武将 1', '不是该武将的专属神兵'],
    [20040, SEAL, '设等级 74', '主公75级开启宝器'],
    [20040, treasureId(1, 1, 2), '设等级 75', '宝器与武将的阵营不符'],
  ] as const)('%i refuses %i after %s', (command, kind, scene, msg) => {
    const player = new TestServer().enter('tester', give(kind), scene);
    expect(player.request(command, { hero_id: 1, item_id: bagId(player, kind) })).toEqual({ res: 0, msg });
    // A refused piece must still be in the bag, even where the check comes after the piece was
    // taken out.
    expect(player.owned(kind)).toBe(1);
  });

  test('suits, masters and lent gear all add to the attributes', () => {
    const player = new TestServer().enter('veteran');
    // Emits the event with its own list, so the bonus of each source stays a separate map. The
    // hero's final attributes would show only their sum.
    const bonuses = (id: number) =>
      player.act((self) => {
        const entry = heroEntry(self, heroOf(self, id));
        const list = [] as AttrMap[];
        self.emit('heroAttrs', entry, list);
        return { entry, list };
      });
    const talentAt = (lev: number) => weaponTalents.rows().find((talent) => talent.lev === lev)!.attr;
    player.act((self) => {
      setExattr(wornWeapons.at(self, heroOf(self, ENVOY), 1), IEquipAttrType.weaponStren, 15);
      setExattr(wornTreasures.at(self, heroOf(self, ENVOY), 1), IEquipAttrType.mgLev, 3);
      // `put` skips the checks of request 20020, and the new piece has no levels. A weapon talent
      // that this hero shows later must therefore come from the dragon vein.
      wornWeapons.put(self, heroOf(self, NOVICE), 1, makePiece(self, SPEAR));
    });
    const { entry, list } = bonuses(ENVOY);
    const suits = suitBonuses(entry.eqm_list);
    const master = strengthenMasters.row(masterLevel(withLentLevels(entry.seal_list, []), Track.strengthen))!.attr;
    // Without this, an empty list of suits would let the `arrayContaining` checks below pass
    // whatever the server does.
    expect(suits).not.toEqual([]);
    expect(list).toEqual(expect.arrayContaining([...suits, master, talentAt(5), talentAt(15)]));

    expect(bonuses(NOVICE).list).not.toEqual(expect.arrayContaining(suits));
    player.send(12606, { index: 1, hero_id: NOVICE });
    const pieces = entry.eqm_list.map(({ base_id }) => configOf(base_id).attr);
    // A hero in a slot of the dragon vein gets the level of the envoys' worst weapon, which is 10: enough for the
    // talent of level 5, but not for that of level 15.
    expect(bonuses(NOVICE).list).toEqual(expect.arrayContaining([...pieces, ...suits, talentAt(5)]));
    expect(bonuses(NOVICE).list).not.toContainEqual(talentAt(15));
    expect(player.request(12601).destiny_lev_list).toEqual([{ color: Quality.orange, lev: 0 }]);

    player.send(20040, { hero_id: NOVICE, item_id: bagId(player, treasureId(2, 1, 2)) });
    // A seated hero may put on a treasure but not strengthen it, while request 20043 still works
    // on the same piece.
    expect(player.request(20042, { hero_id: NOVICE, pos: 1, up_num: 1 }).msg).toBe('龙脉共享中的宝器不能培养');
    expect(player.request(20043, { hero_id: NOVICE, pos: 1 }).res).toBe(1);
  });

  test('a weapon takes clean copies before iron, never a grown one, and resolves into what it cost', () => {
    const player = new TestServer().enter(
      'tester',
      '一键武将 1',
      give(SPEAR, 3),
      give(Item.weaponIron),
      give(Item.coin, 1e6),
      give(Item.gold, 100),
    );
    // Puts on the first spear in the bag and strengthens it. The spear worn before goes back into
    // the bag with its level, which makes it a grown copy that must not be used up.
    const strengthenAnother = () => {
      player.send(20020, {
        hero_id: 1,
        item_id: player.act((self) => entriesOf(self).find(({ base_id }) => base_id === SPEAR)!.id),
      });
      return player.request(20022, { hero_id: 1, pos: 1 }).res;
    };
    const { coin, gold } = player.role;
    // Of three spears one is worn and one is consumed, so the iron stays at 1.
    expect([strengthenAnother(), player.owned(Item.weaponIron)]).toEqual([1, 1]);
    // The last clean spear is now worn and the bag holds only the grown one, so the iron has to
    // pay.
    expect([strengthenAnother(), player.owned(Item.weaponIron)]).toEqual([1, 0]);
    // The grown spear is still in the bag here, yet the request is refused for lack of iron.
    expect(player.request(20022, { hero_id: 1, pos: 1 }).msg).toBe('神兵精铁不足');
    expect(done(player, 'weaponStrengthen')).toBe(2);
    player.send(20023, { list: [{ id: bagId(player, SPEAR), num: 1 }] });
    // Resolving the first spear brings back one iron, though a copy had paid for its level. The
    // 20,000 coins still lacking belong to the second spear, which is worn, and return when that
    // one is resolved.
    expect([player.owned(Item.weaponIron), player.role.coin, player.role.gold]).toEqual([1, coin - 20_000, gold - 50]);
    // A strengthened weapon keeps its level when the hero who wears it goes.
    player.command('清空武将和阵容');
    player.send(20023, { list: [{ id: bagId(player, SPEAR), num: 1 }] });
    expect([player.owned(Item.weaponIron), player.role.coin]).toEqual([2, coin]);
  });

  test('a hero that changes its realm gives its treasures back', () => {
    const player = new TestServer().enter('tester', '设等级 75', give(SEAL));
    player.send(20040, { hero_id: 1, item_id: bagId(player, SEAL) });
    // Calls `changeKind` directly, as it emits the `kindChanged` event on which gear that no
    // longer suits the hero is taken off.
    player.act((self) => changeKind(self, heroOf(self, 1), 305020));
    expect([hero(player, 1).seal_list, player.owned(SEAL)]).toEqual([[], 1]);
  });

  test('what a treasure would do for a hero is foretold to the point', () => {
    const player = new TestServer().enter('veteran');
    const before = hero(player, ENVOY);
    const id = bagId(player, treasureId(before.realm, 1, 2));
    // `before` was read while the treasure was still in the bag, so the forecast can't already
    // contain its effect. The empty list stands for nothing lent by the dragon vein.
    const foretold = attrsWearing(
      { ...before, dgnSealList: [] },
      { base_id: treasureId(before.realm, 1, 2), pos: 1 },
      player.role.lev,
      player.role.country_pass_sum,
    );
    player.send(20040, { hero_id: ENVOY, item_id: id });
    // Drops zero values and ignores order, as the two sides may list attributes differently
    // without any difference for the hero.
    const given = (attrs: { key: number; value: number }[]) => new Set(attrs.filter(({ value }) => value !== 0));
    expect(given(foretold)).toEqual(given(hero(player, ENVOY).attr_list));
  });

  test('the destiny of a worn treasure counts as soon as the level opens it', () => {
    const player = new TestServer().enter('tester', '设等级 84', '设四国层数 10', give(SEAL));
    player.send(20040, { hero_id: 1, item_id: bagId(player, SEAL) });
    // Read after the treasure was put on, so its ordinary attributes are already part of the
    // number that the next level must exceed.
    const { fc } = player.role;
    player.command('设等级 85');
    expect(player.role.fc).toBeGreaterThan(fc);
  });

  test('quick strengthening stops where the soul runs out, and a treasure resolves only once', () => {
    const player = new TestServer().enter(
      'tester',
      '设等级 75',
      give(SEAL),
      give(Item.coin, 1e6),
      give(Item.treasureSoul, 20 + 24 + 5),
    );
    const id = bagId(player, SEAL);
    player.send(20040, { hero_id: 1, item_id: id });
    // The first two levels cost 20 and 24 soul. The 5 left over can't pay for a third, so a
    // request for ten levels stops at two and still succeeds.
    player.send(20042, { hero_id: 1, pos: 1, up_num: 10 });
    expect(getExattrVByK(hero(player, 1).seal_list[0]!.exattr, IEquipAttrType.sealStren)).toBe(2);
    expect([0, 1].map((up_num) => player.request(20042, { hero_id: 1, pos: 1, up_num }).res)).toEqual([0, 0]);
    // Counts requests, not levels: two levels in one request are one deed, and the refused ones
    // add nothing.
    expect(done(player, 'treasureStrengthen')).toBe(1);
    expect(player.request(20065, { hero_id: 1, pos: 1, up_num: 1 }).msg).toBe('等级不足');
    player.send(20041, { hero_id: 1, pos: 1 });
    const once = { id: bagId(player, SEAL), num: 1 };
    // The same entry listed twice refuses the whole request. The next one finds the piece still
    // there.
    expect(player.request(20044, { list: [once, once] }).res).toBe(0);
    player.send(20044, { list: [once] });
    // All soul is back, 5 + 20 + 24 = 49, and one treasure of this kind is in the bag again.
    expect([player.role.ware_soul, player.owned(SEAL)]).toEqual([49, 1]);
  });
});

describe('the dragon vein', () => {
  // Leaves out 12610, which carries the kept levels and is looked at separately.
  const veinIds = (player: TestPlayer) => player.commands.filter((id) => id > 12600 && id < 12610);

  test('lends the envoys’ lowest growth, follows them, and takes it back', () => {
    const server = new TestServer();
    const player = server.enter('veteran');
    const own = hero(player, NOVICE);
    expect(player.request(12606, { index: 1, hero_id: ENVOY }).msg).toBe('龙脉使者不能放入槽位');
    player.send(12606, { index: 1, hero_id: NOVICE });
    expect(veinIds(player).slice(-2)).toEqual([12603, 12606]);
    expect(hero(player, NOVICE)).toMatchObject({
      lev: 100,
      stage: 5,
      dragon_slot: 2,
      dragon_weapon_lev: 10,
      dragon_eqm_list: { length: 4 },
    });
    expect(player.request(12606, { index: 2, hero_id: NOVICE }).res).toBe(0);
    player.send(20010, { hero_id: NOVICE, item_id: bagId(player, equipmentId(1, 5)) });
    const { dragon_eqm_list, eqm_list } = hero(player, NOVICE);
    expect(dragon_eqm_list).toEqual([]);
    // Takes the hero's own piece off again. While it is worn the lent list is empty anyway, and
    // the check after the envoy's change would prove nothing.
    player.send(20011, { hero_id: NOVICE, eqm_id: eqm_list[0]!.id });

    player.send(20011, { hero_id: ENVOY, eqm_id: hero(player, ENVOY).eqm_list[0]!.id });
    expect(player.last(12601)).toMatchObject({ share_eqm_status: 0, reason: 1, share_weapon_status: 1 });
    expect(player.last(20002).list).toMatchObject([{ id: NOVICE, dragon_eqm_list: [] }]);

    player.send(12607, { index: 1 });
    expect(player.last(20002).list).toMatchObject([{ id: NOVICE, dragon_vein_status: 0 }]);
    // Everything lent must be gone, so the hero equals the copy taken before it was seated.
    expect(hero(player, NOVICE)).toEqual(own);
    expect(player.request(12606, { index: 1, hero_id: NOVICE }).msg).toBe('槽位冷却中');
    // Raises the hero's own level, so that it stays above the envoy's after the reset further
    // down.
    player.send(20004, { id: NOVICE });
    server.advance(DAY);
    expect(player.request(12609, { index: 1 }).res).toBe(0);
    expect(player.request(12606, { index: 1, hero_id: NOVICE }).res).toBe(1);
    // After the reset, the envoy's level is lower than that of the hero in the dragon vein's slot. That hero still
    // can't become an envoy.
    player.send(20016, { id: ENVOY });
    expect(player.request(12601).envoy_list).toHaveLength(6);
  });

  test('is activated once, with the envoys in front, and then raises them', () => {
    expect(new TestServer().enter('tester', '设等级 30').request(12604).res).toBe(0);
    const player = new TestServer().enter('veteran');
    player.send(12606, { index: 1, hero_id: NOVICE });
    expect(player.request(12605).res).toBe(0);
    expect([player.request(12604).res, player.request(12604).res]).toEqual([1, 0]);
    const { dragon_level, slot_hero_list: slots } = player.request(12601);
    // Activation seats the six envoys first, so the hero who was already in a slot moves to the
    // seventh place.
    expect([slots[0]!.hero_id, slots[6]!.hero_id]).toEqual([ENVOY, NOVICE]);
    expect(player.request(12605).dragon_level).toBe(dragon_level + 1);
    expect(player.owned(VEIN_ITEM)).toBe(496);
  });

  test('counts the levels that it lends toward the goals for a hero’s level', () => {
    const player = new TestServer().enter('tester', '设等级 150', '激活全部武将', give(VEIN_ITEM, 500));
    player.act((self) => {
      // Sets the levels directly, so the vein starts at 140 and the 141 counted below can only
      // come from raising the vein once.
      for (const each of heroesOf(self).slice(-6)) assign(each, { lev: 140, star: 10, wakeLev: 1 });
      self.gain('hero_exp', 1e9);
      self.gain('coin', 1e9);
    });
    player.send(12604);
    expect(player.request(12605).dragon_level).toBe(141);
    expect([done(player, 'heroLevel'), done(player, 'veinLevel')]).toEqual([141, 141]);
  });

  test('keeps the levels that became its own, and lets no seated hero train', () => {
    const player = new TestServer().enter('veteran');
    player.send(12604);
    for (const command of [20004, 20005, 20016] as const) {
      expect(player.request(command, { id: ENVOY }).msg).toBe('该武将在龙脉槽位中已上阵');
    }
    const { dragon_level } = player.request(12601);
    expect(player.last(12610).kept_list).toContainEqual({ hero_id: ENVOY, lev: dragon_level });
    player.send(12607, { index: 1 });
    expect(player.request(20016, { id: ENVOY }).msg).toContain('已归入龙脉');
    // Clears the line-ups and the lock, so that neither can be what decides the outcome of request
    // 20012.
    player.act((self) => {
      for (const type of Object.keys(saved.of(self).places)) setLineUp(self, Number(type), []);
      assign(heroOf(self, ENVOY), { lev: dragon_level, locked: false });
    });
    const { hero_exp } = player.role;
    expect(player.request(20012, { ids: [{ id: ENVOY }] }).res).toBe(1);
    // The hero's level equals the kept one, which the vein gave it, so no experience is paid out
    // for it.
    expect(player.role.hero_exp).toBe(hero_exp);
  });

  test('unlocks the next slot only, with stones or else with gold, and replies before the new state', () => {
    const player = new TestServer().enter('tester', '设等级 30', give(VEIN_ITEM, 20), give(Item.gold, 400));
    const { gold } = player.role;
    expect(player.request(12608, { index: 4 }).res).toBe(0);
    player.send(12608, { index: 3 });
    // Here the reply comes first and the state follows, the reverse of putting on gear.
    expect(veinIds(player)).toEqual([12608, 12601]);
    player.send(12608, { index: 4 });
    expect([player.owned(VEIN_ITEM), player.role.gold, player.last(12601).slot_num]).toEqual([0, gold - 400, 4]);
  });
});
