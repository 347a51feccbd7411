import { pageUrls, serve } from './serve';
import { buildSite, distRoot } from './site';

await buildSite();
console.log(`灯影三国 is ready at ${pageUrls(await serve(distRoot)).join(' or ')}`);
