/*
 * Turns the records of a fight into actors and keeps the sets of heroes and artifacts in step with
 * the scene layer. A side's record is remembered when it appears, and a revival builds the hero
 * anew from it. A death runs from the fall through the fade to the removal, and lookups pass over
 * the hero once it is dying. Heroes are destroyed when they leave, while artifacts go to a cache
 * from which the next fight can take them.
 */
import { report, Tween } from '#engine';
import { GameConfig, GlobalCtrl } from '#framework';
import { getHName } from '#heroes/roster/rosterRules';
import { gASEId } from '#heroes/soul/tables';
import { EPlayerType, ERoundObjType, NBonesActNameGroup } from '#render/EntityConst';
import { BonesActor } from '../actor/BonesActor';
import { FloatKind } from '../floats/NFightFloatConst';
import type { FightArtifact, FightHero, FightRole } from '../record';
import type { RoundFightNode } from '../scene/RoundFightNode';
import { ArtifactCache } from './ArtifactCache';
import type { FrameAttkInfo } from './frames';

const FADE_MS = 200;

const isLeftSide = (group: number) => group === EPlayerType.attack;

/**
 * Compares the side as well as the id, so equal ids on both sides stay apart. It also finds heroes
 * that are dying, which the revival relies on.
 */
const named = (actors: Iterable<BonesActor>, id: number, group: number) =>
  [...actors].find((actor) => actor.getHandler() === id && actor.isLeft === isLeftSide(group));

/** The id under which an artifact is shown. A transformed artifact has the next id. */
export const shownArtifactId = ({ base_id, change_lev }: Omit<FightArtifact, 'id'>) => base_id + Number(change_lev > 0);

/** The heroes and artifacts on the field: adds, finds and removes them. */
export class Fighters {
  readonly heroes = new Set<BonesActor>();
  readonly artifacts = new Set<BonesActor>();
  private readonly cache = new ArtifactCache();
  /**
   * The key is true for the left side. Clearing the field leaves the entries in place, and the
   * next role on the same side replaces its entry.
   */
  private readonly roles = new Map<boolean, FightRole>();

  constructor(private readonly layer: RoundFightNode) {}

  /** The player or enemy who last fought on the given side. */
  roleOf(isLeft: boolean): FightRole | undefined {
    return this.roles.get(isLeft);
  }

  /**
   * Removes nothing: heroes already on that side stay beside the new ones unless the field is
   * cleared first.
   */
  fightPlayerAppear(role: FightRole): void {
    const isLeft = isLeftSide(role.group);
    this.roles.set(isLeft, role);
    for (const hero of role.hero_list) this.addHero(hero, isLeft, hero.hp_def.dataNum);
    for (const artifact of role.ga_list) this.addArtifact(artifact, isLeft);
    const artifactIcons = role.ga_list.map(shownArtifactId);
    this.layer.hud.showSide(isLeft, { name: role.name, haloId: role.halo_id, artifactIcons });
  }

  /** Finds a hero, unless its death has begun. */
  getHeroById(id: number, group: number): BonesActor | undefined {
    const hero = named(this.heroes, id, group);
    return hero?.isDying ? undefined : hero;
  }

  casterOf({ atkObjType, atkId, playerType }: FrameAttkInfo): BonesActor | undefined {
    if (atkObjType === ERoundObjType.artifact) return named(this.artifacts, atkId, playerType);
    const hero = this.getHeroById(atkId, playerType);
    // A hero with no hit points left cannot cast even if its fall has not begun, though
    // getHeroById still finds it in that state. Artifacts skip this check.
    return hero?.getIsDead() ? undefined : hero;
  }

  /** Brings a hero back as it was when the fight began, but without its shield. */
  fightActorRevive(group: number, id: number): BonesActor | undefined {
    // Looks past getHeroById because the fallen hero may still be fading. It has to go first, or
    // two actors would answer to the same id.
    const fallen = named(this.heroes, id, group);
    if (fallen) this.removeHero(fallen);
    const record = this.roleOf(isLeftSide(group))?.hero_list.find((each) => each.id === id);
    if (!record) return undefined;
    const hero = this.addHero(record, isLeftSide(group), 0);
    hero.alpha = 0;
    Tween.of(hero).to({ alpha: 1 }, FADE_MS);
    hero.playRise(() => hero.playIdle());
    return hero;
  }

  /** Lets the hero fall, fade and leave the field. */
  playDeadSpecial(hero: BonesActor): void {
    // Several hits may report the same death; a fall that is under way must not start again.
    if (hero.isDying) return;
    hero.startHpMoving();
    hero.playLast(NBonesActNameGroup.dead, () => this.fadeAway(hero));
    if (hero.wdBanRe) this.layer.showFloat(hero, FloatKind.reviveBanned);
  }

  /** Starts the hero's death if its hit points are used up. Returns whether the hero is dying. */
  settleDeath(hero: BonesActor): boolean {
    if (hero.getIsDead()) this.playDeadSpecial(hero);
    return hero.isDying;
  }

  fadeAway(hero: BonesActor): void {
    Tween.of(hero)
      .to({ alpha: 0 }, FADE_MS)
      .call(() => this.removeHero(hero));
  }

  removeHero(hero: BonesActor): void {
    // Marks the hero before it is destroyed, so code that still holds the actor can see that it is
    // gone.
    hero.isDying = true;
    this.heroes.delete(hero);
    this.layer.removeActor(hero);
    hero.destroy();
  }

  /** Empties the field. With `keepLeft` the attacker's living heroes stay. */
  clear(keepLeft = false): void {
    // removeHero deletes from the set during the loop, which a Set allows without skipping
    // entries. With keepLeft, a dying hero on the left is removed all the same.
    for (const hero of this.heroes) if (!keepLeft || !hero.isLeft || hero.isDying) this.removeHero(hero);
    // Artifacts leave on both sides, even with keepLeft. From here the cache owns them and
    // destroys those that are not taken back in time.
    for (const artifact of this.artifacts) {
      this.layer.removeActor(artifact);
      this.cache.recycleArtifactActor(artifact);
    }
    this.artifacts.clear();
  }

  /**
   * The shield is passed separately because it differs by occasion: the record's value on
   * appearing, 0 on a revival.
   */
  private addHero(hero: FightHero, isLeft: boolean, shield: number): BonesActor {
    const { res } = GlobalCtrl.gInst();
    const { base_id: baseId, star, skin_id: skin, pos, anger } = hero;
    const isWoken = hero.wake_lev === 1;
    const actor = new BonesActor(isLeft, {
      baseId,
      star,
      pos,
      anger,
      level: hero.lev,
      curHp: hero.hp.dataNum,
      maxHp: hero.hp_max.dataNum,
      yujia: shield,
      name: getHName(hero.wake_lev, hero.name),
      skinId: skin === 0 ? 0 : res.getHeroSkinId(baseId, star, skin),
      campId: hero.realm || res.getHeroCountry(baseId),
    });
    const model = res.getHeroModelRes(baseId, star, skin);
    if (!model) report(`The hero ${baseId} has no model`);
    // This id is what the lookups compare, together with the side.
    actor.setHandler(hero.id);
    actor.setBody(model, isWoken);
    actor.setBodysPlayScale(GameConfig.globalSpeed);
    actor.createTopView(res.getHeroRect(baseId, star, skin));
    actor.marks.set('sworn', hero.sworn === 1);
    actor.showSoul(gASEId(hero.soul_id));
    this.heroes.add(actor);
    this.layer.addBonesActor(actor);
    return actor;
  }

  private addArtifact(artifact: FightArtifact, isLeft: boolean): void {
    const { base_id: baseId, change_lev } = artifact;
    // A transformed artifact with base id 100 gets skin id 101, a plain one 0. The cache compares
    // both ids, so it does not hand out one form for the other.
    const skinId = change_lev > 0 ? shownArtifactId(artifact) : 0;
    let actor = this.cache.getExistArtifactActor(isLeft, baseId, skinId);
    if (!actor) {
      const model = GlobalCtrl.gInst().res.getArtifactModelInfo(baseId, change_lev > 0);
      if (!model) report(`The artifact ${baseId} has no model`);
      actor = new BonesActor(isLeft, { baseId, skinId });
      actor.setBody(model && { ...model, bonesName: String(shownArtifactId(artifact)) });
    }
    // Applies to cached actors too, since the artifact's id and the speed may have changed since
    // the last fight.
    actor.setHandler(artifact.id);
    actor.setBodysPlayScale(GameConfig.globalSpeed);
    this.artifacts.add(actor);
    this.layer.addArtifactActor(actor);
  }
}
