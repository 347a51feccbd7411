/*
 * Lets players raise, transform, deploy and give up artifacts, and passes the deployed ones on to
 * hero attributes, fights and player cards. Costs, caps and refunds come from `growth`, while
 * `positions` tells which artifacts are in service. Requests that improve an artifact check first,
 * then pay, and then write through `grow`; those that move one end in `setPosition`. An artifact
 * in service, deployed or assisting, can't be given up or used as a copy.
 */
import { GAConst, TRANSFORM_STARS } from '#artifacts/GAConst';
import * as growth from '#artifacts/growth';
import { Item } from '#content/items/items.data';
import { IEquipAttrType } from '#framework/ComCt';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '../core';
import { heroesOf, pushHeroes } from '../heroes/roster';
import { entryOf, setExattr, takeFromEntry, tellChanged } from '../items/bag';
import { giveBack, grant, Notice, pay } from '../items/rewards';
import { artifactsOf, deployedOf, inService, ownArtifact, placesOf, serves, setPosition } from './positions';

/** The artifacts of the account `veteran`: six to deploy, and spares in the storage. */
const VETERAN = {
  deployed: [Item.xuanyuanSword, Item.nuwaStone, Item.panguAxe, Item.kunlunMirror, Item.palmFan, Item.bambooStaff],
  spare: [
    Item.xuanyuanSword,
    Item.xuanyuanSword,
    Item.demonGourd,
    Item.fuxiZither,
    Item.firePearl,
    Item.trickParasol,
    Item.trickParasol,
  ],
  growth: { godStren: 30, godStar: TRANSFORM_STARS },
};

/**
 * The names are also keys of `IEquipAttrType`, by which `grow` finds the attribute to write.
 */
type Growth = Partial<Record<'godStren' | 'godStar' | 'godChange', number>>;

function grow(player: Player, id: number, changes: Growth): void {
  const entry = entryOf(player, id);
  for (const name of ['godStren', 'godStar', 'godChange'] as const) {
    const value = changes[name];
    // Tests for `undefined` because 0 is a real value: the command below writes 0 stars and 0 for
    // an artifact that isn't transformed.
    if (value !== undefined) setExattr(entry, IEquipAttrType[name], value);
  }
  tellChanged(player, [entry]);
  // Heroes get bonuses from artifacts, so a change to one in service must reach them. Others
  // change nothing there.
  if (serves(player, id)) pushHeroes(player, heroesOf(player));
}

/** Removes an artifact for good, in exchange for materials. */
function giveUp(player: Player, id: number): growth.Artifact {
  // Read before the entry is taken, because the caller works out the refund from its level and
  // stars.
  const artifact = ownArtifact(player, id);
  if (serves(player, id)) refuse('请先卸下该神器');
  takeFromEntry(player, id, 1);
  return artifact;
}

/**
 * Returns the artifact if it may be deployed or assist, and refuses otherwise. The player can't use two with the same
 * `base_id` at once, but the one that is about to be `replaced` doesn't count.
 */
function candidate(player: Player, id: number, replaced?: growth.Artifact): growth.Artifact {
  const artifact = ownArtifact(player, id);
  // This holds for the `replaced` artifact too, so deploying one again in its own place is
  // refused.
  if (serves(player, id)) refuse('该神器已在阵中');
  const others = inService(player).filter((other) => other.id !== replaced?.id);
  if (others.some(({ base_id }) => base_id === artifact.base_id)) refuse('同名神器不能同时上阵或协阵');
  return artifact;
}

const placeAt = (player: Player, pos: number) => deployedOf(player).find((place) => place.pos === pos);

export const artifacts = defineFeature({
  name: 'artifacts',

  requests: {
    31301: (player) => player.send(31301, { list: placesOf(deployedOf(player)) }),

    31303(player, { id, to_lev }) {
      player.needLevel(EFunOpenLevel.godAnimal);
      const artifact = ownArtifact(player, id);
      const cap = growth.levelCap(artifact);
      if (artifact.lev >= cap) refuse('神器已达最高等级');
      // A missing or zero `to_lev` means one level more. At level 199 with a cap of 200, 0 and 200
      // both give 200, while 199 and 201 are refused.
      const lev = wholeNumber(to_lev || artifact.lev + 1, artifact.lev + 1, cap);
      pay(player, growth.getLvCost(artifact, lev));
      grow(player, id, { godStren: lev });
      player.send(31303, { ...DONE, id, lev: to_lev });
    },

    31304(player, { id }) {
      player.needLevel(EFunOpenLevel.godAnimal);
      const artifact = ownArtifact(player, id);
      if (artifact.star >= growth.starCap(artifact.isHx)) refuse('神器已达最高星级');
      const { copies, materials } = growth.getStUpCost(artifact);
      // Only untouched copies out of service may be used up, so the player doesn't lose one that
      // was raised or is deployed.
      const spares = artifactsOf(player).filter(
        (other) =>
          other.base_id === artifact.base_id && other.id !== id && growth.isFresh(other) && !serves(player, other.id),
      );
      // Comes before the payment, so materials aren't spent on a star that can't be had.
      if (spares.length < copies) refuse('未培养的同名神器不足');
      pay(player, materials);
      for (const spare of spares.slice(0, copies)) takeFromEntry(player, spare.id, 1);
      grow(player, id, { godStar: artifact.star + 1 });
      // Here `lev` carries the new number of stars, not the level.
      player.send(31304, { ...DONE, id, lev: artifact.star + 1 });
    },

    31305(player, { list }) {
      wholeNumber(list.length, 1, GAConst.RMN_SGC);
      // All the artifacts are given up before the reward is worked out. An id listed twice fails
      // the second time, as the player no longer owns it.
      giveBack(player, growth.resolveReward(list.map(({ id }) => giveUp(player, id))), Notice.resolve);
      player.send(31305, DONE);
    },

    31306(player, { id }) {
      giveBack(player, growth.rebirthReward(giveUp(player, id)));
      player.send(31306, DONE);
    },

    31307(player, { id, pos }) {
      player.needLevel(growth.getPosLv(pos) ?? refuse('没有这个位置'));
      const place = placeAt(player, pos);
      // Passing the present artifact lets another of the same kind take its place.
      const artifact = candidate(player, id, place?.artifact);
      // Only a transformed artifact may have an assist, so the assist is dropped when a plain one
      // moves in.
      setPosition(player, pos, { artifact, assist: artifact.isHx ? place?.assist : undefined });
      player.send(31307, DONE);
    },

    31309(player, { id }) {
      const { pos } = deployedOf(player).find(({ artifact }) => artifact.id === id) ?? refuse('该神器没有上阵');
      setPosition(player, pos);
      player.send(31309, DONE);
    },

    31310(player, { id }) {
      player.needLevel(globalParam(GlobalParam.artifactTransformLevel) ?? 0);
      const artifact = ownArtifact(player, id);
      if (!growth.canTransform(artifact)) refuse('该神器不能幻形');
      if (artifact.star < TRANSFORM_STARS) refuse(`神器达到${TRANSFORM_STARS}星才能幻形`);
      // A deployed artifact may be transformed, but an assisting one must be taken out first.
      if (deployedOf(player).some(({ assist }) => assist?.id === id)) refuse('协阵中的神器不能幻形');
      pay(player, growth.transformCost());
      grow(player, id, { godChange: 1 });
      player.send(31310, { ...DONE, id });
    },

    31311(player, { pos, id }) {
      player.needLevel(globalParam(GlobalParam.artifactAssistLevel) ?? 0);
      const { artifact, assist } = placeAt(player, pos) ?? refuse('请先上阵该神器');
      if (!artifact.isHx) refuse('幻形后的神器才能协阵');
      if (deployedOf(player).length < GAConst.MPOS_SGC) refuse(`上阵${GAConst.MPOS_SGC}件神器后才能协阵`);
      // The present assist doesn't count as a duplicate, so it can be swapped for another of its
      // kind.
      setPosition(player, pos, { artifact, assist: candidate(player, id, assist) });
      player.send(31311, { ...DONE, id: artifact.id });
    },

    31312(player, { pos, type }) {
      const place = placeAt(player, pos);
      if (!place?.assist) refuse('该位置没有协阵神器');
      // Leaving out `assist` removes it, while the deployed artifact stays.
      setPosition(player, pos, { artifact: place.artifact });
      player.send(31312, { ...DONE, type, id: place.artifact.id });
    },
  },

  commands: {
    /** Arguments: the base id, the level, the stars, and 1 for a transformed artifact. */
    获得神器(player, [baseId, lev = '1', star = '0', changed = '0']) {
      // Built from the base id alone, to check the kind and find its caps before the player is
      // given anything.
      const plain = growth.artifactOf({ base_id: wholeNumber(baseId, 1) });
      const isHx = changed === '1' && (growth.canTransform(plain) || refuse('该神器不能幻形'));
      grant(player, [{ base_id: plain.base_id, num: 1 }], Notice.silent);
      // The player may own older ones of this kind. The last is the one just granted.
      const { id } = artifactsOf(player).findLast(({ base_id }) => base_id === plain.base_id) ?? refuse('神器不存在');
      grow(player, id, {
        godStren: wholeNumber(lev, 1, growth.levelCap({ ...plain, isHx })),
        godStar: wholeNumber(star, 0, growth.starCap(isHx)),
        godChange: Number(isHx),
      });
    },
  },

  on: {
    heroAttrs(player, _entry, bonuses) {
      // Add nothing for simulated players: their power already covers everything that they own.
      if (player.simulated) return;
      bonuses.push(Object.fromEntries(growth.totalBonus(deployedOf(player)).map(({ key, value }) => [key, value])));
    },

    sideArtifacts(player, brought) {
      brought.push(...deployedOf(player).map(({ artifact }) => artifact));
    },

    card(player, card) {
      card.ga_list = deployedOf(player).map(({ artifact }) => ({ ...artifact, change_state: Number(artifact.isHx) }));
    },

    veteran(player) {
      const oneOfEach = (kinds: number[]) => kinds.map((base_id) => ({ base_id, num: 1 }));
      // Only as many as the level has places for. The rest stay in the bag without growth.
      const open = VETERAN.deployed.slice(0, growth.getPosCfg(player.role.lev));
      grant(player, oneOfEach([...VETERAN.deployed, ...VETERAN.spare]), Notice.silent);
      for (const [index, kind] of open.entries()) {
        const artifact = artifactsOf(player).findLast(({ base_id }) => base_id === kind);
        // `setPosition` is called here without `candidate`, so filled places and kinds already in
        // service are skipped by hand.
        if (!artifact || placeAt(player, index + 1) || inService(player).some((it) => it.base_id === kind)) continue;
        grow(player, artifact.id, VETERAN.growth);
        setPosition(player, index + 1, { artifact });
      }
    },
  },
});
