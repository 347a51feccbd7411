import { language } from '#framework/config/tables';
import { type Filling, fill } from '../build/tables';

/** Adds a feature's texts to the language table, keyed by id. */
export function texts(byId: Record<string | number, string>): Filling {
  return fill(language, Object.fromEntries(Object.entries(byId).map(([id, des]) => [id, { des }])));
}
