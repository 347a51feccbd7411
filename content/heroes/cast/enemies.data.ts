import { brute, scholar, soldier } from '#content/art/puppet/recipe';
import { troupe } from './member';

// biome-ignore format: one figure to a line
export const enemies = [
  ...troupe(4, 'enemy', [
    [601010, '黄巾贼', 'output', soldier('turban', 'sabre', ['yellow', 'brown', 'red'], { beard: 'moustache' })],
    [601020, '黄巾弓手', 'output', soldier('turban', 'bow', ['hide', 'yellow', 'green'], { hat: 'yellow', paint: 'clown' })],
    [602010, '黄巾力士', 'tank', brute('turban', 'twinHammers', ['yellow', 'black', 'red'], { dress: 'tunic', paint: 'tiles', face: 'brown', beard: 'bristle' })],
    [602020, '黄巾术士', 'control', scholar('topknot', 'staff', ['hide', 'yellow', 'red'], { paint: 'clown', beard: 'goatee', hat: 'yellow' })],
    [602030, '山贼', 'output', soldier('turban', 'axe', ['brown', 'grey', 'red'], { hat: 'black', beard: 'bristle', eyePatch: true, build: 'sturdy' })],
    [602040, '水匪', 'output', soldier('hat', 'spear', ['grey', 'teal', 'orange'], { hat: 'hide', paint: 'sly', face: 'sky', pattern: 'waves' })],
  ]),
  ...troupe(4, 'boss', [
    [604010, '程远志', 'output', brute('turban', 'glaive', ['yellow', 'crimson', 'black'], { paint: 'butterfly', face: 'green', beard: 'bristle', cape: 'brown', mark: 'flame' })],
    [604020, '张宝', 'control', scholar('topknot', 'sword', ['yellow', 'black', 'teal'], { build: 'sturdy', paint: 'tiles', face: 'grey', beard: 'full', hair: 'red', mark: 'taiji', cape: 'black' })],
    [604030, '张梁', 'tank', brute('helmet', 'club', ['yellow', 'green', 'red'], { paint: 'tiles', face: 'crimson', beard: 'full', mark: 'moon', cape: 'yellow' })],
    [605010, '孟获', 'tank', brute('horned', 'twinAxes', ['orange', 'green', 'white'], { paint: 'butterfly', face: 'red', beard: 'bristle', plumes: true, cape: 'brown', mark: 'coin', pattern: 'snow' })],
    // These two fight as four-legged puppets. Their recipes only provide the mask and the timing of the blows.
    [605020, '年兽', 'tank', brute('horned', 'club', ['red', 'gold', 'teal'], { paint: 'butterfly', face: 'red', beard: 'bristle', hair: 'teal', mark: 'flame' })],
    [603010, '年兽幼崽', 'output', brute('horned', 'club', ['orange', 'gold', 'purple'], { paint: 'butterfly', face: 'orange', hair: 'purple', mark: 'coin' })],
  ]),
];
