/*
 * Shows the result of a won duel or a guild boss fight in the common victory frame. The
 * constructor wires the frame and takes the view type from the record, and showKind later swaps
 * between the share buttons and the score text.
 */
import { column, defineSkin, label, widget } from '#ui';
import { EFinghtExchangType, ERoundFightType as Type } from '../FightConst';
import type { FightEvents } from '../FightModel';
import { ResultView } from './ResultView';
import { resultFrame } from './resultFrame';
import { ShareButtons } from './ShareButtons';

const skin = defineSkin(
  'fight/FightExchangSuccessUiSkin',
  resultFrame(
    true,
    label('descLab', { style: 'lightHeading', fontSize: 40, height: 96 }),
    widget('qieCuoGroup', ShareButtons, { visible: false }),
    column('guildBossGroup', { visible: false }, label('values', { style: 'lightLarge', lineSpacing: 16 })),
  ),
);

/** The result of a won duel, or of a fight with the guild boss. */
export class FightExchangSuccessUi extends ResultView<typeof skin> {
  constructor() {
    super(skin);
    this.wireFrame(this.parts);
    this.viewType = this.ctrl.record?.type ?? Type.none;
    this.aDEvtLit(this.ctrl, 'SET_FIGHT_EXCHANG_TYPE', this.showKind);
  }

  /**
   * The values may be absent, and value1 then counts as 0. For guildJg, value1 is the damage and
   * value2 the points, so 500 and 20 read as damage 500, points 20; for other kinds value1 holds
   * the points.
   */
  private showKind(...[kind, { value1, value2 } = { value1: 0 }]: FightEvents['SET_FIGHT_EXCHANG_TYPE']): void {
    const { descLab, qieCuoGroup, guildBossGroup, values } = this.parts;
    const isChallenge = kind === EFinghtExchangType.guildJg;
    const score = `获得积分：<font color=#8bff70>${isChallenge ? (value2 ?? 0) : value1}</font>`;
    descLab.text = isChallenge ? '您挑战了军团BOSS' : '您成功击溃了对方！';
    qieCuoGroup.visible = kind === EFinghtExchangType.qiecuo;
    guildBossGroup.visible = !qieCuoGroup.visible;
    values.markup = isChallenge ? `造成伤害：<font color=#ff3a3a>${value1}</font>\n${score}` : score;
  }
}
