/*
 * Draws one participant of a league match from an entry of the 14303 reply. The skin has a fixed
 * number of places for artifacts and teams, so `show` walks over the places, not over the data,
 * and hides those without an entry. The same widget can thus be filled again for another
 * participant without leftovers from the one before.
 */
import { Widget } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { itemConfigs } from '#items/tables';
import { LineUpHeads } from '#kit/player/LineUpPreview';
import { PlayerFigure } from '#kit/player/PlayerFigure';
import { PlayerName } from '#kit/player/PlayerName';
import type { RecvRecord } from '#net/protocol';
import { column, defineSkin, image, label, nested, panel, repeat, row, widget } from '#ui';
import { lineUpOf } from '../../views/loggedFights';
import { KfLolCtrl } from '../KfLolCtrl';
import { DivisionBadge } from './DivisionBadge';

const skin = defineSkin(
  'kflol/MatchSide',
  { layout: 'row', width: 672, gap: 8, align: 'end' },
  widget('figure', PlayerFigure, { touchable: false }),
  panel(
    { tone: 'shade', width: 520, padding: [8, 16, 12], gap: 2, align: 'start' },
    row(
      { gap: 12 },
      widget('badge', DivisionBadge, { scale: 0.4 }),
      column(
        { align: 'start', gap: 8 },
        widget('playerName', PlayerName, { ground: 'dark', server: 'prefix', showsTitle: false }),
        row(
          { gap: 4 },
          repeat('artifact', 6, (name) => image(name, { size: 48 })),
        ),
      ),
    ),
    repeat('team', 2, (name) =>
      nested(
        name,
        { layout: 'column', align: 'start' },
        label('powerLabel', { style: 'lightSmall' }),
        widget('heads', LineUpHeads, { scale: 0.66 }),
      ),
    ),
  ),
);

/** One side of a match: its puppet, its division, its artifacts and its one or two teams. */
export class MatchSide extends Widget.of(skin) {
  show(role: RecvRecord<14303>['role_list'][number]): void {
    const { figure, badge, playerName, artifact, team } = this.parts;
    figure.show(role);
    // The role carries a level, which the controller turns into the division that the badge needs.
    badge.show(KfLolCtrl.gInst().gDanInfo(role.level));
    playerName.show(role);
    for (const [index, place] of artifact.entries()) {
      // A participant with four artifacts has no entry for the last two places; the empty object
      // then stands in, and `base_id` falls back to 0.
      const { base_id = 0, change_status } = role.ga_list[index] ?? {};
      const config = itemConfigs.row(base_id);
      place.visible = config !== undefined;
      // The icon depends on `change_status`: the value 1 selects the other form of the picture.
      // Without a config no path is built.
      this.loadVIcon(config && itemIconPath(config, change_status === 1), place);
    }
    for (const [index, box] of team.entries()) {
      const lineUp = role.embattle_list[index];
      // With a single team the second box is hidden, yet its power and heads are still reset
      // below.
      box.visible = lineUp !== undefined;
      box.parts.powerLabel.text = `战力：${lineUp?.fc ?? 0}`;
      box.parts.heads.show(lineUpOf(lineUp?.hero_list));
    }
  }
}
