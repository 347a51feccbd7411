import { describe, expect, it } from 'vitest';
import { ERoundFightType } from '#fight/FightConst';
import { BASE_ID_ICON } from '#items/PropsConst';
import { int64 } from '#net/protocol';
import { TestServer } from '#test/support/TestServer';
import { RECORDS_KEPT } from './records';
import { type Fight, runFight } from './runFight';
import { unitSide } from './units';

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
          settle({ won }) {
            self.tip('settled');
            return won ? [{ base_id: BASE_ID_ICON, num: 70 }] : [];
          },
        }),
      ),
    );
    expect(result.won).toBe(true);
    expect(player.commands.filter((id) => [12096, 17021, 14002].includes(id)).slice(-3)).toEqual([12096, 17021, 14002]);
    expect(player.last(17021).notice_type).toBe(4);
    expect(player.last(14002)).toMatchObject({ type: 1, record_type: 0, result: 1, scene_id: 3 });
    expect(player.role.coin).toBe(coin + 70);
  });

  it("is fought by the player's own heroes under its name", () => {
    const player = new TestServer().enter('tester', '激活武将 205010', '关战 5');
    const [own, foes] = player.last(14002).role_list;
    expect([own!.name, foes!.name]).toEqual([player.role.name, '黄巾散兵']);
    expect(own!.hero_list.map(({ name }) => name)).toContain('关羽');
    expect(foes!.hero_list.map(({ pos }) => pos)).toEqual([1, 3, 5]);
  });
});

describe('a stored record', () => {
  it('is shown to anybody as a record, under its own type or the one asked for, with its statistics', () => {
    const server = new TestServer();
    const [fighter, watcher] = [server.enter('fighter'), server.enter('watcher')];
    const record_id = int64.from(fighter.act((self) => runFight(self, rout())).recordId);
    const live = fighter.last(14002);
    watcher.send(14009, { record_id });
    expect(watcher.last(14002)).toEqual({ ...live, record_type: 1 });
    watcher.send(14047, { record_id, type: ERoundFightType.share });
    expect(watcher.last(14002)).toEqual({ ...live, record_type: 1, type: ERoundFightType.share });
    watcher.send(14013, { record_id });
    expect(watcher.last(14014)).toEqual({ hero_stat: live.hero_stat, ga_stat: [], role_list: live.role_list });
  });

  it('gives way only to newer ones of its own type', () => {
    const player = new TestServer().enter();
    const fought = (type: ERoundFightType) => int64.from(player.act((self) => runFight(self, rout({ type }))).recordId);
    const [duel, oldest] = [fought(ERoundFightType.arena), fought(ERoundFightType.hangup)];
    for (let count = 0; count < RECORDS_KEPT; count++) fought(ERoundFightType.hangup);
    expect(player.request(14009, { record_id: oldest })).toEqual({ res: 0, msg: '录像不存在或已过期' });
    expect(player.request(14013, { record_id: oldest }).res).toBe(0);
    player.send(14009, { record_id: duel });
    expect(player.last(14002).type).toBe(ERoundFightType.arena);
  });
});
