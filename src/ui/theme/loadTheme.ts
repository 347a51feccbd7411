import { defaultTextFormat, loader, setFaceGaps } from '#engine';
import { textStyles } from './textStyles';
import { type FontStage, fontFamilies, type ThemeFile } from './themeFile';

const ROOT = 'resource/';
const THEME = `${ROOT}default.thm.json`;

let theme: ThemeFile | undefined;
const stages = new Map<FontStage, Promise<boolean[]>>();

/** A font that fails is reported by the loader, and the device's own face stands in until the stage is asked for again. */
export async function loadFonts(stage: FontStage): Promise<void> {
  if (!theme) return;
  const loading =
    stages.get(stage) ??
    Promise.all(theme.fonts[stage].map(({ family, url }) => loader.loadWebFont(family, ROOT + url)));
  stages.set(stage, loading);
  const loaded = await loading;
  if (loaded.includes(false)) stages.delete(stage);
}

/** Loads the theme and the fonts of the login screens. Rejects when the theme cannot be had. */
export async function loadTheme(): Promise<void> {
  defaultTextFormat.fontFamily = textStyles.body.fontFamily ?? defaultTextFormat.fontFamily;
  theme = (await loader.loadUrl(THEME, 'json')) as ThemeFile | undefined;
  if (!theme) throw new Error('Could not load the theme');
  setFaceGaps(fontFamilies.brush, theme.brushLacks);
  await loadFonts('start');
}
