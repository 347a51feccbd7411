import { group, iconButton, image } from '#ui';
import { posterSource } from './RechargeConst';

const POSTER = { width: 552, height: 280 };

/** The poster at the head of a dialog. */
export const posterPicture = (name?: string) => image('posterImg', name ? posterSource(name) : '', POSTER);

/** The poster of a hero, with the buttons that show the hero's page and a fight. */
export const heroPoster = (name?: string) =>
  group(
    POSTER,
    posterPicture(name),
    iconButton('lookBtn', posterSource('look'), '查看', { right: 132, bottom: 8 }),
    iconButton('recordBtn', posterSource('record'), '战斗演示', { right: 32, bottom: 8 }),
  );
