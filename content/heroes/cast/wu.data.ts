import { brute, general, lady, scholar, soldier } from '#content/art/puppet/recipe';
import { troupe } from './member';

// biome-ignore format: one figure to a line
export const wu = [
  ...troupe(3, 'hero', [
    [305010, '孙策', 'output', general('helmet', 'halberd', ['red', 'gold', 'teal'], { hat: 'gold', plumes: true, cape: 'white', mark: 'flame' })],
    [305020, '周瑜', 'control', general('coronet', 'sword', ['white', 'red', 'pink'], { build: 'slim', plumes: true, cape: 'red', pattern: 'clouds', hat: 'red', mark: 'spear' })],
    [305030, '大乔', 'healer', lady('bun', 'lantern', ['red', 'gold', 'jade'], { pattern: 'clouds', mark: 'flame' })],
    [305040, '孙权', 'support', scholar('crown', 'sword', ['red', 'black', 'gold'], { build: 'sturdy', paint: 'whole', face: 'white', beard: 'full', hair: 'purple', cape: 'gold' })],
    [305050, '陆逊', 'control', scholar('scholar', 'foldingFan', ['orange', 'crimson', 'white'], { hat: 'crimson', pattern: 'waves', mark: 'flame' })],
    [305060, '孙尚香', 'output', lady('coronet', 'bow', ['red', 'teal', 'gold'], { dress: 'armour', pattern: 'snow', plumes: true, cape: 'pink', mark: 'dot' })],
    [305070, '甘宁', 'output', general('turban', 'twinSabres', ['teal', 'red', 'gold'], { dress: 'tunic', pattern: 'waves', paint: 'tiles', face: 'green', plumes: true, hat: 'red', mark: 'coin' })],
    [305140, '孙坚', 'tank', brute('horned', 'sabre', ['gold', 'crimson', 'red'], { paint: 'tiles', face: 'gold', beard: 'full', cape: 'crimson', mark: 'spear', pattern: 'scales' })],
    [304010, '小乔', 'support', lady('bun', 'silkFan', ['pink', 'jade', 'white'], { mark: 'dot' })],
    [304020, '太史慈', 'output', general('helmet', 'twinHalberds', ['crimson', 'silver', 'jade'], { paint: 'butterfly', face: 'jade', beard: 'goatee', mark: 'moon' })],
    [304030, '黄盖', 'tank', brute('helmet', 'club', ['orange', 'brown', 'red'], { paint: 'elder', face: 'red', beard: 'full', hair: 'white' })],
    [303010, '鲁肃', 'healer', scholar('official', 'scroll', ['crimson', 'gold', 'jade'], { beard: 'long', hat: 'black', pattern: 'coins' })],
    [303020, '吕蒙', 'control', general('hat', 'sabreAndShield', ['white', 'crimson', 'teal'], { beard: 'goatee', pattern: 'mail', cape: 'grey' })],
  ]),
  ...troupe(3, 'material', [
    [302010, '吴军刀手', 'output', soldier('helmet', 'sabre', ['red', 'hide', 'gold'], { beard: 'moustache', build: 'sturdy' })],
    [301010, '吴军水卒', 'tank', soldier('turban', 'sabreAndShield', ['red', 'white', 'teal'], { pattern: 'waves' })],
  ]),
];
