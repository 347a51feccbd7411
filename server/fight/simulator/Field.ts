import { EBuffActType } from '#fight/FightConst';
import type { SeededRandom } from '#framework/util/SeededRandom';
import type { FoeAim, FriendAim } from '../tables';
import type { Fighter } from './Fighter';
import { Recorder } from './Recorder';

const LANES = 3;

const laneOf = ({ pos }: Fighter) => (pos - 1) % LANES;
const inFront = ({ pos }: Fighter) => pos <= LANES;
const leastFirst = (fighters: Fighter[], measure: (fighter: Fighter) => number) =>
  fighters.toSorted((a, b) => measure(a) - measure(b));

/** The state of one fight: who takes part, whose turn it is, the dice and the record. */
export class Field {
  readonly record = new Recorder();
  /** The fighter whose turn it is. */
  acting: Fighter | undefined;
  round = 0;
  buffCount = 0;

  constructor(
    readonly fighters: readonly Fighter[],
    readonly dice: SeededRandom,
    /** Whether both sides are players. Only then do the attributes against players count. */
    readonly isDuel: boolean,
  ) {}

  get isDecided(): boolean {
    return new Set(this.fighters.filter(({ alive }) => alive).map(({ group }) => group)).size < 2;
  }

  /** The living foes that a skill hits, the main target first. Exiled foes can only be hit if no others are left. */
  foes(caster: Fighter, aim: FoeAim): Fighter[] {
    const standing = this.fighters.filter(({ alive, group }) => alive && group !== caster.group);
    const present = standing.filter((foe) => !foe.has(EBuffActType.exile));
    const living = present.length > 0 ? present : standing;
    const nearest = leastFirst(living, (foe) => Math.abs(laneOf(foe) - laneOf(caster)));
    const row = (front: boolean) => {
      const wanted = nearest.filter((foe) => inFront(foe) === front);
      return wanted.length > 0 ? wanted : nearest;
    };
    switch (aim) {
      case 'front':
      case 'back':
        return row(aim === 'front').slice(0, 1);
      case 'frontRow':
      case 'backRow':
        return row(aim === 'frontRow');
      case 'lane':
        return row(true)
          .slice(0, 1)
          .flatMap((first) => living.filter((foe) => laneOf(foe) === laneOf(first)));
      case 'weakest':
        return leastFirst(nearest, ({ hp }) => hp).slice(0, 1);
      case 'strongest':
        return leastFirst(nearest, ({ attack }) => -attack).slice(0, 1);
      case 'three': {
        const lots = new Map(living.map((foe) => [foe, this.dice.next()]));
        return leastFirst(living, (foe) => lots.get(foe) ?? 0).slice(0, 3);
      }
      case 'all':
        return living;
    }
  }

  friends(caster: Fighter, aim: FriendAim): Fighter[] {
    const party = this.fighters.filter(({ alive, group }) => alive && group === caster.group);
    const comrades = party.filter((friend) => friend !== caster);
    switch (aim) {
      case 'self':
        return [caster];
      case 'neediest':
        return leastFirst(party, ({ health }) => health).slice(0, 3);
      case 'mightiest':
        return leastFirst(comrades, ({ attack }) => -attack).slice(0, 2);
      case 'comrades':
        return comrades;
      case 'party':
        return party;
    }
  }
}
