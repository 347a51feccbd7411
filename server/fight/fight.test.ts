/*
 * Tests fights from the building of the sides to the stored record, mostly through `runFight`,
 * which sends its messages to a player, `holdFight`, which sends none, and `fightOut`, which only
 * computes. The `rout` helper supplies an easy fight in which a test changes just what it is
 * about. Fixed seeds are passed wherever `fightOut` is called directly, so those outcomes repeat.
 * Later tests cover wounds carried between fights, bosses, scaled enemies, and which records stay
 * when newer ones arrive.
 */
import { describe, expect, it } from 'vitest';
import { ERoundFightType } from '#fight/FightConst';
import { getFighting2 } from '#framework/global/fighting';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { attrValue } from '#heroes/roster/HeroData';
import { heroBases } from '#heroes/roster/tables';
import { BASE_ID_ICON } from '#items/PropsConst';
import { int64 } from '#net/protocol';
import { TestServer } from '#test/support/TestServer';
import { lineUpSide, sideOf } from '../formation/lineUps';
import { heroesOf } from '../heroes/roster';
import { fightOut } from './bout';
import { enemyOf } from './enemies';
import { findRecord, pinOnly, pinRecord, RECORDS_KEPT, showLive, unpinRecord } from './records';
import { type Fight, holdFight, runFight } from './runFight';
import { asBoss, monster, unitSide } from './units';
import { healthAfter, withWounds, woundsAfter } from './wounds';

const TANK = 3;

/**
 * Unit 2 beats unit 5 here, and the tests rely on that win. `changes` is spread last, so it can
 * replace either side or the type as well as add options.
 */
const rout = (changes: Partial<Fight> = {}): Fight => ({
  type: ERoundFightType.hangup,
  attacker: unitSide(2),
  defender: unitSide(5),
  ...changes,
});

describe('a fight', () => {
  it("sends the feature's result, then the rewards to be held, then the record", () => {
    const player = new TestServer().enter();
    const { coin } = player.role;
    const result = player.act((self) =>
      runFight(
        self,
        rout({
          scene: 3,
          skip: true,
          // The tip sent from inside `settle` marks the moment at which the feature's own result
          // goes out, so its place among the messages can be checked below.
          settle({ won }) {
            self.tip('settled');
            return won ? [{ base_id: BASE_ID_ICON, num: 70 }] : [];
          },
        }),
      ),
    );
    expect(result.won).toBe(true);
    // The login may have sent some of these messages too, so only the last three of them count.
    // Other messages in between are ignored.
    expect(player.commands.filter((id) => [12096, 17021, 14002].includes(id)).slice(-3)).toEqual([12096, 17021, 14002]);
    expect(player.last(17021).notice_type).toBe(4);
    expect(player.last(14002)).toMatchObject({ type: 1, record_type: 0, result: 1, scene_id: 3, is_skip: 1 });
    expect(player.role.coin).toBe(coin + 70);
  });

  it("is fought by the player's strongest heroes under its name, with the tanks in front", () => {
    // With 205010 these make seven activated heroes for six places, so the choice by strength
    // matters.
    const others = [205040, 305020, 305030, 305140, 105040, 105140].map((kind) => `激活武将 ${kind}`);
    const player = new TestServer().enter('tester', '激活武将 205010', ...others, '关战 5');
    const [own, foes] = player.last(14002).role_list;
    expect([own!.name, foes!.name]).toEqual([player.role.name, '黄巾散兵']);
    // The second sort is stable: it moves the tanks to the front and keeps the order by power
    // within both groups. Powers 9, 8 and 7 with a tank at 8 give 8, 9, 7.
    const best = player
      .request(20000)
      .list.sort((a, b) => b.fc - a.fc)
      .slice(0, 6)
      .sort((a, b) => Number(b.career === TANK) - Number(a.career === TANK));
    expect(own!.hero_list.map(({ base_id }) => base_id)).toEqual(best.map(({ base_id }) => base_id));
    expect(foes!.hero_list.map(({ pos }) => pos)).toEqual([1, 3, 5]);
  });
});

describe('a stored record', () => {
  it('is shown to anybody as a record, under its own type or the one asked for, with its statistics', () => {
    const server = new TestServer();
    const fighter = server.enter('fighter');
    const watcher = server.enter('watcher');
    const record_id = int64.from(fighter.act((self) => runFight(self, rout())).recordId);
    const live = fighter.last(14002);
    watcher.send(14009, { record_id });
    // A replay differs from the live message only in `record_type`, which is 1 instead of 0. The
    // watcher took no part in the fight, so access does not depend on being a fighter.
    expect(watcher.last(14002)).toEqual({ ...live, record_type: 1 });
    watcher.send(14047, { record_id, type: ERoundFightType.share });
    expect(watcher.last(14002)).toEqual({ ...live, record_type: 1, type: ERoundFightType.share });
    watcher.send(14013, { record_id });
    expect(watcher.last(14014)).toEqual({ hero_stat: live.hero_stat, ga_stat: [], role_list: live.role_list });
  });

  it('gives way only to newer ones of its own type', () => {
    const player = new TestServer().enter();
    const fought = (type: ERoundFightType) => int64.from(player.act((self) => runFight(self, rout({ type }))).recordId);
    const duel = fought(ERoundFightType.arena);
    const oldest = fought(ERoundFightType.hangup);
    // These fights alone fill the quota of their type and push out `oldest`. The duel is older
    // still but stays, because each type is counted by itself.
    for (let count = 0; count < RECORDS_KEPT; count++) fought(ERoundFightType.hangup);
    expect(player.request(14009, { record_id: oldest })).toEqual({ res: 0, msg: '录像不存在或已过期' });
    expect(player.request(14013, { record_id: oldest }).res).toBe(0);
    player.send(14009, { record_id: duel });
    expect(player.last(14002).type).toBe(ERoundFightType.arena);
  });
});

describe('a fight of a mode', () => {
  it('is held between absent sides without a message, and sent later as a live one', () => {
    const player = new TestServer().enter();
    // Drops what the login sent, so that the check for an empty list below sees only what the
    // fight sends.
    player.inbox = [];
    const { recordId, won } = player.act(({ world }) => {
      const [attacker, defender] = [90250, 90100].map((id) => lineUpSide(world.player(id)!));
      return holdFight(world, { ...rout({ type: ERoundFightType.warlords, attacker, defender }), topic: 'final' });
    });
    expect([won, player.commands]).toEqual([true, []]);
    player.act((self) => showLive(self, recordId));
    expect(player.last(14002)).toMatchObject({ type: ERoundFightType.warlords, record_type: 0, result: 1 });
  });

  it("takes lent heroes, bonuses and wounds, and tells each hero's by its owner", () => {
    const player = new TestServer().enter();
    player.act((self) => {
      const owner = self.world.player(90150)!;
      const lent = [{ pos: 4, hero: heroesOf(owner)[0]!, owner }];
      const first = fightOut(rout({ attacker: lineUpSide(self, 1, { lent }), defender: unitSide(1) }), 1).outcome;
      // Both heroes have the id 1, so only `rid`, the id of the owner, tells them apart. Both fall
      // in this first fight, which gives the next one a dead hero to leave out.
      expect(first.attacker.heroes).toMatchObject([self, owner].map(({ id }) => ({ rid: id, id: 1, hp: 0 })));

      const [own, guest] = woundsAfter([], first.attacker);
      // The player's own hero stays fallen, while the lent one is set to half its health with some
      // anger, so the second fight shows how each kind of wound is treated.
      const wounds = [own!, { ...guest!, hp: guest!.hp_max / 2, anger: 5 }];
      const attacker = lineUpSide(self, 1, { lent, wounds, bonuses: [{ [AttrNameConst.Player_hp_max]: 90_000 }] });
      const defender = withWounds(unitSide(1), woundsAfter([], first.defender));
      const { record, outcome } = fightOut(rout({ attacker, defender }), 2);
      const [left, right] = record.role_list.map(({ hero_list }) => hero_list);
      // The array must match in length too, so this also proves that the fallen hero does not
      // enter the fight.
      expect(left).toMatchObject([{ pos: 4, anger: 5 }]);
      expect(Number(left![0]!.hp_max)).toBeGreaterThan(90_000);
      // A wound counts as a share of the health, not as a fixed amount: the bonus raises `hp_max`
      // by far, and the hero still starts at half of the new maximum.
      expect(Number(left![0]!.hp) / Number(left![0]!.hp_max)).toBeCloseTo(0.5);
      // Fallen defenders are left out and the others start with exactly the health they had kept,
      // since nothing has changed their maximum.
      expect(right!.map(({ hp }) => hp)).toEqual(first.defender.heroes.map(({ hp }) => hp).filter(Boolean));
      // The own hero did not fight the second time, so its earlier wound must be carried over,
      // next to the new one of the lent hero.
      expect(woundsAfter(wounds, outcome.attacker)).toMatchObject([own!, { rid: owner.id }]);
      // A share of 1 in 1e9 would round to no health at all, but a living hero must enter with at
      // least 1.
      const [barelyAlive] = sideOf(self, [], { lent, wounds: [{ ...guest!, hp: 1, hp_max: 1e9 }] }).heroes;
      expect(barelyAlive?.hp).toBe(1);
    });
  });

  it('against bosses knows no control and no growth of their blows, and counts damage beyond 32 bits', () => {
    new TestServer();
    // Replaces all attributes of a unit's heroes by huge health and a chosen attack, so that the
    // two sides differ in little but their skills and blows.
    const giants = (unit: number, attack: number) => {
      const attr_list = [
        { key: AttrNameConst.Player_hp_max, value: 1e12 },
        { key: AttrNameConst.Player_dmg, value: attack },
      ];
      return { ...unitSide(unit), heroes: unitSide(unit).heroes.map((hero) => ({ ...hero, attr_list })) };
    };
    // The attackers and the seed are the same in both fights, so `asBoss` alone accounts for the
    // difference in control.
    const [plain, boss] = [giants(2, 1000), asBoss(giants(2, 1000))].map((defender) =>
      fightOut(rout({ attacker: giants(4, 1e8), defender }), 1),
    );
    const controls = ({ record }: ReturnType<typeof fightOut>) =>
      record.hero_stat
        .filter(({ group }) => group === 1)
        .reduce((sum, stat) => sum + stat.stun_count + stat.palsy_count + stat.silence_count, 0);
    expect([controls(plain!) > 0, controls(boss!)]).toEqual([true, 0]);
    // 2 ** 33 is 8,589,934,592, twice what an unsigned 32-bit number can hold, so a total cut to
    // 32 bits could not pass.
    expect(boss!.outcome.attacker.damage).toBeGreaterThan(2 ** 33);

    const dealt = (defender: Fight['defender']) =>
      fightOut(rout({ attacker: giants(5, 1), defender }), 1).outcome.defender.damage;
    // The attackers hardly scratch the defenders, so the damage compared here is that of the
    // defenders' own blows. Without growth from round to round a boss deals less than half as
    // much.
    expect(dealt(asBoss(giants(2, 1000)))).toBeLessThan(dealt(giants(2, 1000)) / 2);
  });
});

describe('an enemy', () => {
  it('has the strength and the life of its line, and the power of its stage', () => {
    new TestServer();
    const line = { pos: 1, hero_base_id: 205010, lev: 60, stage: 3, star: 5, wake_lev: 0, strength: 100, life: 100 };
    const keys = [AttrNameConst.Player_dmg, AttrNameConst.Player_hp_max];
    const [plain = [], giant = []] = [line, { ...line, strength: 200, life: 300 }].map((each) =>
      keys.map((key) => attrValue(monster(each).attr_list, key) ?? 0),
    );
    // Strength 200 against 100 must double the damage, and life 300 against 100 must triple the
    // health. Rounding absorbs the small differences that whole attribute values cause.
    expect(giant.map((value, at) => Math.round(value / plain[at]!))).toEqual([2, 3]);
    for (const fc of [5000, 800_000]) {
      const power = getFighting2(enemyOf({ unit_id: 5, fc }).heroes.flatMap(({ attr_list }) => attr_list));
      // One digit of precision allows a deviation of less than 0.05, which leaves room for
      // attributes that `enemyOf` rounds up or does not scale.
      expect(power / fc).toBeCloseTo(1, 1);
    }
  });

  it('that lives is never shown as fallen', () => {
    const wound = { rid: 1, id: 1, hp_max: 1_000_000, anger: 0 };
    // Health is shown in ten-thousandths. 1 of 1,000,000 is only 0.01 of such a part, yet must
    // appear as 1, since 0 means fallen.
    expect([0, 1, 1_000_000].map((hp) => healthAfter({ ...wound, hp }))).toEqual([0, 1, 10_000]);
  });
});

it('a team fights for as long as one of it stands', () => {
  const player = new TestServer().enter();
  const { heroes } = unitSide(2);
  // Returns a function, because `toThrow` has to make the call itself. The first `fallen` heroes
  // get no health, and the others stay as they are.
  const fightWith = (fallen: number) => () => {
    const attacker = { ...unitSide(2), heroes: heroes.map((hero, at) => (at < fallen ? { ...hero, hp: 0 } : hero)) };
    return player.act((self) => runFight(self, rout({ attacker })));
  };
  expect(fightWith(heroes.length - 1)).not.toThrow();
  expect(fightWith(heroes.length)).toThrow('没有可以出战的武将');
});

it('a pinned record outlives the newer ones until its last holder lets it go', () => {
  new TestServer().enter().act((self) => {
    const { world } = self;
    const fought = () => holdFight(world, { ...rout(), keeper: self }).recordId;
    const shared = fought();
    const brief = fought();
    pinOnly(world, 'floor', [shared, brief]);
    pinRecord(world, 'collection', shared);
    unpinRecord(world, 'floor', brief);
    const left = () => [shared, brief].filter((id) => findRecord(world, id));
    // `brief` has lost its only holder but is still among the newest records, so letting go does
    // not remove it at once.
    expect(left()).toEqual([shared, brief]);
    for (let count = 0; count < RECORDS_KEPT; count++) fought();
    // An empty list takes the floor's hold off `shared` as well, which now survives through the
    // collection alone.
    pinOnly(world, 'floor', []);
    expect(left()).toEqual([shared]);
    // By now `shared` is older than the records that are kept without a holder, so it disappears
    // with its last one.
    unpinRecord(world, 'collection', shared);
    expect(left()).toEqual([]);
  });
});

describe('a showcase', () => {
  it('keeps its id in an old save, whose other records stay', () => {
    const player = new TestServer().enter();
    const { record } = fightOut(rout(), 1);
    // Writes the records and the counter directly, as an old save holds them: its ordinary records
    // have the low ids that showcases use.
    player.act(({ world }) => {
      for (const id of [1, 2, 3]) world.documents.put('fight.records', id, { id, record });
      world.documents.put('fight.records.counter', 0, { nextId: 4 });
    });
    const starOf = (id: number) => {
      player.send(14009, { record_id: int64.from(id) });
      return player.last(14002).role_list[0]!.hero_list[4]!.name;
    };
    expect([1, 2, 3].map(starOf)).toEqual(['吕布', '关羽', '诸葛亮']);
    // The saved counter would give 4 next. New records must start above the range of the showcases
    // instead, or they would be hidden behind them.
    expect(player.act((self) => runFight(self, rout())).recordId).toBeGreaterThan(99_999_999);
  });

  it('of any famous hero is won, and lasts long enough to show it', () => {
    new TestServer().enter().act(({ world }) => {
      for (const { base_id, name } of heroBases.rows().filter(({ manual, star }) => manual && star === 5)) {
        // The base id of a hero serves as the record id of its showcase, so no fight has to be
        // held first.
        const { result, round_list } = findRecord(world, base_id)!;
        // The name is compared with itself only so that a failure tells which hero it concerns.
        expect([name, result, round_list.length >= 2, round_list.length <= 7]).toEqual([name, 1, true, true]);
      }
    });
  });
});
