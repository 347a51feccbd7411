/*
 * Turns logged fights into rows that can be replayed. Cells from the server become a line-up by
 * position, and a shared log window lists the rounds with both teams under a line with the overall
 * score. The two windows at the end differ in nothing but the replay type they pass on.
 */
import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { timeLayout } from '#framework';
import type { CardRecord } from '#heroes/widgets/cardRecord';
import { LogView } from '#kit/log/LogView';
import { byPosition, type ShownLineUp } from '#kit/player/LineUpPreview';
import { type Replay, ReplayRow } from '#kit/replay/ReplayRow';
import type { RecvRecord } from '#net/protocol';

type Fights = RecvRecord<14308>['his_list'];
type HeroCell = Fights[number]['role_list'][number]['hero_list'][number];

/**
 * Orders the cells by position and adds the two fields named differently in the cards; a free
 * position stays empty. Called without cells, it works on an empty list.
 */
export const lineUpOf = (cells: readonly HeroCell[] = []): ShownLineUp<CardRecord> =>
  byPosition(cells).map((cell) => cell && { ...cell, wakeLev: cell.wake_lev, isDgn: cell.dragon_vein_status === 1 });

/** Formats a time as "2024-3-9", or with `withTime` as "2024-3-9 08:05:00". */
export const dateText = (time: number, withTime = false) => timeLayout(time, withTime).replaceAll('-0', '-');

/** The single fights of a logged match, each with a replay button. */
class MatchFightsView extends LogView<Replay> {
  constructor(private readonly replayType: number) {
    super({ title: '对战详情', Row: ReplayRow });
  }

  showFights(fights: Fights): void {
    // The names come from the last fight. An empty log gives blank names and the score 0：0.
    const [left = '', right = ''] = fights.at(-1)?.role_list.map(({ name }) => name) ?? [];
    // Counts by the index within `role_list`: results 1, 0, 0 on the left and 0, 1, 1 on the right
    // make "1：2".
    const winsOf = (side: number) => fights.filter(({ role_list }) => role_list[side]?.result === 1).length;
    const rows = fights.map(({ loop, time, record_id, role_list }) => ({
      title: `第${loop}回合`,
      note: dateText(time),
      sides: role_list.map(({ index, fc, result, hero_list }) => ({
        name: `队伍${index}`,
        note: `战力：${fc}`,
        won: result === 1,
        heroes: lineUpOf(hero_list),
      })),
      play: () => FightCtrl.gInst().send14047(record_id, this.replayType),
    }));
    this.show(rows, `${left}  ${winsOf(0)}：${winsOf(1)}  ${right}`);
  }
}

/** The fights of a league match. */
export class KfCbatVUi extends MatchFightsView {
  constructor() {
    super(ERoundFightType.kflolVd);
  }
}

/** The fights of a team match. */
export class DzrVdUi extends MatchFightsView {
  constructor() {
    super(ERoundFightType.dzrfVd);
  }
}
