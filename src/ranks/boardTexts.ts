/*
 * Turns the raw numbers and descriptions of a ranking into the texts that its view shows.
 * `BOARD_TEXTS` is looked up by ranking type, and its functions only format what they get, without
 * requesting anything. Rankings that differ just in title or caption share the builders `floors`
 * and `counted`, and the others spell out their own texts.
 */
import { RoleCtrl } from '#framework';
import type { RankLine } from '#kit/rank/RankEntry';
import { type RankBoard, type RankRow, RankType } from './RankConst';

type Words = Omit<RankLine, 'rank'>;

/**
 * The texts of a ranking. Each function returns the texts of a line, to which the view adds the player's name and
 * portrait. If the result includes a `player`, the line shows that one instead, such as the leader of a guild.
 */
export interface BoardTexts {
  title: string;
  row(row: RankRow): Words;
  /** The texts for the panel of the first place. Without this function, the ranking has no such panel. */
  first?(row: RankRow): Words;
  /**
   * Unlike the other two, this gets the whole reply, because the player's own values are stored
   * beside the list and not in a row.
   */
  own(board: RankBoard): Words;
}

const floors = (title: string): BoardTexts => ({
  title,
  row: ({ val1 }) => ({ caption: '通关层数', value: `${val1}` }),
  first: ({ val1 }) => ({ value: `已通关:${val1}` }),
  own: ({ self_val1 }) => ({ value: `${self_val1}层` }),
});

/**
 * With the caption "积分" and a `val1` of 120, a row shows "积分" and "120". Only the player's own
 * line adds a colon to the caption.
 */
const counted = (title: string, caption: string): BoardTexts => ({
  title,
  row: ({ val1 }) => ({ caption, value: `${val1}` }),
  first: ({ val1 }) => ({ caption, value: `${val1}` }),
  own: ({ self_val1 }) => ({ caption: `${caption}：`, value: `${self_val1}` }),
});

const pointsAndPower = (points: unknown, power: number) => ({ value: `积分：${points}`, detail: `战力：${power}` });

/**
 * Takes just the two values instead of a whole row, so that the player's own values can be passed
 * in as well.
 */
const explored = ({ val1, val2 }: Pick<RankRow, 'val1' | 'val2'>) => ({
  note: `${val1}层`,
  hidesTitle: true,
  caption: '探索度',
  value: `${val2}`,
});

/**
 * Not every ranking type has an entry, so a lookup can give undefined.
 */
export const BOARD_TEXTS: Partial<Record<number, BoardTexts>> = {
  [RankType.fc]: {
    ...counted('战力排行榜', '战力'),
    // The player's power comes from the local role data, not from the reply, and is 0 while there
    // is no role data. This must stay after the spread to replace the `own` of `counted`.
    own: () => ({ caption: '战力：', value: `${RoleCtrl.gInst().getRoleInfo()?.fc ?? 0}` }),
  },
  [RankType.campagin]: {
    title: '征战排行榜',
    // Breaks the line at the first space only: "a b c" becomes "a", then "b c".
    row: ({ desc }) => ({ value: desc.replace(' ', '\n') }),
    first: ({ desc }) => ({ value: desc }),
    own: ({ desc }) => ({ value: '', note: `征战进度：${desc}`, hidesTitle: true }),
  },
  [RankType.runningMan]: floors('过关斩将排行榜'),
  [RankType.singCamp_wei]: floors('大魏之路排行榜'),
  [RankType.singCamp_shu]: floors('蜀汉之路排行榜'),
  [RankType.singCamp_wu]: floors('东吴之路排行榜'),
  [RankType.singCamp_qun]: floors('群雄之路排行榜'),
  [RankType.endlessTrial]: floors('守卫荆州排行榜'),
  [RankType.guild]: {
    title: '军团排行榜',
    // The row describes a guild, but its name is the leader's. The spread makes a copy, so the
    // stored row keeps the plain name.
    row: (row) => ({
      player: { ...row, name: `团长:${row.name}` },
      heading: `${row.desc} ${row.val2}级`,
      detail: `成员:${row.val3}/${row.val4}`,
      caption: '总战力',
      value: `${row.val1}`,
    }),
    first: (row) => ({
      player: { ...row, name: `团长：${row.name}` },
      heading: row.desc,
      value: `总战力：${row.val1}`,
      detail: `等级：${row.val2}   成员：${row.val3}/${row.val4}`,
    }),
    // An empty `desc` means that the player has no guild, and the heading then says so.
    own: ({ desc, self_val1 }) => ({
      player: undefined,
      heading: desc || '尚未加入军团',
      caption: '总战力：',
      value: `${self_val1}`,
    }),
  },
  [RankType.arena]: counted('竞技场排行榜', '积分'),
  [RankType.taxes]: counted('征收排行榜', '征收次数'),
  [RankType.warlords]: {
    title: '群雄逐鹿排行榜',
    row: ({ val1, val2 }) => pointsAndPower(val1, val2),
    own: ({ self_val1, self_val2 }) => pointsAndPower(self_val1, self_val2),
  },
  [RankType.quick]: counted('速战排行榜', '速战次数'),
  [RankType.travel]: counted('游历排行榜', '游历次数'),
  [RankType.expedition]: counted('单骑救主排行榜', '通关积分'),
  [RankType.maoxian]: {
    title: '皇陵排行榜',
    row: explored,
    first: explored,
    // The caption comes after the spread so that it wins over the one without a colon.
    own: ({ self_val1, self_val2 }) => ({ ...explored({ val1: self_val1, val2: self_val2 }), caption: '探索度：' }),
  },
};
