import { brute, general, lady, scholar, soldier } from '#content/art/puppet/recipe';
import { troupe } from './member';

// biome-ignore format: one figure to a line
export const wei = [
  ...troupe(1, 'hero', [
    [105010, '司马懿', 'control', scholar('official', 'featherFan', ['navy', 'purple', 'gold'], { paint: 'sly', face: 'white', beard: 'long', hair: 'grey', cape: 'black', mark: 'moon', hat: 'black' })],
    [105020, '曹操', 'output', scholar('crown', 'sword', ['crimson', 'navy', 'gold'], { build: 'sturdy', paint: 'sly', face: 'white', beard: 'full', cape: 'navy', mark: 'dot', hat: 'black' })],
    [105030, '郭嘉', 'control', scholar('topknot', 'scroll', ['sky', 'white', 'navy'], { pattern: 'waves' })],
    [105040, '张郃', 'output', general('coronet', 'spear', ['purple', 'silver', 'sky'], { paint: 'tiles', face: 'lilac', beard: 'moustache', plumes: true, mark: 'spear', pattern: 'snow' })],
    [105050, '甄姬', 'healer', lady('bun', 'lotus', ['sky', 'blue', 'white'], { pattern: 'waves', mark: 'dot' })],
    [105060, '夏侯惇', 'tank', brute('helmet', 'sabre', ['blue', 'black', 'red'], { paint: 'tiles', face: 'blue', beard: 'bristle', hair: 'crimson', eyePatch: true, cape: 'crimson', mark: 'flame' })],
    [105070, '张辽', 'output', general('helmet', 'halberd', ['navy', 'gold', 'sky'], { beard: 'goatee', cape: 'sky', pattern: 'mail', mark: 'spear' })],
    [105140, '典韦', 'tank', brute('horned', 'twinHalberds', ['orange', 'navy', 'red'], { paint: 'butterfly', face: 'yellow', beard: 'bristle', hair: 'red', mark: 'spear', hat: 'navy' })],
    [104010, '许褚', 'tank', brute('turban', 'twinHammers', ['brown', 'blue', 'gold'], { dress: 'tunic', pattern: 'coins', paint: 'butterfly', face: 'grey', beard: 'full', mark: 'coin', hat: 'blue' })],
    [104020, '荀彧', 'support', scholar('official', 'scroll', ['teal', 'gold', 'white'], { beard: 'goatee', hat: 'black' })],
    [104030, '夏侯渊', 'output', general('horned', 'bow', ['blue', 'silver', 'orange'], { paint: 'tiles', face: 'orange', beard: 'full', mark: 'moon' })],
    [103010, '徐晃', 'output', general('turban', 'axe', ['silver', 'navy', 'blue'], { paint: 'tiles', face: 'white', beard: 'long', hat: 'navy', mark: 'flame' })],
    [103020, '于禁', 'control', general('helmet', 'sabreAndShield', ['teal', 'grey', 'orange'], { beard: 'moustache', pattern: 'snow' })],
  ]),
  ...troupe(1, 'material', [
    [102010, '魏军盾卫', 'tank', soldier('helmet', 'sabreAndShield', ['blue', 'silver', 'red'], { beard: 'moustache', build: 'sturdy' })],
    [101010, '魏军谋士', 'control', soldier('scholar', 'foldingFan', ['blue', 'white', 'navy'], { dress: 'robe', paint: 'clown' })],
  ]),
];
