/*
 * Defines the artifacts, the fragments they are made from and the rows for combining those
 * fragments. Each entry of the list yields two items, the artifact and its fragment, which share
 * one picture. `artifactOfFragment` turns a fragment's id into the artifact's id, so only the
 * former is written down.
 */
import { fill } from '#content/build/tables';
import { artifactOfFragment } from '#items/catalogue';
import { artifactCompounds } from '#items/tables';
import { type Art, ItemGroup, item, Way } from './item';
import { casket, tripod } from './objects';

const FRAGMENTS = 50;
const RANDOM_PIECE = 33040010;
const ways = [Way.artifactSearch];

/** By the base id of the fragment. */
const ARTIFACTS: [fragment: number, name: string, art: Art, story: string][] = [
  [14040010, '东皇钟', ['ringing-bell', ['#ffe8a0', '#c08020']], '钟声一响，山河俱静。'],
  [14040020, '神农鼎', tripod('#90b858'), '神农氏炼制百草的古鼎。'],
  [14040030, '太极图', ['yin-yang', ['#fff4c8', '#e0a030']], '分清理浊，定地水火风。'],
  [14040040, '女娲石', ['crystal-cluster', ['#ffd8f0', '#5880d0']], '女娲补天所余的五色石。'],
];

const randomPiece = item(
  RANDOM_PIECE,
  '神器随机碎片',
  casket('#3848a0', 'dragon-orb'),
  4,
  ItemGroup.artifactPiece,
  `集齐${FRAGMENTS}个可随机合成一件神器。`,
  { ways },
);

/**
 * A fragment with its own artifact needs just a number, while the random piece also lists the
 * artifacts it can become. The rows are handed over together with the random piece in the export.
 */
const compounds = fill(artifactCompounds, {
  ...Object.fromEntries(ARTIFACTS.map(([fragment]) => [fragment, { num: FRAGMENTS }])),
  [RANDOM_PIECE]: { num: FRAGMENTS, pool: ARTIFACTS.map(([fragment]) => artifactOfFragment(fragment)) },
});

export default [
  ...ARTIFACTS.flatMap(([fragment, name, art, story]) => {
    // Serves both as the id of the artifact and as the `icon` of its fragment.
    const icon = artifactOfFragment(fragment);
    const desc = `集齐${FRAGMENTS}个可合成神器${name}。`;
    return [
      item(icon, name, art, 4, ItemGroup.artifact, story, { ways }),
      item(fragment, `${name}碎片`, art, 4, ItemGroup.artifactFragment, desc, { icon, ways }),
    ];
  }),
  { ...randomPiece, rows: [...(randomPiece.rows ?? []), compounds] },
];
