import { address, serve } from './serve';
import { buildSite, distRoot } from './site';

await buildSite();
const port = await serve(distRoot);
console.log(`灯影三国 is ready at http://${address.host}:${port}`);
