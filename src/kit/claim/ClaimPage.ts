import { timeLeftText, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { defineSkin, scrollList } from '#ui';
import { pageBanner } from '../hub/pageBanner';
import { type Claim, ClaimRow } from './ClaimRow';
import { claimableFirst } from './claimState';

const skin = defineSkin(
  'kit/ClaimPage',
  { layout: 'column', gap: 8 },
  pageBanner(),
  scrollList('rows', ClaimRow, { width: '100%', height: '100%', gap: 4 }),
);

/** The page of a hub with a list of goals, below a banner of 672 x 220. */
export class ClaimPage extends ViewUiBase.of(skin) {
  /** If `rules` is given, the banner has a help button that shows them. */
  constructor(banner: string, rules?: () => string | undefined) {
    super();
    this.parts.banner.source = banner;
    this.parts.tipsBtn.visible = rules !== undefined;
    this.tap(this.parts.tipsBtn, () => {
      const str = rules?.();
      if (str) TipsCtrl.gInst().showStringTips({ str });
    });
  }

  protected showClaims(claims: readonly Claim[], endTime?: number): void {
    const { rows, timeGroup, timeLab } = this.parts;
    rows.items = claimableFirst(claims);
    timeGroup.visible = endTime !== undefined;
    if (endTime !== undefined) this.countdown(timeLab, endTime, { format: timeLeftText });
  }
}
