/*
 * Lays out the customer-service window as four pages in one group under a tab strip, with two
 * shared buttons below. The view reveals a page by comparing its position in the group with the
 * tab's number, so tabs, pages and `ServiceTabs` must keep the same order. Contact lines are
 * `SerLine` widgets that hide when empty, and `SerItem` draws the common questions.
 */
import { VRdBase, Widget } from '#framework';
import { PlatformMgr } from '#platform/PlatformMgr';
import {
  button,
  card,
  column,
  defineSkin,
  dialog,
  group,
  label,
  panel,
  picture,
  repeat,
  row,
  scrollList,
  tabStrip,
  text,
  widget,
} from '#ui';
import { BANNER, PAINTINGS, WIDE } from '../../paintings';
import type { QuestionRow } from '../../tables';
import { valueOfLine } from '../serviceRules';
import { codeInput } from './GiftExchangeUi';

const lineSkin = defineSkin(
  'setting/SerLineSkin',
  { width: '100%' },
  card(label('lineTxt', { width: '100%' }), button('copyBtn', '复制', { size: 'small' })),
);

/** A contact line with a copy button. */
class SerLine extends Widget.of(lineSkin) {
  /**
   * An empty or missing line hides the whole card. The button copies the value alone: for `公众号：戏班`
   * it copies `戏班`.
   */
  show(line = ''): void {
    this.visible = line !== '';
    this.parts.lineTxt.text = line;
    this.tap(this.parts.copyBtn, () => PlatformMgr.gInst().copyText(valueOfLine(line)));
  }
}

const questionSkin = defineSkin(
  'setting/SerItemSkin',
  { layout: 'column' },
  panel(
    { width: '100%', align: 'start', gap: 4 },
    label('questionTxt', { style: 'accent', width: '100%' }),
    label('answerTxt', { width: '100%' }),
  ),
);

class SerItem extends VRdBase.of(questionSkin)<QuestionRow> {
  protected override dataChanged({ question, answer }: QuestionRow): void {
    this.parts.questionTxt.text = question;
    this.parts.answerTxt.text = answer;
  }
}

/**
 * Pages fill the same group and so overlap; they start hidden until the view has picked one.
 */
const page = { fill: true, gap: 16, visible: false } as const;

/**
 * The four `info` labels match the four lines of `identityLines`; a fifth line there would not be
 * shown unless the count here grew too. `mainBtn` has no label because the view sets one for each
 * tab.
 */
export const skin = defineSkin(
  'setting/SerSetSkin',
  dialog(
    { title: '客服中心', width: WIDE, height: 840, gap: 8 },
    tabStrip('tabs', ['福利兑换', '个人信息', '联系客服', '社区']),
    group(
      'pages',
      { width: '100%', height: '100%' },
      column(
        'giftGroup',
        page,
        picture(PAINTINGS.gift, BANNER),
        text('每个礼包码，每位主公可兑换一次', { style: 'note' }),
        codeInput(),
        widget('officialLine', SerLine),
      ),
      column(
        'infoGroup',
        { ...page, gap: 8 },
        panel(
          { width: '100%', align: 'start', padding: 28, gap: 16 },
          repeat('info', 4, (name) => label(name)),
          button('copyInfoBtn', '复制', { size: 'small', right: 20, bottom: 20 }),
        ),
        widget('firstLine', SerLine),
        widget('secondLine', SerLine),
      ),
      column('contactGroup', page, scrollList('questions', SerItem, { width: '100%', height: '100%', gap: 8 })),
      column(
        'communityGroup',
        page,
        picture(PAINTINGS.community, BANNER),
        text('煮酒论英雄，与天下主公共话三国。\n阵容心得、名将掌故，尽在论坛。', { align: 'center' }),
      ),
    ),
    row({ gap: 40 }, button('mainBtn', '', { tone: 'primary' }), button('bugBtn', '问题反馈')),
  ),
);
