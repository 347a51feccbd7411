import { Widget } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RankBoard } from '#ranks/RankConst';
import { defineSkin, image, label, nested, picture, repeat } from '#ui';

const skin = defineSkin(
  'trials/TopThreeSk',
  { layout: 'column', width: 320, padding: [10, 16], gap: 2, solid: true },
  picture('ui_panel_shade', { fill: true }),
  repeat('rank', 3, (name, index) =>
    nested(
      name,
      { layout: 'row', width: '100%', height: 32, gap: 8 },
      image('', `sys_icon_pm0${index + 1}`, { size: 32 }),
      label('name', { style: 'lightSmall', width: '100%', maxLines: 1 }),
      label('layer', { style: 'lightAccent', fontSize: 20 }),
    ),
  ),
  label('link', { style: 'lightGood', fontSize: 18 }),
);

/**
 * The three best players of a ranking by floors or stages. Their names stay empty until the view's requests have been
 * answered.
 */
export class TopThree extends Widget.of(skin) {
  constructor(
    link: string,
    private readonly vacant: string,
  ) {
    super();
    this.parts.link.markup = `<u>${link}</u>`;
    // If the server has refused to send the ranking, its places count as vacant.
    NetMgr.gInst().whenAnswered(() => {
      for (const { parts } of this.parts.rank) parts.name.text ||= this.vacant;
    });
  }

  show(rows: RankBoard['list']): void {
    for (const [index, { parts }] of this.parts.rank.entries()) {
      const place = rows[index];
      parts.name.text = place?.name ?? this.vacant;
      parts.layer.text = place ? `${place.val1.dataNum}层` : '';
    }
  }
}
