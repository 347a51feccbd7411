/*
 * Simulates seeded fights to check what artifacts add to them. Both sides field the same units and
 * only the attacker is armed, so the gain in wins comes from the artifact. Effects that depend on
 * chance are sought over 60 seeds, while the turn order is read from a single replay.
 */
import { beforeAll, expect, it } from 'vitest';
import { artifactOf, getSkillDt } from '#artifacts/growth';
import { useBuiltTables } from '#content/build/builtTables';
import { Item } from '#content/items/items.data';
import { ChangeKey } from '#fight/FightConst';
import { ERoundObjType } from '#render/EntityConst';
import { artifactRules } from '../tables';
import { unitSide } from '../units';
import { type Side, simulate } from './simulate';

const SEEDS = Array.from({ length: 60 }, (_, seed) => seed);

// `armed` and `unitSide` are called only inside the tests, after this hook has run.
beforeAll(useBuiltTables);

const armed = (...kinds: number[]): Side => ({
  ...unitSide(1),
  artifacts: kinds.map((base_id) => ({ ...artifactOf({ base_id }), star: 5 })),
});
const playsOf = (round: ReturnType<typeof simulate>['record']['round_list'][number]) =>
  round.skill_action_list.flatMap(({ skill_play_list }) => skill_play_list);

it.each([
  [Item.demonGourd, 'exile_count'],
  [Item.xuanyuanSword, 'light_count'],
  [Item.nuwaStone, 'add_anger'],
  [Item.fuxiZither, 'dec_anger'],
  [Item.panguAxe, 'kill_count'],
] as const)('artifact %i does what it is known for, and helps its side to win', (kind, count) => {
  const fights = (side: Side) => SEEDS.map((seed) => simulate(side, unitSide(1), seed, 15));
  const wins = (side: Side) => fights(side).filter(({ outcome }) => outcome.won).length;
  // `light_count` also includes the hits of the ordinary strike, and is reported as 0 once the
  // artifact has executed somebody.
  expect(fights(armed(kind)).some(({ record }) => record.ga_stat[0]![count] > 0)).toBe(true);
  expect(wins(armed(kind))).toBeGreaterThan(wins(armed()));
});

// Round r uses slot (r - 1) % 3. Two artifacts fill slots 0 and 1, so round 3 has no opener and
// round 4 returns to id 101.
it('artifacts open the rounds in turn, each once in three at the most', () => {
  const { round_list } = simulate(armed(Item.nuwaStone, Item.fuxiZither), unitSide(1), 1, 4).record;
  const openers = round_list.map((round) =>
    playsOf(round).find(({ self_type }) => self_type === ERoundObjType.artifact),
  );
  expect(openers.map((play) => play?.self_id)).toEqual([101, 102, undefined, 101]);
});

it.each([Item.xuanyuanSword, Item.panguAxe])(
  'the wonder of artifact %i takes no more than its share of a life',
  (kind) => {
    const side = armed(kind);
    const { wonder } = artifactRules.row(getSkillDt(kind, 5)?.skill_id ?? 0)!.plain;
    const shares = SEEDS.flatMap((seed) => {
      const { role_list, round_list } = simulate(side, unitSide(1), seed, 15).record;
      // Ids are positions, which repeat on both sides, so the life is looked up among the
      // defender's heroes.
      const lifeOf = (id: number) => Number(role_list[1]!.hero_list.find((hero) => hero.id === id)!.hp_max);
      return round_list
        .flatMap(playsOf)
        .flatMap(({ target_id, target_change_effs }) =>
          target_change_effs
            .filter(({ key }) => key === ChangeKey.execute || key === ChangeKey.lightningStrike)
            .map(({ val }) => (-100 * val) / lifeOf(target_id)),
        );
    });
    // Without this check an empty list would pass the next one, as its maximum is -Infinity.
    expect(shares.length).toBeGreaterThan(0);
    // The extra point allows for rounding to whole life: 15% of 1010 is 151.5, taken as 152, which
    // is 15.05%.
    expect(Math.max(...shares)).toBeLessThan(('share' in wonder! ? wonder.share : 0) + 1);
  },
);

it('the exiled lose their turn, and a boss is neither exiled nor executed', () => {
  const [first] = simulate(armed(Item.demonGourd), unitSide(1), 1, 1).record.round_list;
  // Seed 1 has to produce a buff in the first round, otherwise this lookup throws.
  const exiled = first!.buff_action_list[0]!.buff_play_list[0]!.target_id;
  expect(playsOf(first!).filter((play) => play.self_group === 2 && play.self_id === exiled)).toEqual([]);
  const bosses = { ...unitSide(1), heroes: unitSide(1).heroes.map((hero) => ({ ...hero, boss: true })) };
  const records = SEEDS.map((seed) => simulate(armed(Item.demonGourd, Item.panguAxe), bosses, seed, 15).record);
  const keys = records
    .flatMap(({ round_list }) => round_list.flatMap(playsOf))
    .flatMap((play) => play.target_change_effs);
  // Executions are sought in the plays, because `ga_stat[0]` belongs to the gourd, which is armed
  // first.
  expect(keys.some(({ key }) => key === ChangeKey.execute)).toBe(false);
  expect(records.some(({ ga_stat }) => ga_stat[0]!.exile_count > 0)).toBe(false);
});
