import { loadModes } from '#app/loadFeatures';
import { Bitmap, clock, loader, stage } from '#engine';
import { featuresPort, fillPort } from '#framework/ports';

let first = false;

const isShown = () =>
  [...stage.descendants()].some(
    (object) => object instanceof Bitmap && object.texture === loader.getTexture('ui_awaited_card'),
  );

export function watchCards(): void {
  clock.addTick(() => {
    first ||= isShown();
  });
}

export const seenPlaceholders = () => ({ first, now: isShown() });

export const holdModes = () => fillPort(featuresPort, { loadModes: async () => {} });

export const letModesIn = loadModes;
