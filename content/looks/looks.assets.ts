/*
 * Turns the rows of looks into build jobs: pictures for titles and bubbles, looping effects for
 * borders, and the items that unlock looks. The lists from `looks.data` are walked twice, first
 * for the art and then for the items, and `lookArt` does the drawing in both passes. An item's
 * text comes from `words` and its options from `unlocking`, which collects the ways from the rows
 * of `WON_AT` that list the look. A look in none of those rows gets an empty list of ways.
 */
import { draw } from '#content/art/canvas';
import { effect } from '#content/art/effect/index';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { gain, ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { SeededRandom } from '#framework/util/SeededRandom';
import { Border, Bubble, Title } from '#looks/lookIds';
import { borderLayer, bubbleSample, paintBubble, titlePicture } from './lookArt';
import { borderLooks, bubbleLooks, type Honour, titleLooks } from './looks.data';

/**
 * Goes to `out.image` with the title pictures and the bubble samples. The bubble that stretches in
 * the game is written without it.
 */
const SMALL = { indexed: true };

/** The portrait of Guan Yu in his other robe. */
const ROBED_PORTRAIT = 20501021;

/** The places where players win looks. Looks for a level or for leading a ranking have no such place. */
const WON_AT: [way: number, ...looks: number[]][] = [
  [Way.event, Title.festival, Title.beast, Title.peerless, Border.festival, Bubble.festival, Bubble.beast],
  [Way.event, Bubble.lotus, Bubble.snow, ROBED_PORTRAIT],
  [Way.arena, Title.arena1, Title.arena2, Title.arena3, Border.arena, Bubble.arena],
  [Way.warlords, Title.warlords, Title.warlords2, Title.warlords3, Border.warlords, Bubble.warlords],
  [Way.warlords, Title.crossWarlords, Title.crossWarlords2, Title.crossWarlords3],
  [Way.league, Title.league, Title.league1, Title.league2, Title.league3, Bubble.league],
  [Way.ring, Title.ring1, Title.ring2, Title.ring3, Bubble.ring],
  [Way.teamArena, Title.teamArena, Title.teamArena1, Title.teamArena2, Title.teamArena3, Bubble.teamArena],
  [Way.siege, Title.siege, Bubble.siege],
  [Way.tomb, Title.tomb, Bubble.tomb],
  [Way.maze, Title.maze, Bubble.maze],
  [Way.achievements, Title.merit],
  [Way.dailyTasks, Title.pass, Border.pass, Bubble.pass],
  [Way.vip, Title.patron, Bubble.wealth],
  [Way.recharge, Border.jade, Border.lotus, Border.phoenix, Border.dragon],
];

/** Options for an item that unlocks the look `extra`. Players who already have the look for good can sell the item. */
const unlocking = (extra: number, isTimed = false) => ({
  extra,
  sell: gain(Item.brocade, isTimed ? 2 : 10),
  use_type: 1,
  isredpoint: 1,
  ways: WON_AT.flatMap(([way, ...looks]) => (looks.includes(extra) ? way : [])),
});

/**
 * Builds the item's description. A title of 30 days named 灯火阑珊 reads “使用后获得称号“灯火阑珊”，有效期30天。”,
 * while 0 days gives 永久有效 instead of a term.
 */
const words = (kind: string, { name, days }: Honour) =>
  `使用后获得${kind}“${name}”，${days ? `有效期${days}天` : '永久有效'}。`;

/**
 * Keeps the looks that have to be won, since a free one needs no item to unlock it. The titles
 * skip this filter because none of them is free.
 */
const won = <Look extends Honour>(looks: Look[]) => looks.filter(({ free }) => !free);

export default [
  ...titleLooks.map((look) =>
    job(`title ${look.id}`, look, (out) =>
      out.image(`assets/icon/designation/${look.id}.png`, titlePicture(look), SMALL),
    ),
  ),
  ...borderLooks.map((look) => effect(look.id, [borderLayer(look)], { frames: 8, rate: 8, input: look })),
  ...bubbleLooks.map((look) =>
    job(`bubble ${look.id}`, look, (out) => {
      const bubble = draw(120, 90, (context) => paintBubble(context, look, 120, 90));
      out.image(`assets/icon/bubble/${look.id}.png`, bubble);
      out.image(`assets/icon/bubble/XZ_${look.id}.png`, bubbleSample(look, 180, '主公安好'), SMALL);
      out.image(`assets/icon/bubble/XS_${look.id}.png`, bubbleSample(look, 320, '天下英雄，唯使君与操耳'), SMALL);
    }),
  ),

  item(
    Item.portrait,
    '头像·美髯公',
    { path: 'hero/20501021.png' },
    5,
    ItemGroup.portrait,
    '使用后永久解锁关羽的时装头像。',
    unlocking(ROBED_PORTRAIT),
  ),
  ...titleLooks.map((look) =>
    item(
      look.id,
      `称号·${look.name}`,
      ['tied-scroll', look.color, look.glyph],
      look.grade + 2,
      ItemGroup.title,
      words('称号', look),
      unlocking(look.id, look.days > 0),
    ),
  ),
  ...won(borderLooks).map((look) =>
    item(
      look.id,
      `头像框·${look.name}`,
      (context) => {
        // A border is drawn around (0, 0). This puts that origin at (50, 52) of the icon and
        // shrinks the ring from a radius of 46 to about 34, which leaves room for the emblem on
        // top.
        context.transform(0.74, 0, 0, 0.74, 50, 52);
        // A still at half time, when the glints are at their largest. Seeding with the look's id
        // makes the random parts repeat from build to build.
        borderLayer(look).paint(context, 0.5, new SeededRandom(look.id));
      },
      look.grade + 2,
      ItemGroup.portraitBorder,
      words('头像框', look),
      unlocking(look.id, look.days > 0),
    ),
  ),
  ...won(bubbleLooks).map((look) =>
    item(
      look.id,
      `气泡·${look.name}`,
      (context) => {
        context.translate(4, 10);
        paintBubble(context, look, 92, 80);
        lettering(context, '言', 50, 41, { size: 34, tone: 'ink' });
      },
      4,
      ItemGroup.title,
      words('聊天气泡', look),
      unlocking(look.id, look.days > 0),
    ),
  ),
];
