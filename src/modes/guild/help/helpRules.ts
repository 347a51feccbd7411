/*
 * Derives from the help state which requests are finished, where a red dot belongs and how a
 * record of aid reads. The functions build on each other: helpDots asks isFinalDue, which asks
 * completed, so dot and reward rest on one count.
 */
import { colored } from '#framework/util/StringUtil';
import { timeLayout } from '#framework/util/timeText';
import { itemConfigs } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { AidRole, HELP_POSITIONS } from '../GuildConst';
import type { HelpState } from '../GuildEvents';
import { vipName } from '../names';

/**
 * Looked up by the item's color; aidText falls back to entry 0 for an item without a row.
 */
const QUALITY_COLORS = ['', '#448822', '#1c76c8', '#ac60c0', '#da720d', '#ce4848'];

type Records = RecvRecord<18047>;

/** How many of the player's requests are complete, with all their fragments claimed. */
export const completed = ({ my_list }: HelpState): number =>
  my_list.filter((plea) => plea.reward_count === plea.max_count).length;

/**
 * Needs as many completed requests as there are places, so one finished request of two is not
 * enough.
 */
export const isFinalDue = (state: HelpState): boolean =>
  completed(state) === HELP_POSITIONS.length && !state.is_final_reward;

/** The red dots of the first two tabs: the player's own requests, and those of the others. */
export const helpDots = (state: HelpState): boolean[] => [
  state.my_list.length < HELP_POSITIONS.length ||
    isFinalDue(state) ||
    state.my_list.some((plea) => plea.reward_count < plea.be_count),
  state.count < state.max_count && state.list.length > 0,
];

function aidText({ time, base_id, num }: Records['my_list'][number], who: string): string {
  const { name = '', color = 0 } = itemConfigs.row(base_id) ?? {};
  return `[${timeLayout(time, true, false)}]${who} ${colored(`${name}*${num}`, QUALITY_COLORS[color])}`;
}

/**
 * role_name1 is the other member in both directions; opera_type decides who helped whom.
 */
export function ownAidText(aid: Records['my_list'][number]): string {
  const other = vipName(aid.role_name1, aid.vip_lev);
  return aidText(aid, aid.opera_type === AidRole.gave ? `您援助了  ${other}` : `${other}  援助了您`);
}

export const othersAidText = (aid: Records['other_list'][number]): string =>
  aidText(aid, `${vipName(aid.role_name1, aid.vip_lev)}  援助了  ${vipName(aid.role_name2, aid.vip_lev2)}`);
