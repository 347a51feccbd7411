/*
 * Shows one soul as a card with its icon, quality, wearer and remaining time. The data alone
 * decides every part, so a reused card keeps nothing from the soul before.
 */
import { gLang, VRdBase } from '#framework';
import { nameStyle, STYLE_COLOR_LIST1 } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { defineSkin, group, image, label, picture, redDot } from '#ui';
import type { SoulState } from '../HeroSoul';

const skin = defineSkin(
  'hero/animalSoul/HASISk',
  { layout: 'column', width: 144, height: 244, padding: [16, 0], gap: 4, align: 'center' },
  picture('ui_card_plain', { fill: true, when: { selected: { source: 'ui_card_lit' } } }),
  group({ size: 112 }, image('frameImg', { fill: true }), image('iconImg', { fill: true }), redDot('red')),
  label('nameLabel'),
  label('statusLabel'),
  label('timeLabel', { style: 'note', fontSize: 18 }),
  picture('ui_selection', { fill: -6, only: ['selected'] }),
);

/** One soul's card. The list handles the taps. */
export class HASItem extends VRdBase.of(skin)<SoulState> {
  protected override dataChanged({ cfg, eTime, hId, hName, wRed, aItem }: SoulState): void {
    const { frameImg, iconImg, red, nameLabel, statusLabel, timeLabel } = this.parts;
    frameImg.source = PropsCtrl.gInst().getQualityByColor(cfg.color);
    this.loadVIcon(`item/${cfg.soul_id}.png`, iconImg);
    // The dot marks a soul that is new or that an item in the bag could activate now.
    red.visible = wRed || aItem !== undefined;
    nameLabel.text = cfg.name;
    nameLabel.style = nameStyle(cfg.color, STYLE_COLOR_LIST1);
    statusLabel.style = hId > 0 ? 'newfontStyle45' : 'newfontStyle80';
    // A wearer comes first. Otherwise the text tells an activated soul from one that isn't, and it
    // must compare with undefined because 0 means permanent.
    statusLabel.text = hId > 0 ? hName + gLang(10411) : gLang(eTime === undefined ? 10413 : 10412);
    // Ends the old countdown before the text is set, so that it can't write over it. Then 0 gives
    // the permanent text, undefined leaves the line empty, and an end time starts a new countdown.
    this.unbind(timeLabel);
    timeLabel.text = eTime === 0 ? '永久' : '';
    if (eTime) this.countdown(timeLabel, eTime, { over: '' });
  }
}
