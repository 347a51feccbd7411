/** Shared with the content build, so nothing here may import the engine. */

/** The painting on all parchment. */
export const PAPER_LANDSCAPE = 'assets/ui/theme/landscape.webp';

export const fontFamilies = { sans: 'LanternSans', brush: 'LanternBrush' } as const;

/**
 * Fonts come in stages, so that no screen waits for characters that it does not show: "start" has those of the
 * screens before the progress bar, "game" those of the city, "later" those of all other texts, "full" whatever a
 * player may type.
 */
export type FontStage = 'start' | 'game' | 'later' | 'full';

/** "default.thm.json". A font's `url` is relative to that file. */
export interface ThemeFile {
  fonts: Record<FontStage, { family: string; url: string }[]>;
  /** The characters of the game's texts that the brush face does not have. */
  brushLacks: string;
}
