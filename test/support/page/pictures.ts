/** The standing check that no picture vanishes while a view still shows it. */
import { Bitmap, type DisplayObject } from '#engine';
import { openViews } from './find';

const hasLostPicture = (node: DisplayObject) => node instanceof Bitmap && node.texture?.isDestroyed === true;

/** One line for each picture in an open view whose file has been released. */
export const lostPictures = (): string[] =>
  openViews().flatMap((view) =>
    view
      .descendants()
      .filter(hasLostPicture)
      .map(({ name, parent }) => `${view.viewId} lost the picture of "${name || parent?.name}"`),
  );
