import { setComponentGray, VRdBase } from '#framework';
import type { SlotItem } from '#items/tips/SlotItem';
import { RewardRow } from '#items/widgets/RewardRow';
import { bar, button, column, defineSkin, group, label, picture, redDot, row, scroller, widget } from '#ui';
import { type ClaimState, shortCount } from './claimState';

/** A goal and its reward. All texts are markup. */
export interface Claim {
  /** Needed if the list uses `inShownOrder`, which recognises goals by their id. */
  id?: number;
  title: string;
  /** A small text after the title. */
  note?: string;
  progress?: readonly [value: number, target: number];
  rewards: readonly SlotItem[];
  state: ClaimState;
  /** False hides the red dot of a claimable reward, for instance if the player first has to do something else. */
  isRed?: boolean;
  claim(): void;
  /**
   * Opens the place where the player can reach the goal. Without this function, the button is grey until the goal is
   * reached.
   */
  go?(): void;
  /**
   * The caption of the button until the goal is reached. By default it is "前往", or "未达成" if the button is grey.
   */
  caption?: string;
  /** Called when the player taps the grey button. */
  tooEarly?(): void;
}

const BUTTON = { size: 'small', width: 148, padding: [0, 0, 4] } as const;

const skin = defineSkin(
  'kit/ClaimRow',
  { layout: 'row', height: 148, padding: [12, 18, 16, 20], gap: 8, align: 'center' },
  picture('ui_card_plain', {
    fill: true,
    when: {
      claimable: { source: 'ui_card_lit' },
      claimed: { source: 'ui_card_dim' },
      closed: { source: 'ui_card_dim' },
    },
  }),
  column(
    { width: '100%', gap: 4, align: 'start' },
    row(
      { width: '100%', gap: 12 },
      label('titleLab', { style: 'strong', maxLines: 1 }),
      label('noteLab', { style: 'note', width: '100%', maxLines: 1 }),
    ),
    scroller({ direction: 'horizontal', width: '100%', bounces: false }, widget('rewards', RewardRow, { gap: 8 })),
  ),
  column(
    { width: 152, gap: 8, align: 'center' },
    bar('progressBar', { width: 142, tone: 'green' }),
    button('goBtn', '', BUTTON),
    button('waitBtn', '', BUTTON),
    group({ only: ['claimable'] }, button('gainBtn', '领取', { ...BUTTON, tone: 'primary' }), redDot('redImg')),
    picture('sys_icon_yzylq', { only: ['claimed'] }),
  ),
);

export class ClaimRow extends VRdBase.of(skin)<Claim> {
  constructor() {
    super();
    const { gainBtn, goBtn, waitBtn, progressBar } = this.parts;
    progressBar.labelFunction = (value, target) => `${shortCount(value)}/${shortCount(target)}`;
    setComponentGray(waitBtn, false);
    this.tap(gainBtn, () => this.data.claim());
    this.tap(goBtn, () => this.data.go?.());
    this.tap(waitBtn, () => this.data.tooEarly?.());
  }

  /**
   * What a tap on the row is about. It is the same for all claimable rows, so that the player can claim several rewards
   * with quick taps, as the next reward moves up under the finger.
   */
  override get subject(): unknown {
    return this.data?.state === 'claimable' ? 'claimable' : (super.subject ?? this.data?.title);
  }

  protected override dataChanged({
    title,
    note = '',
    progress,
    rewards,
    state,
    isRed = true,
    go,
    caption,
  }: Claim): void {
    const { parts } = this;
    this.currentState = state;
    parts.titleLab.markup = title;
    parts.noteLab.markup = note;
    parts.rewards.show(rewards);
    parts.redImg.visible = isRed;
    parts.progressBar.visible = progress !== undefined && (state === 'doing' || state === 'claimable');
    if (progress) parts.progressBar.setProgress(...progress);
    parts.goBtn.label = caption ?? '前往';
    parts.goBtn.visible = state === 'doing' && go !== undefined;
    parts.waitBtn.label = caption ?? '未达成';
    parts.waitBtn.visible = state === 'doing' && go === undefined;
  }
}
