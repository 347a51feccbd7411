import type { ServerMark } from '#kit/player/looks';
import { ownPlayer } from '#kit/rank/RankEntry';
import type { RankLines } from '#kit/rank/RankList';
import type { RecvRecord } from '#net/protocol';

/** The lines that a board shows for the luck beast's or the year beast's ranking of players. */
export function playerLines(
  { rank_list, my_rank, my_score }: RecvRecord<19176>,
  caption: string,
  server?: ServerMark,
): RankLines {
  return {
    lines: rank_list.map((player) => ({
      rank: player.rank,
      player,
      server,
      caption,
      value: String(player.score.dataNum),
    })),
    own: { rank: my_rank, player: ownPlayer(), caption, value: String(my_score.dataNum) },
  };
}
