/*
 * Hands a patch plan to the native shell and turns the shell's reports into progress events. After
 * start, the reports come in through UpdateCtrl.exeUpdateEvent and hear: first bytes, then
 * unpacked files, then the final success. The two counters belong to one attempt, and a retry
 * starts them again from 0.
 */
import { clock } from '#engine';
import { AlertCtrl } from '#framework/alert/AlertCtrl';
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { PlatformMgr } from '../PlatformMgr';
import { installed } from './installedVersions';
import { type Branch, type PatchPlan, sizeText } from './patchRules';
import { EUpdateCode } from './UpdateConst';
import type { UpdateCtrl } from './UpdateCtrl';

const FAILURES: Record<number, string> = {
  [EUpdateCode.netDisconnect]: '下载更新包失败，检查网络',
  [EUpdateCode.patchSizeErr]: '更新包错误',
  [EUpdateCode.patchCountErr]: '更新包数量错误',
  [EUpdateCode.patchMiss]: '本地缺失更新包',
  [EUpdateCode.patchException]: '更新流程出错',
};

/**
 * Rounds up, so 1 of 1000 already reads 1%, and stops at 100 if more arrives than was planned. For
 * 0 of 0 the division gives NaN, which becomes 0.
 */
const percentOf = (part: number, whole: number) => Math.min(100, Math.ceil((part * 100) / whole) || 0);

/** Has the native shell download and unpack a list of patches, and shows the progress. */
export class PatchDownload {
  private bytes = 0;
  private files = 0;

  constructor(
    private readonly ctrl: UpdateCtrl,
    private readonly plan: PatchPlan,
    private readonly branch: Branch,
    private readonly target: string,
  ) {}

  start(): void {
    this.bytes = 0;
    this.files = 0;
    this.showDownloaded();
    PlatformMgr.gInst().updatePatch(this.plan.patches);
  }

  hear(code: number, params: string | undefined): void {
    switch (code) {
      case EUpdateCode.patchDownSize:
        // Each report carries only the newly arrived bytes, so they are added up. A missing or
        // unreadable number adds 0 and can't turn the sum into NaN.
        this.bytes += Number.parseInt(params ?? '', 10) || 0;
        this.showDownloaded();
        break;
      case EUpdateCode.startCompess:
        this.showUnpacked();
        break;
      case EUpdateCode.compessFile:
        this.files++;
        this.showUnpacked();
        break;
      case EUpdateCode.compessSuccess:
        // If the update breaks off later, the next planPatches leaves out a patch with this mark.
        if (params) installed.markUnpacked(this.branch, params);
        break;
      case EUpdateCode.updateSucess:
        this.ctrl.sendEvent('UPDATE_CONTENT_EVT', '更新完成');
        // The branch's version changes only after the whole plan has succeeded, and before
        // flushGame, so the next check compares with the target.
        installed.setVersion(this.branch, this.target);
        clock.after(100, () => GlobalCtrl.gInst().flushGame());
        break;
      default:
        // Codes without a case or a text here are ignored. A retry requests the whole plan again.
        if (code in FAILURES) AlertCtrl.gInst().insist(`${FAILURES[code]}\n确定重新尝试更新`, () => this.start());
    }
  }

  private showDownloaded(): void {
    // The total also picks the unit, so both numbers are shown in K or both in M.
    const total = this.plan.bytes;
    const text = `当前更新包下载进度：${sizeText(this.bytes, total)}/${sizeText(total, total)}`;
    this.ctrl.sendEvent('UPDATE_PROGRESS_EVT', text, percentOf(this.bytes, total));
  }

  private showUnpacked(): void {
    const percent = percentOf(this.files, this.plan.files);
    this.ctrl.sendEvent('UPDATE_PROGRESS_EVT', `正在解压更新包资源:进度${percent}%`, percent);
  }
}
