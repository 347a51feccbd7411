/*
 * Holds the window for choosing a stake and the log of past bets. `WarlCtSelUi` learns from
 * 'INGUSE_EVT' which candidate was chosen, looks it up in `ctrl.model.guess` and hands the stake
 * to `ctrl.bet`. `WarlMyJcUi` receives its bets with 'E1' and shows each in a `WarlMyJcItem`.
 * Neither window asks for its data itself, so both rely on the controller for these events.
 */
import { ComHSliderBar, timeLayout, ViewUiBase, VRdBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { LogView } from '#kit/log/LogView';
import { verdictPicture } from '#kit/replay/Versus';
import { cancelOr, card, column, defineSkin, dialog, image, label, nested, row, spacer, widget } from '#ui';
import type { PastBet } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { payoutOf } from '../WarlordsConst';

const skin = defineSkin(
  'warlords/WarlCtSelSk',
  dialog(
    { title: '竞猜押注' },
    label('nameLab', { style: 'heading' }),
    label('coinsLab'),
    widget('slider', ComHSliderBar),
    row({ gap: 40 }, label('stakeLab', { style: 'strong' }), label('returnLab', { style: 'good' })),
    cancelOr('确定'),
  ),
);

/** Lets the player choose the stake of a bet. It stays open until the server has accepted the bet. */
export class WarlCtSelUi extends ViewUiBase.of(skin) {
  constructor(ctrl: TournamentCtrl) {
    super();
    const { window, closeBtn, cancelBtn, okBtn, slider, nameLab, coinsLab, stakeLab, returnLab } = this.parts;
    const showStake = (stake: number) => {
      stakeLab.text = `押注：${stake}`;
      returnLab.text = `猜中可得：${payoutOf(stake, ctrl.kind.odds)}`;
    };
    // The confirm button is not among the closing buttons, so a tap on it leaves the window open.
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    slider.setBackFun(showStake);
    // Fills both texts for a stake of 1, so that they aren't empty before the slider is moved.
    showStake(1);
    this.aDEvtLit(ctrl, 'INGUSE_EVT', (index) => {
      const { guess } = ctrl.model;
      const candidate = guess?.list[index];
      // The index refers to the list in the model, which may be missing or shorter. Then the
      // window keeps what it shows.
      if (!guess || !candidate) return;
      nameLab.text = candidate.name;
      coinsLab.text = `持有竞猜币：${guess.guess_coin}`;
      // Keeps the maximum at 1 or more, so a balance of 0 doesn't give the slider an empty range.
      slider.setMaxNum(Math.max(1, guess.guess_coin));
      // The stake is read from the slider at the moment of the tap, not when the candidate
      // arrives.
      this.tap(okBtn, () => ctrl.bet(candidate.role_id, slider.getCurNumber()));
    });
  }
}

const side = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'row', width: 272, gap: 6 },
    widget('head', () => new HeadSlot(true), { scale: 0.76 }),
    image('verdict', { left: -6, top: -8, size: 36 }),
    column(
      { width: '100%', align: 'start' },
      label('nameLab', { style: 'strong', fontSize: 20, width: '100%', maxLines: 1 }),
      label('stakeLab', { style: 'small' }),
    ),
  );

const rowSkin = defineSkin(
  'warlords/WarlMyJcItemSk',
  card(
    column(
      { width: '100%', gap: 10 },
      row(
        { width: '100%', gap: 12 },
        label('resultLab'),
        label('coinLab', { style: 'small' }),
        label('changeLab'),
        spacer(),
        label('timeLab', { style: 'note', fontSize: 16 }),
      ),
      row(side('first'), side('second')),
    ),
  ),
);

/** One of the player's past bets. */
class WarlMyJcItem extends VRdBase.of(rowSkin)<PastBet> {
  protected override dataChanged(bet: PastBet): void {
    const { first, second, resultLab, coinLab, changeLab, timeLab } = this.parts;
    // `as const` keeps the type of `n` at 1 or 2, so the compiler can check keys such as `looks1`
    // and `name2`. Without it `n` would be any number.
    for (const [{ parts }, n] of [
      [first, 1],
      [second, 2],
    ] as const) {
      parts.head.updateData({ looks: bet[`looks${n}`] });
      parts.verdict.source = verdictPicture(bet[`res${n}`] === 1);
      parts.nameLab.text = `【S${bet[`zone_id${n}`]}】${bet[`name${n}`]}`;
      parts.stakeLab.text = `押注：${bet[`guess_coin${n}`]}`;
    }
    // The larger amount is the stake whichever side was backed, as long as the other side's amount
    // is 0.
    const stake = Math.max(bet.guess_coin1, bet.guess_coin2);
    const won = bet.result === 1;
    // `old_coin` is the balance after the stake was paid.
    const before = bet.old_coin + stake;
    resultLab.text = won ? '竞猜成功' : '竞猜失败';
    resultLab.style = won ? 'good' : 'bad';
    coinLab.text = `竞猜币 ${before}`;
    // With 20 staked and an `old_coin` of 80, `before` is 100. A win that leads to a `new_coin` of
    // 130 shows +30, the gain without the stake, and a loss shows -20.
    changeLab.text = won ? `+${bet.new_coin - before}` : `-${stake}`;
    changeLab.style = won ? 'newfontStyle45' : 'newfontStyle41';
    timeLab.text = timeLayout(bet.time);
  }
}

/** The player's past bets. */
export class WarlMyJcUi extends LogView<PastBet> {
  constructor(ctrl: TournamentCtrl) {
    super({ title: '我的竞猜', Row: WarlMyJcItem, empty: '暂无已结算的竞猜' });
    this.aDEvtLit(ctrl, 'E1', (bets) => this.show(bets));
  }
}
