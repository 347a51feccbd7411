import { brute, general, lady, scholar, soldier } from '#content/art/puppet/recipe';
import { troupe } from './member';

// biome-ignore format: one figure to a line
export const shu = [
  ...troupe(2, 'hero', [
    [205010, '关羽', 'output', general('turban', 'glaive', ['green', 'gold', 'red'], { build: 'burly', paint: 'whole', face: 'red', beard: 'long', cape: 'green' })],
    [205020, '诸葛亮', 'control', scholar('scholar', 'featherFan', ['white', 'navy', 'jade'], { beard: 'long', hat: 'navy', mark: 'taiji', cape: 'teal' })],
    [205030, '刘备', 'healer', scholar('crown', 'twinSwords', ['gold', 'green', 'red'], { beard: 'goatee', cape: 'red', build: 'sturdy' })],
    [205040, '张飞', 'tank', brute('helmet', 'serpentSpear', ['black', 'gold', 'red'], { paint: 'butterfly', face: 'white', beard: 'bristle' })],
    [205050, '赵云', 'output', general('helmet', 'spear', ['white', 'blue', 'red'], { cape: 'sky', hat: 'silver', mark: 'spear' })],
    [205060, '黄忠', 'output', general('helmet', 'bow', ['gold', 'crimson', 'green'], { paint: 'elder', face: 'pink', beard: 'full', hair: 'white', pattern: 'mail' })],
    [205070, '马超', 'output', general('horned', 'spear', ['silver', 'teal', 'white'], { plumes: true, cape: 'white', pattern: 'snow', mark: 'flame' })],
    [205130, '关银屏', 'control', lady('coronet', 'glaive', ['jade', 'red', 'pink'], { dress: 'armour', pattern: 'scales', plumes: true, mark: 'dot' })],
    [204010, '魏延', 'tank', brute('horned', 'sabre', ['crimson', 'green', 'gold'], { paint: 'tiles', face: 'purple', beard: 'full', mark: 'flame' })],
    [204020, '庞统', 'control', scholar('hat', 'staff', ['brown', 'green', 'gold'], { paint: 'clown', beard: 'goatee', pattern: 'coins', hat: 'hide' })],
    [204030, '黄月英', 'support', lady('bun', 'scroll', ['jade', 'brown', 'gold'], { hair: 'brown', pattern: 'snow' })],
    [203010, '姜维', 'output', general('coronet', 'spear', ['green', 'silver', 'red'], { paint: 'tiles', face: 'red', mark: 'taiji', beard: 'moustache' })],
    [203020, '周仓', 'tank', brute('hat', 'axe', ['green', 'black', 'gold'], { dress: 'tunic', paint: 'butterfly', face: 'teal', beard: 'bristle', mark: 'moon' })],
  ]),
  ...troupe(2, 'material', [
    [202010, '蜀军弓手', 'output', soldier('turban', 'bow', ['green', 'brown', 'gold'], { beard: 'moustache' })],
    [201010, '蜀军枪兵', 'output', soldier('hat', 'spear', ['green', 'hide', 'red'])],
  ]),
];
