/*
 * Shows the guild boss with its ranking, the time left, the tries and the live messages. Taps go
 * to the controller, and its events bring back the data that is drawn. The boss state is kept in
 * `info`; from it and the net time the phases are worked out anew each second, so a phase begins
 * and ends on screen without a new message. Until the first state arrives, the tick draws nothing
 * and the two fight buttons do nothing.
 */
import { AlertCtrl, convertActivityTime, setComponentGray, ViewUiBase } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { heroBases } from '#heroes/roster/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { figures } from '#looks/tables';
import { NetMgr } from '#net/NetMgr';
import {
  type Button,
  button,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  type Label,
  label,
  roundButton,
  row,
  screenFrame,
  spacer,
  strip,
  widget,
} from '#ui';
import { BOSS_SCENE, sourceOf } from '../../paintings';
import { ScoreBoard } from '../../views/ScoreBoard';
import { BOSS_RULES, type GldBsInfo, type Phase, phasesOf } from '../bossRules';
import { GldBsCtrl } from '../GldBsCtrl';
import { LiveMessages } from './LiveMessages';

/**
 * The names given here become the keys of `parts` in the class below, so a renamed widget must be
 * renamed there too.
 */
const skin = defineSkin(
  'guildboss/GldBsUiSk',
  screenFrame(
    {
      title: '军团BOSS',
      ground: sourceOf(BOSS_SCENE),
      gap: 4,
      footer: row(
        { width: '100%', gap: 8 },
        roundButton('wenhaoBtn', 'help'),
        spacer(),
        button('qdBtn', '抢夺'),
        button('jgBtn', '挑战', { tone: 'primary' }),
      ),
    },
    strip(label('timeLab', { style: 'outlinedGold', fontSize: 24 })),
    group(
      { width: '100%', height: '100%' },
      widget('boss', HeroFigure, { centerX: 0, bottom: 4, scale: 2 }),
      widget('news', LiveMessages, { x: 0, y: 64 }),
      strip(
        { tone: 'red', left: -16, top: 8, padding: [6, 36] },
        image('realmImg', { size: 36 }),
        label('nameLab', { style: 'lightHeading' }),
      ),
      column(
        { right: 0, top: 0, gap: 8 },
        iconButton('phjlBtn', 'jt_icon_award', '排行奖励'),
        iconButton('recordBtn', 'jt_icon_record', '抢夺记录'),
      ),
    ),
    widget('board', ScoreBoard, { height: 384, valueTitle: '积分' }),
    row(
      { width: '100%', height: 28, justify: 'end', gap: 8 },
      label('lbQdNum', { style: 'outlinedSmall', minWidth: 200, align: 'center' }),
      label('lbJgNum', { style: 'outlinedSmall', minWidth: 184, align: 'center' }),
    ),
  ),
);

/**
 * Outside its phase a button is gray and its note blank. During it the note gives the tries left,
 * followed by the cooldown if that is not zero. The gray is for show only: the tap still reaches
 * the controller, which can then tell why nothing starts.
 */
function drawPhase({ isOn, triesLeft, cooldown }: Phase, button: Button, note: Label): void {
  setComponentGray(button, isOn);
  note.text = isOn ? `剩余次数：${triesLeft}${cooldown ? `　${convertActivityTime(cooldown)}` : ''}` : '';
}

/** The screen of the guild boss. */
export class GldBsUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GldBsCtrl.gInst();
  private info: GldBsInfo | undefined;
  /** The phase whose live messages were asked for last. */
  private heard: 'challenge' | 'snatch' | undefined;

  constructor() {
    super();
    const { parts, ctrl } = this;
    const { board, news } = parts;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.wenhaoBtn, () => AlertCtrl.gInst().opETdescUi(BOSS_RULES));
    this.tap(parts.phjlBtn, () => ctrl.showView('gldBsRwrdUi'));
    this.tap(parts.recordBtn, () => ctrl.showView('gldBsRcrdUi'));
    this.tap(parts.jgBtn, () => {
      if (this.phases) ctrl.challenge(this.phases.challenge);
    });
    this.tap(parts.qdBtn, () => {
      if (this.phases) ctrl.openScUi(this.phases.snatch);
    });
    // The tab that is open decides which ranking is asked for; the board is redrawn when
    // `RANK_EVT` brings the answer.
    board.onTab(() => ctrl.askRanks(board.isSingle));
    this.aDEvtLit(ctrl, 'BSINFO_EVT', this.drawBoss);
    this.aDEvtLit(ctrl, 'RANK_EVT', (scores) => board.show(scores));
    this.aDEvtLit(ctrl, 'DANMU_EVT', (texts) => news.show(texts));
    this.aDEvtLit(ctrl, 'DANMU2_EVT', (text) => news.add(text));
    this.every(1000, this.tick);
  }

  override onShow(): void {
    super.onShow();
    // Forgetting the last phase makes the next tick ask for the live messages again, even if the
    // same phase is still running.
    this.heard = undefined;
    this.ctrl.askRanks(this.parts.board.isSingle);
  }

  /**
   * Worked out at each reading from the present time, so the result must not be stored across
   * ticks. It is undefined while there is no state.
   */
  private get phases() {
    return this.info && phasesOf(this.info, NetMgr.gInst().getTime());
  }

  /**
   * If no hero belongs to the figure, the name and the realm picture are blanked, and the figure
   * on screen stays as it was.
   */
  private drawBoss(info: GldBsInfo): void {
    const { boss, nameLab, realmImg } = this.parts;
    const kind = heroBases.row(figures.row(info.figure_id)?.base_id ?? 0);
    // Must be set before `tick` is called, since `tick` reads the state from this field. Calling
    // it here spares the player up to a second of old texts.
    this.info = info;
    nameLab.text = kind?.name ?? '';
    realmImg.source = (kind && HeroConst.HREICLS_SGC[kind.realm]) ?? '';
    if (kind) boss.show(kind);
    this.tick();
  }

  private tick(): void {
    const { parts, info, phases } = this;
    if (!info || !phases) return;
    const { challenge, snatch } = phases;
    const now = NetMgr.gInst().getTime();
    const until = (caption: string, time: number) => caption + convertActivityTime(time - now);
    drawPhase(challenge, parts.jgBtn, parts.lbJgNum);
    drawPhase(snatch, parts.qdBtn, parts.lbQdNum);
    // The order of the cases matters: a start still ahead wins over a running phase. At 7:00 the
    // text counts down to 8:00, at 13:00 to the end of the challenge, at 15:00 to the end of the
    // plunder, and at 20:00 only the daily opening hour is left.
    if (info.challenge_stime > now) parts.timeLab.text = until('活动开始时间：', info.challenge_stime);
    else if (challenge.isOn) parts.timeLab.text = until('挑战剩余时间：', challenge.end);
    else parts.timeLab.text = snatch.isOn ? until('抢夺剩余时间：', snatch.end) : '每天08:00开启';
    let phase: 'challenge' | 'snatch' | undefined;
    if (challenge.isOn) phase = 'challenge';
    else if (snatch.isOn) phase = 'snatch';
    // Asks once per phase, not each second. A direct change from challenge to plunder also counts
    // as new.
    if (phase && phase !== this.heard) this.ctrl.askNews(phase);
    // Stored even when no phase is running, so that the same kind of phase asks again when it next
    // begins.
    this.heard = phase;
  }
}
