/** Shared with the content build, so nothing here may import the engine. */

/** The painting at the bottom of every sheet of parchment. */
export const PAPER_LANDSCAPE = 'assets/ui/theme/landscape.webp';

export const fontFamilies = { sans: 'LanternSans', brush: 'LanternBrush' } as const;

/**
 * Fonts come in stages, so that no screen waits for characters that it doesn't show. "start" is for the screens before
 * the progress bar, "game" for the city, "later" for all other texts, "titles" for the core game's titles in the brush
 * font, "names" for all other texts in that font, and "full" for anything that a player may type.
 */
export type FontStage = 'start' | 'game' | 'later' | 'titles' | 'names' | 'full';

export interface WebFont {
  family: string;
  /** Relative to the theme file. */
  url: string;
  /** The characters in this file, which no other file of the brush font has. Absent for all other fonts. */
  characters?: string;
}

/** The contents of "default.thm.json". */
export interface ThemeFile {
  fonts: Record<FontStage, WebFont[]>;
  /** The characters of the game's texts that the brush face does not have. */
  brushLacks: string;
}
