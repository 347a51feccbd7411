import type { Feature } from './Feature';
import { install } from './install';

const features = import.meta.glob<Feature>('./features/*.ts', { eager: true, import: 'default' });

/** Installs the core game, the kit and the services. */
export const installFeatures = () => install(Object.values(features));
