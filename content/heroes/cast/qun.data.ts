import { brute, general, lady, scholar, soldier } from '#content/art/puppet/recipe';
import { troupe } from './member';

// biome-ignore format: one figure to a line
export const qun = [
  ...troupe(4, 'hero', [
    [405010, '董卓', 'tank', brute('crown', 'club', ['purple', 'black', 'gold'], { dress: 'robe', pattern: 'coins', paint: 'sly', face: 'white', beard: 'bristle', hair: 'grey', cape: 'crimson', mark: 'coin', hat: 'black' })],
    [405020, '吕布', 'output', general('coronet', 'halberd', ['black', 'red', 'gold'], { build: 'burly', plumes: true, cape: 'red', hat: 'gold', mark: 'flame' })],
    [405030, '华佗', 'healer', scholar('turban', 'gourdStaff', ['jade', 'white', 'brown'], { beard: 'long', hair: 'white', hat: 'brown', pattern: 'blossoms' })],
    [405040, '张角', 'control', scholar('topknot', 'staff', ['yellow', 'purple', 'red'], { paint: 'tiles', face: 'yellow', beard: 'long', mark: 'taiji', cape: 'brown' })],
    [405060, '貂蝉', 'control', lady('bun', 'silkFan', ['lilac', 'purple', 'pink'], { mark: 'moon', cape: 'pink' })],
    [405080, '贾诩', 'control', scholar('scholar', 'featherFan', ['purple', 'black', 'jade'], { paint: 'sly', face: 'silver', beard: 'goatee', hair: 'grey', hat: 'black', pattern: 'snow' })],
    [405100, '华雄', 'tank', brute('horned', 'axe', ['purple', 'silver', 'red'], { paint: 'butterfly', face: 'blue', beard: 'bristle', cape: 'black', mark: 'flame', plumes: true })],
    [405120, '李儒', 'output', scholar('official', 'foldingFan', ['black', 'green', 'lilac'], { paint: 'clown', beard: 'moustache', pattern: 'waves' })],
    [404010, '袁绍', 'support', general('helmet', 'sword', ['gold', 'purple', 'white'], { beard: 'long', cape: 'purple', pattern: 'snow' })],
    [404020, '蔡文姬', 'healer', lady('bun', 'flute', ['white', 'teal', 'lilac'], { pattern: 'clouds', cape: 'teal' })],
    [404030, '颜良', 'output', brute('helmet', 'glaive', ['teal', 'purple', 'gold'], { paint: 'tiles', face: 'teal', beard: 'full', hair: 'crimson', mark: 'moon' })],
    [403010, '文丑', 'tank', brute('horned', 'spear', ['grey', 'purple', 'orange'], { paint: 'butterfly', face: 'orange', beard: 'full', mark: 'coin' })],
    [403020, '公孙瓒', 'output', general('helmet', 'bow', ['white', 'purple', 'sky'], { beard: 'goatee', hat: 'white', pattern: 'mail' })],
  ]),
  ...troupe(4, 'material', [
    [402010, '西凉铁卫', 'tank', soldier('horned', 'spear', ['purple', 'grey', 'white'], { beard: 'bristle', build: 'sturdy' })],
    [401010, '群雄义勇', 'output', soldier('hat', 'sabre', ['purple', 'hide', 'gold'])],
    [505010, '鎏金影人', 'support', general('coronet', 'sword', ['gold', 'hide', 'gold'], { paint: 'whole', face: 'gold', hair: 'brown', mark: 'coin', pattern: 'coins' })],
  ]),
];
