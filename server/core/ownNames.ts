import { hostname } from 'node:os';

/** The names of this machine: in full, without its domain, and in the local network. */
export function ownNames(): string[] {
  const name = hostname().toLowerCase();
  const [label = name] = name.split('.');
  return [name, label, `${label}.local`];
}
