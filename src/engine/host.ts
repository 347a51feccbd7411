import { assign } from './assign';
import { track } from './inFlight';
import { report } from './report';

declare global {
  /** Removes the page's own loading screen. Defined by a page that has one. */
  var closeLoadingView: (() => void) | undefined;
  /** Shows a text on the page's own loading screen, to tell the player why the game doesn't start. */
  var explainLoading: ((reason: string) => void) | undefined;
  /** The version list, which the page requests before its scripts arrive. An empty text if that request has failed. */
  var versionList: Promise<string> | undefined;
}

/** The page or app that the game runs in. */
export const host = {
  /** The page's own address. */
  get address(): URL {
    return new URL(globalThis.location?.href ?? 'http://localhost/');
  },

  /** Whether the page is hidden. The clock may then tick only once a minute. */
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

  /** Opens a web page in a new tab. Only http and https are allowed, since the addresses come from servers. */
  open(address: string): void {
    const link = assign(document.createElement('a'), { href: address });
    if (/^https?:$/.test(link.protocol)) window.open(link.href, '_blank', 'noopener');
    else report(`Refused to open ${address}`);
  },

  /** Copies a text to the clipboard. Browsers allow that only on a secure page and during a tap. */
  copy(text: string, then: (isDone: boolean) => void): void {
    if (!navigator.clipboard) then(false);
    else
      navigator.clipboard.writeText(text).then(
        () => then(true),
        () => then(false),
      );
  },

  /** Returns the version list that the page requested early, but only once, so that another try requests it again. */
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
