import { ArtifactFigure } from '#artifacts/views/ArtifactFigure';
import { stage } from '#engine';
import { assign } from '#engine/assign';
import { Widget } from '#framework';
import { DESIGN_RESOLUTION } from '#framework/world/fit';
import { heroBases } from '#heroes/roster/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { HeroStars } from '#heroes/widgets/HeroStars';
import { playEffect } from '#render/playEffect';
import { column, defineSkin, group, image, label, row, widget } from '#ui';
import { nameOf } from '../draws/describe';
import { GiftEffect } from '../SwingGiftConst';

/** Artifacts are drawn larger than heroes, so this factor makes them smaller. */
const ARTIFACT_SHARE = 0.78;

/** How much larger than normal the figures can get on a tall screen. */
const MOST_GROWTH = 1.3;
const growth = () => Math.min(MOST_GROWTH, stage.height / DESIGN_RESOLUTION.height);

const skin = defineSkin(
  'swingGift/FeaturedSkin',
  { size: 0, touchable: false },
  group('stand', { size: 0 }),
  column(
    { centerX: 0, top: -8, gap: 0 },
    row({ gap: 4 }, image('zyImg', { size: 32 }), label('nameLab', { style: 'outlinedGold' })),
    widget('stars', HeroStars, { scale: 0.7 }),
  ),
);

/** Presents a hero or an artifact above its name. The widget has no size: place it where the feet should be. */
export class Featured extends Widget.of(skin) {
  constructor(baseId: number, size: number, skin_id = 0) {
    super();
    const scale = size * growth();
    const { stand, zyImg, nameLab, stars } = this.parts;
    const hero = heroBases.row(baseId);
    nameLab.text = nameOf(baseId);
    zyImg.visible = stars.visible = hero !== undefined;
    if (hero) {
      stand.addChild(assign(new HeroFigure(), { scale })).show({ base_id: baseId, skin_id });
      zyImg.source = `sys_icon_zy${hero.realm}`;
      stars.show(hero.star);
    } else {
      stand.addChild(assign(new ArtifactFigure(), { scale: scale * ARTIFACT_SHARE })).show({ base_id: baseId });
      playEffect(stand, GiftEffect.pavilionGlow, { scale: 2, loop: true });
    }
  }
}
