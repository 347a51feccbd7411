/** The puppets who never fight. They keep the player company on waiting screens and in the tutorial. */
import { lookOf } from '#content/art/puppet/look';
import { lady, type Recipe, scholar, soldier } from '#content/art/puppet/recipe';
import { repertoireOf } from '#content/art/puppet/repertoire';
import { buildRig, DENSITY } from '#content/art/puppet/rig';
import { animationOf, armatureOf } from '#content/art/puppet/skeleton';
import { job, type Output } from '#content/build/assets';

interface Stagehand {
  file: string;
  armature: string;
  recipe: Recipe;
  /** For each animation of the stagehand, the fighter's action that it copies. */
  plays: Record<string, 'stand' | 'move' | 'free'>;
}

const stagehands: Stagehand[] = [
  {
    // The lantern boy, who stands under empty lists and runs while the game reconnects.
    file: '900010',
    armature: 'Armature',
    recipe: soldier('turban', 'lantern', ['teal', 'gold', 'red'], { paint: 'clown', hat: 'red' }),
    plays: { stand1: 'stand', stand3: 'move' },
  },
  {
    file: 'yindao',
    armature: 'yindao',
    recipe: lady('bun', 'lantern', ['pink', 'crimson', 'gold'], { mark: 'flame' }),
    plays: { animation: 'stand' },
  },
  {
    // The god of wealth, who brings the city's red packet.
    file: '900020',
    armature: '900020',
    recipe: scholar('official', 'scroll', ['red', 'gold', 'jade'], { beard: 'long', pattern: 'coins' }),
    plays: { bainian: 'free' },
  },
];

function write(out: Output, { file, armature, recipe, plays }: Stagehand): void {
  const look = lookOf(recipe);
  const rig = buildRig(look);
  const repertoire = repertoireOf(look, false);
  const animations = Object.entries(plays).map(([name, action]) => [name, animationOf(repertoire[action])] as const);
  const armatures = [armatureOf(armature, rig, Object.fromEntries(animations))];
  out.skeleton(`assets/model/ui/${file}`, rig.pictures, { armatures }, { density: DENSITY, indexed: true });
}

export default stagehands.map((stagehand) => job(`stagehand ${stagehand.file}`, stagehand, write));
