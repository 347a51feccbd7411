/** The pictures of the trials, below "assets/ui/". Where a function takes a realm, 0 stands for the tower. */
import { IScCyStr } from './dungeons/DailyDungeonConst';

export { sourceOf } from '#framework/res/paths';

/** The sheet of small pictures that all trials share. */
export const TRIALS_SHEET = 'trials.json';

export const HUB_SCENE = 'hero/ll_bg_1.jpg';
export const DUNGEONS_SCENE = 'dailydungeon/fb_bg_di.jpg';
export const ROADS_SCENE = 'singCamp/gxl_bg_di.jpg';
export const REALMS_SCENE = 'fairyland/jz_bg_jzmjdi.jpg';
export const ENDLESS_SCENE = 'endlesstrial/sw_bg_di.jpg';

export const resourceBanner = (page: number) => `dailydungeon/fb_bg_${page}.webp`;

const floorsArt = (realm: number) => (realm ? `singCamp/gxl_bg_${IScCyStr[realm - 1]}` : 'runningMan/gg_bg_');
/** The picture of a single floor. */
export const floorPicture = (realm: number) => `${floorsArt(realm)}1.webp`;
/** The background of the floor screen. */
export const floorsScene = (realm: number) => `${floorsArt(realm)}2.jpg`;
/** The card that leads to the floors. */
export const floorsCard = (realm: number) => `${floorsArt(realm)}3.webp`;

export const realmDoor = (realm: number) => `fairyland/jz_pic_0${realm}.webp`;
export const realmBanner = (realm: number) => `fairyland/jz_bg_mj${realm}.webp`;

export const FLOOR_SIZE = { width: 672, height: 360 };
