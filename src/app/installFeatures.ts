import type { Feature } from './Feature';
import { install } from './install';

const features = import.meta.glob<Feature>('./features/*.ts', { eager: true, import: 'default' });

/** Installs all features except the modes and activities, which load later. */
export const installFeatures = () => install(Object.values(features));
