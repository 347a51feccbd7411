import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { clock, stage } from '#engine';
import { endQuestions, takeUnknownParts } from './page/unknownParts';
import { staleRows } from './staleRows';
import { TestClient } from './TestClient';

/** After that no tap seems to follow another. */
const PAUSE_MS = 6000;

beforeAll(() => TestClient.install());

afterEach(() => {
  endQuestions();
  const stale = staleRows();
  TestClient.clearStage();
  clock.step(PAUSE_MS);
  // A price that comes up where the last press was has to be read before it takes a tap.
  stage.touch.pressBefore = undefined;
  expect(stale, 'rows that changed places').toEqual([]);
});

// biome-ignore lint/correctness/noEmptyPattern: the runner reads a hook's needs from this pattern
afterAll(({}, { file }) => {
  const unknown = takeUnknownParts();
  // What one test asks for, another may show.
  if (file.tasks.every(({ mode }) => mode === 'run')) expect(unknown, 'asked for, and never there').toEqual([]);
});
