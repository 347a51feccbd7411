/** The artifacts of one side. They are not on the field, so nothing can hit them, and they use up no hero's turn. */
import { ARTIFACT_REST } from '#artifacts/GAConst';
import { type Artifact, getSkillDt } from '#artifacts/growth';
import { artifactKinds } from '#artifacts/tables';
import { ChangeKey, EBuffActType } from '#fight/FightConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { ERoundAtkType, ERoundObjType } from '#render/EntityConst';
import { type ArtifactRule, artifactRules, WONDER_REACH } from '../tables';
import { addBuff } from './buffs';
import { cast } from './cast';
import type { Field } from './Field';
import { Fighter, wholeAmount } from './Fighter';
import { curseHolds } from './formulas';
import type { Act } from './Recorder';

/**
 * The id of a side's first artifact. It is higher than any hero's id, because a buff identifies its caster by the id
 * alone.
 */
const FIRST_ID = 101;

const actOf = (caster: Fighter, skillId = 0): Act => ({ caster, skillId, actionType: ERoundAtkType.attack });

class Wielded extends Fighter {
  override readonly objType = ERoundObjType.artifact;
  readonly counts = { exiles: 0, hits: 0, kills: 0 };
  private readonly act: Act;
  private readonly rule: ArtifactRule;
  private marked: Fighter[] = [];

  constructor(
    readonly artifact: Artifact,
    id: number,
    group: number,
    attack: number,
  ) {
    const { base_id, lev, star, isHx } = artifact;
    const skillId = getSkillDt(base_id, star)?.skill_id ?? 0;
    const rules = artifactRules.row(skillId);
    if (!rules) throw new Error(`Artifact ${base_id} has no skill at star ${star}`);
    const name = artifactKinds.row(base_id)?.name ?? '';
    const attr_list = [{ key: AttrNameConst.Player_dmg, value: attack }];
    const skills = { normal: 0, anger: 0, combo: 0 };
    super({ pos: id, base_id, name, lev, star, stage: 0, wake_lev: 0, attr_list, skills }, group);
    this.act = actOf(this, skillId);
    this.rule = isHx ? rules.changed : rules.plain;
  }

  strike(field: Field): void {
    const { rule, act, counts } = this;
    const { wonder } = rule;
    field.acting = this;
    field.record.startTurn();
    const struck = cast(field, act, 0, { rule });
    counts.hits += struck.length;
    for (const foe of struck.filter(({ alive }) => alive)) {
      const isBoss = foe.hero.boss;
      if (wonder?.kind === 'exile' && !isBoss && curseHolds(field, this, foe, wonder.chance)) {
        addBuff(field, this, foe, wonder.buff);
        counts.exiles++;
      } else if (wonder?.kind === 'lightning') {
        field.record.change(act, foe, ChangeKey.lightningMark, 1);
        this.marked.push(foe);
      } else if (wonder?.kind === 'execute' && !isBoss && foe.hp <= this.toll(foe, wonder.share)) {
        field.record.change(act, foe, ChangeKey.execute, -foe.hp);
        this.stat.total_dmg += foe.hurt(foe.hp + foe.shield);
        counts.kills++;
      }
    }
  }

  /** Strikes all marked foes with lightning at the end of the round. The survivors then lose their marks. */
  discharge(field: Field): void {
    const { record } = field;
    const { wonder } = this.rule;
    const marked = this.marked.splice(0).filter(({ alive }) => alive);
    if (wonder?.kind !== 'lightning' || field.isDecided) return;
    record.startTurn();
    for (const foe of marked.filter((each) => !each.has(EBuffActType.invincible))) {
      const lost = foe.hurt(this.toll(foe, wonder.share));
      record.change(actOf(this), foe, ChangeKey.lightningStrike, -lost);
      this.stat.total_dmg += lost;
      this.counts.hits++;
    }
    for (const foe of marked.filter(({ alive }) => alive)) {
      record.startFrame();
      record.change(actOf(foe), foe, ChangeKey.lightningMark, 0);
    }
  }

  /** A share of a foe's life, capped by the artifact's attack so that it can't kill a boss. */
  private toll({ maxHp }: Fighter, share: number): number {
    return wholeAmount(Math.min((maxHp * share) / 100, this.attack * WONDER_REACH));
  }
}

/** One side's artifacts in a fight. */
export class Arsenal {
  private readonly wielded: Wielded[];

  /**
   * Artifacts strike with the average attack of `heroes`, which already includes the bonuses from the artifacts'
   * levels.
   */
  constructor(artifacts: readonly Artifact[] | undefined, heroes: readonly Fighter[]) {
    const attack = heroes.reduce((sum, hero) => sum + hero.attack, 0) / heroes.length;
    const group = heroes[0]?.group;
    this.wielded = group && artifacts ? artifacts.map((it, at) => new Wielded(it, FIRST_ID + at, group, attack)) : [];
  }

  get damage(): number {
    return this.wielded.reduce((sum, { stat }) => sum + stat.total_dmg, 0);
  }

  get shown() {
    return this.wielded.map(({ pos, artifact }) => ({
      id: pos,
      base_id: artifact.base_id,
      change_lev: Number(artifact.isHx),
    }));
  }

  get stats() {
    return this.wielded.map(({ artifact: { base_id, lev, star, color, isHx }, hero, group, stat, counts }) => ({
      base_id,
      name: hero.name,
      group,
      lev,
      star,
      color,
      change_lev: Number(isHx),
      add_anger: stat.add_anger,
      dec_anger: stat.dec_anger,
      exile_count: counts.exiles,
      kill_count: counts.kills,
      // The client shows only one of the three counts: the first that is not 0. It looks at the hits before the kills,
      // so send no hits if there are kills.
      light_count: counts.kills > 0 ? 0 : counts.hits,
    }));
  }

  /**
   * Lets one artifact strike at the start of a round. They take turns, by position, but none strikes twice within
   * `ARTIFACT_REST` rounds. So with few artifacts there are rounds without a strike.
   */
  openRound(field: Field): void {
    if (!field.isDecided) this.wielded[(field.round - 1) % Math.max(ARTIFACT_REST, this.wielded.length)]?.strike(field);
  }

  closeRound(field: Field): void {
    for (const artifact of this.wielded) artifact.discharge(field);
  }
}
