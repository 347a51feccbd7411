import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import { typefaceFile } from '#content/art/typefaces';
import { job } from '#content/build/assets';
import { contentRoot } from '#content/build/paths';
import { type FontStage, fontFamilies, type ThemeFile } from '#ui/theme/themeFile';

type Face = keyof typeof fontFamilies;

const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, index) => 32 + index));
const BEFORE_LOGIN = /^(src\/(app|ui|framework|platform)|server\/web|content\/(platform|framework))\//;

const sources = ['src', 'content', 'server'].flatMap((folder) =>
  readdirSync(join(contentRoot, '..', folder), { recursive: true, encoding: 'utf8' })
    .map((name) => `${folder}/${name.replaceAll('\\', '/')}`)
    .filter((path) => /(?<!\.test)\.(ts|json)$/.test(path))
    .map((path) => ({ path, wide: readFileSync(join(contentRoot, '..', path), 'utf8').replace(/[\0-~]+/g, '') })),
);

/** Sorted, so that a font is cut again only when a character comes or goes. */
function charactersOf(wanted: (path: string) => boolean): string[] {
  return [...new Set(ASCII + sources.map(({ path, wide }) => (wanted(path) ? wide : '')).join(''))].sort();
}

const without = (characters: string[], had: string[]) => characters.filter((character) => !had.includes(character));

const all = charactersOf(() => true);
const startSans = charactersOf((path) => BEFORE_LOGIN.test(path));
// Brush characters are heavy, and the brush face is for titles, which skins and views name.
const startBrush = charactersOf((path) => /^src\/(ui\/theme\/|platform\/.*\/views\/|framework\/alert\/)/.test(path));
const gameBrush = charactersOf((path) => path.startsWith('src/'));

/** The stages of one face add up to one family. A cut without characters is the whole face. */
const cuts: { stage: FontStage; face: Face; characters?: string[] }[] = [
  { stage: 'start', face: 'sans', characters: startSans },
  { stage: 'start', face: 'brush', characters: startBrush },
  { stage: 'game', face: 'sans', characters: without(all, startSans) },
  { stage: 'game', face: 'brush', characters: without(gameBrush, startBrush) },
  { stage: 'full', face: 'sans' },
  { stage: 'full', face: 'brush', characters: without(all, gameBrush) },
];

const files = cuts
  .filter(({ characters }) => characters?.length !== 0)
  .map(({ stage, face, characters }) => ({
    stage,
    face,
    text: characters?.join(''),
    url: `assets/font/${face}-${stage}.woff2`,
  }));

const fontsOf = (stage: FontStage) =>
  files.filter((file) => file.stage === stage).map(({ face, url }) => ({ family: fontFamilies[face], url }));

const theme: ThemeFile = { fonts: { start: fontsOf('start'), game: fontsOf('game'), full: fontsOf('full') } };

export default [
  job('theme/file', theme, (out) => out.json('default.thm.json', theme)),
  ...files.map((file) =>
    job(`theme/${file.face}-${file.stage}`, file, async (out, { face, text, url }) => {
      const data = text
        ? await subsetFont(readFileSync(typefaceFile(face)), text, { targetFormat: 'woff2' })
        : readFileSync(`${typefaceFile(face)}2`);
      out.file(url, data);
    }),
  ),
];
