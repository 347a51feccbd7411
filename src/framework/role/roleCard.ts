import type { RecvRecord } from '#net/protocol';
import { AttrNameConst } from './AttrNameConst';
import { rolePort } from './rolePort';

const POSITIONS = [1, 2, 3, 4, 5, 6];

type GuildSkills = RecvRecord<12064>['guild_skill_list'];

const levelOf = (career: number, skills: GuildSkills) => skills.find((skill) => skill.career === career)?.lev ?? 0;

/** The attribute that a hero gets from the owner's guild skill for that hero's career. */
export function guildSkillsOf({ career }: { career: number }, skills: GuildSkills) {
  const key = AttrNameConst.ADDITION_ATTR_LIST[career - 1];
  return key ? [{ key, value: levelOf(career, skills) }] : [];
}

/** What one player can see of another: the profile, the heroes and the artifacts. */
export type RoleCardInfo = ReturnType<typeof buildRoleCard>;

export function buildRoleCard(reply: RecvRecord<12064>) {
  const { platform, zone_id, name, sex, lev, fc, looks, pos_list, type } = reply;
  const skillLevel = (career: number) => levelOf(career, reply.guild_skill_list);

  function heroAt(position: number) {
    const id = pos_list.find(({ pos }) => pos === position)?.id;
    const hero = reply.hero_list.find((candidate) => candidate.id === id);
    return hero ? { ...hero, guildSkills: guildSkillsOf(hero, reply.guild_skill_list) } : null;
  }

  return {
    id: reply.rid,
    platform,
    zone_id,
    name,
    sex,
    lev,
    fc,
    guild: reply.guild_name,
    vip_lev: reply.vip,
    looks,
    friendType: rolePort.getFriendType(reply.rid),
    pos_list,
    /** The level of the guild skill for heroes of the damage career. */
    shuchuLev: skillLevel(1),
    /** The level of the guild skill for heroes of the control career. */
    kongzhiLev: skillLevel(2),
    /** The level of the guild skill for heroes of the tank career. */
    roudunLev: skillLevel(3),
    /** The level of the guild skill for heroes of the support career. */
    fuzhuLev: skillLevel(4),
    /** The formation type whose line-up was requested. */
    type,
    /** The name of the player's division in the cross-server league. */
    kfdanName: rolePort.divisionName(reply.kfdan_level) ?? '无',
    /**
     * The heroes at the six positions. Each comes with the guild skill of its own owner, which replaces that of the
     * player who is looking.
     */
    hero_list: POSITIONS.map(heroAt),
    /** The divine artifacts. `isHx` tells whether an artifact is transformed. */
    godAnimalList: reply.ga_list.map(({ change_state, ...artifact }) => ({ ...artifact, isHx: change_state === 1 })),
  };
}
