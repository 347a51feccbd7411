/*
 * Turns the server's records of the guild war into the shapes that the views draw. cityOf() joins
 * an occupied city with its table row and the line-up that defends it. guildScores() and
 * playerScores() build the two kinds of ranking for the same board, told apart by isSingle, each
 * with a list and a line for the player's own side. Both write damage through damageText(), so
 * equal amounts read alike in the list and in the own line, which adds a prefix.
 */
import { convertNumber, RoleCtrl } from '#framework';
import { nameText } from '#kit/player/looks';
import { ownPlayer, type RankLine } from '#kit/rank/RankEntry';
import type { int64, RecvRecord } from '#net/protocol';
import { warCities } from '../tables';
import type { Scores } from '../views/ScoreBoard';

export interface GldWrBase {
  /** Whether this is a cross-server war. */
  isKf: boolean;
  isOpen: boolean;
  /** When the war begins. */
  sTime: number;
  /** When the war ends. */
  eTime: number;
  /** Until when the boxes can be opened. */
  awrdTime: number;
  triesLeft: number;
  /** The client has switched `isOpen` by its own clock, and waits for the server to confirm it. */
  isFlipped: boolean;
}

export type GldWrCity = ReturnType<typeof cityOf>;

export function cityOf({
  city_id,
  guild_id,
  guild_name,
  zone_id,
  combat_id,
}: RecvRecord<18126>['city_occupy'][number]) {
  const roles = RoleCtrl.gInst();
  // A city without a table row gets an empty name and the first icon and hero. Both numbers count
  // from one, so city_hero 1 means combatLs[0].
  const { city_name = '', city_icon = 1, city_hero = 1 } = warCities.row(city_id) ?? {};
  const combatLs = roles.model.getUnitHeroConfig(combat_id);
  return {
    cityId: city_id,
    cityName: city_name,
    cityIcon: city_icon,
    combatLs,
    /** The guild that holds the city. */
    holder: guild_id.dataNum
      ? { name: guild_name, zone_id, isSelf: guild_id.dataNum === roles.getRoleInfo()?.guild_id.dataNum }
      : undefined,
    /** The hero who is shown as the city's figure. */
    bsId: combatLs[city_hero - 1]?.hero_base_id,
  };
}

/**
 * The city count is optional on both types, because guildLine() is also used for records that lack
 * it.
 */
type GuildLine = RecvRecord<18127>['city_guild_rank'][number] & { occupy_cities?: number };
type OwnGuild = Omit<RecvRecord<18127>, 'city_id' | 'city_guild_rank'> & { my_city_num?: number };

const damageText = (damage: int64) => convertNumber(damage.dataNum, 1);

function guildLine(
  rank: number,
  name: string,
  zone_id: number,
  members: number,
  cities: number | undefined,
  value: string,
): RankLine {
  // An absent count differs from zero: 12 members with 0 cities give "(12人) 城池：0", and without a
  // count just "(12人)".
  const note = `(${members}人)${cities === undefined ? '' : ` 城池：${cities}`}`;
  return { rank, heading: nameText({ name, zone_id }, 'prefix'), note, value };
}

export function guildScores(own: OwnGuild, list: readonly GuildLine[]): Scores {
  // The || also replaces an empty guild name, which ?? would let through.
  const name = RoleCtrl.gInst().getRoleInfo()?.guild_name || '暂无军团';
  return {
    isSingle: false,
    lines: list.map((line) =>
      guildLine(
        line.rank_lev,
        line.guild_name,
        line.zone_id,
        line.guild_members_num,
        line.occupy_cities,
        damageText(line.damage),
      ),
    ),
    own: guildLine(
      own.my_rank,
      name,
      own.my_zone_id,
      own.my_gmb_num,
      own.my_city_num,
      `总伤害：${damageText(own.my_gdamage)}`,
    ),
  };
}

/**
 * In the own line the order of the spreads matters: the empty name is a fallback that ownPlayer()
 * may replace, while the zone from the answer comes last and wins.
 */
export const playerScores = (
  own: Omit<RecvRecord<18130>, 'role_rank'>,
  list: RecvRecord<18130>['role_rank'],
): Scores => ({
  isSingle: true,
  lines: list.map(({ rank_lev, role_name, vip, zone_id, damage }) => ({
    rank: rank_lev,
    player: { name: role_name, vip, zone_id },
    value: damageText(damage),
  })),
  own: {
    rank: own.my_rank,
    player: { name: '', ...ownPlayer(), zone_id: own.my_zone_id },
    value: `总伤害：${damageText(own.my_damage)}`,
  },
});
