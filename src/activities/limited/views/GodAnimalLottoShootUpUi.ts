/*
 * Presents a draw whose prize of honour is an artifact, shown as a figure with its name in front
 * of a looping effect. `LotteryPage` calls `showRecord` when a record and its edition are at hand,
 * and this class adds the figure, the guarantee text, the boxes and the check that the activity is
 * open. Draws and box claims go back through the shared controller. A link replays the battle that
 * the record names.
 */
import { GACtrl } from '#artifacts/GACtrl';
import { ArtifactFigure } from '#artifacts/views/ArtifactFigure';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { FightCtrl } from '#fight/FightCtrl';
import { activityStatus, Widget } from '#framework';
import { itemConfigs } from '#items/tables';
import { showDrawn } from '#kit/draw/requestDraw';
import type { RecvRecord } from '#net/protocol';
import { ECjType } from '#recharge/RechargeConst';
import { playEffect } from '#render/playEffect';
import { EShowType } from '#shop/recruit/RecruitConst';
import { defineSkin, group, label, widget } from '#ui';
import { type DrawRow, poolOf } from '../../kinds/drawRows';
import type { DrawRecords } from '../DrawsCtrl';
import { artOf } from '../LimitedConst';
import { artifactDraws } from '../tables';
import { LotteryPage } from './LotteryPage';

const PAVILION_EFFECT = 1000223;

const skin = defineSkin(
  'desenoActivity/GodAnimalLottoShootUpSkin',
  group(
    { size: 0, centerX: 0, centerY: 170 },
    group('effectGroup2', { y: -160, size: 0 }),
    widget('figure', ArtifactFigure, { scale: 1.2 }),
  ),
  label('nameLab', { style: 'banner', left: 24, centerY: 0, width: 60 }),
);

class Pavilion extends Widget.of(skin) {
  constructor() {
    super();
    playEffect(this.parts.effectGroup2, PAVILION_EFFECT, { scale: 2, loop: true });
  }
}

/** The page of the draw for a featured artifact. It appears in other hubs, not in the limited-time hub. */
export class GodAnimalLottoShootUpUi extends LotteryPage<'artifact'> {
  /**
   * This field is set only after the base constructor returns, so that constructor must not lead
   * to `showRecord`. The first drawing therefore happens in `onShow`.
   */
  private readonly pavilion = this.addShowcase(new Pavilion());

  constructor(private readonly activityId: number) {
    super('artifact', artifactDraws, '抽取');
    this.addLink('recordBtn', artOf('link_record'), '战斗演示', this.watch);
  }

  protected ask(): void {
    this.ctrl.send19071(this.activityId);
  }

  /**
   * The pool follows from the edition alone, so the record is ignored.
   */
  protected poolOf(_record: unknown, row: DrawRow) {
    return poolOf(row, row.ups);
  }

  protected showRecord(record: DrawRecords['artifact'], row: DrawRow): void {
    // The first of the `ups` is the featured artifact. If it has no item row, the name is empty
    // and the figure gets id 0.
    const { base_id = 0, name = '' } = itemConfigs.row(row.ups[0] ?? 0) ?? {};
    this.pavilion.parts.figure.show({ base_id });
    // Puts each character on its own line, so that the name runs downwards: "AB" becomes "A", a
    // line break and "B".
    this.pavilion.parts.nameLab.text = [...name].join('\n');
    this.show({
      ...record,
      prices: row,
      send: this.send,
      showType: EShowType.godAnimalShootUp,
      cap: ECjType.sqbg,
      // Being a function, this reads the status when it is called, not when the record arrived, so
      // an activity that has ended in the meantime is noticed.
      isOpen: () => CalendarCtrl.gInst().getActivityStatus(this.activityId) === activityStatus.open,
      pity: [`剩余<font color='#8bff70'>${record.left_artifact_times}</font>次必出${name}`],
      boxes: { ...record, caption: '宝阁值:', claim: (stage) => this.ctrl.claimBox('artifact', stage) },
    });
  }

  protected override showResult(items: RecvRecord<19072>['item_list']): void {
    const artifacts = GACtrl.gInst();
    const top = artifacts.topDraw(items);
    // If `topDraw` finds an artifact among the drawn items, the reveal presents it. Otherwise the
    // ordinary `showDrawn` is used.
    this.celebrate({ revealMs: 900, reveal: top ? () => artifacts.showLtRslt(top) : showDrawn });
  }

  private watch(): void {
    // Until the first record has arrived there is no battle to replay, and the tap does nothing.
    const record = this.ctrl.records.artifact;
    if (record) FightCtrl.gInst().lookRecord(record.record_id);
  }
}
