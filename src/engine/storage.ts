import { report } from './report';

/** Changes that could not be stored (private browsing, a full quota). They are remembered until the page closes. */
const unsaved = new Map<string, string | undefined>();

function write(key: string, value: string | undefined): void {
  try {
    if (value === undefined) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
    unsaved.delete(key);
  } catch (error) {
    if (unsaved.size === 0 && typeof window !== 'undefined') report('Local storage is not available', error);
    unsaved.set(key, value);
  }
}

/** Stores texts that outlive the page. */
export const storage = {
  get(key: string): string | undefined {
    if (unsaved.has(key)) return unsaved.get(key);
    try {
      return localStorage.getItem(key) ?? undefined;
    } catch {
      return undefined;
    }
  },

  /** Every key that has a value. */
  keys(): string[] {
    let saved: string[] = [];
    try {
      saved = Object.keys(localStorage);
    } catch {
      // Without local storage, the unsaved values are all there is.
    }
    return [...new Set([...saved, ...unsaved.keys()])].filter((key) => storage.get(key) !== undefined);
  },

  set(key: string, value: string): void {
    write(key, value);
  },

  remove(key: string): void {
    write(key, undefined);
  },
};
