/*
 * Draws the artifact slots of one fighter and the rank line below them. `show` sets every part
 * anew from its arguments, so a row that is reused keeps nothing of the previous record.
 */
import { getPosCfg } from '#artifacts/growth';
import { Widget } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { itemConfigs } from '#items/tables';
import { byPosition } from '#kit/player/LineUpPreview';
import { defineSkin, image, label, nested, picture, repeat, row } from '#ui';
import { socialPort } from '../../socialPort';
import { EMchType, type VdoFighter } from '../VdoConst';

const RANKED: readonly number[] = [EMchType.arena, EMchType.league];

const skin = defineSkin(
  'video/VdoStandingSk',
  { layout: 'column', gap: 4, align: 'start' },
  row(
    { gap: 4 },
    repeat('buff', 6, (name) =>
      nested(
        name,
        { size: 40 },
        picture('sys_icon_djbg1', { fill: true }),
        image('icon', { fill: 2 }),
        image('lock', 'ui_lock', { fill: 8 }),
      ),
    ),
  ),
  row('rankGroup', { gap: 4 }, image('imgIc', { size: 36 }), image('imgGrad'), label('lbRank', { style: 'small' })),
);

/** A fighter's artifacts. In the arena and the league it also shows the fighter's rank and division. */
export class VdoStanding extends Widget.of(skin) {
  show(fighter: VdoFighter | undefined, type: number): void {
    const { buff, rankGroup, imgIc, imgGrad, lbRank } = this.parts;
    const artifacts = byPosition(fighter?.ga_list_1 ?? []);
    // The level decides how many slots are open. With 2 open, indexes 0 and 1 can show an
    // artifact, while 2 to 5 show the lock and ignore whatever the record holds there.
    const open = getPosCfg(fighter?.lev_1 ?? 0);
    for (const [index, { parts }] of buff.entries()) {
      const artifact = index < open ? artifacts[index] : undefined;
      const config = itemConfigs.row(artifact?.base_id ?? 0);
      parts.lock.visible = index >= open;
      this.loadVIcon(config && itemIconPath(config, artifact?.change_status === 1), parts.icon);
    }
    // The port answers undefined until a feature module fills it; the division pictures are then
    // hidden, but the rank still shows.
    const division = fighter && type === EMchType.league ? socialPort.getGradCfg(fighter.dan) : undefined;
    rankGroup.visible = RANKED.includes(type);
    // Rank 0 means unranked and reads the same as a fighter who is absent.
    lbRank.text = fighter?.rank_1 ? `排名:${fighter.rank_1}` : '未上榜';
    imgIc.visible = imgGrad.visible = division !== undefined;
    imgGrad.source = division ? `kf_artf_dws${division.suffix}` : '';
    this.loadVIcon(division && `kflol/kf_icon_dwx${division.prefix}.png`, imgIc);
  }
}
