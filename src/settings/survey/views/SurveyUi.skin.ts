/*
 * Lays out the questionnaire dialog as three overlapping pages: introduction, question and reward.
 * All start hidden, and the view shows one at a time. The question page serves every question: it
 * holds both an option list and a text field, and the view shows whichever is needed.
 */
import { VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import {
  button,
  column,
  defineSkin,
  dialog,
  group,
  heading,
  image,
  input,
  label,
  picture,
  scrollList,
  text,
  widget,
} from '#ui';
import { BANNER, PAINTINGS, WIDE } from '../../paintings';
import { MAX_WRITTEN } from '../../SettingConst';

/**
 * `id` and `label` are parsed from the question's option text, while `isChosen` comes from the
 * view's current choice.
 */
interface Option {
  id: string;
  label: string;
  isChosen: boolean;
}

/**
 * Two options of 296 and the gap of 8 between them make up the list's width of 600, so these
 * numbers belong together.
 */
const optionSkin = defineSkin(
  'survey/SyDxSkin',
  { layout: 'row', width: 296, height: 80, padding: [0, 20, 4], gap: 8, align: 'center', solid: true },
  image('groundImg', { fill: true }),
  image('checkImg'),
  label('optionTxt', { width: '100%' }),
);

/** An option of a question. */
class SyDxItem extends VRdBase.of(optionSkin)<Option> {
  protected override dataChanged({ label, isChosen }: Option): void {
    this.parts.optionTxt.text = label;
    this.parts.checkImg.source = isChosen ? 'ui_check_on' : 'ui_check_off';
    this.parts.groundImg.source = isChosen ? 'ui_card_lit' : 'ui_card_plain';
  }
}

const page = { fill: true, gap: 16, visible: false } as const;
/**
 * Puts the start, next and claim buttons in the same spot, where a quick second tap can meet the
 * following button.
 */
const atFoot = { tone: 'primary', centerX: 0, bottom: 0 } as const;

/**
 * `optionGroup` wraps the list so that the view can hide it for written questions. `nextBtn` gets
 * its label from the view, as the last question says submit instead of next.
 */
export const skin = defineSkin(
  'survey/SurveyUiSkin',
  dialog(
    { title: '问卷调查', width: WIDE, height: 900 },
    picture(PAINTINGS.survey, BANNER),
    group(
      { width: '100%', height: '100%' },
      column(
        'introGroup',
        page,
        heading('nameTxt'),
        label('memoTxt', { width: 540 }),
        widget('promised', RewardRow, { slotScale: 1 }),
        button('startBtn', '开始答题', atFoot),
      ),
      column(
        'questionGroup',
        { ...page, gap: 8 },
        label('questionTxt', { style: 'large', width: '100%' }),
        label('hintTxt', { style: 'note', width: '100%' }),
        group('optionGroup', scrollList('options', SyDxItem, { width: 600, height: 280, columns: 2, gap: 8 })),
        input('answerInput', {
          width: '100%',
          height: 260,
          multiline: true,
          prompt: '请主公畅所欲言',
          maxLength: MAX_WRITTEN,
        }),
        button('nextBtn', '', atFoot),
      ),
      column(
        'rewardGroup',
        page,
        heading('', '多谢主公'),
        text('区区薄礼，还望笑纳'),
        widget('rewards', RewardRow, { slotScale: 1 }),
        button('claimBtn', '领取奖励', atFoot),
      ),
    ),
  ),
);
