import { contain } from './report';

/** What an app that embeds the game puts on the page as `nativeShell`, before the game's script runs. */
export interface NativeShell {
  /** True when the app runs the game from its own files, which it can patch; false for a plain web view. */
  nativeRuntime?: boolean;
  call(name: string, message: string): void;
}

declare global {
  var nativeShell: NativeShell | undefined;
  /** The shell's way in. */
  var nativeCallback: ((name: string, message: string) => void) | undefined;
}

const callbacks = new Map<string, (message: string) => void>();

function receive(name: string, message: string): void {
  contain(`The native callback ${name}`, () => callbacks.get(name)?.(message));
}

/** Named text messages to and from the native shell. */
export const bridge = {
  get hasShell(): boolean {
    return globalThis.nativeShell !== undefined;
  },

  /** Does nothing in a browser, where there is no shell. */
  call(name: string, message: string): void {
    contain(`The native call ${name}`, () => globalThis.nativeShell?.call(name, message));
  },

  /** One callback for each name; a later one replaces it. */
  on(name: string, callback: (message: string) => void): void {
    callbacks.set(name, callback);
    globalThis.nativeCallback = receive;
  },
};
