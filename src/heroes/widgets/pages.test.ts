/*
 * Walks one client through hero previews, the hero page and the soul view, and counts the voice
 * and `free` motion calls that each step causes. `watch` empties both counters, performs a step,
 * waits a second and files the pair under the step's name. The steps build on each other, so their
 * order matters.
 */
import { expect, test, vi } from 'vitest';
import { BonesAni, SoundMgr, ViewMgr } from '#framework';
import { openHero } from '#test/support/heroes';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { HeroCtrl } from '../roster/HeroCtrl';

const GUAN_YU = 205010;

test('武将登场, 武将, 兽魂: each new hero greets, be it of the same kind, and nobody twice', async () => {
  const client = new TestClient(new TestServer().enter(), `激活武将 ${GUAN_YU} 3 6`, '设等级 50');
  const voices = vi.spyOn(SoundMgr.gInst(), 'playHeroFreeSound').mock.calls;
  const plays = vi.spyOn(BonesAni.prototype, 'playAni').mock.calls;
  const greetings: Record<string, [voices: number, flourishes: number]> = {};
  const watch = async (name: string, act: () => unknown) => {
    // Truncates in place, because both names refer to the arrays that the spies append to; newly
    // assigned arrays would stay empty.
    voices.length = plays.length = 0;
    await act();
    await client.wait(1000);
    greetings[name] = [voices.length, plays.filter(([motion]) => motion === 'free').length];
  };
  const reconnect = () => ViewMgr.gInst().renew(ViewMgr.gInst().openViews);
  // The same number twice, so that the second presentation has to greet without a change of kind.
  await watch('presented', () => HeroCtrl.gInst().previews.sPrevLs([GUAN_YU, GUAN_YU]));
  await watch('presented, reconnected', reconnect);
  await watch('the next one presented', () => client.tap('heroPreviewUi', 'okBtn'));
  await watch('opened', () => openHero(client, '关羽'));
  await watch('opened, reconnected', reconnect);
  await watch('the next one', () => client.tap('heroMainUi', 'rightBtn'));
  await watch('locked', () => client.tap('heroMainUi', 'lockBtn'));
  await watch('in the soul view', () => client.tap('heroMainUi', 'soulBtn'));
  ViewMgr.gInst().closeView('heroMainUi');
  await watch('with another soul', () => client.tap('hASUi', 'list_item2'));
  // Repeats the tap before it, which gave [0, 1], a motion without a voice; now nothing may start.
  await watch('with the same soul', () => client.tap('hASUi', 'list_item2'));
  expect(greetings).toEqual({
    presented: [1, 1],
    'presented, reconnected': [0, 0],
    'the next one presented': [1, 1],
    opened: [1, 1],
    'opened, reconnected': [0, 0],
    'the next one': [1, 1],
    locked: [0, 0],
    'in the soul view': [1, 1],
    'with another soul': [0, 1],
    'with the same soul': [0, 0],
  });
});
