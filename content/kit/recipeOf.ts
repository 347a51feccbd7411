import type { Recipe } from '#content/art/puppet/recipe';
import { memberNamed } from '#content/heroes/cast/cast.data';

/** The recipe of a hero's puppet, by the hero's name. Pass it as a job's input. */
export const recipeOf = (name: string): Recipe => memberNamed(name).recipe;
