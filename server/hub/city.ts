import { activityStatus } from '#framework/ComCt';
import { BASE_ID_GOLD, EFunOpenLevel } from '#framework/GlobalConst';
import { EPromptType, RED_PACKET_ACTIVITY } from '#hub/city/NCityConst';
import { DONE, defineDailyState, defineFeature, defineState, midnightOf, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';

/** The skeleton of the figure that brings the greeting. */
const GREETER = 900020;
const PACKET_GOLD = [18, 28, 38, 66, 88];
const GREETINGS = [
  '灯火万家，五谷丰登，\n愿主公岁岁平安！',
  '旗开得胜，马到成功，\n愿主公早定天下！',
  '府库充盈，贤才云集，\n愿主公福泽绵长！',
];

const prompts = defineState('city.prompts', () => ({ list: [] as { type: number; msg: string }[] }));
const today = defineDailyState('city.today', () => ({ tookPacket: false }));

function setPrompts(player: Player, list: { type: number; msg: string }[]): void {
  prompts.of(player).list = list;
  player.send(11203, { type_list: list });
}

const promptsBut = (player: Player, type: number) => prompts.of(player).list.filter((prompt) => prompt.type !== type);

/**
 * Shows a prompt in the player's city until the player follows or drops it. It replaces an older prompt of the same
 * type.
 */
export function addPrompt(player: Player, type: EPromptType, msg: string): void {
  setPrompts(player, [...promptsBut(player, type), { type, msg }]);
}

/** Removes a prompt that the player has followed, or that no longer applies. */
export function dropPrompt(player: Player, type: number): void {
  const others = promptsBut(player, type);
  if (others.length < prompts.of(player).list.length) setPrompts(player, others);
}

function sendPacket(player: Player): void {
  const start = midnightOf(player.world.now);
  player.send(19229, {
    res: 1,
    msg: '',
    activity_id: RED_PACKET_ACTIVITY,
    unique_id: player.day,
    entrance: 0,
    status: activityStatus.open,
    start_time: start,
    end_time: midnightOf(start, 1),
    is_show: 1,
    is_reward: Number(today.of(player).tookPacket),
    module_id: GREETER,
    greetings: GREETINGS[player.day % GREETINGS.length] ?? '',
  });
}

export const city = defineFeature({
  name: 'city',

  requests: {
    // The client sends this whenever it shows the city, and after a reconnect.
    11203(player) {
      player.send(11203, { type_list: prompts.of(player).list });
      player.emit('cityShown');
    },
    11204: (player, { type }) => dropPrompt(player, type),

    19229(player, { activity_id }) {
      if (activity_id !== RED_PACKET_ACTIVITY) refuse('活动未开启');
      player.needLevel(EFunOpenLevel.hb);
      sendPacket(player);
    },

    19230(player) {
      player.needLevel(EFunOpenLevel.hb);
      if (today.of(player).tookPacket) refuse('今日已领取过红包！');
      today.of(player).tookPacket = true;
      player.send(19230, DONE);
      grant(player, [{ base_id: BASE_ID_GOLD, num: player.dice.pick(PACKET_GOLD) }]);
    },
  },

  commands: {
    主城提示(player, [type, msg = '有新的军情']) {
      addPrompt(player, Object.values(EPromptType).find((known) => known === Number(type)) ?? refuse('参数错误'), msg);
    },
  },

  on: {
    // The client asks for the daily red packet only once per connection, so push that of the new day.
    newDay(player) {
      if (player.role.lev >= EFunOpenLevel.hb) sendPacket(player);
    },
  },
});
