import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { filesBelow, projectRoot } from '#content/build/paths';

/**
 * The client's folders from the ground up. A module may import from its own folder and from those on lower floors. For
 * ways to use a higher floor, see "Reaching upwards" in docs/framework.md.
 */
const FLOORS = [
  ['engine'],
  ['ui', 'net'],
  ['framework'],
  ['platform'],
  ['looks', 'skills', 'render'],
  ['items'],
  ['hub'],
  ['heroes'],
  ['shop'],
  ['kit'],
  ['office'],
  ['fight'],
  ['formation'],
  ['idle'],
  ['calendar'],
  ['tasks'],
  ['artifacts'],
  ['social'],
  ['settings'],
  ['recharge'],
  ['bag'],
  ['ranks'],
  ['modes'],
  ['activities'],
  ['app'],
];

/** The server's upper folders and files. All its other folders lie beneath them, and may import each other. */
const SERVER_FLOORS = [['modes'], ['activities'], ['features.ts'], ['startServer.ts']];

const isTest = (file: string) => /\.test\.ts$/.test(file);
const files = new Set(
  ['src', 'server', 'content'].flatMap((tree) =>
    filesBelow(join(projectRoot, tree))
      .filter((file) => file.endsWith('.ts') && !isTest(file))
      .map((file) => `${tree}/${file}`),
  ),
);

/** The file that an import refers to. Undefined for a package. */
function resolve(from: string, name: string): string | undefined {
  const path = name.startsWith('.')
    ? join(dirname(from), name)
    : name.replace(/^#(?!server\/|content\/)/, 'src/').replace('#', '');
  return [`${path}.ts`, `${path}/index.ts`].find((file) => files.has(file));
}

interface Import {
  to: string;
  /** True if the import only brings types, or happens later. It then can't fail while the module loads. */
  isType: boolean;
}

const importsOf = new Map<string, Import[]>(
  [...files].map((file) => {
    const code = readFileSync(join(projectRoot, file), 'utf8');
    const found = code.matchAll(/^(?:import|export) (type )?(?:[^'"]*? from )?'([^']+)'|\bimport\('([^']+)'\)/gm);
    return [
      file,
      [...found].flatMap(([, type, name = '', lazy]) => {
        const to = resolve(file, lazy ?? name);
        return to ? { to, isType: Boolean(type ?? lazy) } : [];
      }),
    ];
  }),
);

/** The floor of a folder, counted from 0. It is -1 for a folder that is not listed, which lies beneath all others. */
const floorOf = (tree: string, folder: string) =>
  (tree === 'src' ? FLOORS : SERVER_FLOORS).findIndex((floor) => floor.includes(folder));

function mayImport(from: string, to: string): boolean {
  const [tree = '', folder = ''] = from.split('/');
  const [otherTree = '', otherFolder = ''] = to.split('/');
  // The content build and the server may import from the client, but the client imports from neither.
  if (tree !== otherTree) return tree !== 'src';
  if (tree === 'content' || folder === otherFolder) return true;
  const floor = floorOf(tree, folder);
  const otherFloor = floorOf(tree, otherFolder);
  return otherFloor < floor || (tree === 'server' && floor < 0 && otherFloor < 0);
}

test('every folder of the client has its floor', () => {
  const folders = new Set([...files].flatMap((file) => /^src\/([^/]+)\//.exec(file)?.[1] ?? []));
  const homeless = [...folders].filter((folder) => floorOf('src', folder) < 0);
  expect(homeless, 'Name the new folder in FLOORS, above all that it imports').toEqual([]);
});

test('a layer imports only the layers beneath it', () => {
  const upwards = [...importsOf].flatMap(([from, imports]) =>
    imports.filter(({ to }) => !mayImport(from, to)).map(({ to }) => `${from} imports ${to}`),
  );
  expect(upwards, 'Use a place, a row, an event, a port or a hook').toEqual([]);
});

function isInCircle(start: string): boolean {
  const seen = new Set<string>();
  const open = [start];
  for (let file = open.pop(); file; file = open.pop()) {
    for (const { to, isType } of importsOf.get(file) ?? []) {
      if (isType || seen.has(to)) continue;
      if (to === start) return true;
      seen.add(to);
      open.push(to);
    }
  }
  return false;
}

test('modules that import each other in a circle load, whichever comes first', async () => {
  const circles = [...files].filter((file) => file.startsWith('src/') && isInCircle(file));
  const faults = new Set<string>();
  for (const file of circles) {
    vi.resetModules();
    // The first two lines of the stack are the message and the line that uses a module too early. They are the same
    // whichever module of the circle was loaded first, so each fault is listed once.
    await import(join(projectRoot, file)).catch(({ stack }) => faults.add(stack.split('\n', 2).join('')));
  }
  expect([...faults], 'Something of the circle is used while a module loads').toEqual([]);
  expect(circles.length).toBeGreaterThan(0);
});
