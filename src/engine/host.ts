import { assign } from './assign';
import { report } from './report';

declare global {
  /** Offered by a page that shows a loading screen of its own. */
  var closeLoadingView: (() => void) | undefined;
}

/** The page or app that the game runs in. */
export const host = {
  /** The page's own address. */
  get address(): URL {
    return new URL(globalThis.location?.href ?? 'http://localhost/');
  },

  /** True in the app's native runtime; false in its web view and in a browser. */
  get isNative(): boolean {
    return globalThis.nativeShell?.nativeRuntime === true;
  },

  /** The address by which the page has asked ahead for a file. An app may have patched the file since. */
  addressAhead(address: string): string {
    const link = host.isNative ? null : document.querySelector(`link[rel="preload"][href^="${address}"]`);
    return link?.getAttribute('href') ?? address;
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

  closeLoadingView(): void {
    globalThis.closeLoadingView?.();
  },
};
