import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { Feature } from '../Feature';

export default { controllers: { HeroCtrl } } satisfies Feature;
