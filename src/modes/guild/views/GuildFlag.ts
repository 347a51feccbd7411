import { Widget } from '#framework';
import { defineSkin, image, label } from '#ui';

const skin = defineSkin(
  'guild/GuildFlag',
  { width: 76, height: 104, touchable: false },
  image('flagImg', { fill: true }),
  label('bannerLab', { style: 'outlinedGold', fontSize: 22, lineSpacing: 0, align: 'center', centerX: 0, centerY: -4 }),
);

/** A guild's flag. It shows the first two Chinese characters of the guild's name, one below the other. */
export class GuildFlag extends Widget.of(skin) {
  show(picture: string, name: string): void {
    this.parts.flagImg.source = picture;
    this.parts.bannerLab.text = [...name].slice(0, 2).join('\n');
  }

  showOf({ flag_id, banner }: { flag_id: number; banner: string }): void {
    this.show(flag_id ? `qizhi${flag_id}` : '', banner);
  }
}
