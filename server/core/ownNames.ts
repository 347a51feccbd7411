import { hostname } from 'node:os';

/** What this machine is called, in full and in its own network. */
export function ownNames(): string[] {
  const name = hostname().toLowerCase();
  const [label = name] = name.split('.');
  return [name, label, `${label}.local`];
}
