import { group, iconButton, image } from '#ui';
import { posterSource } from './RechargeConst';

const POSTER = { width: 552, height: 280 };

/** The poster at the top of a dialog. */
export const posterPicture = (name?: string) => image('posterImg', name ? posterSource(name) : '', POSTER);

/** A poster of a hero, with two buttons: one opens the hero's page, the other plays a fight with the hero. */
export const heroPoster = (name?: string) =>
  group(
    POSTER,
    posterPicture(name),
    iconButton('lookBtn', posterSource('look'), '查看', { right: 132, bottom: 8 }),
    iconButton('recordBtn', posterSource('record'), '战斗演示', { right: 32, bottom: 8 }),
  );
