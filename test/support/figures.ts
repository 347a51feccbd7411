import { vi } from 'vitest';
import { GlobalCtrl } from '#framework';

/** Records the figures that are drawn. `TestClient` calls this. */
export const watchFigures = () => vi.spyOn(GlobalCtrl.gInst().res, 'getHBonesAni');

/** The heroes whose figures have been drawn since the last call. */
export function figures(): number[] {
  const draw = vi.mocked(GlobalCtrl.gInst().res.getHBonesAni);
  return draw.mock.calls.splice(0).map(([, hero]) => hero);
}
