/*
 * Draws the armies of a battle from a single report. `Armies` hands each realm of the report to an
 * `Army`, together with the winner, and tells by `total_combat_seq` whether the battle is a duel.
 * Nothing is remembered between reports.
 */
import { Widget } from '#framework';
import { verdictPicture } from '#kit/replay/Versus';
import type { RecvRecord } from '#net/protocol';
import { column, defineSkin, group, image, label, repeat, row, widget } from '#ui';
import { realmFlag, realmNameArt } from '../../paintings';
import { REALMS } from '../../SiegeConst';

type Battle = RecvRecord<31903>;

const armySkin = defineSkin(
  'siege/Army',
  { layout: 'row', gap: 4, align: 'center', justify: 'center' },
  group(image('flagImg', { scale: 0.8 }), image('verdictImg', { size: 40, left: -18, top: -8 })),
  column(image('realmImg', { scale: 0.85 }), label('teamsLab', { style: 'small' })),
);

class Army extends Widget.of(armySkin) {
  show({ realm, remain_teams, all_teams }: Battle['realm_num_list'][number], winner: number, prefix: string): void {
    const { flagImg, verdictImg, realmImg, teamsLab } = this.parts;
    flagImg.source = realmFlag(realm);
    // A `winner` of 0 means that nothing is decided yet, so no army gets a verdict.
    verdictImg.source = winner ? verdictPicture(realm === winner) : '';
    realmImg.source = realmNameArt(realm);
    teamsLab.text = `${prefix}${remain_teams}/${all_teams}`;
  }
}

const skin = defineSkin(
  'siege/Armies',
  row(
    { width: '100%', height: 76 },
    repeat('army', REALMS.length, (name) => widget(name, Army, { width: '100%' })),
    label('vacantLab', '暂无对手', { style: 'note', fontSize: 24, width: '100%', align: 'center' }),
    image('versusImg', 'lx_versus', { center: true }),
  ),
);

/** The realms that fight for a city, with the number of their remaining teams. */
export class Armies extends Widget.of(skin) {
  show({ realm_num_list, win_realm, total_combat_seq }: Battle): void {
    const { army, vacantLab, versusImg } = this.parts;
    const isDuel = total_combat_seq > 0;
    // There is one `Army` for each of the `REALMS`. Those without an entry in the report are
    // hidden, so a duel with two entries leaves just two in the row.
    for (const [index, each] of army.entries()) {
      const side = realm_num_list[index];
      each.visible = side !== undefined;
      if (side) each.show(side, win_realm, isDuel ? '剩余队伍 : ' : '');
    }
    versusImg.visible = isDuel;
    // A realm alone in a duel gets this note in place of an opponent. When `total_combat_seq` is 0
    // it stays hidden, however few realms there are.
    vacantLab.visible = isDuel && realm_num_list.length < 2;
  }
}
