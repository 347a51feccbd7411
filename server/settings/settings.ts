/*
 * Handles what a player sends about preferences and feedback: stored client settings, bug reports,
 * reports about other players, gift codes and the choice of a home city. Each handler stops
 * through `refuse` on bad input and otherwise changes state and replies. The settings text and the
 * used gift codes share one lasting state per player, while a daily state limits how many reports
 * are taken. Reports of both kinds go into collections of the world.
 */
import { giftCodes } from '#content/settings/gifts.data';
import { isBlank } from '#framework/util/StringUtil';
import {
  BugKind,
  DAILY_REPORTS,
  MAX_WRITTEN,
  type PlayerSettings,
  parseSettings,
  REPORT_REASONS,
} from '#settings/SettingConst';
import { homeCities } from '#settings/tables';
import { REPORT_LEVEL } from '#social/friends/FriendConst';
import {
  DONE,
  defineCollection,
  defineDailyState,
  defineFeature,
  defineState,
  type Player,
  refuse,
  wholeNumber,
} from '../core';
import { grant } from '../items/rewards';
import { sendChatHistory } from '../social/chat';

/**
 * The longest text that is stored. It applies to a client's settings, to the evidence in a report, and to a bug report
 * with the details that the platform adds.
 */
const MAX_STORED = 8000;

/**
 * `content` is kept as the client's raw text and parsed only in `settingsOf`, so '{}' stands for a
 * client that has stored nothing yet.
 */
const saved = defineState('settings', () => ({ content: '{}', usedCodes: [] as string[] }));
const today = defineDailyState('settings.today', () => ({ bugs: 0, reports: 0 }));

const emptyReport = () => ({ from: 0, time: 0, type: 0, content: '' });

export const bugReports = defineCollection('bugReports', 1, () => ({ ...emptyReport(), title: '' }));
export const playerReports = defineCollection('playerReports', 1, () => ({ ...emptyReport(), about: 0, evidence: '' }));

/** The settings that the player's client has stored. They include whether the player is hidden on a board. */
export const settingsOf = (player: Player): PlayerSettings => parseSettings(saved.of(player).content);

/**
 * A text of exactly `most` characters passes: with 8000, a length of 8000 is stored and 8001 is
 * refused.
 */
const within = (text: string, most: number) => (text.length <= most ? text : refuse('内容过长'));

const isOneServer = (player: Player) => player.tip('本服独成一组，无需跨服分组');

export const settings = defineFeature({
  name: 'settings',

  requests: {
    11101: (player) => player.send(11101, saved.of(player)),

    11102(player, { content }) {
      saved.of(player).content = within(content, MAX_STORED);
      player.send(11102, { res: 1, code: 0 });
    },

    11130(player, { type, title, content }) {
      if (isBlank(title) || isBlank(content)) refuse('请填写标题和内容');
      // The counter rises before it is compared, so exactly `DAILY_REPORTS` requests pass and the
      // next one is refused. Blank reports are turned away earlier and never reach the counter.
      if (++today.of(player).bugs > DAILY_REPORTS) refuse('今日反馈次数已达上限');
      bugReports.add(player.world, () => ({
        from: player.id,
        time: player.world.now,
        type: wholeNumber(type, BugKind.fault, BugKind.suggestion),
        title: within(title, MAX_WRITTEN),
        content: within(content, MAX_STORED),
      }));
      player.send(11130, { res: 1, msg: '提交成功，多谢主公' });
    },

    11131(player, { no }) {
      // Trimming and upper-casing give " abc " and "ABC" the same form. The used list holds that
      // form too, so another spelling cannot redeem a code twice.
      const code = no.trim().toUpperCase();
      const rewards = giftCodes.get(code) ?? refuse('兑换码无效');
      const { usedCodes } = saved.of(player);
      if (usedCodes.includes(code)) refuse('该兑换码已使用过');
      usedCodes.push(code);
      grant(player, rewards);
      player.send(11131, { res: 1, msg: '兑换成功' });
    },

    12076(player, { cid }) {
      // The client names only the city. The province comes from the same table row, so the two
      // always match.
      const { province, city } = homeCities.row(cid) ?? refuse('没有这座城市');
      player.role.province = province;
      player.role.city = city;
      player.send(12076, DONE);
      sendChatHistory(player);
    },

    12095(player, { id, type, content, evidence }) {
      if (player.role.lev < REPORT_LEVEL) refuse(`${REPORT_LEVEL}级开放举报功能`);
      const target = player.world.player(id.dataNum) ?? refuse('玩家不存在');
      if (target === player) refuse('不能举报自己');
      // Either a reason or evidence is enough. Together with the checks above, this runs before
      // the daily count, so an invalid report does not use up one of the day's attempts.
      if (!content && !evidence) refuse('请勾选举报证据或输入理由');
      if (++today.of(player).reports > DAILY_REPORTS) refuse('今日举报次数已达上限');
      playerReports.add(player.world, () => ({
        from: player.id,
        about: target.id,
        time: player.world.now,
        type: wholeNumber(type, 1, REPORT_REASONS.length),
        content: within(content, MAX_WRITTEN),
        evidence: within(evidence, MAX_STORED),
      }));
      player.send(12095, DONE);
    },
  },

  commands: {
    gm强制跨服分组: isOneServer,
    分组跨服群雄逐鹿: isOneServer,
    龙战于野分服: isOneServer,
    跨服竞技分服: isOneServer,
  },
});
