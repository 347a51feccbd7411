/*
 * Shows one skin as a card, with its picture, name, wear mark and how long the player still has
 * it. Each new entry redraws the whole card, and the time line follows from `time` alone:
 * undefined means not obtained, 0 permanent, and another number a countdown.
 */
import { VRdBase } from '#framework';
import { convertActivityTime } from '#framework/util/timeText';
import { defineSkin, group, image, label, picture, tag } from '#ui';
import { heroIcon } from '../../widgets/cardRecord';
import type { SkinEntry } from '../HeroSkin';

const skin = defineSkin(
  'hero/HSkItemSk',
  { width: 180, height: 272 },
  image('cardImg', { fill: 6, bottom: 42 }),
  picture('ui_strip_dark', { left: 6, right: 6, bottom: 44, height: 36 }),
  image('bgImg', { fill: true }),
  label('nameLabel', { style: 'outlinedGold', fontSize: 22, centerX: 0, bottom: 48 }),
  label('timeLabel', { centerX: 0, bottom: 12 }),
  image('selectImg', 'ui_selection', { fill: -8 }),
  group('wearMark', { left: -2, top: 12 }, tag('', '穿戴中', { tone: 'green' })),
);

/** One skin's card. The list handles the taps. */
export class HSkinItem extends VRdBase.of(skin)<SkinEntry> {
  protected override dataChanged({ skinCfg: { hero_id, skin_id, name }, isWear, isCur, time }: SkinEntry): void {
    const { cardImg, bgImg, nameLabel, timeLabel, selectImg, wearMark } = this.parts;
    bgImg.source = skin_id === 0 ? 'sys_bg_wujiangpf1' : 'sys_bg_wujiangpf2';
    this.loadVIcon(`herocard/${heroIcon({ base_id: hero_id, star: 5, skin_id })}.png`, cardImg);
    nameLabel.text = name;
    selectImg.visible = isCur;
    wearMark.visible = isWear;
    // Sets style and text together, so that they can't disagree, and returns the text because the
    // countdown takes it as the result of its `format`.
    const write = (text: string | undefined) => {
      timeLabel.style = text ? 'newfontStyle45' : 'newfontStyle80';
      timeLabel.text = text ?? '未获得';
      return timeLabel.text;
    };
    // A card can get a new entry while a countdown still runs on the label, which would overwrite
    // the new text.
    this.unbind(timeLabel);
    if (time)
      this.countdown(timeLabel, time, { format: (left) => write(left > 0 ? convertActivityTime(left) : undefined) });
    else write(time === 0 ? '永久' : undefined);
  }
}
