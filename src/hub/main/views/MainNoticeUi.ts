import { escapeMarkup } from '#engine';
import { Widget } from '#framework';
import { defineSkin, label, picture, row } from '#ui';
import type { Notice } from '../MainConst';

const skin = defineSkin(
  'main/MainNoticeUiSkin',
  row(
    'tweenGroup',
    { height: 32, padding: [0, 16], gap: 8 },
    picture('main_gong'),
    label('noticeLabel', { style: 'light' }),
  ),
);

export class MainNoticeUi extends Widget.of(skin) {
  constructor({ showString, names = [] }: Notice) {
    super();
    // Replace all placeholders in one pass, because a player's name may itself look like "[1]".
    this.parts.noticeLabel.markup = showString.replace(/\[(\d+)\]/g, (whole, index) =>
      escapeMarkup(names[Number(index)] ?? whole),
    );
  }
}
