/*
 * Makes fights for tests from a seed, which feeds both the dice that pick the sides and the
 * simulator. The simulator's record then goes through the wire format of message 14002 and back,
 * so callers get decoded data rather than the simulator's own objects. The survivors come straight
 * from the outcome, which gives tests something to compare a replay with.
 */
import { type Artifact, artifactOf, canTransform, starCap } from '#artifacts/growth';
import { artifactKinds } from '#artifacts/tables';
import type { FightRecord } from '#fight/record';
import { SeededRandom } from '#framework/util/SeededRandom';
import { heroBases } from '#heroes/roster/tables';
import { ByteBuffer, GProtoRecvMsg, StreamParse } from '#net/protocol';
import { type Side, simulate } from '#server/fight/simulator/simulate';
import { monster } from '#server/fight/units';

/** Up to four artifacts of different kinds, at any star and in either form. */
export function seededArtifacts(dice: SeededRandom): Artifact[] {
  const kinds = Object.keys(artifactKinds.value ?? {}).map(Number);
  // The set drops kinds picked twice: picks of 5, 8, 5 give two artifacts.
  return [...new Set(Array.from({ length: dice.int(0, 4) }, () => dice.pick(kinds)))].map((base_id) => {
    const plain = artifactOf({ base_id });
    // The form is drawn before the star, because the highest star depends on it.
    const isHx = canTransform(plain) && dice.chance(0.5);
    return { ...plain, isHx, star: dice.int(0, starCap(isHx)) };
  });
}

/** A fight of random sides as the client receives it, with the hit points and rage that its survivors end with. */
export function seededFight(seed: number) {
  const dice = new SeededRandom(seed);
  const side = (count: number): Side => {
    const growth = { lev: 60, stage: 3, star: 5, wake_lev: 0, strength: dice.int(80, 130), life: 70 };
    const heroes = Array.from({ length: count }, (_, index) =>
      monster({ ...growth, hero_base_id: dice.pick(heroBases.rows()).base_id, pos: index + 1 }),
    );
    return { id: 0, name: '', zone_id: 0, sex: 0, halo_id: 0, looks: [], heroes, artifacts: seededArtifacts(dice) };
  };
  // A seed of 0 or more gives 3 to 6 attackers and 2 to 6 defenders; seed 7 gives 3 and 4.
  const { record, outcome } = simulate(side(6 - (seed % 4)), side(6 - (seed % 5)), seed, 15);
  const wire = new ByteBuffer();
  const schema = GProtoRecvMsg[14002] ?? [];
  StreamParse.encode(schema, { ...record, type: 2, record_type: 0, is_skip: 0, scene_id: 1 + (seed % 10) }, wire);
  // Keys join side and position, such as `L3`; fallen heroes have none.
  const survivors = (['attacker', 'defender'] as const).flatMap((name) =>
    outcome[name].heroes
      .filter(({ hp }) => hp > 0)
      .map(({ pos, hp, anger }) => [`${name === 'attacker' ? 'L' : 'R'}${pos}`, { hp, anger }]),
  );
  const received = StreamParse.decode(schema, new ByteBuffer(wire.bytes)) as FightRecord;
  return { record: received, survivors: Object.fromEntries(survivors) };
}
