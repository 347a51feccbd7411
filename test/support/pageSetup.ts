import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { clock, stage } from '#engine';
import { endQuestions, takeUnknownParts } from './page/unknownParts';
import { staleRows } from './staleRows';
import { TestClient } from './TestClient';

/** After this pause no tap counts as following another. */
const PAUSE_MS = 6000;

beforeAll(() => TestClient.install());

afterEach(() => {
  endQuestions();
  const stale = staleRows();
  TestClient.clearStage();
  clock.step(PAUSE_MS);
  // Forgets the last press. Otherwise a price that appears in its place would ignore the next test's first tap.
  stage.touch.pressBefore = undefined;
  expect(stale, 'rows that changed places').toEqual([]);
});

// biome-ignore lint/correctness/noEmptyPattern: the runner reads a hook's needs from this pattern
afterAll(({}, { file }) => {
  const unknown = takeUnknownParts();
  // Check this only if all tests of the file have run, because one test may show the parts that another asks for.
  if (file.tasks.every(({ mode }) => mode === 'run')) expect(unknown, 'asked for, and never there').toEqual([]);
});
