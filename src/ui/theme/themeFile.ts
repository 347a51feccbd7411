/** Shared with the content build, so nothing here may import the engine. */

/** The painting on all parchment. */
export const PAPER_LANDSCAPE = 'assets/ui/theme/landscape.webp';

export const fontFamilies = { sans: 'LanternSans', brush: 'LanternBrush' } as const;

/**
 * Fonts come in stages, so that no screen waits for characters that it does not show: "start" has those of the
 * screens before the progress bar, "game" those of the city, "later" those of all other texts, "titles" what the core
 * game writes with the brush, "names" what else may be, "full" whatever a player may type.
 */
export type FontStage = 'start' | 'game' | 'later' | 'titles' | 'names' | 'full';

export interface WebFont {
  family: string;
  /** Relative to the theme file. */
  url: string;
  /** Of the brush face: what only this file can draw. */
  characters?: string;
}

/** "default.thm.json". */
export interface ThemeFile {
  fonts: Record<FontStage, WebFont[]>;
  /** The characters of the game's texts that the brush face does not have. */
  brushLacks: string;
}
