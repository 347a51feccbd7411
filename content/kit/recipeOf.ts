import type { Recipe } from '#content/art/puppet/recipe';
import { memberNamed } from '#content/heroes/cast/cast.data';

/** A hero's puppet by name, for a job's input. */
export const recipeOf = (name: string): Recipe => memberNamed(name).recipe;
