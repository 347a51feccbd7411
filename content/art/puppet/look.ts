import { mix } from '../palette';
import { dyes, type Recipe } from './recipe';

const widths = { lady: 0.8, slim: 0.92, sturdy: 1.04, burly: 1.26 };
const BARE_SKIN = '#fbe3bd';

/** A recipe with its dyes mixed and its defaults filled in. */
export function lookOf(recipe: Recipe) {
  const [main, border, accent] = recipe.colors;
  const isPainted = recipe.paint !== 'plain' && recipe.paint !== 'clown';
  const skin = isPainted ? dyes[recipe.face ?? 'white'] : BARE_SKIN;
  return {
    ...recipe,
    main: dyes[main],
    border: dyes[border],
    accent: dyes[accent],
    hair: dyes[recipe.hair ?? 'black'],
    hat: dyes[recipe.hat ?? main],
    cape: recipe.cape && dyes[recipe.cape],
    skin,
    hand: mix(BARE_SKIN, dyes.hide, 0.3),
    width: widths[recipe.build],
    isLady: recipe.build === 'lady',
    /** Fierce faces have round eyes and a heavy brow. The others have long, calm eyes. */
    isFierce: recipe.paint === 'tiles' || recipe.paint === 'butterfly' || recipe.paint === 'elder',
    isRobed: recipe.dress === 'robe' || recipe.dress === 'gown',
  };
}

export type Look = ReturnType<typeof lookOf>;
