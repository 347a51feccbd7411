import { cpSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot, resourceRoot } from '#content/build/paths';
import { versionListPath } from '../../scripts/site';

export const testSiteRoot = join(projectRoot, '.cache', 'test-site');

/** Builds the page that journeys play. Names are kept, of classes and of resources, so that failures read well. */
export default async function buildTestSite(): Promise<void> {
  const { build } = await import('vite');
  const handler = (html: string) => html.replace('/src/app/main.ts', '/test/support/page/main.ts');
  await build({
    logLevel: 'error',
    plugins: [{ name: 'journey-entry', transformIndexHtml: { order: 'pre', handler } }],
    build: { outDir: testSiteRoot, minify: false, reportCompressedSize: false },
  });
  cpSync(resourceRoot, join(testSiteRoot, 'resource'), { recursive: true });
  writeFileSync(join(testSiteRoot, versionListPath), '{}');
}
