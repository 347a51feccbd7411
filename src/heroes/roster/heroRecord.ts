import { RoleCtrl } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { int64 } from '#net/protocol';
import { gASEId } from '../soul/tables';
import type { Attr, HeroData, HeroEntry, WornEntry, WornItem } from './HeroData';
import { heroPort } from './heroPort';

/** The `dragon_slot` of heroes to whose treasures the dragon vein lends levels. */
const SHARING_SLOT = 2;

/** A hero's worn items, built from the server's entries. */
const getIHEquipDt = (entries: readonly WornEntry[], heroId: number): WornItem[] =>
  entries.map((entry) => ({ ...entry, hero_id: heroId, isDng: false }));

function guildLine(career: number): Attr[] {
  const key = AttrNameConst.ADDITION_ATTR_LIST[career - 1];
  if (!key) return [];
  return [
    {
      key,
      // Look up the skill's level on each access, because the guild's skills arrive after the heroes.
      get value() {
        return heroPort.guildSkillLevel(career);
      },
    },
  ];
}

/**
 * Builds a hero's record from the server's entry. For another player's hero (`own` is false), `extraAttrs` take the
 * place of the guild's skill.
 */
export function get20001Data(entry: HeroEntry, own = true, extraAttrs: readonly Attr[] = []): HeroData {
  const { id, base_id, realm, career, name, lev, stage, star, fc, skin_id, dragon_slot } = entry;
  const { lock_status, replace_status, arena_status } = entry;
  const worn = (entries: readonly WornEntry[]) => getIHEquipDt(entries, id);
  return {
    id,
    base_id,
    realm,
    career,
    name,
    lev,
    stage,
    star,
    fc,
    skin_id,
    dragon_slot,
    lock_status,
    replace_status,
    arena_status,
    asEId: gASEId(entry.soul_id),
    wakeLev: entry.wake_lev,
    isDgn: entry.dragon_vein_status === 1,
    dgnSbLev: entry.dragon_weapon_lev,
    dgnSealList: entry.dragon_seal_list.map((seal) => ({
      dgnSealPos: seal.pos,
      dgnSealLev: seal.dragon_seal_lev,
      dgnDesLev: seal.dragon_destiny_lev,
    })),
    dgnEequipLs: worn(entry.dragon_eqm_list),
    role_id: RoleCtrl.gInst().getRoleInfo()?.rid ?? int64.from(0),
    attr_list: [...entry.attr_list, ...(own ? guildLine(career) : extraAttrs)],
    field_list: entry.field_list?.map(({ type }) => type) ?? [],
    eqm_list: worn(entry.eqm_list),
    weapon_list: worn(entry.weapon_list),
    jinnang_list: worn(entry.jinnang_list),
    tac_list: worn(entry.tactics_list.map((tactic) => ({ ...tactic, id: 0, exattr: [] }))),
    seal_list: worn(entry.seal_list).map((seal) => ({
      ...seal,
      isDng: dragon_slot === SHARING_SLOT,
      notMy: !own,
    })),
    ysList: worn(entry.jade_list),
    horse_list: worn(entry.horse_list),
  };
}
