/** The stages of all dungeon types. `server/modes/trials/balance.test.ts` fights through them. */
import { treasureId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { curve } from '#framework/util/curve';
import type { ConfigReward } from '#items/tables';
import {
  dailyDungeonOpenLev,
  REALMS,
  RESOURCE_NAMES,
  ROAD_NAMES,
  dailyDungeonType as Type,
} from '#modes/trials/dungeons/DailyDungeonConst';
import { floorsTypeOf, RECOMMENDED_SHARE } from '#modes/trials/dungeons/dungeonRules';
import { SECRET_REALM_NAMES } from '#modes/trials/realms/realmRules';
import type { DungeonBaseRow, EnterCondition } from '#modes/trials/tables';
import { ARMIES, armyAt, RAIDERS, unitFor } from './enemies.data';

/** A dungeon stage. `fc` is the power of its guards. */
type Stage = Pick<DungeonBaseRow, 'name' | 'fc' | 'unit_id' | 'award'> & Partial<DungeonBaseRow>;

/** A chain of stages that open one after another. Their ids count up from `before` + 1. */
const chain = (type: number, before: number, length: number, stageOf: (pass: number) => Stage): DungeonBaseRow[] =>
  Array.from({ length }, (_, index) => {
    // Stages count from 1, and the id follows as `before` + `pass`.
    const pass = index + 1;
    const id = before + index + 1;
    // A 0 marks an end of the chain: the first stage has no predecessor and the last no successor.
    const links = { pre_id: pass > 1 ? id - 1 : 0, next_id: pass < length ? id + 1 : 0 };
    const stage = stageOf(pass);
    // The row shows `RECOMMENDED_SHARE` of the guards' power, while `stageOf` has already picked
    // the unit by the full power.
    const fc = tidy(RECOMMENDED_SHARE * stage.fc);
    // The order of the spreads matters. The defaults come first so that a stage can replace them,
    // and `fc` comes last so that the recommended power replaces the power of the guards.
    return { id, type, ...links, pass, enter_conds: [], first_award: [], pass_award: '', ...stage, fc };
  });

/**
 * The target is stored as text, so the number 0 becomes '0'.
 */
const condition = (label: EnterCondition['label'], value: number | string): EnterCondition => ({
  type: 'cond',
  label,
  target_value: String(value),
});

/**
 * Rounds to the nearest hundred, so 13,449 becomes 13,400. It must be defined before the first
 * call of `chain` further down, which uses it.
 */
const tidy = (value: number) => Math.round(value / 100) * 100;

/** The power that a line-up should have at each role level. */
const powerAt = curve({
  15: 8000,
  20: 13_000,
  40: 28_000,
  60: 56_000,
  90: 115_000,
  120: 230_000,
  150: 470_000,
  200: 1e6,
});

const RESOURCE_STAGES = 12;
/**
 * One entry for each page. The position also selects the name, the opening level and the line-up
 * in `RAIDERS`, so these lists must keep the same order. Coins grow from 4,000 * 1 * 4 = 16,000 at
 * stage 1 to 4,000 * 12 * 15 = 720,000 at stage 12.
 */
const RESOURCE_AWARDS: ((pass: number) => ConfigReward[])[] = [
  (pass) => [gain(Item.coin, 4000 * pass * (pass + 3))],
  (pass) => [gain(Item.heroExp, 2000 * pass * (pass + 3))],
  (pass) => [gain(Item.fourStarFragment, 8 + 2 * pass), gain(Item.fiveStarFragment, 1 + pass)],
  (pass) => [gain(Item.weaponSoul, 20 + 10 * pass), ...(pass > 8 ? [gain(Item.weaponIron)] : [])],
  (pass) => [gain(Item.strategy, 30 + 15 * pass)],
];

const resources = RESOURCE_AWARDS.flatMap((awardOf, page) => {
  const from = dailyDungeonOpenLev[page] ?? 0;
  // The level asked for at each stage, starting at the page's opening level. A page that opens at
  // level 30 has the points 30, 35, 55, 115 and 190 at stages 1, 2, 4, 8 and 12.
  const levelOf = curve({ 1: from, 2: from + 5, 4: from + 25, 8: 100 + from / 2, 12: 190 });
  // Types follow one another from `Type.coin`, one for each page, and the ids start at the type
  // times 10,000, which keeps the pages apart.
  return chain(Type.coin + page, (Type.coin + page) * 10_000, RESOURCE_STAGES, (pass) => {
    const fc = tidy(powerAt(levelOf(pass)));
    // The first three stages have a `diff` of their own. Later ones share it in threes and count
    // `diff_lv` from 1 to 3: stage 4 gets 4 and 1, stage 12 gets 6 and 3. The power condition asks
    // for the recommended share, and for 0 at the first stage.
    return {
      name: `${RESOURCE_NAMES[page]}${pass}`,
      fc,
      unit_id: unitFor(RAIDERS[page], fc),
      award: awardOf(pass),
      ...(pass <= 3 ? { diff: pass } : { diff: 3 + Math.floor((pass - 1) / 3), diff_lv: 1 + ((pass - 1) % 3) }),
      enter_conds: [
        condition('lev', levelOf(pass)),
        condition('fight_capacity', pass > 1 ? tidy(fc * RECOMMENDED_SHARE) : 0),
      ],
    };
  });
});

const towerPower = curve({ 1: 6000, 10: 13_000, 30: 24_000, 60: 45_000, 100: 90_000, 200: 300_000, 400: 1_300_000 });

const tower = chain(Type.runningMan, 10_000, 400, (pass) => {
  const fc = tidy(towerPower(pass));
  // Used on every tenth floor, as part of `pass_award`. Each multiple of 50 is also a multiple of
  // 10, so floor 50 gives the hero orders in place of the fragments.
  const prize = pass % 50 === 0 ? gain(Item.heroOrder, 5) : gain(Item.fiveStarFragment, 10);
  return {
    name: `第${pass}层`,
    fc,
    unit_id: unitFor(armyAt(pass), fc),
    award: [gain(Item.coin, 1000 + 100 * pass), gain(Item.growthPill, 5 + pass / 2)],
    first_award: [gain(Item.growthPill, 15 + pass), gain(Item.gold, 10)],
    pass_award: pass % 10 === 0 ? [gain(Item.gold, 100), prize, gain(Item.veinStone, 10 + pass / 5)] : '',
  };
});

const roadPower = curve({
  1: 45_000,
  5: 105_000,
  10: 150_000,
  20: 230_000,
  40: 330_000,
  100: 520_000,
  200: 800_000,
  500: 1_600_000,
});

/** The roads of the four realms. Passing all of them reaches the last threshold of the destiny attributes. */
const roads = REALMS.flatMap((realm) =>
  chain(floorsTypeOf(realm), floorsTypeOf(realm) * 10_000, 500, (pass) => {
    // The realm of the road is passed to `armyAt` as the friend, so no road is guarded by armies
    // of its own realm.
    const fc = tidy(roadPower(pass));
    return {
      name: `${ROAD_NAMES[realm - 1]}${pass}层`,
      fc,
      unit_id: unitFor(armyAt(pass, realm), fc),
      award: [gain(Item.destinyPill, 10 + pass / 10)],
      first_award: [gain(Item.destinyPill, 20 + pass / 5)],
    };
  }),
);

const realmPower = curve({ 1: 50_000, 3: 95_000, 6: 250_000, 8: 480_000, 10: 900_000 });

/**
 * The four realms share one type, but each is a chain of its own with ids 1,000 apart: realm 1 has
 * 71001 to 71010. The links therefore never lead from one realm into the next.
 */
const secretRealms = REALMS.flatMap((realm) =>
  chain(Type.fairyland, 70_000 + realm * 1000, 10, (pass) => {
    const fc = tidy(realmPower(pass));
    // Two kinds of treasure are shown, and their third argument rises every second stage: 1 for
    // stages 1 and 2, up to 5 for stages 9 and 10.
    const treasures = [1, 2].map((kind) => gain(treasureId(realm, kind, Math.ceil(pass / 2))));
    // The number of heroes needed from the realm: 1 at stages 1 and 2, 2 from stage 3, 3 from
    // stage 6 and 4 from stage 9.
    const heroes = condition('realm_heroes', `{[${realm},${1 + Math.floor(pass / 3)}]}`);
    return {
      name: `${SECRET_REALM_NAMES[realm - 1]}·${'一二三四五六七八九十'[pass - 1]}重`,
      fc,
      unit_id: unitFor(ARMIES[realm - 1]?.[0], fc),
      enter_conds: [condition('lev', 0), condition('fight_capacity', 0), heroes],
      show_award: treasures,
      first_show_award: treasures,
      award: [gain(Item.treasureSoul, 100 * pass), gain(Item.nightPearl, 3 + 2 * pass)],
      first_award: [gain(Item.treasureSoul, 200 * pass), gain(Item.nightPearl, 5 * pass)],
    };
  }),
);

/**
 * Building these lists on import calls `unitFor` for each stage, which records the guards.
 * `usedUnits` therefore returns them only after this module has been loaded.
 */
export const dungeons = [...tower, ...resources, ...secretRealms, ...roads];
