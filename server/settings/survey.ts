/*
 * Runs one questionnaire per player, from showing the questions to paying the reward. A sheet
 * moves from unanswered to answered to claimed, and each request that advances it refuses any
 * other starting status. The handlers reach the sheet through `sheetOf`, which keeps it tied to
 * the current questionnaire.
 */
import { questionnaire, type SurveyQuestion } from '#content/settings/survey.data';
import { MAX_WRITTEN } from '#settings/SettingConst';
import { EType, MAX_CHOICES, SurveyStatus, Topic } from '#settings/survey/SyConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '../core';
import { grant } from '../items/rewards';

/** The questionnaire has no end date: it stays open until another replaces it. */
const ALWAYS = { start_time: 0, end_time: 2 ** 31 - 1 };

const state = defineState('survey', () => ({
  id: questionnaire.id,
  status: SurveyStatus.unanswered as number,
  answers: [] as string[],
}));

/**
 * A sheet filled in for another questionnaire is reset, so its answers and claimed reward do not
 * block the new one. Reading `state.of` directly would skip this.
 */
export const sheetOf = (player: Player) =>
  state.of(player).id === questionnaire.id ? state.of(player) : state.reset(player);

// Questions and options are numbered from 1.
const toWire = ({ title, kind, required, options }: SurveyQuestion, index: number) => ({
  id: index + 1,
  title,
  sort: index + 1,
  topic_type: kind === EType.write ? Topic.text : Topic.choice,
  specific_type: kind,
  must: Number(required),
  option: options.map((label, place) => `{${place + 1},"${label}"}`).join(),
  jump: 0,
  topic: 0,
  option_list: '',
});

function isValid({ kind, required, options }: SurveyQuestion, answer: string): boolean {
  // An empty answer means the question was skipped, which only an optional question allows.
  if (answer === '') return !required;
  if (kind === EType.write) return answer.length <= MAX_WRITTEN;
  const given = answer.split(',');
  // Filtering the options instead of the answer exposes duplicates and unknown numbers. With three
  // options, "1,1" finds one option for two given numbers and "2,9" does the same, so both fail
  // the length comparison.
  const known = options.filter((_, place) => given.includes(String(place + 1)));
  return known.length === given.length && given.length <= (kind === EType.many ? MAX_CHOICES : 1);
}

export const survey = defineFeature({
  name: 'survey',

  requests: {
    11141: (player) => player.send(11141, { ...ALWAYS, open: 1, status: sheetOf(player).status }),

    11142: (player) =>
      player.send(11142, { ...ALWAYS, ...questionnaire, answer_list: questionnaire.questions.map(toWire) }),

    11143(player, { list }) {
      const sheet = sheetOf(player);
      if (sheet.status !== SurveyStatus.unanswered) refuse('问卷已提交');
      if (list.length !== questionnaire.questions.length) refuse('问卷尚未答完');
      sheet.answers = questionnaire.questions.map((question, index) => {
        // Answers are matched by number, so their order is free. If a number is sent twice,
        // another is missing, and that question is refused.
        const answer = list.find(({ option_id }) => option_id === index + 1)?.option;
        return answer !== undefined && isValid(question, answer) ? answer : refuse(`第${index + 1}题的答案有误`);
      });
      sheet.status = SurveyStatus.answered;
      player.send(11143, DONE);
    },

    11144(player) {
      const sheet = sheetOf(player);
      if (sheet.status !== SurveyStatus.answered)
        refuse(sheet.status === SurveyStatus.claimed ? '奖励已领取' : '请先填写问卷');
      sheet.status = SurveyStatus.claimed;
      grant(player, questionnaire.rewards);
      player.send(11144, DONE);
    },
  },
});
