/*
 * Turns the server's messages about the guild boss into what the player sees: the state of both
 * phases, live messages, plunder records and the rules. Nothing is stored here. `GldBsCtrl` passes
 * in each reply, with the current time for the phases, and uses the results for its red dot and
 * its live message events.
 */
import { MINUTE } from '#engine/time/units';
import { ruleSection } from '#framework/alert/rules';
import { colored } from '#framework/util/StringUtil';
import { timeLayout } from '#framework/util/timeText';
import type { RecvRecord } from '#net/protocol';
import { BOSS_COOLDOWN, BOSS_TRIES, RaidLog } from '../GuildConst';
import { vipName } from '../names';

export type GldBsInfo = RecvRecord<31201>;

/** The present state of one of the day's two phases. */
export interface Phase {
  isOn: boolean;
  end: number;
  triesLeft: number;
  /** The seconds until the player may try again. */
  cooldown: number;
}

/**
 * A phase includes its start but not its end. With start 100, end 200 and the next try at 150, a
 * player with tries left has a cooldown of 10 at 140 and 0 from 150 on; at 200 the phase is off.
 */
export function phasesOf(info: GldBsInfo, now: number): Record<'challenge' | 'snatch', Phase> {
  const phase = (start: number, end: number, used: number, next: number): Phase => {
    const isOn = start <= now && now < end;
    const triesLeft = BOSS_TRIES - used;
    return { isOn, end, triesLeft, cooldown: isOn && triesLeft > 0 ? Math.max(0, next - now) : 0 };
  };
  return {
    challenge: phase(info.challenge_stime, info.challenge_etime, info.boss_times, info.next_boss_time),
    snatch: phase(info.snatch_stime, info.snatch_etime, info.snatch_times, info.next_snatch_time),
  };
}

/** A live message about an attack on the boss, as plain text. */
export const blowText = ({ name, damage }: RecvRecord<31212>): string => `${name}对军团boss造成了${damage.dataNum}伤害`;

/**
 * Result 1 means that `name` took points from `name2`; any other value reads as a failed plunder.
 */
export const raidText = ({ result, name, name2, score }: RecvRecord<31209>): string =>
  result === 1 ? `${name2}被${name}抢走${score.dataNum}积分` : `${name}技不如人，抢夺${name2}失败`;

const green = (text: string | number) => colored(text, '#448822');

/** The text of a plunder record, as markup. */
export function recordText(line: RecvRecord<31213>['log_list'][number]['day_log_list'][number]): string {
  const name = vipName(line.name, line.vip);
  const score = line.score.dataNum;
  const texts: Record<number, string> = {
    [RaidLog.took]: `您抢夺${name}成功，并获得${green(score)}积分.`,
    [RaidLog.failed]: `您抢夺${name}失败.`,
    [RaidLog.robbed]: `您被${name}成功抢夺，损失${colored(score, '#ce4848')}积分.`,
    [RaidLog.held]: `${name}抢夺您失败.`,
  };
  // A type without a text gives an empty string, with no time in front.
  return line.log_type in texts ? `[${timeLayout(line.time, true, false)}]${texts[line.log_type]}` : '';
}

/**
 * The tries and the cooldown follow the constants, but the hours are fixed text, repeated in the
 * tips of `GldBsCtrl`, while `phasesOf` goes by the times in the reply.
 */
export const BOSS_RULES = [
  ruleSection(
    '一、挑战阶段',
    `每天${green('08：00-14：00')}可以挑战军团boss。`,
    `每人每天可以挑战${green(`${BOSS_TRIES}次`)}，每次挑战会有${BOSS_COOLDOWN / MINUTE}分钟的冷却时间。`,
    '挑战可以获得积分，积分按照伤害的一定比例转换而来。',
  ),
  ruleSection(
    '二、抢夺阶段',
    `每天${green('14：00-20：00')}可以对其他军团成员进行抢夺。`,
    `每人每天可以抢夺${green(`${BOSS_TRIES}次`)}，每次抢夺会有${BOSS_COOLDOWN / MINUTE}分钟的冷却时间。`,
    '抢夺并战胜其他军团成员可获得对方25%的当前积分。',
  ),
  ruleSection(
    '三、奖励发放',
    '活动结束后根据个人总积分，通过邮件发放军团boss个人排名奖励。',
    '活动结束后根据军团成员总积分，通过邮件发放军团boss军团排名奖励。',
  ),
];
