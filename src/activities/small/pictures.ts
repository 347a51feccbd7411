export const smallPicture = (name: string) => `assets/ui/smallActivities/${name}.webp`;

/** Of the poster at the head of each dialog. */
export const POSTER_SIZE = [552, 220] as const;

export const posterProps = { width: POSTER_SIZE[0], height: POSTER_SIZE[1] };
