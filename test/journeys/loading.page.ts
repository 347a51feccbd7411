import { Bitmap, clock, loader, stage } from '#engine';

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
