/*
 * Plays whole fight records through the scheduler in simulated time, and compares the heroes left
 * standing, the words shown and the objects left over with what is expected. The tests share one
 * scheduler, one layer and one field, so a fight that is cut short must be skipped before the next
 * one starts. `play` empties the list of floats and the calls of `handBack` before each fight.
 * Reports gather in `reports`, and a test that expects one must take it out, or the check after
 * the test fails. The smaller tests near the end drive single parts, such as the plate or the
 * background, without a fight.
 */
import { afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { lookOf } from '#artifacts/growth';
import { Item } from '#content/items/items.data';
import { Bitmap, Container, clock, loader, type Point, stage, type Texture, Tween } from '#engine';
import { assign } from '#engine/assign';
import { onReport } from '#engine/report';
import { AnimationNode, GameConfig, GlobalCtrl, ResMgr } from '#framework';
import { BonesMgr } from '#framework/anim/BonesMgr';
import { McMgr } from '#framework/anim/McMgr';
import { fightSpeedPort } from '#framework/global/fightSpeedPort';
import { artifactPort } from '#framework/ports';
import { heroBases } from '#heroes/roster/tables';
import { int64 } from '#net/protocol';
import { EBuffExeType, ERoundObjType } from '#render/EntityConst';
import { buffs, skills } from '#skills/tables';
import { lostFiles, stepAndLoad, useBuiltFiles } from '#test/support/builtFiles';
import { buff, cast, FULL_HP, recordOf, type Step, skillOf } from '#test/support/fightRecords';
import { pressPoint, textsIn } from '#test/support/page/find';
import { seededFight } from '#test/support/seededFight';
import { CarriedBuffs } from '../actor/CarriedBuffs';
import { blankAttributes } from '../actor/FightAttributes';
import { Plate } from '../actor/Plate';
import { StatusMarks } from '../actor/StatusMarks';
import { EBuffActType, ERoundFightType, ChangeKey as Key } from '../FightConst';
import { FightCtrl } from '../FightCtrl';
import { fightPort } from '../fightPort';
import { FloatKind as Float } from '../floats/NFightFloatConst';
import { fightModes } from '../handBack';
import type { FightRecord } from '../record';
import { FightBackground } from '../scene/FightBackground';
import { ArtifactCache } from './ArtifactCache';
import { ReplayScheduler } from './ReplayScheduler';

const replay = ReplayScheduler.gInst();
const { layer, field } = replay;
/**
 * Stands in for the real end of a fight, so that the tests can count how often and with what
 * arguments it is called.
 */
const handBack = vi.spyOn(FightCtrl.gInst(), 'executeFinishFight').mockImplementation(() => {});
const reports: string[] = [];
const floats: number[] = [];

const SPEEDS = [1.2, 2.4, 3.6];
/**
 * The default length also means "to the end": only with this value does `play` insist that the
 * fight has ended.
 */
const LONGEST_MS = 600_000;

/** The hit points and rage of the heroes still standing, by side and position. */
const standing = () =>
  Object.fromEntries(
    [...field.fighters.heroes]
      .filter((hero) => !hero.isDying)
      .map((hero) => [
        `${hero.isLeft ? 'L' : 'R'}${hero.getFightAttri('pos')}`,
        { hp: hero.getFightAttri('curHp'), anger: hero.getFightAttri('anger') },
      ]),
  );

/** Plays a record for `ms` or to its end, and returns the heroes still standing just before it ended. */
async function play(record: FightRecord, { ms = LONGEST_MS, frame = 50, speed = 1.2 } = {}) {
  // If the time runs out first, this early reading is what `play` returns. Tests that stop a fight
  // midway must therefore call `standing` themselves.
  let last = standing();
  // Bound before the spy takes its place; otherwise the mock would call itself.
  const finish = replay.finishRoundFight.bind(replay);
  const ending = vi.spyOn(replay, 'finishRoundFight').mockImplementation(() => {
    last = standing();
    finish();
  });
  handBack.mockClear();
  // The array is emptied in place, because the wrapper around `showFloat` keeps pushing into this
  // same one.
  floats.length = 0;
  GameConfig.globalSpeed = speed;
  replay.startRoundFight(record, true);
  // With `ms` 0 the fight is started but not advanced by a single tick.
  for (let time = 0; time < ms && replay.getIsFighting(); time += frame) await stepAndLoad(frame);
  ending.mockRestore();
  // One call without arguments is a natural end; a fight that was skipped hands back with `true`.
  if (ms === LONGEST_MS) expect(handBack.mock.calls, 'the replay ends once').toEqual([[]]);
  return last;
}

/**
 * Counts what a fight could leave behind. Not counted: the scene's weather, which stays for the next fight, and the
 * artifacts, which are kept for a while.
 */
function leftovers() {
  // Owners outside the fight layer may keep their ticks, so only those within it count.
  const isOfFight = (owner: object | undefined) => owner instanceof Container && layer.contains(owner);
  // Read anew on each call, so that the nodes, tweens and ticks of the weather are taken off even
  // when their number changes.
  const weather = layer.background.descendants();
  return {
    visible: layer.visible,
    nodes: layer.descendants().length - weather.length,
    tweens: Tween.targets().filter((target) => !weather.some((node) => node === target)).length,
    ticks: clock.owners().ticks.filter((owner) => isOfFight(owner) && !weather.some((node) => node === owner)).length,
    timers: clock.owners().timers.filter((owner) => !(owner instanceof ArtifactCache)).length,
    skeletons: [...BonesMgr.gInst().usage().keys()].filter((path) => !path.includes('/artifact/')).length,
    clips: [...McMgr.gInst().usage().keys()].filter((path) => !/100090\d/.test(path)),
  };
}

beforeAll(async () => {
  onReport(({ message, error }) => reports.push(`${message}${error ? `: ${error}` : ''}`));
  await useBuiltFiles();
  // The fight asks for artifact models through this port, so it must be filled before a record
  // with artifacts is played.
  artifactPort.getArtifactModelPath = (baseId, isHx) => lookOf(baseId, isHx)?.filePath;
  stage.addChild(layer).initFight(stage.width, stage.height);
  // Each kind is noted and the float is then shown as usual, so what a float leaves behind still
  // counts in `leftovers`.
  const showFloat = layer.showFloat.bind(layer);
  layer.showFloat = (actor, kind, value) => {
    floats.push(kind);
    showFloat(actor, kind, value);
  };
});

// `splice(0)` takes the reports out as it compares them, so a failure in one test does not spread
// to the next.
afterEach(() => expect(reports.splice(0)).toEqual([]));

describe('against the simulator', () => {
  it.each(SPEEDS)('ends with its hit points, rage and lives at speed %d', async (speed) => {
    for (let count = 0; count < 100; count++) {
      // The speed is part of the seed, so each speed gets fights of its own: 1200 to 1299 at 1.2,
      // and 2400 to 2499 at 2.4.
      const seed = speed * 1000 + count;
      const { record, survivors } = seededFight(seed);
      // Vary the length of a tick: slow devices drop frames, so several blows may fall into one.
      expect(await play(record, { speed, frame: [33, 70, 160][count % 3] }), `seed ${seed}`).toEqual(survivors);
    }
  });

  it('leaves nothing behind, wherever it is skipped', async () => {
    // An empty fight comes first, so that whatever the layer keeps after any fight is already in
    // the reading that the others are compared with.
    await play(recordOf([]));
    const clean = leftovers();
    expect(clean).toMatchObject({ visible: false, tweens: 0, ticks: 0, skeletons: 0, clips: [] });
    for (let moment = 0; moment < 120; moment++) {
      // The square puts the moments close together at the start and further apart later: 0, 2, 8
      // and 18 ms at first, 28,322 ms at the last. The fights repeat after seven seeds.
      await play(seededFight(moment % 7).record, { ms: moment * moment * 2, frame: 40 });
      // A fight that has already ended by itself cannot be skipped.
      if (!replay.getIsFighting()) continue;
      replay.fightPass(true);
      expect(leftovers(), `moment ${moment}`).toEqual(clean);
      // Another two seconds pass before the second look, to catch loads and timers that finish
      // only after the skip and might bring something back.
      for (let tick = 0; tick < 8; tick++) await stepAndLoad(250);
      expect(leftovers(), `after moment ${moment}`).toEqual(clean);
      expect(handBack.mock.calls).toEqual([[true]]);
    }
    // `leftovers` does not count artifacts. After this wait they must be gone too, so no skeleton
    // at all may be in use.
    await stepAndLoad(10_100);
    expect(BonesMgr.gInst().usage().size).toBe(0);
  });
});

/**
 * Takes the first buff row with this effect and turns its key into a number. The tables must be
 * loaded, and a kind without a row throws.
 */
const buffOf = (kind: number) => Number(Object.entries(buffs.value!).find(([, row]) => row.eff_type === kind)![0]);
const { add, clear, timeEffect, addFail } = EBuffExeType;
/**
 * A cast with a real skill, so its blows are played. The cases use `cast` with skill 0 where
 * changes are only to be applied.
 */
const strike = (targets: Parameters<typeof cast>[2]) => cast('L1', skillOf('L1'), targets);

/**
 * The steps are a function because `skillOf` and `buffOf` need tables that are loaded in
 * `beforeAll`, after this list has been built. `hp` names only the heroes that do not end with
 * full hit points.
 */
type Case = [name: string, steps: () => Step[], hp: Record<string, number | 'gone'>, shown: number[]];

// biome-ignore format: a table
const CASES: Case[] = [
  ['a shield takes damage first, unless it pierces',
    () => [cast('L1', 0, { R1: [[Key.setShield, 150]], R2: [[Key.addShield, 5000]] }), strike({ R1: [[Key.hp, -300]], R2: [[Key.piercingBlow, -70], [Key.backlash, -1010]] })],
    { R1: 850, R2: 920 }, [Float.shield, Float.piercing, Float.backlash]],
  ['special blows add up',
    () => [cast('L2', skillOf('L2', true), { R1: [[Key.pursuitBlow, -5], [Key.splashBlow, -100], [Key.linkBlow, -9], [Key.toxin, -6], [Key.exposed, 3]] })],
    { R1: 880 }, [Float.pursuit, Float.splash, Float.linkLoss, Float.toxin, Float.exposed]],
  ['an execution kills, unless the hero is protected',
    () => [strike({ R1: [[Key.execute, -10], [Key.banRevive, 1]], R2: [[Key.protect, 1], [Key.execute, -10]] })],
    { R1: 'gone', R2: 990 }, [Float.execute, Float.reviveBanned]],
  ['a protected hero rises',
    () => [strike({ R1: [[Key.protect, 1], [Key.blow, -2000], [Key.rise, 300]] })],
    { R1: 300 }, [Float.rise, Float.heal]],
  ['an unyielding hero takes no healing, and leaves when it ends',
    () => [strike({ R1: [[Key.unyield, 1], [Key.blow, -2000]], R2: [[Key.unyield, 1], [Key.blow, -2000]] }), cast('R3', 0, { R1: [[Key.hp, 400]] }), cast('R2', 0, { R2: [[Key.unyield, 0]] })],
    { R1: 0, R2: 'gone' }, [Float.unyield]],
  ['a hero acts on its death',
    () => [strike({ R1: [[Key.actOnDeath, 1], [Key.blow, -2000]] }), cast('R1', skillOf('R1'), { L1: [[Key.blow, -40]], R2: [[Key.addShield, 9]] })],
    { R1: 'gone', L1: 960 }, [Float.shield]],
  ['a hero has a last action', () => [cast('R1', 0, { R1: [[Key.lastAction, 1]] })], { R1: 'gone' }, []],
  ['an enemy is revived while it still falls',
    () => [strike({ R1: [[Key.blow, -2000]] }), cast('L1', 0, { R1: [[Key.revive, 1], [Key.setMaxHp, 500], [Key.setHp, 250]] })],
    { R1: 250 }, [Float.revive]],
  ['lightning does not drop the other changes',
    () => [strike({ R2: [[Key.lightningMark, 1]] }), strike({ R1: [[Key.hp, -1]], R2: [[Key.protect, 1], [Key.lightningStrike, -2000], [Key.rise, 77]], R3: [[Key.hp, -3]] }), cast('R2', 0, { R2: [[Key.lightningMark, 0]] })],
    { R1: 999, R2: 77, R3: 997 }, [Float.rise]],
  ['words cost nothing',
    () => [cast('L1', 0, { L1: [[Key.feignedLoss, -99], [Key.rallyWord, 1], [Key.damageWord, 0]], R1: [[Key.guardWord, 0], [Key.unstoppableWord, 1], [Key.damageWord, 1]] })],
    {}, [Float.loss, Float.rally, Float.damageDown, Float.guardDown, Float.unstoppable, Float.damageUp]],
  ['a cleared guard lingers until the next blow',
    () => [buff('R1', buffOf(EBuffActType.invincible), add), buff('R1', buffOf(EBuffActType.invincible), clear, [[Key.lingerGuard, 1], [Key.dispelled, 1]]), strike({ R1: [[Key.blow, -1]] })],
    { R1: 999 }, [Float.immune, Float.dispelled, Float.cleansed]],
  ['damage over time kills',
    () => [buff('R1', buffOf(EBuffActType.burn), add, [[Key.burnt, 1]]), buff('R1', buffOf(EBuffActType.weak), addFail, [[Key.buffFailed, 1]]), buff('R1', buffOf(EBuffActType.burn), timeEffect, [[Key.timedAnger, -1], [Key.damageOverTime, -1000]])],
    { R1: 'gone' }, [Float.burnt, Float.buffFailed, Float.angerLost, Float.burnLoss]],
  ['the dead do not act', () => [strike({ R1: [[Key.blow, -1000]] }), cast('R1', skillOf('R1'), { L1: [[Key.blow, -5]] })], { R1: 'gone' }, []],
];

/** The hit points of the heroes that have lost any. */
const wounds = (field: ReturnType<typeof standing>) =>
  Object.fromEntries(
    ['L1', 'L2', 'L3', 'R1', 'R2', 'R3']
      .map((who) => [who, field[who]?.hp ?? 'gone'])
      .filter(([, hp]) => hp !== FULL_HP),
  );

// In the first case a shield of 150 takes half of the 300, which leaves R1 with 850. R2 loses 70
// to the piercing blow and 10 to the backlash, as the shield takes the other 1000. In the second,
// 5 + 100 + 9 + 6 = 120 leaves 880, and `exposed` costs nothing.
it.each(CASES)('%s', async (_name, steps, hp, shown) => {
  expect(wounds(await play(recordOf(steps())))).toEqual(hp);
  // Further floats may appear, and their order is free. A case with an empty list therefore checks
  // the hit points alone.
  expect(floats).toEqual(expect.arrayContaining(shown));
});

it('begins with what earlier fights have left', async () => {
  const record = recordOf([strike({ R1: [[Key.blow, -100]] })]);
  // Only the first hero of each side is changed. The blow of 100 must then count from 300, not
  // from full hit points.
  for (const { hero_list } of record.role_list) assign(hero_list[0]!, { hp: int64.from(300), anger: 1 });
  const { L1, R1 } = await play(record);
  expect([L1, R1]).toEqual([
    { hp: 300, anger: 1 },
    { hp: 200, anger: 1 },
  ]);
});

it('turns each missile from its shooter towards its target', async () => {
  const turn = vi.spyOn(AnimationNode.prototype, 'turnClip');
  // The three targets stand at different heights as seen from L2, so each gives the missiles
  // another slope.
  const blow: [number, number][] = [[Key.blow, -100]];
  await play(recordOf([cast('L2', skillOf('L2'), { R1: blow, R2: blow, R3: blow })]));
  // Only the direction is kept: -1 is upwards, 0 level and 1 downwards.
  const slopes = turn.mock.calls.map(([degrees]) => Math.sign(Math.sin((degrees * Math.PI) / 180)));
  turn.mockRestore();
  // The calls are cut into threes, one for each target. Three gusts with two halves make six such
  // groups, or 18 turns.
  const clips = Array.from({ length: slopes.length / 3 }, (_, clip) => slopes.slice(clip * 3, clip * 3 + 3));
  expect(clips, 'three gusts, each with two halves, fly up, level and down').toEqual(Array(6).fill([-1, 0, 1]));
});

it('says only once that a hero fights on', async () => {
  const changes = {
    R1: [
      [Key.unyield, 1],
      [Key.blow, -2000],
    ],
  } satisfies Parameters<typeof cast>[2];
  await play(recordOf([strike(changes)]));
  // The table of cases would accept a word that is shown twice, so the exact number is checked
  // here.
  expect(floats.filter((kind) => kind === Float.unyield)).toHaveLength(1);
});

it('names the sides where they stand, and opens the halo of the sign that is tapped', async () => {
  const record = recordOf([], { type: ERoundFightType.arena });
  // The halo ids follow the sides, 2 on the left and 3 on the right, so the calls show whose sign
  // was tapped.
  for (const [at, role] of record.role_list.entries()) assign(role, { name: at === 0 ? '甲' : '乙', halo_id: at + 2 });
  const open = vi.spyOn(fightPort, 'showHalo').mockReturnValue();
  const { leftName, rightName, leftSignBtn, rightSignBtn, passIcon } = layer.hud.parts;
  // This hero is wounded before the fight, and must not begin it with full hit points.
  assign(record.role_list[1]?.hero_list[0], { hp: int64.from(400) });
  const seen: string[] = [];
  for (const [type, sign] of [
    [ERoundFightType.arena, leftSignBtn],
    [ERoundFightType.chanllage, rightSignBtn],
  ] as const) {
    // A tenth of a second is enough for the names to appear, and the fight is still running when
    // the sign is tapped.
    await play({ ...record, type }, { ms: 100 });
    expect(standing().R1?.hp).toBe(400);
    seen.push(`${leftName.text} ${rightName.text} ${passIcon.source}`);
    const { x, y } = pressPoint(sign) as Point;
    stage.touch.begin(x, y);
    stage.touch.end(x, y);
    // The fight is skipped and given a second to clear away, since the next type starts on the
    // same layer.
    replay.fightPass(true);
    await stepAndLoad(1000);
  }
  expect([seen, open.mock.calls]).toEqual([
    ['甲 乙 y_yh_tb2', '甲 乙 zz_icon_tuichu'],
    [[2], [3]],
  ]);
  open.mockRestore();
});

it('sums up the blows of one skill, and keeps the speed that was chosen', async () => {
  const { hud } = layer;
  const { totalCaption, totalLabel, speedBtn } = hud.parts;
  const saved = vi.spyOn(fightSpeedPort, 'saveStep');
  await play(recordOf([]), { ms: 100 });
  const totals: string[] = [];
  // The amounts of one group add up, 5 + 7 = 12. The healing that follows must read 4, so nothing
  // may carry over once `hideTotal` has run.
  for (const [isDamage, ...amounts] of [
    [true, 5, 7],
    [false, 4],
  ] as const) {
    for (const amount of amounts) hud.addToTotal(isDamage, amount);
    totals.push(`${totalCaption.source} ${totalLabel.text}`);
    hud.hideTotal();
  }
  expect(totals).toEqual(['txt_zongshanghai 12', 'txt_zongzhiliao 4']);
  hud.setMaxPlayScale(2);
  // With a highest step of 2, the first tap leads to 2 and the second back to 1.
  const steps = [1, 2].map(() => {
    const { x, y } = pressPoint(speedBtn) as Point;
    stage.touch.begin(x, y);
    stage.touch.end(x, y);
    clock.advance(400, 100);
    return hud.getCurPlayScale();
  });
  replay.fightPass(true);
  // The choice is saved once, with the step that was on at the end; a save at each tap would give
  // 2 and then 1.
  expect([steps, saved.mock.calls]).toEqual([[2, 1], [[1]]]);
});

it("tells a boss's mode what the rearmost has lost", async () => {
  const bossHurt = vi.fn();
  const mode = vi.spyOn(fightModes, 'get').mockReturnValue({ bossHurt });
  await play(recordOf([strike({ R1: [[Key.hp, -100]], R3: [[Key.hp, -250]] })]));
  mode.mockRestore();
  // Only R3 counts, although R1 is hurt too. It has lost 250 of its 1000 hit points, which is told
  // as 25 percent, in a single call.
  expect(bossHurt.mock.calls).toEqual([[25]]);
});

it('shows rage as four pips and what is beyond as a number, and a mark for each rise of the damage', () => {
  const hero = { ...blankAttributes(), level: 60 };
  const plate = new Plate(hero);
  const pip = loader.getTexture('zz_name_nl');
  const seen = [0, 3, 4, 5].map((anger) => {
    plate.show({ ...hero, anger });
    // Pips are told by their texture and must be visible, since hidden ones may remain among the
    // children.
    const pips = plate.children.filter((child) => child instanceof Bitmap && child.visible && child.texture === pip);
    return [pips.length, ...textsIn(plate)].join(' ');
  });
  // Up to 4 the pips alone tell the rage, and 60 is the level. At 5 the number is the whole rage,
  // not the 1 beyond the pips.
  expect(seen).toEqual(['0 60', '3 60', '4 60', '4 5 60']);
  const marks = new StatusMarks(true);
  const stacks = [1, 1, -1].map((change) => {
    marks.stackDamageUp(change);
    return textsIn(marks).join();
  });
  // A single rise shows no number, the second makes it `x2`, and taking one away brings back the
  // plain mark.
  expect(stacks).toEqual(['', 'x2', '']);
  // A buff's effect stays until the last buff of its kind is gone.
  const carried = new CarriedBuffs();
  for (const id of [1, 2]) carried.addBuff(EBuffActType.burn, id);
  // Both buffs are of the same kind, so the first removal answers `false` and only the second
  // `true`.
  expect([1, 2].map((id) => carried.removeBuff(EBuffActType.burn, id))).toEqual([false, true]);
});

it('reuses an artifact only in the form that it had', async () => {
  const artifactOf = async (change_lev: number) => {
    const record = recordOf([]);
    record.role_list[0]!.ga_list.push({ id: 1, base_id: Item.xuanyuanSword, change_lev });
    // The artifact is there as soon as the fight has started, so no tick is needed. It must be
    // read before the skip clears the field.
    await play(record, { ms: 0 });
    const [artifact] = field.fighters.artifacts;
    replay.fightPass(true);
    return artifact!;
  };
  const plain = await artifactOf(0);
  expect(await artifactOf(1)).not.toBe(plain);
  // The plain form must come back as the very same object, even though the other form was used in
  // between.
  expect(await artifactOf(0)).toBe(plain);
  // An artifact that stays unused this long is destroyed, so the cache does not hold it forever.
  clock.advance(10_100, 100);
  expect(plain.isDestroy()).toBe(true);
});

it('shows the background that was asked for last, whichever arrives first', async () => {
  const answers: ((texture: Texture) => void)[] = [];
  // The answers are held back instead of being given at once, so both requests are open before the
  // first texture arrives.
  const loads = vi.spyOn(ResMgr.gInst(), 'loadUrlRes').mockImplementation((_path, _type, answer) => {
    answers.push((texture) => answer(texture, ''));
  });
  const background = new FightBackground();
  const older = loader.getTexture('fight_lamp')!;
  const newer = loader.getTexture('bonesshadow')!;
  background.changeSceneId(1, []);
  background.changeSceneId(2, []);
  // The spy can go as soon as both requests are made, since the stored answers no longer depend on
  // it.
  loads.mockRestore();
  answers[0]!(older);
  answers[1]!(newer);
  expect(background.children[0]).toHaveProperty('texture', newer);
});

it('shakes the scene each time', () => {
  const background = new FightBackground();
  const painting = background.children[0]!;
  const places = [0, 1].flatMap(() => {
    background.fightShock(100);
    // The steps add up: the first look is at 50 ms, halfway through the shake, and the second at
    // 150 ms, when it is over. `Math.abs` leaves open to which side the painting moves.
    return [50, 100].map((ms) => {
      clock.advance(ms);
      return Math.abs(painting.x);
    });
  });
  // The second pair must equal the first, so a finished shake may not keep the next one from
  // starting.
  expect(places).toEqual([10, 0, 10, 0]);
});

describe('what is missing is reported, and the changes still count', () => {
  const blow = { R1: [[Key.blow, -100]] } satisfies Parameters<typeof cast>[2];
  const { res } = GlobalCtrl.gInst();

  // The blow of 100 must cost R1 its hit points even if it cannot be shown properly. Taking the
  // reports out here also keeps the check after each test from failing on the expected one.
  async function survives(record: FightRecord, report: RegExp) {
    expect(wounds(await play(record))).toEqual({ R1: 900 });
    expect(reports.splice(0).join()).toMatch(report);
  }

  it('a skill row', () => survives(recordOf([cast('L1', 42, blow)]), /skill 42/));

  it('an action', async () => {
    // Read before the spy is set, since the mocked row is a copy of this one with an action that
    // the model does not have.
    const skill = skills.row(skillOf('L1'))!;
    const row = vi.spyOn(skills, 'row').mockReturnValue({ ...skill, skill_act: 'somersault' });
    await survives(recordOf([strike(blow)]), /somersault/);
    row.mockRestore();
  });

  it('a model row', () => {
    // Only the first lookup fails; the ones after it get the real row again, so later tests are
    // not affected.
    vi.spyOn(res, 'getHeroModelRes').mockReturnValueOnce(undefined);
    return survives(recordOf([strike(blow)]), /205010 has no model/);
  });

  it('a model file', async () => {
    const record = recordOf([strike(blow)]);
    record.role_list[0]!.hero_list[0]!.base_id = 205030;
    // A model left from an earlier fight would hide the lost file, so what is not in use is
    // cleared first.
    ResMgr.gInst().clearUnuseRemoteRes();
    lostFiles.add(/205030_ske/);
    await survives(record, /without some of its models/);
    // Later tests need these files again, so the list is emptied once the fight is over.
    lostFiles.clear();
  });

  it('an artifact and its action', async () => {
    const record = recordOf([cast('L1', skillOf('L1'), blow, { self_type: ERoundObjType.artifact })]);
    // The acting id 1 now means an artifact instead of a hero, so the record needs an artifact
    // with this id.
    record.role_list[0]!.ga_list.push({ id: 1, base_id: Item.demonGourd, change_lev: 0 });
    vi.spyOn(res, 'getArtifactModelInfo').mockReturnValueOnce(undefined);
    await survives(record, /artifact 13040010/);
  });

  it('the height of a knock-up', async () => {
    const thrower = heroBases.rows().find(({ name }) => name === '甘宁')!;
    const record = recordOf([cast('L1', thrower.anger_skill, blow)]);
    // The first hero becomes the owner of the skill, so that the model and the action fit
    // together.
    record.role_list[0]!.hero_list[0]!.base_id = thrower.base_id;
    // The answer stays empty for the whole fight, not just for one lookup, so the spy must be
    // restored afterwards.
    const throws = vi.spyOn(res, 'getModelFightShowInfo').mockReturnValue(undefined);
    await survives(record, /air_params/);
    throws.mockRestore();
  });
});
