import { defaultTextFormat, loader } from '#engine';
import { textStyles } from './textStyles';
import type { FontStage, ThemeFile } from './themeFile';

const ROOT = 'resource/';
const THEME = `${ROOT}default.thm.json`;

let theme: ThemeFile | undefined;
const stages = new Map<FontStage, Promise<unknown>>();

/** A font that fails is reported by the loader, and the device's own face stands in. */
async function loadFonts(stage: FontStage): Promise<void> {
  if (!theme) return;
  if (!stages.has(stage)) {
    stages.set(stage, Promise.all(theme.fonts[stage].map(({ family, url }) => loader.loadWebFont(family, ROOT + url))));
  }
  await stages.get(stage);
}

/** Loads the theme and the fonts of the login screens. Rejects when the theme cannot be had. */
export async function loadTheme(): Promise<void> {
  defaultTextFormat.fontFamily = textStyles.body.fontFamily ?? defaultTextFormat.fontFamily;
  theme = (await loader.loadUrl(THEME, 'json')) as ThemeFile | undefined;
  if (!theme) throw new Error('Could not load the theme');
  await loadFonts('start');
}

/** The characters of all the game's own texts; the main screens wait for these. */
export const loadGameFonts = () => loadFonts('game');

/** The rest, for what players type; nothing waits for these. */
export const loadFullFonts = () => loadFonts('full');
