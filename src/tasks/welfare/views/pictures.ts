/**
 * Builds an asset path: 'card2' becomes assets/ui/welfare/card2.webp.
 */
export const welfarePicture = (name: string) => `assets/ui/welfare/${name}.webp`;
