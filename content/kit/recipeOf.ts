import type { Recipe } from '#content/art/puppet/recipe';
import { cast } from '#content/heroes/cast/cast.data';

/** A hero's puppet by name, for a job's input. */
export function recipeOf(name: string): Recipe {
  const member = cast.find((hero) => hero.name === name);
  if (!member) throw new Error(`The cast has no ${name}`);
  return member.recipe;
}
