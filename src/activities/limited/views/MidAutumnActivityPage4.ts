/*
 * Shows two sets of rewards for consecutive charging: milestones in a bar at the top, and one row
 * per day below. A single SCMD_19150 answer, requested by `onShow`, fills both. They are claimed
 * separately, milestones with 19152 and days with 19151, each by its number of days.
 */
import { numberToChinese, openPlace } from '#framework';
import { ClaimPage } from '#kit/claim/ClaimPage';
import { claimState } from '#kit/claim/claimState';
import { MilestoneBar, previewRewards } from '#kit/claim/MilestoneBar';
import type { RecvRecord } from '#net/protocol';
import { Component, defineSkin, label, picture, widget } from '#ui';
import { ClaimsCtrl } from '../ClaimsCtrl';
import { artOf, CHARGE_RUN_YUAN } from '../LimitedConst';

const RULES = [
  `1.每日累计充值${CHARGE_RUN_YUAN}元以上累计1天，次日0点后充值计新的一天`,
  '2.中途中断充值，后续充值继续根据已充值天数往后累计',
  '3.累计充值达到一定天数，可领取阶段性连续充值奖励',
].join('\n');

const targetsSkin = defineSkin(
  'midAutumnActivity/ChargeTargetsSkin',
  { layout: 'column', width: '100%', padding: [10, 24], gap: 0, align: 'start' },
  picture('ui_panel_well', { fill: true }),
  label('chargeDayLab', { style: 'accent' }),
  widget('targets', MilestoneBar, { width: '100%', showsItems: true }),
);

/**
 * The page of the consecutive charge. It has a reward for each day that counts, and extra ones for certain numbers of
 * days.
 */
export class MidAutumnActivityPage4 extends ClaimPage {
  private readonly ctrl = ClaimsCtrl.gInst();
  /**
   * Inserted at index 1 of the page's children, which puts it ahead of those that the base class
   * placed there.
   */
  private readonly head = this.addChildAt(new Component(targetsSkin), 1).parts;

  constructor() {
    super(artOf('lckz'), () => RULES);
    this.aDEvtLit(this.ctrl, 'SCMD_19150', this.updateList);
  }

  override onShow(): void {
    this.ctrl.send19150();
  }

  private updateList({ day: counted, is_charge, list, tar_list, end_time }: RecvRecord<19150>): void {
    const { ctrl, head } = this;
    head.chargeDayLab.text = `累计充值：${counted}天`;
    // The bar compares the counted days with `need`, while the state of a reward comes from the
    // status in the answer.
    head.targets.show(
      counted,
      tar_list.map(({ day, status, items }) => ({
        need: day,
        caption: `${day}天`,
        rewards: items,
        state: claimState(status),
        claim: () => ctrl.send19152(day),
        look: () => previewRewards(items, `连续充值${day}天后可获得以下物品奖励`),
      })),
    );
    const claims = list.map(({ day, status, items }) => {
      // Say 3 days are counted. While `is_charge` is unset, day 4 is next and gets a button to the
      // recharge page, and day 5 is later, with a note that 2 more days are needed. Once
      // `is_charge` is set, day 4 is no longer next but later, and its note says 1 day. Days 1 to
      // 3 get neither.
      const isNext = day === counted + 1 && !is_charge;
      const isLater = day > counted && !isNext;
      return {
        title: `第${numberToChinese(day)}天`,
        rewards: items,
        state: claimState(status),
        note: isLater ? `再充${day - counted}天开启` : '',
        claim: () => ctrl.send19151(day),
        caption: isNext ? '充值' : undefined,
        go: isNext ? () => openPlace('recharge') : undefined,
      };
    });
    this.showClaims(claims, end_time);
  }
}
