import { clock, defaultTextFormat, loader, RETRY_MS, setFaceGaps } from '#engine';
import { textStyles } from './textStyles';
import { type FontStage, fontFamilies, type ThemeFile, type WebFont } from './themeFile';

const ROOT = 'resource/';
const THEME = `${ROOT}default.thm.json`;

let theme: ThemeFile | undefined;
/** Those that have arrived or are on their way. */
const fonts = new Map<WebFont, Promise<void>>();
const arrived = new Set<WebFont>();

/** A title whose characters are not all there yet is written in the plain face, rather than in two. */
function showBrushGaps({ fonts, brushLacks }: ThemeFile): void {
  const awaited = Object.values(fonts).flatMap((stage) => stage.filter((font) => !arrived.has(font)));
  setFaceGaps(fontFamilies.brush, brushLacks + awaited.map(({ characters = '' }) => characters).join(''));
}

/** The device's own face, which may lack Chinese, stands in for a font that has failed, until a later try succeeds. */
async function fetchFont(font: WebFont): Promise<void> {
  if (await loader.loadWebFont(font.family, ROOT + font.url)) {
    arrived.add(font);
    if (theme) showBrushGaps(theme);
    return;
  }
  fonts.delete(font);
  clock.after(RETRY_MS, () => void loadFont(font));
}

function loadFont(font: WebFont): Promise<void> {
  const loading = fonts.get(font) ?? fetchFont(font);
  fonts.set(font, loading);
  return loading;
}

/** Ends when each font of the stage has arrived, or failed for the first time. */
export async function loadFonts(stage: FontStage): Promise<void> {
  if (theme) await Promise.all(theme.fonts[stage].map(loadFont));
}

/** Loads the theme and the fonts of the login screens. Rejects when the theme cannot be had. */
export async function loadTheme(): Promise<void> {
  defaultTextFormat.fontFamily = textStyles.body.fontFamily ?? defaultTextFormat.fontFamily;
  theme = (await loader.loadUrl(THEME, 'json')) as ThemeFile | undefined;
  if (!theme) throw new Error('Could not load the theme');
  showBrushGaps(theme);
  await loadFonts('start');
}
