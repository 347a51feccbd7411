export const smallPicture = (name: string) => `assets/ui/smallActivities/${name}.webp`;

/** The width and height of the picture at the top of a small activity's dialog. */
export const POSTER_SIZE = [552, 220] as const;

export const posterProps = { width: POSTER_SIZE[0], height: POSTER_SIZE[1] };
