/*
 * Fills a dialog with the kit draw's validity period, featured kits, rules and odds. It reads the
 * controller's state and the prize table once, while it is being built, and doesn't follow later
 * changes. Each line of odds is a tuple that `OddsLine` spreads over its three labels.
 */
import { timeLayout, ViewUiBase, VRdBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { RewardRow } from '#items/widgets/RewardRow';
import { oddsText } from '#kit/draw/drawRules';
import { button, defineSkin, dialog, label, list, panel, widget } from '#ui';
import { KitDrawCtrl } from '../KitDrawCtrl';
import { CLASS_NAMES, KitClass, poolOf } from '../tables';

type Line = readonly [kind: string, what: string, odds: string];

const lineSkin = defineSkin(
  'midAutumnActivity/KitOddsLineSkin',
  { layout: 'row', height: 36, align: 'center' },
  label('kindLab', { style: 'strong', width: 200 }),
  label('whatLab', { width: '100%' }),
  label('oddsLab', { style: 'accent' }),
);

class OddsLine extends VRdBase.of(lineSkin)<Line> {
  protected override dataChanged(line: Line): void {
    // Assigns by position, so the order of the labels must match the order of the fields in
    // `Line`.
    [this.parts.kindLab.text, this.parts.whatLab.text, this.parts.oddsLab.text] = line;
  }
}

const skin = defineSkin(
  'midAutumnActivity/MidAutunmActivityKitAwardInfoSkin',
  dialog(
    { title: '奖励详情', gap: 12 },
    label('timeLab', { style: 'note' }),
    widget('featured', RewardRow, { slotScale: 1 }),
    label('descLab', { style: 'small', width: '100%' }),
    panel({ tone: 'well', width: '100%' }, list('lines', OddsLine, { width: '100%' })),
    button('lookBtn', '查看概率'),
  ),
);

/** The featured kits, the rules and the chance of each class. */
export class MidAutumnKitRecruitAwardInfoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = KitDrawCtrl.gInst();
    const { window, closeBtn, lookBtn, timeLab, featured, descLab, lines } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.tap(lookBtn, () => ctrl.showHeroProbabilityUi());
    const { scmd19055Data: state, period } = ctrl;
    // The close button is wired up before this check, so the dialog can still be dismissed when
    // there is nothing to fill in.
    if (!state || !period) return;
    const pool = poolOf(period.unique_id);
    const ups = pool.filter(({ is_up }) => is_up);
    timeLab.text = `概率有效期：${timeLayout(state.start_time, false)}~${timeLayout(state.end_time, false)}`;
    featured.show(ups.map(({ item_id }) => ({ base_id: item_id })));
    descLab.markup = period.desc;
    lines.items = [
      ...ups.map((up): Line => ['红色锦囊 UP!', itemConfigs.row(up.item_id)?.name ?? '', oddsText([up], pool)]),
      ...Object.values(KitClass).map((kind): Line => {
        // Featured kits have lines of their own above, so they are left out here. Otherwise their
        // chance would be counted twice: a featured kit at 0.5% beside other red kits at 0.5%
        // would make the red line read 1%.
        const prizes = pool.filter(({ type, is_up }) => type === kind && !is_up);
        return [CLASS_NAMES[kind] ?? '', kind === KitClass.red ? '其他红色锦囊' : '', oddsText(prizes, pool)];
      }),
    ];
  }
}
