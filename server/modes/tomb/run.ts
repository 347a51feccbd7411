import { sumAmounts } from '#items/catalogue';
import type { Amount } from '#items/tables';
import { type AdvGoods, BUFF_STEP, BUFFS, RESET_TEXT, Sign } from '#modes/tomb/AdvConst';
import { killTargets } from '#modes/tomb/tables';
import { definePeriod, definePeriodicState, defineState, type Player, refuse } from '#server/core';
import { playerSide } from '#server/fight/sides';
import type { Wound } from '#server/fight/simulator/simulate';
import { withWounds } from '#server/fight/wounds';
import { findHero, heroEntry } from '#server/heroes/roster';
import { grant, type Notice } from '#server/items/rewards';
import { lifeFields } from '#server/kit/party';
import { type Cell, cellRecord } from './board';

export const cycles = definePeriod({ days: 2 });
const LIFE_USES = 10;
const SOUL_USES = 5;
/** How many stacks a buff cell gives. */
const BUFF_STACKS = 2;

export const progress = defineState('tomb', () => ({ best: 0, explored: 0, isSkip: 0 }));

export const runs = definePeriodicState(
  'tomb.run',
  (player) => cycles.at(player.world).number,
  () => ({
    party: [] as number[],
    fighter: 0,
    wounds: [] as Wound[],
    layer: 0,
    cells: [] as Cell[],
    /** Everything that the player has found on this layer so far. */
    loot: [] as Amount[],
    kills: 0,
    claimed: [] as number[],
    supplies: {
      life_potion: 3,
      soul_potion: 1,
      call_shop: 1,
      left_life_potion: LIFE_USES,
      left_soul_potion: SOUL_USES,
    },
    buffs: {} as Record<number, number>,
    /**
     * The wares of all merchants whom the player has met so far. `stall` identifies the merchant, and is 0 for
     * merchants called with a token.
     */
    wares: [] as (AdvGoods & { stall: number })[],
  }),
);

export type Run = ReturnType<typeof runs.of>;

/** The heroes of the party, without those that have been used up since it set out. */
export const partyOf = (player: Player) => runs.of(player).party.flatMap((id) => findHero(player, id) ?? []);

export const runOf = (player: Player): Run => (partyOf(player).length > 0 ? runs.of(player) : refuse(RESET_TEXT));

/** Returns an open cell that still has one of these types. Refuses if the cell is closed or already explored. */
export function cellOf(run: Run, id: number, ...types: number[]): Cell {
  const cell = run.cells[id - 1];
  if (!cell?.isOpen) refuse('击败附近守卫后可探索该区域');
  return !cell.isDone && types.includes(cell.type) ? cell : refuse('这里已经探索过了');
}

export const bonusesOf = ({ buffs }: Run) =>
  Object.entries(BUFFS).map(([id, { attr }]) => ({ [attr]: (buffs[Number(id)] ?? 0) * BUFF_STEP }));

function partyRecords(player: Player, run: Run) {
  return partyOf(player).flatMap((hero) => {
    const side = withWounds(playerSide(player, [{ pos: 1, hero }], 0, bonusesOf(run)), run.wounds);
    return side.heroes.map((fighter) => ({ ...heroEntry(player, hero), ...lifeFields(fighter) }));
  });
}

export const killRecord = ({ kills, claimed }: Run) => ({
  kill_num: kills,
  kill_process_list: killTargets
    .rows()
    .map(({ num }) => ({ num, status: claimed.includes(num) ? 2 : Number(kills >= num) })),
});

const buffRecord = ({ buffs }: Run) => ({
  buff_list: Object.entries(buffs).map(([id, num]) => ({ buff_id: Number(id), num })),
});

export function sendState(player: Player, sign: number = Sign.refresh): void {
  const run = runs.of(player);
  player.send(11060, {
    sign,
    end_time: cycles.at(player.world).end,
    cur_layer: run.layer,
    grid_list: run.cells.map(cellRecord),
    ...killRecord(run),
    ...run.supplies,
    ...buffRecord(run),
    hero_list: partyRecords(player, run),
    select_hero_id: run.fighter,
    is_skip: progress.of(player).isSkip,
    status: 0,
  });
}

export function noteLoot(run: Run, rewards: readonly Amount[]): void {
  run.loot = sumAmounts([...run.loot, ...rewards]);
}

/** Marks a cell as done, and grants its rewards. */
export function finish(player: Player, cell: Cell, rewards: readonly Amount[] = [], notice?: Notice): void {
  cell.isDone = true;
  progress.of(player).explored++;
  noteLoot(runs.of(player), rewards);
  grant(player, rewards, notice);
  player.send(11064, { grid_list: [cellRecord(cell)] });
}

export function addBuff(player: Player, id: number): void {
  const run = runs.of(player);
  run.buffs[id] = (run.buffs[id] ?? 0) + BUFF_STACKS;
  player.send(11087, buffRecord(run));
  player.send(11088, { msg: `${BUFFS[id]?.text}${(BUFF_STACKS * BUFF_STEP) / 100}%` });
}
