/*
 * Shows the player's activeness in a popup: level, progress, attributes, the next level's reward
 * and a grid of deeds that earn more. The state comes in through EVT25, and `draw` joins it with
 * the `activeLevels` and `activeEvents` tables; the view keeps no copy of it. Taps go back through
 * `GuildCtrl`: claiming sends a request, and a deed's button closes this popup before it opens the
 * deed's place. A claim by itself redraws nothing; the next EVT25 does.
 */
import { setComponentGray, ViewUiBase, VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { colored } from '#framework/util/StringUtil';
import { RewardRow } from '#items/widgets/RewardRow';
import { write } from '#kit/rank/RankEntry';
import type { RecvRecord } from '#net/protocol';
import {
  bar,
  button,
  card,
  column,
  defineSkin,
  dialog,
  image,
  label,
  markRed,
  nested,
  panel,
  picture,
  repeat,
  row,
  scrollList,
  tiles,
  widget,
} from '#ui';
import { GuildCtrl } from '../GuildCtrl';
import { type ActiveEventRow, activeEvents, activeLevels } from '../tables';
import { canRise } from './Activeness';

/**
 * A deed's table row, with the number of times the player has done it.
 */
type GuildActiveEvent = ActiveEventRow & { count: number };

const GREEN = '#1aa34e';
const BROWN = '#814d31';

const cardSkin = defineSkin(
  'guild/GuildActiveItemSkin',
  card(
    { width: 302, padding: [10, 12, 14] },
    column(
      { width: '100%', gap: 4 },
      row(
        { width: '100%', gap: 10 },
        image('icon', { size: 80 }),
        column(
          { align: 'start' },
          label('descLab', { style: 'strong', fontSize: 22 }),
          label('countLab', { style: 'small' }),
          label('valueLab', { style: 'small' }),
        ),
      ),
      button('goBtn', '前往', { size: 'small' }),
    ),
    image('doneImg', 'ui_stamp_done', { right: 4, bottom: 12, scale: 0.6, touchable: false }),
  ),
);

/** One deed that earns activeness. */
class GdHyItem extends VRdBase.of(cardSkin)<GuildActiveEvent> {
  protected override dataChanged({ type, desc, count, limit, value }: GuildActiveEvent): void {
    const { parts } = this;
    this.loadVIcon(`guildActive/${type}.png`, parts.icon);
    parts.descLab.text = desc;
    parts.countLab.markup = `次数限制：${colored(`${count}/${limit}`, BROWN)}`;
    parts.valueLab.markup = `单次活跃：${colored(value, BROWN)}`;
    parts.doneImg.visible = count >= limit;
    // The second argument is true for normal colours: a deed at 1/2 keeps a bright button, and one
    // at 3/3 gets a gray one.
    setComponentGray(parts.goBtn, count < limit);
    this.tap(parts.goBtn, () => GuildCtrl.gInst().activeness.go(type));
  }
}

const skin = defineSkin(
  'guild/GuildActiveSkin',
  dialog(
    { title: '军团活跃', width: 700, height: 1100, padding: [72, 44, 36], gap: 8 },
    row(
      { width: '100%', gap: 16 },
      picture('jt_icon_active'),
      column(
        { width: '100%', align: 'start', gap: 4 },
        label('levLab', { style: 'strong' }),
        bar('expBar', { width: '100%', tone: 'green' }),
        label('gainsLab', { style: 'small' }),
      ),
    ),
    panel(
      { tone: 'well', width: '100%', padding: [10, 24] },
      tiles(
        { columns: 2, lineGap: 6 },
        repeat('attr', 4, (name) =>
          nested(name, { layout: 'row', width: 280, gap: 8 }, image('icon', { size: 32 }), label('valueLab')),
        ),
      ),
    ),
    row(
      { width: '100%', gap: 12 },
      widget('rewards', RewardRow),
      label('previewLab', { style: 'good', width: '100%', height: 64, verticalAlign: 'middle', solid: true }),
      column(button('getBtn', '领取', { tone: 'primary', size: 'small' }), label('needLab', { style: 'note' })),
    ),
    scrollList('list', GdHyItem, { width: '100%', height: '100%', columns: 2, gap: 6 }),
  ),
);

/** The player's activeness in the guild. */
export class GdHyUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, previewLab, getBtn } = this.parts;
    const ctrl = GuildCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    previewLab.markup = '<u>奖励预览</u>';
    this.tap(previewLab, () => ctrl.showView('gdHyAwUi'), 1);
    this.tap(getBtn, () => ctrl.activeness.claim());
    // The level, rewards and deeds stay unfilled until the first EVT25 after this line.
    this.aDEvtLit(ctrl, 'EVT25', this.draw);
  }

  private draw(state: RecvRecord<18025>): void {
    const { parts } = this;
    const { lev, exp, daily_exp, week_exp, events } = state;
    const now = activeLevels.row(lev);
    const next = activeLevels.row(lev + 1);
    parts.levLab.markup = `活跃等级：${colored(lev, GREEN)}`;
    parts.gainsLab.markup = `今日已获活跃：${colored(daily_exp, GREEN)}　本周已获活跃：${colored(week_exp, GREEN)}`;
    parts.expBar.setProgress(exp, now?.exp ?? 0);
    // The reward is that of the level to come, cut to its first two items; at the highest level
    // the row is empty.
    parts.rewards.show(next?.award.slice(0, 2) ?? []);
    // Claiming needs both enough experience and a next level: 0/70 at level 2 fails on the first,
    // 9999/830 at level 40 on the second.
    parts.getBtn.enabled = canRise(state);
    markRed(parts.getBtn, canRise(state));
    if (next) write(parts.needLab, canRise(state) ? '' : `活跃等级${lev + 1}级领取`);
    else write(parts.needLab, '已达最高等级');
    const attrs = Object.entries(now?.attr ?? {}).map(([id, value]) => {
      // The gain is the next level's total less the present one: 120 now and 180 next reads as 120
      // +60.
      const gain = next ? colored(` +${(next.attr[Number(id)] ?? 0) - value}`, GREEN) : '';
      return {
        icon: AttrNameConst.GETATTRTYPEICONIMG(Number(id)),
        line: `${AttrNameConst.GETATTRNAME(Number(id))}：${value}${gain}`,
      };
    });
    // Runs over the four slots, not over the attributes, so that a slot without an attribute is
    // blanked instead of keeping the text of an earlier draw. A fifth attribute would not appear.
    for (const [index, { parts: shown }] of parts.attr.entries()) {
      shown.icon.source = attrs[index]?.icon ?? '';
      shown.valueLab.markup = attrs[index]?.line ?? '';
    }
    // The table decides which deeds appear and in what order; a deed that the state does not
    // mention counts as done 0 times.
    parts.list.items = activeEvents
      .rows()
      .map((event) => ({ ...event, count: events.find(({ type }) => type === event.type)?.count ?? 0 }));
  }
}
