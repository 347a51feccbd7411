import { defineSkin, group, image, label, lateGroup, picture, redDot, roundButton, strip, tag, widget } from '#ui';
import { HeroStars } from './HeroStars';

export const CARD_WIDTH = 150;
export const CARD_HEIGHT = 200;

const hidden = { visible: false, touchable: false } as const;
const shaded = { fill: 4, ...hidden } as const;
const shade = () => picture('maskbg', { fill: true });

const flag = <Name extends string>(name: Name, caption: string, tone: 'red' | 'green' | 'blue') =>
  lateGroup(name, { left: 2, top: 110, scale: 0.88, ...hidden }, tag('', caption, { tone }));

const band = <Name extends string>(name: Name, caption: string) =>
  lateGroup(
    name,
    shaded,
    shade(),
    strip({ tone: 'red', minWidth: 140, padding: 4, center: true }, label('', caption, { style: 'outlined' })),
  );

export const skin = defineSkin(
  'hero/HeroItemSlotSkin',
  { width: CARD_WIDTH, height: CARD_HEIGHT },
  group(
    'upGroup',
    { fill: true, solid: true },
    picture('sz_bg_kkp', { fill: true }),
    image('iconImg', { x: 6, y: 6, width: 138, height: 184 }),
    image('bgImg', { fill: true }),
    group('effectGroup', { x: CARD_WIDTH / 2, y: CARD_HEIGHT / 2, touchable: false }),
    image('typeImg', { left: 3, top: 3, size: 38 }),
    label('goodNum', { right: 20, top: 10 }),
    widget('stars', HeroStars, { centerX: 0, bottom: 32, scale: 0.86 }),
    label('nameLabel', { style: 'newfontStyle1', centerX: 0, bottom: 9 }),
    flag('shangzhenzhong', '上阵', 'red'),
    flag('yuanzhu', '援助', 'green'),
  ),
  lateGroup('lockGroup', shaded, shade(), picture('ui_lock', { center: true })),
  band('useGroup', '使用中'),
  band('excuteGroup', '派遣中'),
  band('dieGroup', '已阵亡'),
  lateGroup('gouGroup', shaded, shade(), picture('ui_tick', { size: 72, center: true })),
  image('addImg', 'ui_round_add', { center: true, ...hidden }),
  roundButton('delBtn', 'minus', { right: -14, top: -14, visible: false }),
  redDot('redImg'),
);
