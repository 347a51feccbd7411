import type { ViewId } from '#framework/view/ViewConst';
import { expect, type Player, test } from '#test/support/journey';

const LAST_GUIDE = 100140;
/** Long enough for a fight, which takes no taps. */
const PATIENCE_MS = 90_000;
const GLANCE_MS = 700;
const RESULTS: ViewId[] = ['fightSuccessUi', 'backpackGetAwardTipsUi', 'hgGainUi', 'hgQuickUi'];

/** Does what the screen asks: reads on, taps where the finger points, or dismisses a result. */
async function obey(player: Player): Promise<void> {
  const views = await player.views();
  const hole = views.includes('guideUi') && (await player.box('guideUi', 'maskImg'));
  if (views.includes('guideStoryUi')) await player.tap('guideStoryUi', 'guideGroup');
  else if (hole) await player.tapAt({ x: hole.x + hole.width / 2, y: hole.y + hole.height / 2 });
  else if (views.includes('heroPreviewUi')) await player.tap('heroPreviewUi', 'okBtn');
  else if (RESULTS.some((view) => views.includes(view))) await player.tapAt({ x: 8, y: 200 });
}

test('a new player who only follows the finger gets through the first guides', async ({ player }) => {
  test.setTimeout(240_000);
  await player.enter({ config: { guide: 1 } });
  await player.tap('guideNameUi', 'cp4');

  const played = new Set<number>();
  for (let [last, idleMs] = ['', 0]; ; ) {
    await player.wait(GLANCE_MS, 100);
    const { id, step } = await player.script<typeof import('./hub.page')>('hub').guideState();
    if (played.has(LAST_GUIDE) && id !== LAST_GUIDE) break;
    if (id) played.add(id);
    const now = `guide ${id}, step ${step}, in ${await player.views()}`;
    [last, idleMs] = [now, now === last ? idleMs + GLANCE_MS : 0];
    expect(idleMs, `stuck at ${now}`).toBeLessThan(PATIENCE_MS);
    await obey(player);
  }
  expect([...played]).toEqual([
    ...[100010, 100020, 100240, 100030, 100040, 100050, 100060],
    ...[100070, 100080, 100100, 100120, 100130, LAST_GUIDE],
  ]);
});
