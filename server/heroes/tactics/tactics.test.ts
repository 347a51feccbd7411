/*
 * Exercises the tactics feature through the requests and commands of a test player, from drawing
 * and completing sets to wearing, opening slots and fighting. Refusals are checked by their
 * message, where an empty one means success. The last test compares simulated fights with and
 * without each tactic to find any that change nothing.
 */
import { describe, expect, it } from 'vitest';
import { DRAW_ITEM } from '#heroes/tactics/TacticsConst';
import { tactics } from '#heroes/tactics/tables';
import { suits } from '#heroes/tactics/tacticRules';
import { simulate } from '#server/fight/simulator/simulate';
import { lineUpSide, setLineUp } from '#server/formation/lineUps';
import { lifetime } from '#server/tasks/deeds';
import { TestServer } from '#test/support/TestServer';
import { changeKind } from '../changeKind';
import { heroesOf, heroOf, removeHeroes } from '../roster';

/**
 * Each call starts its own server, so tests share no player state. The level is set before the
 * test's own commands run.
 */
const enter = (...commands: string[]) => new TestServer().enter('tester', '设等级 95', ...commands);

describe('drawing tactics', () => {
  it('is free twice, then takes items and ever more heroes, and never repeats', () => {
    const player = enter('一键武将 1');
    const draw = () => player.request(12702, { color: 4 });
    const drawn = [draw().base_id, draw().base_id];
    expect(draw().msg).toBe('所需武将数量不足');
    player.command('激活武将 205010 6');
    expect(draw().msg).toBe('所需武将数量不足');
    // With enough heroes the refusal changes from heroes to items, which shows that heroes are
    // checked before the payment.
    player.command('激活武将 205010 6 9');
    expect(draw().msg).toBe('兵书残卷不足');
    player.command(`获得物品 ${DRAW_ITEM} 300`);
    while (drawn.length < 14) drawn.push(draw().base_id);
    // The default sort compares as text, which is fine for ids of equal length. Fourteen different
    // ids, 8000101 to 8000114, mean that no draw repeated one.
    expect(drawn.toSorted()).toEqual(Array.from({ length: 14 }, (_, index) => 8000101 + index));
    // The first two draws were free. The other 12 cost 12 * 36 / 2 = 216 together, which leaves
    // 84.
    expect(player.owned(DRAW_ITEM)).toBe(300 - (12 * (10 + 26)) / 2);
    expect(draw().msg).toBe('该品质的战法已全部激活');
    expect(player.act((self) => lifetime.of(self, 'tacticActivate'))).toBe(14);
  });

  it('completes sets, each of which strengthens every hero once', () => {
    const player = enter('激活战法 8000101 8000102');
    // Unworn tactics give no attributes, so the gain measured below comes from the set.
    const { fc } = player.role;
    expect(player.request(12709, { base_id: 1 }).msg).toBe('战法尚未集齐');
    player.command('激活战法 8000103');
    expect(player.request(12709, { base_id: 1 }).res).toBe(1);
    expect(player.role.fc).toBeGreaterThanOrEqual(fc + 2500);
    expect(player.request(12709, { base_id: 1 }).msg).toBe('图鉴已激活');
  });
});

describe('a tactic', () => {
  it('is worn by one suited hero at a time, in an open slot', () => {
    const player = enter('激活武将 205040', '激活战法 8000101 8000102');
    const wear = (base_id: number, hero_id: number, pos = 1) => player.request(12705, { base_id, hero_id, pos }).msg;
    const move = () => player.request(12706, { src_hero_id: 1, src_pos: 1, tar_hero_id: 2, tar_pos: 1 }).msg;
    const wearers = () => player.request(12704, { hero_id: 1 }).list.map(({ hero_id }) => hero_id);
    expect([wear(8000103, 1), wear(8000101, 1, 2), wear(8000102, 1)]).toEqual(['战法尚未激活', '战法槽位未解锁', '']);
    // Hero 1 has no empty slot any more, while the unworn 8000101 suits hero 2.
    expect(player.last(12710).list).toEqual([{ hero_id: 2 }]);
    expect(move()).toBe('该武将无法穿戴此战法');
    // The refused move must leave 8000102 with hero 1, although the handler takes it off before it
    // checks the target.
    expect(wearers()).toEqual([0, 1]);
    expect(wear(8000101, 1)).toBe('');
    // 8000101 has replaced 8000102, which is free again but does not suit hero 2, the one hero
    // with an empty slot.
    expect(player.request(12710).list).toEqual([]);
    expect([wear(8000101, 2), move()]).toEqual(['战法已被穿戴', '']);
    expect(wearers()).toEqual([2, 0]);
    player.act((self) => removeHeroes(self, [heroOf(self, 2)]));
    expect(wearers()).toEqual([0, 0]);
  });

  it('leaves a hero that turns into a kind which it does not suit', () => {
    const player = enter('激活武将 205040', '激活战法 8000102');
    player.request(12705, { base_id: 8000102, hero_id: 1, pos: 1 });
    player.act((self) => changeKind(self, heroOf(self, 1), 205040));
    expect(player.request(12704, { hero_id: 1 }).list).toMatchObject([{ hero_id: 0, is_suit: 0 }]);
  });

  it('has more slots for a hero that has grown and paid', () => {
    const player = enter('获得非绑元宝 600');
    const unlock = (pos: number) => player.request(12703, { hero_id: 1, pos }).msg;
    expect(unlock(2)).toBe('解锁条件未满足！');
    player.command('一键武将 1');
    expect([unlock(3), unlock(2), unlock(2)]).toEqual(['解锁条件未满足！', '', '该槽位已解锁']);
    // Slot 2 cost 500 of the 600, and the refused attempts neither cost nor counted anything.
    expect([player.role.gold, player.act((self) => lifetime.of(self, 'tacticSlot'))]).toEqual([100, 1]);
  });

  it('changes the fights of its wearer by its effect alone, whichever it is', () => {
    const player = enter('激活全部武将', '激活战法');
    const heroes = player.act((self) => structuredClone(heroesOf(self))).filter(({ star }) => star === 5);
    const idle = tactics.rows().filter((tactic) => {
      const wearer = heroes.findLast(({ base_id }) => suits(tactic, base_id))!;
      // Up to five other heroes join the wearer, who comes last in the line-up.
      const team = [...heroes.filter(({ base_id }) => base_id !== wearer.base_id).slice(1, 6), wearer];
      const list = team.map(({ id }, index) => ({ pos: index + 1, id }));
      player.act((self) => setLineUp(self, 1, list));
      const plain = player.act(lineUpSide);
      player.request(12705, { base_id: tactic.tactics_id, hero_id: wearer.id, pos: 1 });
      const worn = player.act(lineUpSide);
      // A tactic with a talent has to show an effect through that talent, so its attribute gains
      // are undone here. Other tactics keep theirs.
      if (tactic.talent_id)
        for (const [index, hero] of worn.heroes.entries()) hero.attr_list = plain.heroes[index]!.attr_list;
      // Empty the slot again, or the next tactic with this wearer would start from a side that is
      // not plain.
      player.request(12707, { hero_id: wearer.id, pos: 1 });
      const fight = (side: typeof plain, seed: number) =>
        JSON.stringify(simulate(side, plain, seed, 15).record.round_list);
      // Both fights use the same seed and opponent. A tactic is idle only if the rounds match for
      // all 20 seeds.
      return Array.from({ length: 20 }).every((_, seed) => fight(worn, seed) === fight(plain, seed));
    });
    // Without this, an empty table would pass the next check.
    expect(tactics.rows().length).toBeGreaterThanOrEqual(44);
    expect(idle.map(({ tactics_id }) => tactics_id)).toEqual([]);
  });
});
