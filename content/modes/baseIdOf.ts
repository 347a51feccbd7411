import { cast } from '#content/heroes/cast/cast.data';

/** A hero's kind by name, for a table. */
export function baseIdOf(name: string): number {
  const member = cast.find((hero) => hero.name === name);
  if (!member) throw new Error(`The cast has no ${name}`);
  return member.id;
}
