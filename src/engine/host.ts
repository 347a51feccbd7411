import { assign } from './assign';
import { track } from './inFlight';
import { report } from './report';

declare global {
  /** Offered by a page that shows a loading screen of its own. */
  var closeLoadingView: (() => void) | undefined;
  /** Says on that screen why it stays. */
  var explainLoading: ((reason: string) => void) | undefined;
  /** What the page has asked for before its scripts came. It is empty when that failed. */
  var versionList: Promise<string> | undefined;
}

/** The page or app that the game runs in. */
export const host = {
  /** The page's own address. */
  get address(): URL {
    return new URL(globalThis.location?.href ?? 'http://localhost/');
  },

  /** Out of sight, the clock's ticks may come a whole minute apart. */
  get isHidden(): boolean {
    return globalThis.document?.hidden ?? false;
  },

  /** True in the app's native runtime; false in its web view and in a browser. */
  get isNative(): boolean {
    return globalThis.nativeShell?.nativeRuntime === true;
  },

  get isMobile(): boolean {
    return host.isNative || /Android|iPhone|iPad|Mobile/i.test(navigator.userAgent);
  },

  get isAndroid(): boolean {
    return /Android/i.test(navigator.userAgent);
  },

  reload(): void {
    location.reload();
  },

  /** Opens a web page beside the game. Addresses come from servers, so no other scheme is let through. */
  open(address: string): void {
    const link = assign(document.createElement('a'), { href: address });
    if (/^https?:$/.test(link.protocol)) window.open(link.href, '_blank', 'noopener');
    else report(`Refused to open ${address}`);
  },

  /** Puts a text on the clipboard, which a browser allows only on a secure page and within a tap. */
  copy(text: string, then: (isDone: boolean) => void): void {
    if (!navigator.clipboard) then(false);
    else
      navigator.clipboard.writeText(text).then(
        () => then(true),
        () => then(false),
      );
  },

  /** The version list that the page has asked for. It is given once, so that another try asks anew. */
  async takeVersionList(): Promise<string | undefined> {
    const list = globalThis.versionList;
    globalThis.versionList = undefined;
    return list && track(list);
  },

  closeLoadingView(): void {
    globalThis.closeLoadingView?.();
  },

  explainLoading(reason: string): void {
    globalThis.explainLoading?.(reason);
  },
};
