import { format, gLang, VRdBase, Widget } from '#framework';
import { RankMark } from '#kit/rank/RankMark';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, image, label, picture, roundButton, widget } from '#ui';
import { realmFlag, realmNameArt } from '../paintings';
import { playerLabel } from '../siegeRules';

/** A line in any of the siege's rankings. */
export interface SiegeLine {
  /** The rank; 0 if there is none. */
  rank: number;
  realm: number;
  /** The name, as plain text. */
  name: string;
  /** The points, damage or kills, as markup. */
  value: string;
  /** Whether the line is for a realm instead of a player. */
  isRealm?: boolean;
  isOwn?: boolean;
  /** Opens the list of the fights in which the player earned `value`. */
  look?: () => void;
}

export const realmLine = (line: RecvRecord<31908>['rank_list'][number]): SiegeLine => ({
  rank: line.rank,
  realm: line.realm,
  isRealm: true,
  name: `${line.occupy_num}城`,
  value: format(gLang(10649), line.score, line.today_add),
});

type Placed = { rank: number; realm: number; zone_id: number; name: string };

export const playerLine = (line: Placed, value: string): SiegeLine => ({
  rank: line.rank,
  realm: line.realm,
  value,
  name: playerLabel(line),
});

/** The player's own rank and name, from the reply with a ranking. */
export const ownOf = (reply: { my_rank: number; my_realm: number; my_zone_id: number; my_name: string }): Placed => ({
  rank: reply.my_rank,
  realm: reply.my_realm,
  zone_id: reply.my_zone_id,
  name: reply.my_name,
});

const lineSkin = defineSkin(
  'siege/SiegeLine',
  { layout: 'row', width: '100%', height: 92, padding: [8, 20, 12, 12], gap: 10, align: 'center' },
  picture('ui_card_plain', { fill: true, when: { own: { source: 'ui_card_lit' } } }),
  widget('mark', RankMark),
  image('flagImg', { scale: 0.8 }),
  image('realmImg'),
  label('nameLab', { style: 'strong', fontSize: 22, width: '100%', maxLines: 1 }),
  label('valueLab', { style: 'accent' }),
  roundButton('lookBtn', 'search'),
);

export class SiegeLineCard extends Widget.of(lineSkin) {
  show({ rank, realm, name, value, isRealm = false, isOwn, look }: SiegeLine): void {
    const { mark, flagImg, realmImg, nameLab, valueLab, lookBtn } = this.parts;
    this.currentState = isOwn ? 'own' : '';
    mark.show(rank);
    flagImg.source = realmFlag(realm);
    realmImg.source = realmNameArt(realm);
    realmImg.visible = isRealm;
    nameLab.text = name;
    valueLab.markup = value;
    lookBtn.visible = look !== undefined;
    this.tap(lookBtn, () => look?.());
  }
}

const rowSkin = defineSkin('siege/SiegeRItSk', widget('line', SiegeLineCard));

/** A row in the lists of the siege's rankings. */
export class SiegeRItem extends VRdBase.of(rowSkin)<SiegeLine> {
  protected override dataChanged(line: SiegeLine): void {
    this.parts.line.show(line);
  }
}
