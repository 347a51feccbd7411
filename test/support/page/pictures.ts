/** The standing check that what a view shows has its picture. */
import { Bitmap, type DisplayObject } from '#engine';
import { openViews } from './find';

const hasLostPicture = (node: DisplayObject) => node instanceof Bitmap && node.texture?.isDestroyed === true;

/** A line for each picture in an open view whose file was taken away. */
export const lostPictures = (): string[] =>
  openViews().flatMap((view) =>
    view
      .descendants()
      .filter(hasLostPicture)
      .map(({ name, parent }) => `${view.viewId} lost the picture of "${name || parent?.name}"`),
  );
