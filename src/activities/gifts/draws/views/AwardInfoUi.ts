/*
 * Shows what a draw can give, in a popup that each call of `show` fills anew. The call spreads one
 * `AwardInfo` over the skin: validity, icons of the featured prizes, rules and lines of odds. The
 * detailed odds stay out of sight until the button passes them to `showOdds`.
 */
import { discardChildren, ViewUiBase } from '#framework';
import { showOdds } from '#kit/draw/odds';
import { BagGAwItem } from '#kit/rewards/BagGAwItem';
import { button, defineSkin, dialog, label, list, panel, row } from '#ui';
import { OddsLine } from '../../views/OddsLine';
import { type AwardInfo, validityOf } from '../awardInfo';

const skin = defineSkin(
  'swingGift/SwingGiftHeroRecruitAwardInfoSkin',
  dialog(
    { title: '奖励预览', gap: 12 },
    label('timeLab', { style: 'note' }),
    row('featured'),
    label('contentLab', { style: 'small', width: '100%' }),
    panel({ tone: 'well', width: '100%' }, list('classList', OddsLine, { width: '100%' })),
    button('lookBtn', '详细概率'),
  ),
);

/** The reward window of a draw, with its featured prizes, its rules and its odds. Open it with `showAwardInfo`. */
export class AwardInfoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  show(info: AwardInfo): void {
    const { timeLab, featured, contentLab, classList, lookBtn } = this.parts;
    timeLab.text = validityOf(info);
    // The loop below only adds icons, so those of an earlier call have to go first. Otherwise a
    // second `show` would list both sets.
    discardChildren(featured);
    for (const base_id of info.featured) featured.addChild(new BagGAwItem({ base_id, is_hero: info.isHero }));
    contentLab.markup = info.desc;
    classList.items = info.classes;
    this.tap(lookBtn, () => showOdds(info.odds));
  }
}
