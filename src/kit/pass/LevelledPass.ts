import { AlertCtrl, ViewMgr } from '#framework';
import { green } from '#framework/util/StringUtil';
import { sumAmounts } from '#items/catalogue';
import type { RecvRecord } from '#net/protocol';
import { ENDING_DAYS, endsIn, Pass, type PassOffer } from './Pass';
import { advancedTotal, type PassStanding, type PassStep, withMarks } from './passRules';
import type { LevelledPassRow, PassTaskKind, PassTaskRow } from './tables';

type State = RecvRecord<19121> & { daily_end_time?: number };
type Records = RecvRecord<19122> & { daily_tasks?: Task[] };
type Task = RecvRecord<19124>['week_tasks'][number];

/**
 * The pictures and texts of a pass's term. `levelBanner` and `taskBanner` are 672 x 220, `offerBanner` is 592 x 220.
 */
export interface PassLook {
  levelBanner: string;
  taskBanner: string;
  offerBanner: string;
  /** The badges for players without and with the advanced pass. */
  badges: readonly [string, string];
  /** The description of the advanced pass, as markup. */
  offerDesc: string;
  /** The base id of the item that represents pass experience. */
  expItem: number;
}

interface Source {
  /** The kinds of task that the pass has. Each gets a tab on the task page. */
  kinds: readonly PassTaskKind[];
  rowOf(termId: number): LevelledPassRow | undefined;
  taskRowOf(termId: number, kind: PassTaskKind, taskId: number): PassTaskRow | undefined;
  lookOf(termId: number): PassLook | undefined;
  /** Sends the request to claim a level's rewards. */
  claimLevel(lev: number): void;
  claimTask(kind: PassTaskKind, id: number): void;
  buyLevels(count: number): void;
  /** Sends the request to claim the weekly gift; undefined if the pass has none. */
  claimWeeklyGift?(): void;
  /** Closes the pass's window. Called when the player follows the link of a task. */
  closeWindow(): void;
}

const OFFER_RULES = '购买进阶战令后解锁高阶专属奖励，战令达到指定等级即可领取';
const REMINDER = '，活动结束后，累积等级、任务进度及经验将会清除，请及时完成试炼任务，领取相应奖励，以免错过奖励哦！';

const toAmounts = (goods: readonly { base_id: number; quantity: number }[]) =>
  goods.map(({ base_id, quantity }) => ({ base_id, num: quantity }));

const toMarks = (marks: Records['lev_award']) => marks.map(({ lev, ...claimed }) => ({ need: lev, ...claimed }));

/** A pass with levels, which the player reaches by completing tasks. */
export class LevelledPass extends Pass {
  state: State | undefined;
  private records: Records | undefined;
  private hasReminded = false;

  constructor(readonly source: Source) {
    super();
  }

  get row(): LevelledPassRow | undefined {
    return this.state && this.source.rowOf(this.state.id);
  }

  get look(): PassLook | undefined {
    return this.state && this.source.lookOf(this.state.id);
  }

  override get isOpen(): boolean {
    return this.state?.status === 1;
  }

  get steps(): readonly PassStep[] {
    const levels = this.state?.lev_award_list ?? [];
    return levels.map(({ lev, award, award2 }) => ({ need: lev, free: toAmounts(award), advanced: toAmounts(award2) }));
  }

  get standing(): PassStanding | undefined {
    const { state, records, isOpen } = this;
    if (!state || !records) return undefined;
    return { isOpen, isAdvanced: state.is_adv === 1, reached: state.lev, marks: toMarks(records.lev_award) };
  }

  get endTime(): number {
    return this.state?.end_time ?? 0;
  }

  get offer(): PassOffer | undefined {
    const { row, look } = this;
    if (!row || !look) return undefined;
    const words = { banner: look.offerBanner, desc: look.offerDesc, rules: OFFER_RULES };
    return { ...words, productId: row.charge_id, instant: row.buy_preview, later: advancedTotal(this.steps) };
  }

  /** The experience that the player has, and the experience at which the next level starts. */
  get experience(): [value: number, maximum: number] {
    const { lev = 0, exp = 0, lev_award_list = [] } = this.state ?? {};
    const startOf = (level: number) => lev_award_list.find((row) => row.lev === level)?.all_exp;
    const start = startOf(lev);
    return start === undefined ? [exp, 1000] : [start + exp, startOf(lev + 1) ?? start];
  }

  get levelsToBuy(): number {
    return Math.max(0, (this.row?.max_lev ?? 0) - (this.state?.lev ?? 0));
  }

  get hasWeeklyGift(): boolean {
    return this.isOpen && this.isAdvanced && !!this.source.claimWeeklyGift && this.state?.is_reward_week === 0;
  }

  /** Whether the task page has a red dot. */
  get hasTaskToClaim(): boolean {
    return this.hasWeeklyGift || this.source.kinds.some((kind) => this.hasTaskOf(kind));
  }

  get isRed(): boolean {
    return this.hasStepToClaim || this.hasTaskToClaim;
  }

  tasksOf(kind: PassTaskKind): readonly Task[] {
    return this.records?.[`${kind}_tasks`] ?? [];
  }

  hasTaskOf(kind: PassTaskKind): boolean {
    return this.isOpen && this.tasksOf(kind).some(({ status }) => status === 1);
  }

  /** The rewards that the next `count` levels would unlock. */
  rewardsOfNext(count: number) {
    const lev = this.state?.lev ?? 0;
    const bought = this.steps.filter(({ need }) => need > lev && need <= lev + count);
    return sumAmounts(bought.flatMap(({ free, advanced }) => [...free, ...(this.isAdvanced ? advanced : [])]));
  }

  claim(lev: number): void {
    this.source.claimLevel(lev);
  }

  openBuyLevels(): void {
    if (!this.isOnSale()) return;
    if (this.levelsToBuy === 0) ViewMgr.gInst().showTips('战令已达最高等级');
    else {
      const buy = this.inThisTerm((count: number) => this.source.buyLevels(count));
      ViewMgr.gInst().showView('zhanLingBuyLevUi')?.show(this, buy);
    }
  }

  /** Reminds the player that the pass ends soon. This happens once per login, and only in the last days. */
  remindOfEnd(): void {
    const { daysLeft } = this;
    if (this.hasReminded || !this.isOpen || daysLeft < 0 || daysLeft > ENDING_DAYS) return;
    this.hasReminded = true;
    AlertCtrl.gInst().showAlert({ ...this.reminder, isSingle: true });
  }

  /**
   * Warns players who are so near the highest level that they would lose some of the extra levels that come with the
   * advanced pass.
   */
  protected override get doubt(): string | undefined {
    const { levelsToBuy, row, state } = this;
    const ending = super.doubt;
    if (levelsToBuy >= (row?.bonus_lev ?? 0)) return ending;
    const gain = levelsToBuy > 0 ? `只能再升${green(levelsToBuy)}级` : '不再升级';
    return `战令已达${green(state?.lev ?? 0)}级，购买后${gain}。${ending ?? '是否确认充值？'}`;
  }

  protected get reminder(): { title: string; rightName: string; str: string } {
    return { title: '活动提醒', rightName: '我知道了', str: `战令${endsIn(this.daysLeft)}${REMINDER}` };
  }

  setState(state: State): void {
    // When a new term begins, forget the claims and tasks of the last one.
    if (this.state && this.state.start_time !== state.start_time) this.records = undefined;
    this.state = state;
    this.changed();
  }

  setRecords(records: Records): void {
    const { status, lev, is_adv } = records;
    this.records = records;
    this.state &&= { ...this.state, status, lev, is_adv };
    this.changed();
  }

  setMarks(changed: Records['lev_award']): void {
    if (!this.records) return;
    const marks = withMarks(toMarks(this.records.lev_award), toMarks(changed));
    this.records.lev_award = marks.map(({ need, ...claimed }) => ({ lev: need, ...claimed }));
    this.changed();
  }

  setTasks(kind: PassTaskKind, changed: readonly Task[]): void {
    if (!this.records) return;
    const kept = this.tasksOf(kind).filter(({ id }) => !changed.some((task) => task.id === id));
    this.records[`${kind}_tasks`] = [...kept, ...changed].sort((a, b) => a.id - b.id);
    this.changed();
  }

  /** Forgets everything. Call this at logout. */
  clear(): void {
    this.state = this.records = undefined;
    this.hasReminded = false;
  }
}
