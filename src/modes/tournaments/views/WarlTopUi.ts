/*
 * Shows the best players on podiums, with the player's own ranks and a line about the schedule
 * below. The 'top' event fills the podiums and the ranks through `show`. The schedule line depends
 * on the state in the model and on the server's time, so `showTime` renews it every second and
 * once more at the end of `show`.
 */
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ViewMgr, Widget } from '#framework';
import { lightGreen } from '#framework/util/StringUtil';
import { PodiumPlace } from '#kit/player/PlayerPodium';
import { NetMgr } from '#net/NetMgr';
import { button, column, defineSkin, label, panel, repeat, row, widget } from '#ui';
import { isRunning, type TopList } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { START_HOUR, TOP_PLACES } from '../WarlordsConst';
import { isTooEarly, nameIn, OPENING_NOTICE } from './texts';

/**
 * Indexed by place minus 1: the first place is above in the middle, the second left, the third
 * right and the fourth below. `TOP_PLACES` must not exceed the number of entries, or a podium gets
 * no position.
 */
const SPOTS = [
  { centerX: 0, centerY: -216, scale: 0.8 },
  { centerX: -224, centerY: 22, scale: 0.8 },
  { centerX: 224, centerY: 22, scale: 0.8 },
  { centerX: 0, centerY: 124, scale: 0.74 },
];

const skin = defineSkin(
  'warlords/WarlTopSk',
  { width: '100%', height: '100%' },
  repeat('place', TOP_PLACES, (name, index) => widget(name, PodiumPlace, SPOTS[index])),
  panel(
    { tone: 'shade', left: 0, right: 0, bottom: 0, padding: [8, 16], gap: 0, align: 'start' },
    row(
      { width: '100%' },
      column(
        { width: '100%', align: 'start' },
        label('rankLab', { style: 'lightSmall' }),
        label('worshipLab', { style: 'lightSmall' }),
      ),
      button('lineUpBtn', '布阵', { size: 'small' }),
    ),
    label('timeLab', { style: 'lightSmall', fontSize: 18 }),
  ),
);

/** The four best players of the last tournament, whom the player can worship. */
export class WarlTopUi extends Widget.of(skin) {
  constructor(private readonly ctrl: TournamentCtrl) {
    super();
    this.tap(this.parts.lineUpBtn, this.openLineUp);
    this.aDEvtLit(ctrl, 'top', this.show);
    this.every(1000, this.showTime);
  }

  ask(): void {
    this.ctrl.ask('top');
  }

  private show({ top_list, rank, max_rank, worship }: TopList): void {
    const { ctrl, parts } = this;
    // A rank of 0 is shown as a text for "not ranked" instead of a number, and so is a best rank
    // of 0.
    parts.rankLab.markup = `当前排名：${rank || '未上榜'}　历史最高排名：${lightGreen(max_rank || '无')}`;
    parts.worshipLab.text = `被膜拜：${worship}次`;
    for (const [index, place] of parts.place.entries()) {
      // Entries are found by their `pos`, so the order of `top_list` doesn't matter. A place that
      // nobody holds still shows its title.
      const entry = top_list.find(({ pos }) => pos === index + 1);
      const title = ctrl.kind.titles[index];
      if (!entry) {
        place.show(index + 1, { title });
        continue;
      }
      place.show(index + 1, {
        title,
        player: { ...entry, name: nameIn(ctrl.kind, entry) },
        detail: `膜拜：${entry.worship}`,
        action: { caption: '膜拜', enabled: entry.is_worship === 0, run: () => ctrl.worship(entry.pos) },
      });
    }
    this.showTime();
  }

  /**
   * An end 7500 seconds ahead gives 125 minutes, shown as 2 hours and 5 minutes. Rounding down
   * makes `minutes` negative as soon as the end has passed, even by one second, and the line then
   * changes to the text for an open tournament. The notice for a server that is too young goes
   * before both.
   */
  private showTime(): void {
    const { kind, model } = this.ctrl;
    const minutes = Math.floor(((model.state?.end_time ?? 0) - NetMgr.gInst().getTime()) / 60);
    const days = kind.isCross ? `活动时间：每周日${START_HOUR}点开启` : OPENING_NOTICE;
    const left = lightGreen(`（剩余时间：${Math.floor(minutes / 60)}小时${minutes % 60}分钟）`);
    const open = `${kind.isCross ? '赛季' : '活动'}时间：${lightGreen('开启中')}`;
    if (isTooEarly(kind)) this.parts.timeLab.markup = OPENING_NOTICE;
    else this.parts.timeLab.markup = isRunning(model.state) || minutes < 0 ? open : days + left;
  }

  /**
   * The formation can be opened only between tournaments, and only once the state is known.
   */
  private openLineUp(): void {
    const { state } = this.ctrl.model;
    if (isRunning(state)) ViewMgr.gInst().showTips('活动期间无法布阵');
    else if (state) EmbattleCtrl.gInst().openEmbattle(embattleType.warlords);
  }
}
