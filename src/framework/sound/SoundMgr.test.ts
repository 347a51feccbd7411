/*
 * Runs the sound manager against a fake `Sound` that logs its calls in `heard` and its latest
 * volume in `volumes`. Requested files stay pending until `loadAll`, which lets a test act while a
 * sound is still loading. Muting shows up as volume 0 and not as a missing call, so an effect can
 * be logged as played while sounds are off.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Sound } from '#engine/load/Sound';
import { useRemoteFiles } from '#test/support/remoteFiles';
import { SoundMgr } from './SoundMgr';

const { net, loadAll } = useRemoteFiles();
const volumes = new Map<string, number>();
const heard: string[] = [];
let sounds: SoundMgr;

vi.spyOn(Sound, 'load').mockImplementation(async (address) => {
  if (address.includes('missing')) throw new Error('not found');
  // Strips the folder and the extension: `assets/audio/sound/ui/resolve.m4a` becomes `ui/resolve`.
  // Music and sounds therefore share one set of names here.
  const name = address.replace(/^assets\/audio\/\w+\/|\.m4a$/g, '');
  const records = ['play', 'loop', 'stopLoop', 'stop'].map((call) => [call, () => heard.push(`${call} ${name}`)]);
  return { ...Object.fromEntries(records), setVolume: (volume: number) => volumes.set(name, volume), destroy() {} };
});

beforeEach(() => {
  sounds = new SoundMgr();
  heard.length = 0;
});

// Every test has its own manager, but the files are held by the shared `ResMgr`, so they are given
// back here. Removing a name that isn't loaded does nothing, which is why both calls can be made
// for each name.
afterEach(() => {
  for (const name of volumes.keys()) {
    sounds.removeSoundCache(name);
    sounds.removeMusicCache(name);
  }
  volumes.clear();
});

// The first round just loads, and its repeated request is ignored while the file is on its way.
// The second round plays at both requests, and the missing file causes a second report.
test('an effect is silent until it is loaded, and one that failed is tried again', async () => {
  for (const _ of ['first', 'second']) {
    for (const name of ['ui/resolve', 'ui/resolve', 'missing']) sounds.playSound(name);
    await loadAll();
  }
  expect([heard, net.takeReports().length]).toEqual([['play ui/resolve', 'play ui/resolve'], 2]);
});

test('only the current music plays; it starts muted, and neither a switch nor a repeat restarts it', async () => {
  sounds.playMusic('fight');
  sounds.playMusic('city');
  await loadAll();
  expect(volumes.get('city')).toBe(0);
  sounds.resumeMusic();
  sounds.playMusic('city');
  expect([heard.splice(0), volumes.get('city')]).toEqual([['loop city'], 1]);
  sounds.playMusic('fight');
  // Removing the current music also clears the manager's note of what is playing. Otherwise the
  // next request would be taken for a repeat and stay silent.
  sounds.removeMusicCache('fight');
  sounds.playMusic('fight');
  expect(heard).toEqual(['stopLoop city', 'loop fight', 'stop fight', 'loop fight']);
});

test('music plays on until the next one is loaded, and is dropped only then', async () => {
  const change = (to: string, from: string) => {
    sounds.playMusic(to);
    sounds.removeMusicCache(from);
  };
  sounds.resumeMusic();
  sounds.playMusic('city');
  await loadAll();
  change('fight', 'city');
  // Going back to the city while the fight music is loading cancels the pending removal of the
  // city music, so it neither stops nor restarts.
  change('city', 'fight');
  await loadAll();
  expect(heard.splice(0)).toEqual(['loop city']);
  // The load fails, so nothing takes over and the city music keeps playing, still marked for
  // removal.
  change('missing', 'city');
  await loadAll();
  expect([heard.splice(0), net.takeReports().length]).toEqual([[], 1]);
  // The fight music was loaded earlier and starts at once. That ends the city music with `stop`,
  // as its node is destroyed, and not with `stopLoop`.
  change('fight', 'city');
  expect(heard.splice(0)).toEqual(['stop city', 'loop fight']);
  // Stopping also drops the fight music that was waiting to be replaced, and the late file finds
  // that it is no longer the current music.
  change('late', 'fight');
  sounds.stopMusic();
  await loadAll();
  expect(heard).toEqual(['stop fight']);
});

test('music that was loaded ahead begins once it is asked for and can be heard', async () => {
  sounds.loadMusic('city');
  await loadAll();
  sounds.resumeMusic();
  sounds.quietMusic();
  // The request is remembered while music is off, and the next `resumeMusic` starts it.
  sounds.playMusic('city');
  expect(heard).toEqual([]);
  sounds.resumeMusic();
  sounds.stopMusic();
  expect(heard).toEqual(['loop city', 'stopLoop city']);
});

test('a skill sound needs both switches, and one removed while loading is not kept', async () => {
  sounds.loadSound('ui/btnclick');
  sounds.loadSkillSound('skill/1_1');
  await loadAll();
  const steps = ['resumeSound', 'resumeAllSkillSound', 'quietSound'] as const;
  const levels = steps.map((step) => {
    sounds[step]();
    return `${volumes.get('ui/btnclick')} ${volumes.get('skill/1_1')}`;
  });
  expect(levels).toEqual(['1 0', '1 1', '0 0']);
  sounds.loadSkillSound('skill/2_1');
  // One skill sound is loaded and the other still loading; both have to go, while the button sound
  // stays.
  sounds.removeAllSkillSound();
  await loadAll();
  expect(['ui/btnclick', 'skill/1_1', 'skill/2_1'].filter((name) => sounds.isSoundInCache(name))).toEqual([
    'ui/btnclick',
  ]);
});

test('an owner has one voice at a time, and a released owner is not heard', async () => {
  const view = {};
  // Unlike an effect, a voice plays as soon as it arrives. Asking for model 2 again first ends the
  // running voice, so it is heard twice.
  for (const model of [1, 2, 2]) {
    sounds.playHeroFreeSound(model, view);
    await loadAll();
  }
  sounds.playHeroFreeSound(3, view);
  sounds.removeFreeSoundUse(view);
  await loadAll();
  expect(heard).toEqual([1, 2, 2].flatMap((model) => [`play hero/${model}_f`, `stop hero/${model}_f`]));
  expect(sounds.isSoundInCache('hero/3_f')).toBe(false);
});
