import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, extname, join } from 'node:path';
import { digest } from '#content/build/codeHash';
import { filesBelow, projectRoot, resourceRoot } from '#content/build/paths';
import { buildContent, fail } from './run';

export const distRoot = join(projectRoot, 'dist');
export const versionListPath = 'resource/1_01.52_version.json';

const stampFile = join(projectRoot, '.cache', 'dist-stamp');

/** Copies the resources under names made from their contents, so that they can be cached for ever, with the list. */
function publishResources(): void {
  const versions: Record<string, string> = {};
  for (const path of filesBelow(resourceRoot)) {
    const source = join(resourceRoot, path);
    const folder = /^(assets|config)\//.exec(path)?.[0] ?? '';
    const name = digest(readFileSync(source)).slice(0, 8);
    const target = join(distRoot, 'resource', folder, name + extname(path));
    versions[path.slice(folder.length)] = name;
    mkdirSync(dirname(target), { recursive: true });
    copyFileSync(source, target);
  }
  writeFileSync(join(distRoot, versionListPath), JSON.stringify(versions));
}

function sourcesDigest(): string {
  const below = (folder: string) => filesBelow(join(projectRoot, folder)).map((path) => `${folder}/${path}`);
  const paths = ['index.html', 'vite.config.ts', 'package-lock.json', ...['src', 'content', 'scripts'].flatMap(below)];
  const settings = Object.entries(process.env).filter(([name]) => /^(GAME|PUBLISHER)_/.test(name));
  return digest(JSON.stringify(settings), ...paths.flatMap((path) => [path, readFileSync(join(projectRoot, path))]));
}

/** Builds `dist/`, unless it and the resources were built from the sources as they are now. */
export async function buildSite(): Promise<void> {
  const stamp = sourcesDigest();
  const built = [stampFile, resourceRoot, join(distRoot, versionListPath)].every(existsSync);
  if (built && readFileSync(stampFile, 'utf8') === stamp) return;

  if (!buildContent()) fail('The content could not be built.');
  console.log('Bundling the client...');
  const { build } = await import('vite');
  await build({ logLevel: 'warn' });
  publishResources();
  writeFileSync(stampFile, stamp);
}
