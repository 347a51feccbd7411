import { ModelBase } from '#framework';
import type { MainEvents, Notice } from './MainConst';

export class MainModel extends ModelBase<MainEvents> {
  /** Shows a message in the marquee, after those that are already waiting. */
  showNotice(notice: Notice): void {
    this.sendEvent('CHAT_SHOW_NOTICE_SCROLL', notice);
  }
}
