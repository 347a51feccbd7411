import { ModelBase } from '#framework';
import type { MainEvents, Notice } from './MainConst';

export class MainModel extends ModelBase<MainEvents> {
  /** Queues a line for the marquee. */
  showNotice(notice: Notice): void {
    this.sendEvent('CHAT_SHOW_NOTICE_SCROLL', notice);
  }
}
