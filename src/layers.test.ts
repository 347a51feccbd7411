import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { filesBelow, projectRoot } from '#content/build/paths';

/** A module imports from its own folder and from lower ones. Folders without a number are at 6, and know each other. */
const HEIGHTS: Record<string, Record<string, number>> = {
  src: {
    engine: 0,
    ui: 1,
    net: 1,
    framework: 2,
    platform: 3,
    looks: 4,
    skills: 4,
    render: 4,
    items: 5,
    modes: 7,
    activities: 8,
    app: 9,
  },
  server: { modes: 7, activities: 8, 'features.ts': 9, 'startServer.ts': 10 },
};
const FEATURES = 6;

const isTest = (file: string) => /\.test\.ts$/.test(file);
const files = new Set(
  ['src', 'server', 'content'].flatMap((tree) =>
    filesBelow(join(projectRoot, tree))
      .filter((file) => file.endsWith('.ts') && !isTest(file))
      .map((file) => `${tree}/${file}`),
  ),
);

/** The file that an import names; nothing for a package. */
function resolve(from: string, name: string): string | undefined {
  const path = name.startsWith('.')
    ? join(dirname(from), name)
    : name.replace(/^#(?!server\/|content\/)/, 'src/').replace('#', '');
  return [`${path}.ts`, `${path}/index.ts`].find((file) => files.has(file));
}

interface Import {
  to: string;
  /** Types are gone when the code runs. */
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

function mayImport(from: string, to: string): boolean {
  const [tree = '', folder = ''] = from.split('/');
  const [otherTree = '', otherFolder = ''] = to.split('/');
  // The content and the server take what they need of the client, which knows neither.
  if (tree !== otherTree) return tree !== 'src';
  const height = HEIGHTS[tree]?.[folder] ?? FEATURES;
  const otherHeight = HEIGHTS[tree]?.[otherFolder] ?? FEATURES;
  return folder === otherFolder || otherHeight < height || (height === FEATURES && otherHeight === FEATURES);
}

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
    // Whichever comes first, the top of the stack is the line at fault.
    await import(join(projectRoot, file)).catch(({ stack }) => faults.add(stack.split('\n', 2).join('')));
  }
  expect([...faults], 'Something of the circle is used while a module loads').toEqual([]);
  expect(circles.length).toBeGreaterThan(0);
});
