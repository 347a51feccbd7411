/*
 * Builds the site before serving it, and prints the addresses only once the server is up.
 */
import { needPort, pageUrls, serve } from './serve';
import { buildSite, siteRoot } from './site';

await needPort();
await buildSite(siteRoot);
console.log(`灯影三国 is ready at ${pageUrls(await serve(siteRoot)).join(' or ')}`);
