import { buildSite } from './site';

await buildSite();
console.log('The game is in dist/.');
