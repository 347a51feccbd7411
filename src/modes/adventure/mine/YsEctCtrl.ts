import { Alarm, AlertCtrl, CtrlBase, format, getTimeFormat2, gLang, RoleCtrl, ruleTexts, ViewMgr } from '#framework';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import type { PassOffer } from '#kit/pass/Pass';
import { advancedTotal } from '#kit/pass/passRules';
import { ThresholdPass } from '#kit/pass/ThresholdPass';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { RelicsAdvCtrl } from '../hub/RelicsAdvCtrl';
import { MINE_PASS_BANNER, MINE_SCENE, MINE_SHEET, sourceOf } from '../paintings';
import { type FieldState, fieldState, gFastCost, isUsable, type JadeField, MINE_LEVEL, passStepsOf } from './mineRules';
import { minePasses, shovels } from './tables';

const MINE_GUIDE = 100250;

interface YsEctEvents {
  /** The mine's state has changed. */
  E7: [];
  /** The player collects the jade of this field. The screen plays an effect before it sends the request. */
  E12: [field: JadeField];
}

const marksOf = ({ count_award }: RecvRecord<20111>) => count_award.map((mark) => ({ ...mark, need: mark.count }));

function offerOf(term: number): PassOffer | undefined {
  const row = minePasses.row(term);
  return (
    row && {
      productId: row.charge_id,
      banner: sourceOf(MINE_PASS_BANNER),
      desc: gLang(7738),
      rules: gLang(10203),
      instant: row.buy_preview,
      later: advancedTotal(passStepsOf(term)),
    }
  );
}

/** The jade mine and its battle pass. */
export class YsEctCtrl extends CtrlBase<YsEctEvents> {
  readonly pass = new ThresholdPass({ stepsOf: passStepsOf, offerOf, claim: (count) => this.snMsg(20112, { count }) });
  /** The latest state of the mine. */
  ectBsDt: RecvRecord<20101> | undefined;
  /** The shovel of the latest dig, by base id. */
  private lastShovel = 0;
  private readonly nextJade = new Alarm(() => this.updateRed());

  override regNetLit(): void {
    this.onAccepted(20101, (state) => {
      this.ectBsDt = state;
      this.sendEvent('E7');
      this.updateRed();
    });
    this.onAccepted(20110, (term) => this.pass.setTerm({ ...term, points: term.count, marks: marksOf(term) }));
    this.onReply(20111, (reply) => this.pass.setMarks(marksOf(reply)));
    this.onAccepted(17057, () => this.closeAsker('ysCbUi'));
    for (const id of [20102, 20103, 20104, 20105, 20106, 20112] as const) this.onReply(id, this.refused);
  }

  override reqDataBeforeEnter(): void {
    this.exeYsEct();
    this.exeZlUi();
  }

  override clearCtrlState(): void {
    this.nextJade.cancel();
    this.ectBsDt = undefined;
    this.lastShovel = 0;
    this.pass.setTerm(undefined);
  }

  get fields(): readonly JadeField[] {
    return this.ectBsDt?.list ?? [];
  }

  get hasPrivilege(): boolean {
    return this.ectBsDt?.is_active_privilege === 1;
  }

  get hasShovel(): boolean {
    return shovels.rows().some(({ shovel_id }) => PropsCtrl.gInst().findGoodsNum(shovel_id) > 0);
  }

  get hasDone(): boolean {
    return this.fields.some((field) => this.stateOf(field) === 'done');
  }

  /** Whether a field can be collected or dug, or a reward of the battle pass can be claimed. */
  get _isRed(): boolean {
    const hasFree = this.fields.some((field) => this.stateOf(field) === 'free');
    return this.hasDone || (hasFree && this.hasShovel) || this.pass.hasStepToClaim;
  }

  stateOf(field: JadeField): FieldState {
    return fieldState(field, this.hasPrivilege, NetMgr.gInst().getTime());
  }

  /** Why the jade mine is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(MINE_LEVEL);
  }

  opYsEct(): void {
    if (this.turnsAway(this.refusal)) return;
    const guide = GuideCtrl.gInst();
    if (this.ectBsDt?.frist_award === 0) this.snMsg(20105, {});
    else if (this.ectBsDt && guide.curGuideId === MINE_GUIDE) {
      guide.skipGuide(MINE_GUIDE);
      ViewMgr.gInst().clearGuideByName('ysEctUi');
    }
    this.showView('ysEctUi', [MINE_SHEET, MINE_SCENE]);
  }

  /** Asks for the state of the mine. Runs after `ysEctUi` is created. */
  exeYsEct(): void {
    this.snMsg(20101, {});
  }

  /** Handles a tap on a field. */
  opKcUi(field: JadeField): void {
    const state = this.stateOf(field);
    if (state === 'free') this.showView('ysEctKcUi')?.show(field.id);
    else if (state === 'done') this.sendEvent('E12', field);
    else if (isUsable(field.id, this.hasPrivilege)) this.offerHaste(field);
    else this.shLang(7310);
  }

  /** Starts a dig in a field. `shovel_id` is the shovel's base id. */
  send20102(shovel_id: number, id: number): void {
    const count = PropsCtrl.gInst().findGoodsNum(shovel_id);
    // The request for the previous dig is using up the last shovel of this kind. Its reply makes the dialog choose
    // another kind.
    if (count === 1 && shovel_id === this.lastShovel && this.isUnderWay(20102)) return;
    if (count === 0) {
      this.shLang(7303);
      BackpackCtrl.gInst().showItemTips(shovel_id, true);
    } else if (this.snMsg(20102, { shovel_id, id })) {
      this.lastShovel = shovel_id;
      this.closeView('ysEctKcUi');
    }
  }

  /** Collects a field, unless it has been collected meanwhile. */
  send20104(id: number): void {
    const field = this.fields.find((each) => each.id === id);
    if (field && this.stateOf(field) === 'done' && !this.isUnderWay(20106)) this.snMsg(20104, { id });
  }

  /** Collects all finished fields. */
  send20106(): void {
    if (this.hasDone) this.snMsg(20106, {});
    else this.shLang(7313);
  }

  /** Combines a material `num` times. */
  sd17057(base_id: number, num: number): void {
    if (num > 0) this.snMsg(17057, { base_id, num });
  }

  opHelp(): void {
    AlertCtrl.gInst().opETdescUi(ruleTexts(7301));
  }

  opZlUi(): void {
    this.showView('ysEctZlUi', [MINE_PASS_BANNER]);
  }

  /** Asks for the state of the mine's battle pass. Runs after `ysEctZlUi` is created. */
  exeZlUi(): void {
    this.snMsg(20110, {});
  }

  private updateRed(): void {
    this.nextJade.set(...this.fields.map(({ end_time }) => end_time));
    RelicsAdvCtrl.gInst().checkRed();
  }

  private offerHaste({ id, end_time }: JadeField): void {
    const left = end_time - NetMgr.gInst().getTime();
    // While the speed-up of another field still waits for its reply, the free speed-up counts as used.
    const isFree = this.ectBsDt?.is_free && !this.isUnderWay(20103);
    const str = isFree ? gLang(7312) : format(gLang(7304), getTimeFormat2(left), gFastCost(left));
    AlertCtrl.gInst().showAlert({ str, backFun: () => this.snMsg(20103, { id }) });
  }
}
