/*
 * Declares the painting jobs for the pictures of the task, pass, welfare and seven-day login
 * screens, and exports them as one flat list. Nothing is drawn while the module loads: each job
 * holds its output path and settings, and its callback paints once it gets `out`. Most pictures
 * are posters, described by a look that names a hero; that name becomes a puppet recipe on the way
 * into the job. The pass pictures are derived from `PASS_KINDS`, while the ledges, icons and share
 * pictures have painters of their own.
 */
import { draw, linear } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { fretCorner, goldEdge } from '#content/art/ornament';
import { withAlpha } from '#content/art/palette';
import { fillShape, inCorners, inside, rounded } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { POSTER_DENSITY, type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';
import { passPicture } from '#tasks/pass/tables';
import { PASS_KINDS } from './pass/pass.data';

const RED = '#a82820';
const JADE = '#2f7a5e';
const BLUE = '#2c5a92';
const PLUM = '#6c3a8c';
const AMBER = '#b4661c';

/**
 * A poster's settings with a hero's name where the poster itself wants a puppet, so the lists
 * below stay plain data.
 */
type Look = Omit<Poster, 'puppet'> & { hero: string };

/**
 * The name is resolved to a recipe before the job is made, so the job's input holds the whole
 * poster and the callback paints from `input` alone. The path is also part of the job's name,
 * which keeps jobs for different files apart.
 */
const posterJob = (path: string, { hero, ...look }: Look) =>
  job(`tasks ${path}`, { ...look, puppet: recipeOf(hero) }, (out, input) => out.image(path, poster(input)));

/**
 * The key of each look becomes the file name: `signIn` under `welfare` gives
 * `assets/ui/welfare/signIn.webp`. Renaming a key therefore moves the picture.
 */
const posters = (folder: string, looks: Record<string, Look>) =>
  Object.entries(looks).map(([name, look]) => posterJob(`assets/ui/${folder}/${name}.webp`, look));

/** A framed, veiled landscape, for behind a milestone bar. */
function ledge(height: number, mood: land.MoodName, title = '') {
  const width = 672;
  const frame = rounded(2, 2, width - 4, height - 4, 10);
  const scenery = land.landscape({
    width,
    height,
    mood,
    seed: `ledge ${mood}`,
    horizon: 0.85,
    density: POSTER_DENSITY,
  });
  return draw(
    width,
    height,
    (context) => {
      inside(context, frame, () => {
        context.drawImage(scenery, 0, 0, width, height);
        // Three strengths of one dark brown, from top to bottom, so the scenery stays clear above
        // and is darkest at the foot.
        const veil = [0.1, 0.35, 0.7].map((alpha) => withAlpha('#2a120c', alpha));
        fillShape(context, frame, linear(context, 0, 0, 0, height, veil));
      });
      // The edge and corners come after the clipped part, so they lie over the veil and the clip
      // does not cut them.
      goldEdge(context, frame, 0, height, 3);
      inCorners(context, width, height, () => fretCorner(context, 8, 8, 24));
      if (title) lettering(context, title, 220, 40, { size: 40 });
    },
    POSTER_DENSITY,
  );
}

/**
 * Sizes are width, then height. A look without a `size` leaves the choice to `poster`.
 */
const SHORT = [672, 160] as const;
const CARD = [672, 260] as const;
const DIALOG = [592, 220] as const;
const TALL = [592, 320] as const;

/**
 * Looks by position: the pass with id 1 takes the first. An id past the end falls back to the
 * first look too.
 */
const PASS_LOOKS = [
  { mood: 'desert', color: RED, emblem: 'crossed-swords' },
  { mood: 'fire', color: BLUE, emblem: 'asian-lantern' },
  { mood: 'dusk', color: PLUM, emblem: 'horse-head' },
] as const;

const passJobs = PASS_KINDS.flatMap(({ id, name, hero }) => {
  // The emblem is split off because just the task picture shows it; the others spread `look`
  // without it. For id 2 the index is 1, which gives the fire mood, blue and the lantern.
  const { emblem, ...colors } = PASS_LOOKS[id - 1] ?? PASS_LOOKS[0];
  const look = { ...colors, hero };
  return [
    posterJob(passPicture(`zl_bg_level${id}`), { ...look, title: name }),
    posterJob(passPicture(`zl_bg_task${id}`), { ...look, title: '试炼挑战', emblem }),
    posterJob(passPicture(`zl_bg_offer${id}`), {
      ...look,
      title: name,
      lines: [`五星${hero} 名将自选`, '海量元宝'],
      size: DIALOG,
    }),
    job(`tasks badge ${id}`, colors.color, (out, medallion) =>
      out.image(passPicture(`zl_badge_${id}`), icon('tied-scroll', { medallion })),
    ),
  ];
});

/** The picture that players share, with the three sworn brothers. */
const shareJob = (name: string, width: number, height: number, feet: number) =>
  job(`tasks ${name}`, ['关羽', '张飞', '刘备'].map(recipeOf), (out, brothers) => {
    // Positions are fractions of the picture, so one painter serves both formats. `feet` is the
    // height of the ground line: 0.8 of 860 puts it at 688.
    const picture = land.landscape(
      { width, height, mood: 'spring', seed: 'share', horizon: 0.58, front: 'field' },
      (brush) => {
        const { context } = brush;
        for (const x of [0.06, 0.94]) land.blossomTree(brush, width * x, height * feet - 90, 300);
        land.wash(context, [width / 2, height * feet - 170], [width * 0.55, 240], '#fff0c0', 0.7);
        // The order of the names matters. The first two stand at 0.2 and 0.8 of the width, and the
        // third is painted last, in the middle and 20 lower, so he stands in front where they
        // overlap.
        for (const [index, recipe] of brothers.entries()) {
          figure(
            context,
            recipe,
            width * ([0.2, 0.8, 0.5][index] ?? 0),
            height * feet + (index === 2 ? 20 : 0),
            350,
            index === 1 ? -1 : 1,
          );
        }
        // The title grows with the height up to a cap: 860 gives 86, while 1440 would give 144 and
        // is held at 120.
        lettering(context, '灯影三国', width / 2, height * 0.19, { size: Math.min(120, height * 0.1) });
        lettering(context, '邀友结义 共逐天下', width / 2, height * 0.28, { size: 40, tone: 'red' });
      },
    );
    out.image(`assets/ui/welfare/${name}.webp`, picture);
  });

/**
 * The jobs with a `null` input take all their settings from constants in their callbacks.
 */
export default [
  job('tasks ledges', null, (out) => {
    out.image('assets/ui/tasks/daily.webp', ledge(160, 'spring'));
    out.image('assets/ui/tasks/targets.webp', ledge(200, 'dusk', '七日建功 名将自选'));
  }),
  job('tasks icons', null, (out) => {
    out.image('assets/ui/tasks/taskicon.webp', icon('scroll-unfurled', { medallion: JADE }));
    out.image('assets/ui/tasks/achieveicon.webp', icon('stone-tablet', { medallion: RED }));
    out.image(passPicture('zl_badge_common'), icon('tied-scroll', { medallion: '#5c5650', color: '#d0d4d8' }));
  }),
  ...passJobs,
  ...posters('tasks', {
    achievements: {
      title: '功成名就',
      lines: ['一步一功 青史留名'],
      hero: '曹操',
      mood: 'autumn',
      color: RED,
      emblem: 'stone-tablet',
      size: SHORT,
    },
    returning: {
      title: '主公归来',
      lines: ['接风洗尘 重整河山'],
      hero: '孙尚香',
      mood: 'spring',
      color: JADE,
      size: DIALOG,
    },
  }),
  ...posters('welfare', {
    signIn: {
      title: '每日签到',
      lines: ['签满三十日 必得五星武将'],
      hero: '小乔',
      mood: 'spring',
      color: JADE,
      emblem: 'peach',
      size: SHORT,
    },
    card1: {
      title: '荣耀月卡',
      lines: ['连领三十日', '共得3000元宝'],
      hero: '孙策',
      mood: 'summer',
      color: BLUE,
      size: CARD,
    },
    card2: {
      title: '至尊月卡',
      lines: ['连领三十日', '共得9000元宝'],
      hero: '孙权',
      mood: 'lamplight',
      color: RED,
      size: CARD,
    },
    week: { title: '每周礼包', lines: ['招兵买马 每周补货'], hero: '鲁肃', mood: 'autumn', color: AMBER },
    month: { title: '每月礼包', lines: ['奇珍异宝 每月补货'], hero: '甄姬', mood: 'dusk', color: PLUM },
    fund: { title: '成长基金', hero: '荀彧', mood: 'marsh', color: JADE },
  }),
  ...posters('sevenLogin', {
    diaochan: {
      title: '五星貂蝉',
      lines: ['次日登录即送', '凤仪一舞 倾国倾城'],
      hero: '貂蝉',
      mood: 'night',
      color: PLUM,
      size: TALL,
    },
    daqiao: {
      title: '五星大乔',
      lines: ['三日登录即送', '神兵橙武 日日有礼'],
      hero: '大乔',
      mood: 'spring',
      color: RED,
      size: TALL,
    },
    tenDraws: {
      title: '十连招募',
      lines: ['三日登录即送', '十枚名将令'],
      hero: '刘备',
      mood: 'lamplight',
      color: AMBER,
      size: TALL,
    },
    zhugeliang: {
      title: '诸葛亮',
      lines: ['八日登录即送', '五星卧龙 出山相助'],
      hero: '诸葛亮',
      mood: 'summer',
      color: BLUE,
      size: TALL,
    },
    city: {
      title: '七日有礼',
      lines: ['每日进城', '名将碎片任君取'],
      hero: '蔡文姬',
      mood: 'winter',
      color: BLUE,
      size: TALL,
    },
  }),
  shareJob('adsbg1', 672, 860, 0.8),
  shareJob('adsbg2', 720, 1440, 0.74),
];
