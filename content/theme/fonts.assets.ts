import { readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import subsetFont from 'subset-font';
import { typefaceFile } from '#content/art/typefaces';
import { job } from '#content/build/assets';
import { contentRoot } from '#content/build/paths';
import { type FontStage, fontFamilies, type ThemeFile, type WebFont } from '#ui/theme/themeFile';
import { charactersIn, fromSlices } from './coverage';

type Face = keyof typeof fontFamilies;

const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, index) => 32 + index));
const BEFORE_LOGIN = /^(src\/(app|ui|framework|platform)|server\/web|content\/(platform|framework))\//;
/**
 * These texts are read only after the city's characters have arrived: notices have to be opened, and random names
 * appear in the city.
 */
const READ_LATER = /^content\/platform\/(notices|login\.tables)\.ts$/;
const CITY_BRUSH = /^src\/(ui\/theme|platform\/.*\/views|framework\/alert|hub)\//;
const CORE = /^src\/(items|bag|heroes|fight|formation|render|idle|office|shop|kit|ui|framework)\//;

const sources = ['src', 'content', 'server'].flatMap((folder) =>
  readdirSync(join(contentRoot, '..', folder), { recursive: true, encoding: 'utf8' })
    .map((name) => `${folder}/${name.replaceAll('\\', '/')}`)
    .filter((path) => /(?<!\.test)\.(ts|json)$/.test(path))
    .map((path) => ({ path, wide: readFileSync(join(contentRoot, '..', path), 'utf8').replace(/[\0-~]+/g, '') })),
);

/** The characters are sorted, so a font file is only made again when a character is added or removed. */
function charactersOf(wanted: (path: string) => boolean): string[] {
  return [...new Set(ASCII + sources.map(({ path, wide }) => (wanted(path) ? wide : '')).join(''))].sort();
}

function without(characters: string[], had: string[]): string[] {
  const known = new Set(had);
  return characters.filter((character) => !known.has(character));
}

const all = charactersOf(() => true);
const startSans = charactersOf((path) => BEFORE_LOGIN.test(path) && !READ_LATER.test(path));
const gameSans = charactersOf((path) => BEFORE_LOGIN.test(path) || /^(src|content)\/hub\//.test(path));
// Brush characters make large files, and only titles use them. So the brush fonts of the city and of the core game only
// have the characters of their own folders.
const gameBrush = charactersOf((path) => CITY_BRUSH.test(path));
const coreBrush = charactersOf((path) => CORE.test(path));

const lackedBy = (face: Face) => without(all, [...charactersIn(typefaceFile(face))]);
const rareSans = fromSlices(typefaceFile('sans'), lackedBy('sans'));
const undrawable = without(
  lackedBy('sans'),
  rareSans.flatMap(({ characters }) => characters),
);

/**
 * The font files. Each has some characters of a face, or all of them if `characters` is absent. Together, the files of
 * one face make up its font family.
 */
const cuts: { stage: FontStage; face: Face; characters?: string[]; file?: string }[] = [
  { stage: 'start', face: 'sans', characters: startSans },
  { stage: 'game', face: 'sans', characters: without(gameSans, startSans) },
  { stage: 'game', face: 'brush', characters: gameBrush },
  { stage: 'later', face: 'sans', characters: without(all, gameSans) },
  { stage: 'titles', face: 'brush', characters: without(coreBrush, gameBrush) },
  { stage: 'names', face: 'brush', characters: without(all, [...gameBrush, ...coreBrush]) },
  ...rareSans.map((slice) => ({ stage: 'later' as const, face: 'sans' as const, ...slice })),
  { stage: 'full', face: 'sans' },
];

const files = cuts
  .filter(({ characters }) => characters?.length !== 0)
  .map(({ stage, face, characters, file }) => {
    const name = `${face}-${file ? `rare${/-(\d+)-/.exec(basename(file))?.[1]}` : stage}`;
    const source = basename(file ?? typefaceFile(face));
    return { stage, face, name, source, text: characters?.join(''), url: `assets/font/${name}.woff2` };
  });

const fontsOf = (stage: FontStage): WebFont[] =>
  files
    .filter((file) => file.stage === stage)
    .map(({ face, url, text }) => ({
      family: fontFamilies[face],
      url,
      characters: face === 'brush' ? text : undefined,
    }));

const theme: ThemeFile = {
  fonts: {
    start: fontsOf('start'),
    game: fontsOf('game'),
    later: fontsOf('later'),
    titles: fontsOf('titles'),
    names: fontsOf('names'),
    full: fontsOf('full'),
  },
  brushLacks: lackedBy('brush')
    .filter((character) => /\p{Script=Han}/u.test(character))
    .join(''),
};

const usersOf = (character: string) => sources.flatMap(({ path, wide }) => (wide.includes(character) ? path : []));

export default [
  job('theme/file', theme, (out) => out.json('default.thm.json', theme)),
  job('theme/characters', undrawable, (_out, characters) => {
    const places = characters.map((character) => `${character} in ${usersOf(character).join(', ')}`);
    if (places.length > 0) throw new Error(`No shipped face can draw ${places.join('; ')}`);
  }),
  ...files.map((file) =>
    job(`theme/${file.name}`, file, async (out, { face, source, text, url }) => {
      const path = join(dirname(typefaceFile(face)), source);
      out.file(
        url,
        text ? await subsetFont(readFileSync(path), text, { targetFormat: 'woff2' }) : readFileSync(`${path}2`),
      );
    }),
  ),
];
