/*
 * Builds a playable site into the cache with Vite, then adds the resources and an empty version
 * list. A stamp made from digests of the sources and resources tells whether the last build still
 * fits, so an unchanged project returns at once.
 */
import { cpSync, existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { digest } from '#content/build/codeHash';
import { projectRoot, resourceRoot } from '#content/build/paths';
import { VERSION_LIST_ADDRESS } from '#framework/config/versions';
import { askAhead, resourcesDigest, sourcesDigest } from '../../scripts/site';

export const testSiteRoot = join(projectRoot, '.cache', 'test-site');

const stampFile = join(projectRoot, '.cache', 'test-site-stamp');

/**
 * Builds the page that journeys play, unless it is up to date. The names of classes and resources are kept, so that
 * failures are readable.
 */
export default async function buildTestSite(): Promise<void> {
  const stamp = digest(sourcesDigest(['src', 'content', 'scripts', 'test', 'bench']), resourcesDigest());
  if (existsSync(stampFile) && readFileSync(stampFile, 'utf8') === stamp) return;
  // The stamp goes first and is written again last, so a build that fails halfway is not taken for
  // a finished one.
  rmSync(stampFile, { force: true });
  const { build } = await import('vite');
  // The page starts from the test entry instead of the app's own, and `pre` makes the swap before
  // Vite resolves the script.
  const handler = (html: string) => html.replace('/src/app/main.ts', '/test/support/page/main.ts');
  await build({
    logLevel: 'error',
    plugins: [
      { name: 'journey-entry', transformIndexHtml: { order: 'pre', handler } },
      askAhead('resource/default.res.json'),
    ],
    build: { outDir: testSiteRoot, minify: false, reportCompressedSize: false },
  });
  cpSync(resourceRoot, join(testSiteRoot, 'resource'), { recursive: true });
  writeFileSync(join(testSiteRoot, VERSION_LIST_ADDRESS), '{}');
  writeFileSync(stampFile, stamp);
}
