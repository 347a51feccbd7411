/*
 * Bundles the client into `dist/`, unless it is already up to date.
 */
import { join } from 'node:path';
import { projectRoot } from '#content/build/paths';
import { buildSite } from './site';

await buildSite(join(projectRoot, 'dist'));
console.log('The game is in dist/.');
