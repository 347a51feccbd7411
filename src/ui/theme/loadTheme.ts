import { clock, defaultTextFormat, loader, RETRY_MS, setFaceGaps } from '#engine';
import { textStyles } from './textStyles';
import { type FontStage, fontFamilies, type ThemeFile, type WebFont } from './themeFile';

const ROOT = 'resource/';
const THEME = `${ROOT}default.thm.json`;

let theme: ThemeFile | undefined;
/** Fonts that have arrived or are being loaded. */
const fonts = new Map<WebFont, Promise<void>>();
const arrived = new Set<WebFont>();

/** Until all characters of a title have arrived, the whole title is written in the plain font, not in a mix of two. */
function showBrushGaps({ fonts, brushLacks }: ThemeFile): void {
  const awaited = Object.values(fonts).flatMap((stage) => stage.filter((font) => !arrived.has(font)));
  setFaceGaps(fontFamilies.brush, brushLacks + awaited.map(({ characters = '' }) => characters).join(''));
}

/**
 * Loads a font. If that fails, it is tried again later. Until then the device's own font is used, which may lack
 * Chinese.
 */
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

/**
 * Loads the fonts of one loading stage, such as "start" or "game". Resolves when each of them has arrived, or failed
 * for the first time.
 */
export async function loadFonts(stage: FontStage): Promise<void> {
  if (theme) await Promise.all(theme.fonts[stage].map(loadFont));
}

/** Loads the theme and the fonts of the login screens. Rejects if the theme can't be loaded. */
export async function loadTheme(): Promise<void> {
  defaultTextFormat.fontFamily = textStyles.body.fontFamily ?? defaultTextFormat.fontFamily;
  theme = (await loader.loadUrl(THEME, 'json')) as ThemeFile | undefined;
  if (!theme) throw new Error('Could not load the theme');
  showBrushGaps(theme);
  await loadFonts('start');
}
