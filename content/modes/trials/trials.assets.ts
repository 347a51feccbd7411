/*
 * Builds the list of picture jobs for the trials' screens: one sheet of small pictures, then the
 * scenes, cards, banners, doors and buff icons. Constant tables pair a look with its file name,
 * emblem or stone. Each look goes into a job as its input and to a painter from the scenery
 * module, or to the mode card. Most target paths come from the paintings module, which numbers the
 * pictures, so the order of the tables decides which look lands in which file.
 */
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { realmColors } from '#content/art/palette';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { modeCard } from '#content/kit/modeCard';
import { recipeOf } from '#content/kit/recipeOf';
import { RESOURCE_NAMES, ROAD_NAMES } from '#modes/trials/dungeons/DailyDungeonConst';
import * as art from '#modes/trials/paintings';
import { SECRET_REALM_NAMES } from '#modes/trials/realms/realmRules';
import { BUFFS } from './endless.data';
import * as paint from './scenery';

/**
 * The name is optional because most names are read from an array by index; a missing one becomes
 * an empty string. The name also seeds the framed landscape. The order of the cast matters: a road
 * card and a moon gate show just the first puppet, while a banner puts the first at x 574 and the
 * second 118 further left, at 456.
 */
const look = (name: string | undefined, mood: land.MoodName, color: string, ...cast: string[]): paint.Look => ({
  name: name ?? '',
  mood,
  color,
  puppets: cast.map(recipeOf),
});

/** A job for one picture, whose path is relative to "assets/ui/". */
const painting = <Input>(file: string, input: Input, make: (input: Input) => ReturnType<typeof paint.banner>) =>
  job(`trials/${file}`, input, (out) => out.image(art.sourceOf(file), make(input)));

/**
 * One colour for each realm, shared by the roads, the secret realms and the flags of the roads'
 * scene, which list the realms in this same order.
 */
const { wei, shu, wu, qun } = realmColors;
const TOWER = look('过关斩将', 'dusk', '#2c6a58', '华雄', '关羽');

/**
 * The keys are file names under "assets/icon/experience/", and the hub rows in the tables name
 * them again as bgImg, so the two must change together. The tower's entry has to be the TOWER
 * object itself: the card job compares by identity to choose the card with the pagoda, and an
 * equal copy would get the plain card.
 */
const HUB_CARDS = {
  ll_bg_rcfb: look('日常副本', 'autumn', '#a06818', '山贼', '黄忠'),
  ll_bg_ggzj: TOWER,
  ll_bg_swjz: look('守卫荆州', 'fire', '#a82820', '吕布', '张飞'),
  ll_bg_hscb: look('单骑救主', 'night', '#28508c', '张郃', '赵云'),
  ll_bg_jtboss: look('军团BOSS', 'desert', '#6a3890', '孟获', '马超'),
};

/** The resource dungeons: how each looks, its emblem, and the name of its tab's icon. */
const RESOURCES = [
  [look(RESOURCE_NAMES[0], 'autumn', '#a06818', '山贼', '水匪'), 'coins-pile', 'gntb'],
  [look(RESOURCE_NAMES[1], 'spring', '#2c8060', '张宝', '黄巾贼'), 'tied-scroll', 'gnjy'],
  [look(RESOURCE_NAMES[2], 'desert', '#a82820', '颜良', '文丑'), 'spear-hook', 'gnwj'],
  [look(RESOURCE_NAMES[3], 'fire', '#6a3890', '程远志', '西凉铁卫'), 'relic-blade', 'gnsq'],
  [look(RESOURCE_NAMES[4], 'marsh', '#286c78', '庞统', '魏军谋士'), 'swap-bag', 'gnjn'],
] as const;

/** The roads of the realms: how each looks, and the colour of the stone at its passes. */
const ROADS = [
  [look(ROAD_NAMES[0], 'winter', wei, '曹操'), '#8a98a8'],
  [look(ROAD_NAMES[1], 'summer', shu, '刘备'), '#8a9a7a'],
  [look(ROAD_NAMES[2], 'spring', wu, '孙权'), '#c8b8a8'],
  [look(ROAD_NAMES[3], 'desert', qun, '董卓'), '#c09a60'],
] as const;

/**
 * The place in this list plus one is the realm's number in the file names of its door and banner.
 * The first of each pair keeps the moon gate; the banner shows both.
 */
const SECRET_REALMS = [
  look(SECRET_REALM_NAMES[0], 'night', wei, '曹操', '夏侯惇'),
  look(SECRET_REALM_NAMES[1], 'marsh', shu, '关羽', '赵云'),
  look(SECRET_REALM_NAMES[2], 'fire', wu, '周瑜', '孙策'),
  look(SECRET_REALM_NAMES[3], 'dusk', qun, '吕布', '华雄'),
];

// biome-ignore format: a table
const DIFFICULTIES = [
  ['简单', 'green'], ['普通', 'blue'], ['困难', 'purple'], ['噩梦', 'orange'], ['地狱', 'red'], ['炼狱', 'gold'],
] as const;
/** Difficulties from this number on are divided into three steps. */
const STEPPED = 4;

/**
 * Gives pairs of picture name and picture, ready for Object.fromEntries. The first three
 * difficulties get one picture each. The fourth, at index 3, reaches STEPPED and gives fb_artf_nd4
 * and then fb_artf_nd4_1 to fb_artf_nd4_3, one for each character of the step string.
 */
const difficulties = () =>
  DIFFICULTIES.flatMap(([name, tone], index) => [
    [`fb_artf_nd${index + 1}`, wordArt(name, { size: 38, tone })] as const,
    ...[...(index + 1 >= STEPPED ? '壹贰叁' : '')].map(
      (step, at) => [`fb_artf_nd${index + 1}_${at + 1}`, wordArt(step, { size: 30, tone })] as const,
    ),
  ]);

/**
 * The mode card calls its heading "title", so the name is taken out of the look and the other
 * fields go through unchanged.
 */
const card = ({ name, ...rest }: paint.Look, more?: (brush: land.Brush) => void) =>
  modeCard({ title: name, ...rest }, more);
const towerCard = (tower: paint.Look) => card(tower, (brush) => land.pagoda(brush, 496, 168, 56));

/**
 * Floor pictures share one numbering: 0 is the tower, and the roads follow from 1, hence index +
 * 1. In the cast of the endless scene, the first recipe is the defender in the middle, the second
 * stands on the left, and the third on the right, facing the other way.
 */
export default [
  job('trials/sheet', null, (out) => {
    // The third field ends the picture's name, so 'gntb' becomes fb_icon_gntb.
    const tabs = RESOURCES.map(([, emblem, name]) => [`fb_icon_${name}`, icon(emblem, { color: '#f6d070', size: 52 })]);
    const pictures = {
      ...Object.fromEntries([...tabs, ...difficulties()]),
      fb_icon_nd: paint.difficultySeal(),
      gg_icon_ytg: paint.passedStamp(),
      trial_icon_award: icon('open-treasure-chest', { color: '#f6d070', medallion: '#8c1f1a', size: 80 }),
      trial_icon_assist: icon('peach', { color: '#ffd8c8', medallion: '#2c8060', size: 80 }),
    };
    // The seal and the stamp are drawn at density 2 as well, so a change here has to be made in
    // their painters too.
    out.sheet('assets/ui/trials', pictures, { density: 2 });
  }),

  painting(art.HUB_SCENE, null, () => paint.backdrop('spring', 'training', 'water')),
  ...Object.entries(HUB_CARDS).map(([name, each]) =>
    job(`trials/card ${name}`, each, (out) =>
      out.image(`assets/icon/experience/${name}.png`, (each === TOWER ? towerCard : card)(each), { indexed: true }),
    ),
  ),
  painting(art.DUNGEONS_SCENE, { mood: 'autumn', flags: RESOURCES.map(([{ color }]) => color) }, paint.campground),
  ...RESOURCES.map(([each, emblem], page) =>
    painting(art.resourceBanner(page), each, () => paint.banner(each, emblem)),
  ),

  painting(art.floorsCard(0), TOWER, towerCard),
  painting(art.floorPicture(0), null, paint.towerStorey),
  painting(art.floorsScene(0), null, () => paint.backdrop(TOWER.mood, 'tower', 'water')),
  painting(art.ROADS_SCENE, { mood: 'summer', flags: [wei, shu, wu, qun] }, paint.campground),
  ...ROADS.flatMap(([road, stone], index) => [
    painting(art.floorsCard(index + 1), road, paint.roadCard),
    painting(art.floorPicture(index + 1), road, () => paint.roadPass(road, stone)),
    painting(art.floorsScene(index + 1), road, () => paint.backdrop(road.mood, road.name, 'field')),
  ]),

  painting(art.REALMS_SCENE, null, () => paint.backdrop('night', 'secret realms', 'water')),
  ...SECRET_REALMS.flatMap((realm, index) => [
    painting(art.realmDoor(index + 1), realm, paint.moonGate),
    painting(art.realmBanner(index + 1), realm, paint.banner),
  ]),

  painting(art.ENDLESS_SCENE, ['关羽', '吕蒙', '徐晃'].map(recipeOf), paint.siegeScene),
  ...BUFFS.map(([id, , , emblem, medallion]) =>
    job(`trials/buff ${id}`, { emblem, medallion }, (out) =>
      out.image(`assets/icon/buff/${id}.png`, icon(emblem, { color: '#ffe8a8', medallion, size: 128, density: 1 }), {
        indexed: true,
      }),
    ),
  ),
];
