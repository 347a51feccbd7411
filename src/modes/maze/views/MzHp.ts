/*
 * One dialog serves two kinds of event, the herb and the healer. The constructor wires the buttons
 * once, and `show` then picks the texts by event type and the visible buttons by stage. In
 * `choose` the player can send the operation `use`; in `act` the answer is 0 for leaving or 1 for
 * using the help.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, image, label, row } from '#ui';
import { EEvtOp, EEvtTp, HERB_SHARE, mazeBanner } from '../MzConst';
import { MzCtrl, type Stage } from '../MzCtrl';

/**
 * The share is rounded because a product such as 100 * 0.07 gives 7.000000000000001.
 */
const HERB = {
  title: '药草',
  banner: 'herb',
  words: `崖边生着一丛灵草，可为所有存活的武将回复${Math.round(100 * HERB_SHARE)}%生命。`,
};
const HEALER = {
  title: '医者',
  banner: 'healer',
  words: '医者可救回一名阵亡的武将；若无人阵亡，则治愈伤势最重的一名。',
};

const skin = defineSkin(
  'maze/MzHpSk',
  dialog(
    {},
    image('banner', { width: 552, height: 200 }),
    label('wordsLab', { style: 'body', width: '100%' }),
    button('goBtn', '前 往', { tone: 'primary' }),
    row('useGroup', { gap: 40 }, button('leaveBtn', '离开'), button('useBtn', '救治', { tone: 'primary' })),
  ),
);

/** The dialog of a herb or a healer, which restore health. */
export class MzHp extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, goBtn, leaveBtn, useBtn } = this.parts;
    const ctrl = MzCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    this.closingTap(goBtn, () => ctrl.sd20202(EEvtOp.use));
    this.closingTap(leaveBtn, () => ctrl.sd20215(0));
    this.closingTap(useBtn, () => ctrl.sd20215(1));
  }

  show(type: number, stage: Stage): void {
    const { titleLabel, banner, wordsLab, goBtn, useGroup } = this.parts;
    // Any type other than the herb gets the healer's texts.
    const look = type === EEvtTp.herb ? HERB : HEALER;
    titleLabel.text = look.title;
    banner.source = mazeBanner(look.banner);
    wordsLab.text = look.words;
    goBtn.visible = stage === 'choose';
    useGroup.visible = stage === 'act';
  }
}
