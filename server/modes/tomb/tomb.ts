/*
 * Runs an expedition through the tomb: a party sets out, beats guards and a leader on each layer,
 * picks up what lies open and takes the stairs down. The request handlers check the run, the cell
 * and the hero first, then change the shared run state and send the client the parts that changed.
 * Both a won fight and a soul potion end in `slay`, and both opening a cell and going down end in
 * `pickUp`. The run lasts for one cycle, at whose close `mailSpoils` pays out what is owed and
 * resets it, while the best layer stays in `progress` and decides where the next run starts.
 */
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { TOMB_PARTY } from '#heroes/roster/rosterRules';
import type { Amount } from '#items/tables';
import { Bubble, Title } from '#looks/lookIds';
import { BOSS_SGC, BOX_PRIZES, BUFFS, CellType, KEY, MOST_BOUGHT, POTION_SHARE, SETBACK } from '#modes/tomb/AdvConst';
import { killTargets } from '#modes/tomb/tables';
import { foeLevel, foeName, joinRefusal, NO_LAYER_LEFT, NO_USE_LEFT, potionsForSale } from '#modes/tomb/tombRules';
import { RankType } from '#ranks/RankConst';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { type Hero, heroOf, kindOf, pushHeroes } from '#server/heroes/roster';
import { grant, Notice, pay } from '#server/items/rewards';
import { fightFoe, foeSide, heal, lifeFields, lifeOf, restore } from '#server/kit/party';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { defineBoard } from '#server/ranks/boards';
import { grantLook } from '#server/settings/looks';
import { did, reached } from '#server/tasks/deeds';
import { type Cell, cellRecord, fell, newBoard, PICKED_UP } from './board';
import {
  addBuff,
  bonusesOf,
  cellOf,
  cycles,
  finish,
  killRecord,
  noteLoot,
  partyOf,
  progress,
  type Run,
  runOf,
  runs,
  sendState,
} from './run';
import { finds, layers } from './tables';

const SPRING_SHARE = 0.2;
/** Players earn a title and a chat bubble for clearing every tenth layer. */
const HONOURED_EVERY = 10;
/** The fight scene by firelight. */
const SCENE = 7;
/**
 * The cell types that can hold a foe. `foeAt` refuses other types.
 */
const FOES = [1, 2, 3, 4, CellType.leader];
/**
 * For each find, the counter in `run.supplies` that it raises and the name shown to the player.
 */
const SUPPLIES = {
  [CellType.lifePotion]: ['life_potion', '金疮药'],
  [CellType.soulPotion]: ['soul_potion', '追魂散'],
  [CellType.token]: ['call_shop', '商贩令'],
} as const;

const board = defineBoard('tomb', {
  // The best layer comes first, followed by the number of cells explored.
  measure: (player) => [progress.of(player).best, progress.of(player).explored],
  simulated({ lev, fc }, { luck }) {
    // The last layer whose power is within a twelfth of the player's, raised by luck. With `fc`
    // 12000 and luck 0 the limit is 1000. If the third row is the last within it, index 2 becomes
    // layer 3. When no row fits, -1 becomes 0.
    const layer =
      lev < EFunOpenLevel.adventure ? 0 : layers.rows().findLastIndex((row) => row.fc <= (fc * (1 + luck)) / 12) + 1;
    return [layer, Math.round(layer * (6 + 4 * luck))];
  },
});

/**
 * Replaces the board and empties the loot, but leaves party, wounds, supplies, buffs and kills as
 * they are. Finds still lying on the old board are gone after this, so `descend` picks them up
 * first. The best layer can rise here but not fall.
 */
function enter(player: Player, layer: number): void {
  assign(runs.of(player), { layer, cells: newBoard(player.dice, layer), loot: [] });
  progress.of(player).best = Math.max(progress.of(player).best, layer);
  reached(player, 'tombFloor', layer);
}

/**
 * Refuses heroes outside the party and those without life left, so callers can use the result
 * directly.
 */
function living(player: Player, id: number): Hero {
  const hero = partyOf(player).find((member) => member.id === id) ?? refuse('该武将不在队伍中');
  return lifeOf(runs.of(player), id) > 0 ? hero : refuse('死亡武将无法选择');
}

function foeAt(run: Run, gridId: number) {
  const cell = cellOf(run, gridId, ...FOES);
  return { cell, foe: cell.foe ?? refuse('这里没有守卫') };
}

/** Removes a beaten foe from its cell. Returns the reward, which the caller must grant. */
function slay(player: Player, run: Run, cell: Cell) {
  // Must be read before `fell` changes the cell, because a beaten leader's cell turns into the
  // stairs.
  const isLeader = cell.type === CellType.leader;
  // A leader gives three times the guard's reward: 200 coins become 600.
  const award = (layers.row(run.layer)?.award ?? []).map(({ base_id, num }) => ({
    base_id,
    num: num * (isLeader ? 3 : 1),
  }));
  fell(run.cells, cell);
  run.kills++;
  noteLoot(run, award);
  if (isLeader) did(player, 'tombClear');
  // `run.layer` is still the layer on which the leader fell, so this holds on 10, 20 and so on.
  if (isLeader && run.layer % HONOURED_EVERY === 0) {
    grantLook(player, 'title', Title.tomb);
    grantLook(player, 'bubble', Bubble.tomb);
  }
  // The whole board is sent, not just this cell, since a kill can open others.
  player.send(11064, { grid_list: run.cells.map(cellRecord) });
  player.send(11085, killRecord(run));
  return award;
}

/**
 * A gather cell rolls the dice on each call, so call this once per cell and use that result.
 * Supplies, buffs and springs yield no goods here. `pickUp` applies them itself, and they are not
 * part of the mail at the end of a cycle.
 */
function goodsIn({ dice }: Player, { type }: Cell): Amount[] {
  if (type === CellType.key) return [{ base_id: KEY, num: 1 }];
  return type === CellType.gather ? [dice.pick(finds.value ?? [])] : [];
}

/**
 * `filter` returns a new array, so `descend` can mark cells as done while it loops over the
 * result.
 */
const openFinds = ({ cells }: Run): Cell[] => cells.filter((cell) => cellRecord(cell).auto_open);

function pickUp(player: Player, run: Run, cell: Cell): void {
  const { type } = cell;
  finish(player, cell, goodsIn(player, cell), Notice.float);
  if (type === CellType.buff) addBuff(player, Number(player.dice.pick(Object.keys(BUFFS))));
  if (type === CellType.spring) {
    heal(run, SPRING_SHARE);
    player.send(11088, { msg: `饮下灵泉，全队回复${SPRING_SHARE * 100}%生命` });
    sendState(player);
  }
  if (type === CellType.lifePotion || type === CellType.soulPotion || type === CellType.token) {
    const [supply, name] = SUPPLIES[type];
    run.supplies[supply]++;
    player.send(11086, run.supplies);
    player.send(11088, { msg: `获得${name}` });
  }
}

/**
 * The check for a next layer comes before anything is picked up. The loot is sent after the
 * pick-up, so that it includes the last finds, and before `enter` empties it.
 */
function descend(player: Player, run: Run): void {
  if (!layers.row(run.layer + 1)) refuse(NO_LAYER_LEFT);
  for (const cell of openFinds(run)) pickUp(player, run, cell);
  player.send(11081, { list: run.loot });
  enter(player, run.layer + 1);
  sendState(player);
}

/**
 * Two limits apply: the potions in stock and the uses left in this cycle, which start at 10 for
 * life and 5 for soul potions. Each comparison sees the count from before the decrement, so a
 * count of 1 passes and leaves 0, while 0 is refused.
 */
function usePotion({ supplies }: Run, type: typeof CellType.lifePotion | typeof CellType.soulPotion): void {
  const [supply, name] = SUPPLIES[type];
  if (supplies[supply]-- === 0) refuse(`${name}不足`);
  if (supplies[`left_${supply}`]-- === 0) refuse('本轮使用次数已用完');
}

/** At the end of a cycle, mails the unclaimed rewards for kills, and everything that was left open. */
function mailSpoils(player: Player): void {
  const run = runs.of(player);
  // A target is due once the kills reach it, unless it was claimed. With 50 kills and 30 and 40
  // claimed, the targets 5, 10 and 20 remain.
  const due = killTargets.rows().filter(({ num }) => num <= run.kills && !run.claimed.includes(num));
  const spoils = [...due.flatMap(({ award }) => award), ...openFinds(run).flatMap((cell) => goodsIn(player, cell))];
  const party = partyOf(player);
  // Targets, finds and party are all read before this, as the reset clears them. The heroes are
  // pushed afterwards, so that the `heroEntry` hook no longer marks them as being in the tomb.
  runs.reset(player);
  pushHeroes(player, party);
  mailUnclaimed(player, '大汉皇陵', spoils);
}

export const tomb = defineFeature({
  name: 'tomb',
  settles: [cycles.atCloseForAll('tomb.cycle', mailSpoils)],
  boards: { [RankType.adventure]: board },

  requests: {
    11060: (player, { sign }) => sendState(player, sign),

    11065(player, { list }) {
      player.needLevel(EFunOpenLevel.adventure);
      // If all heroes of a party have been used up, `partyOf` is empty and a new party may set out
      // in the same cycle.
      if (partyOf(player).length > 0) refuse('途中无法更换武将');
      if (list.length === 0) refuse('请先选择探索皇陵武将');
      const heroes = list.map(({ id }) => heroOf(player, id));
      for (const [index, { base_id }] of heroes.entries()) {
        // Each hero is checked against those listed before it, which catches a hero named twice.
        const refusal = joinRefusal(heroes.slice(0, index), base_id);
        if (refusal) refuse(refusal);
      }
      const run = assign(runs.of(player), { party: heroes.map(({ id }) => id), fighter: 0 });
      // Runs on the first departure of a cycle. A replacement party has a layer already and
      // carries on there. A best layer of 11 starts the run on layer 4, and one of 8 on layer 1.
      if (run.layer === 0) enter(player, Math.max(1, progress.of(player).best - SETBACK));
      // Has to follow the change to `party`, which the `heroEntry` hook reads to mark these
      // heroes.
      pushHeroes(player, heroes);
      player.send(11065, DONE);
    },

    11063(player, { grid_id }) {
      const run = runOf(player);
      const cell = cellOf(run, grid_id, CellType.stairs, CellType.box, ...PICKED_UP);
      if (cell.type === CellType.stairs) descend(player, run);
      else if (cell.type === CellType.box) {
        pay(player, [{ base_id: KEY, num: 1 }]);
        finish(player, cell, [player.dice.pick(BOX_PRIZES)]);
      } else pickUp(player, run, cell);
      player.send(11063, { ...DONE, grid_id });
    },

    11075(player, { hero_id }) {
      runOf(player).fighter = living(player, hero_id).id;
      player.send(11075, { ...DONE, hero_id });
    },

    11077(player, { grid_id }) {
      const { foe } = foeAt(runOf(player), grid_id);
      // Later entries win: the level and name derived from the cell replace whatever `id` and
      // `name` the foe's own data carries.
      const hero_list = foeSide(foe).heroes.map((hero) => ({
        ...kindOf(hero.base_id),
        ...hero,
        ...lifeFields(hero),
        id: foeLevel(grid_id),
        name: foeName(grid_id),
        fc: foe.fc,
        skin_id: 0,
      }));
      player.send(11077, { grid_id, hero_list });
    },

    11066(player, { grid_id, hero_id, is_skip }) {
      const run = runOf(player);
      const { cell, foe } = foeAt(run, grid_id);
      const members = [{ pos: 2, hero: living(player, hero_id) }];
      player.send(11066, { ...DONE, grid_id });
      // Counts the attempt, whether or not the fight is won.
      did(player, 'tombFight');
      fightFoe(player, run, foe, {
        type: ERoundFightType.adventure,
        scene: SCENE,
        skip: is_skip === 1,
        members,
        bonuses: bonusesOf(run),
        // `slay` does not grant the reward. It is handed back to `fightFoe` here, while 11079
        // grants it itself.
        won: () => slay(player, run, cell),
      });
    },

    11089(player, { is_skip }) {
      progress.of(player).isSkip = wholeNumber(is_skip, 0, 1);
      player.send(11089, DONE);
    },

    11078(player, { hero_id }) {
      const run = runOf(player);
      const { id } = living(player, hero_id);
      // A hero without an entry in `wounds` is unhurt and is refused just like one whose life is
      // full again.
      restore(
        run.wounds.find((wound) => wound.id === id && wound.hp < wound.hp_max) ?? refuse('该武将生命已满'),
        POTION_SHARE,
      );
      usePotion(run, CellType.lifePotion);
      player.send(11078, { res: 1, msg: '使用成功', hero_id });
      sendState(player);
    },

    11079(player, { grid_id }) {
      const run = runOf(player);
      const { cell } = foeAt(run, grid_id);
      // Spent before the kill, so that a lack of potions stops the request while the foe still
      // stands. It works on leaders as well as guards.
      usePotion(run, CellType.soulPotion);
      grant(player, slay(player, run, cell), Notice.float);
      player.send(11079, { res: 1, msg: '击杀成功', grid_id });
      sendState(player);
    },

    11080(player, { num }) {
      const { supplies } = runOf(player);
      // `num` must be a whole number from 1 to `MOST_BOUGHT`, and it may not exceed what
      // `potionsForSale` still allows for these supplies.
      if (wholeNumber(num, 1, MOST_BOUGHT) > potionsForSale(supplies)) refuse(NO_USE_LEFT);
      supplies.soul_potion += num;
      player.pay('gold', BOSS_SGC * num);
      player.send(11086, supplies);
      player.send(11080, DONE);
    },

    11084(player, { num }) {
      const run = runOf(player);
      // `num` is both the number of kills needed and the key of the reward row.
      const { award } = killTargets.row(num) ?? refuse('没有这个奖励');
      if (run.kills < num) refuse('尚未达成');
      if (run.claimed.includes(num)) refuse('奖励已领取');
      run.claimed.push(num);
      grant(player, award, Notice.float);
      player.send(11085, killRecord(run));
      player.send(11084, DONE);
    },
  },

  commands: {
    重置冒险(player) {
      const party = partyOf(player);
      runs.reset(player);
      pushHeroes(player, party);
      sendState(player);
    },

    /** Argument: the best layer reached. A party that has set out moves to that layer. */
    设置冒险层数(player, [layer]) {
      const best = wholeNumber(layer, 1, layers.rows().length);
      progress.of(player).best = best;
      // A layer of 0 means that nobody has set out in this cycle. Then the new best layer takes
      // effect at departure, less the setback: 18 leads to a start on layer 11.
      if (runs.of(player).layer > 0) enter(player, best);
      sendState(player);
    },
  },

  on: {
    heroEntry(player, entry) {
      // Simulated players are left out before their run is looked at.
      if (player.simulated || !runs.of(player).party.includes(entry.id)) return;
      entry.arena_status = 1;
      entry.field_list.push({ type: TOMB_PARTY });
    },

    newDay(player) {
      if (player.role.lev >= EFunOpenLevel.adventure) sendState(player);
    },

    // A best layer of 8 lets a veteran's first run begin on layer 1.
    veteran: (player) => void assign(progress.of(player), { best: 8, explored: 60 }),
  },
});
