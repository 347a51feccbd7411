import type { Context } from '#content/art/canvas';
import { effect } from '#content/art/effect/index';
import { Carver } from '#content/art/puppet/Carver';
import { type Coat, carveHorse } from '#content/art/puppet/horse';
import type { Job } from '#content/build/assets';
import { gain, ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { casket } from '#content/items/objects';
import { horseFragmentId } from '../mountIds';
import { fragmentsFor, horses } from './horses.data';

/** The horse's head and chest in front of a lamp. */
const portrait = (coat: Coat) => (context: Context) => {
  const carver = new Carver(context);
  carver.within('M5 5H95V95H5Z', () => {
    carver.blush(52, 46, 56, '#fff1c6', 0.85);
    carver.at({ x: -2, y: 162, scale: 0.58 }, () => carveHorse(carver, coat));
  });
};

/** Adds `coat` to the job's input. Otherwise the cache would not notice when the coat changes. */
const coated = (job: Job, coat: Coat): Job => ({ ...job, input: [job.input, coat] });

const ways = [Way.dice];
/** The weight of each horse in the horse box, by colour. */
const ODDS: Record<number, number> = { 2: 40, 3: 16, 4: 4, 5: 1 };

export default [
  ...horses.flatMap((horse) => {
    const { id, name, color, story, coat } = horse;
    const fragmentText = `集齐${fragmentsFor(color)}个可合成战马【${name}】，也可用于它的升星。`;
    return [
      coated(item(id, name, portrait(coat), color, ItemGroup.horse, story, { ways }), coat),
      item(horseFragmentId(horse), `${name}碎片`, portrait(coat), color, ItemGroup.horseFragment, fragmentText, {
        ways,
        icon: id,
      }),
      // A horse's animation has the same id as the horse.
      effect(
        id,
        [{ reach: [176, 284, 176, 6], paint: (context, time) => carveHorse(new Carver(context), coat, time) }],
        { frames: 10, rate: 8, input: coat },
      ),
    ];
  }),
  item(
    Item.horseBox,
    '相马宝匣',
    casket('#3f8f73'),
    4,
    ItemGroup.gift,
    '伯乐遗下的宝匣，可得一匹随机战马和2000战马青草。',
    {
      gives: [gain(Item.grass, 2000)],
      draws: horses.map(({ id, color }) => [ODDS[color] ?? 0, gain(id)]),
    },
  ),
];
