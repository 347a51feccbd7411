import { contain } from './report';

/** The interface of an app that embeds the game. The app sets it as `nativeShell` before the game's script runs. */
export interface NativeShell {
  /** True when the app runs the game from its own files, which it can patch; false for a plain web view. */
  nativeRuntime?: boolean;
  call(name: string, message: string): void;
}

declare global {
  var nativeShell: NativeShell | undefined;
  /** The native shell calls this to send the game a message. */
  var nativeCallback: ((name: string, message: string) => void) | undefined;
}

const callbacks = new Map<string, (message: string) => void>();

function receive(name: string, message: string): void {
  contain(`The native callback ${name}`, () => callbacks.get(name)?.(message));
}

/** Exchanges named text messages with the native shell. */
export const bridge = {
  get hasShell(): boolean {
    return globalThis.nativeShell !== undefined;
  },

  /** Sends the shell a message. Does nothing in a browser, where there is no shell. */
  call(name: string, message: string): void {
    contain(`The native call ${name}`, () => globalThis.nativeShell?.call(name, message));
  },

  /** Calls back for each message of this name from the shell. A later callback for the name replaces an earlier one. */
  on(name: string, callback: (message: string) => void): void {
    callbacks.set(name, callback);
    globalThis.nativeCallback = receive;
  },
};
