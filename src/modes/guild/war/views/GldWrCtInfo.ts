/*
 * Shows the city that the controller has marked as current, with its holder, its guard and a
 * ranking by damage. Requests go out through the controller, and its events bring the answers
 * back: CRANK_EVT fills the board, while BASE_EVT and CITYS_EVT run draw(), which reads the
 * controller's state anew. A timer repeats the requests during an open war. The city has to be
 * chosen in the controller first, or draw() does nothing.
 */
import { ViewUiBase } from '#framework';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { nameText } from '#kit/player/looks';
import { button, defineSkin, group, label, roundButton, row, screenFrame, spacer, strip, widget } from '#ui';
import { CITY_SCENE, sourceOf } from '../../paintings';
import { ScoreBoard } from '../../views/ScoreBoard';
import { GldWrCtrl } from '../GldWrCtrl';

const skin = defineSkin(
  'guildwar/GldWrCtInfoSk',
  screenFrame(
    {
      close: 'btClose',
      ground: sourceOf(CITY_SCENE),
      gap: 4,
      footer: row(
        { width: '100%', gap: 12 },
        roundButton('btHelp', 'help'),
        spacer(),
        label('triesLab', { style: 'light' }),
        button('btFight', '攻打', { tone: 'primary' }),
      ),
    },
    strip(label('holderLab', { style: 'outlinedGold', fontSize: 24 })),
    group(
      { width: '100%', height: '100%' },
      widget('guard', HeroFigure, { centerX: 0, bottom: 0, scale: 1.6 }),
      strip({ tone: 'red', right: -16, bottom: 0, padding: [6, 36] }, label('guardLab', { style: 'outlined' })),
    ),
    widget('board', ScoreBoard, { height: 460, valueTitle: '伤害' }),
  ),
);

const REFRESH_MS = 5000;

/** A city in the war: its holder, its defenders, and the ranking by damage. */
export class GldWrCtInfo extends ViewUiBase.of(skin) {
  private readonly ctrl = GldWrCtrl.gInst();

  constructor() {
    super();
    const { btClose, btHelp, btFight, board } = this.parts;
    const { ctrl } = this;
    this.tap(btClose, () => ctrl.closeCtInfo());
    this.tap(btHelp, () => ctrl.showRules('city'));
    this.tap(btFight, () => ctrl.showFightUi());
    // The flag is read at the moment of asking, here and in the timer, so the ranking asked for is
    // that of the tab in view.
    board.onTab(() => ctrl.askCityRanks(board.isSingle));
    this.aDEvtLit(ctrl, 'CRANK_EVT', (scores) => board.show(scores));
    this.aDEvtLit(ctrl, 'BASE_EVT', this.draw);
    this.aDEvtLit(ctrl, 'CITYS_EVT', this.draw);
    this.every(REFRESH_MS, () => {
      // A missing base counts as a closed war, and nothing is polled then.
      if (!ctrl.wrBaseDt?.isOpen) return;
      ctrl.askCities();
      ctrl.askCityRanks(board.isSingle);
    });
  }

  override onShow(): void {
    super.onShow();
    // Asked for at once, because the timer first fires after five seconds and stays idle while the
    // war is closed.
    this.ctrl.askCityRanks(this.parts.board.isSingle);
    this.draw();
  }

  private draw(): void {
    const { titleLabel, holderLab, guard, guardLab, triesLab } = this.parts;
    const { _cityDt: city, wrBaseDt } = this.ctrl;
    if (!city) return;
    titleLabel.text = city.cityName;
    holderLab.text = `目前占领军团：${city.holder ? nameText(city.holder, 'prefix') : '暂无'}`;
    guardLab.text = `${city.cityName}守城将`;
    triesLab.text = `剩余可攻打次数：${wrBaseDt?.triesLeft ?? 0}`;
    if (city.bsId) guard.show({ base_id: city.bsId });
  }
}
