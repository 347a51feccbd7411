// The small windows that open by themselves when a tournament starts or ends.

import { dateAt } from '#engine/time/calendar';
import { selectTab } from '#fight/mainFrame';
import { RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import { colored } from '#framework/util/StringUtil';
import { timeLayout } from '#framework/util/timeText';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import { nameMarkup } from '#kit/player/looks';
import { ShiningBanner } from '#kit/rewards/ShiningBanner';
import { unfold } from '#render/bannerPanel';
import { button, column, defineSkin, dialog, group, label, nested, panel, picture, repeat, row, widget } from '#ui';
import type { TournamentCtrl } from '../TournamentCtrl';
import { nameIn } from './texts';

const startSkin = defineSkin(
  'warlords/WarlSTipsSk',
  dialog(
    { title: '开赛在即' },
    label('textLab', { width: '100%' }),
    widget('rewards', RewardRow),
    row({ gap: 40 }, button('cancelBtn', '稍后再说'), button('goBtn', '前往', { tone: 'primary' })),
  ),
);

/** Announces that a tournament is about to start. */
export class WarlSTipsUi extends ViewUiBase.of(startSkin) {
  /**
   * Texts and rewards are filled in once, here, because they depend only on the controller. The
   * window listens to no events.
   */
  constructor(ctrl: TournamentCtrl) {
    super();
    const { closeBtn, cancelBtn, goBtn, textLab, rewards } = this.parts;
    this.popup({ close: [closeBtn, cancelBtn] });
    textLab.markup = `${colored(`${ctrl.kind.title}马上开始！`, '#da720d')}谁将登上冠军宝座，参与比赛和趣味竞猜可获得丰厚奖励哦！`;
    // Passes on only the `base_id` of each reward, so the row gets none of the other fields, such
    // as an amount.
    rewards.show(ctrl.championRewards().map(({ base_id }) => ({ base_id })));
    // Selects the 'city' tab of the main frame first and then opens the tournament's main window.
    this.closingTap(goBtn, () => {
      selectTab('city');
      ctrl.openWarMainUi();
    });
  }
}

/**
 * The top padding of 84 leaves room for the banner, which sits at the top of the same column.
 * `unfold` receives all these parts, so check what it reads before renaming one.
 */
const endSkin = defineSkin(
  'warlords/WarlETipsSk',
  column(
    'panel',
    { center: true, anchorCenter: true, width: 680, padding: [84, 0, 0], touchable: false, touchChildren: false },
    panel(
      { tone: 'dark', width: '100%', padding: [64, 24, 24], gap: 20, align: 'center' },
      row(
        repeat('place', 3, (name, index) =>
          nested(
            name,
            { layout: 'column', width: 208, gap: 6, align: 'center' },
            picture(`sys_icon_pm0${index + 1}`),
            widget('head', () => new HeadSlot(true)),
            label('nameLab', { style: 'light', fontSize: 20, maxWidth: 204, maxLines: 1 }),
          ),
        ),
      ),
      label('timeLab', { style: 'lightNote' }),
    ),
    widget('banner', ShiningBanner, { centerX: 0, top: 0 }),
    group('effectGroup', { centerX: 0, top: 56, size: 0 }),
  ),
);

/** The three best players of the tournament that has just ended. */
export class WarlETipsUi extends ViewUiBase.of(endSkin) {
  /**
   * Reads `ended` and `state` from the model once and listens to no event. Both must be in the
   * model before this window is created, since later changes don't reach it.
   */
  constructor(private readonly ctrl: TournamentCtrl) {
    super();
    const { place, timeLab, banner } = this.parts;
    const { ended, state } = ctrl.model;
    const start = state?.start_time ?? 0;
    const { year, month, day } = dateAt(start);
    this.popup();
    banner.title = '三甲出炉';
    for (const [index, { parts }] of place.entries()) {
      // Finds each place by `pos`, not by the order of the list. If only the places 1 and 2 are
      // taken, the third lookup gives undefined and the name stays empty.
      const entry = ended?.top_list.find(({ pos }) => pos === index + 1);
      parts.head.updateData(entry);
      parts.nameLab.text = entry ? nameIn(ctrl.kind, entry) : '';
    }
    timeLab.text = `比赛时间：${year}-${month}-${day} ${timeLayout(start, true, false)}`;
    unfold(this.parts);
  }

  /**
   * If the tournament's main window is open, asks for the top list. Its reply opens the player's own result, unless the
   * player has seen that already.
   */
  override onHide(): void {
    super.onHide();
    // If the main window is closed, nothing needs to be asked here, because `WarlMainUi` asks for
    // the top list itself whenever it is shown.
    if (ViewMgr.gInst().getViewByName(this.ctrl.kind.views.main)) this.ctrl.ask('top');
  }
}

const latestSkin = defineSkin(
  'warlords/WarlLInfoSk',
  dialog(
    { title: '上届战绩' },
    panel(
      { tone: 'dark', width: '100%', padding: 28, gap: 14, align: 'center' },
      label('nameLab', { style: 'lightLarge' }),
      label('rankLab', { style: 'lightHeading' }),
      row({ gap: 40 }, label('joinLab', { style: 'light' }), label('winLab', { style: 'light' })),
      label('', '获得以上成就', { style: 'lightNote' }),
    ),
  ),
);

/** The player's own result in the last tournament. */
export class WarlLInfoUi extends ViewUiBase.of(latestSkin) {
  /**
   * The labels stay empty until the 'latest' event brings the result. The listener is added here,
   * before `onShow` sends the request, so the reply can't be missed.
   */
  constructor(private readonly ctrl: TournamentCtrl) {
    super();
    const { window, closeBtn, nameLab, rankLab, joinLab, winLab } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(ctrl, 'latest', ({ rank, join, win }) => {
      // Falls back to an empty name while the role info is missing, so the congratulation still
      // appears.
      nameLab.markup = `恭喜 ${colored(nameMarkup({ name: RoleCtrl.gInst().getRoleInfo()?.name ?? '' }), '#ffba00')}`;
      rankLab.text = `第${rank}名`;
      joinLab.text = `参赛${join}场`;
      winLab.text = `获胜${win}场`;
    });
  }

  /**
   * Asks on each showing, so the result is fresh. While this request is under way, `WarlMainUi`
   * doesn't note the result as owed, so a top list that arrives in the meantime doesn't open this
   * window a second time.
   */
  override onShow(): void {
    super.onShow();
    this.ctrl.ask('latest');
  }
}
