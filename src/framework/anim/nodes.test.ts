/*
 * Tests the effect, frame-clip and skeleton nodes together with the caches that lend them their
 * clips and figures. Files arrive only when a test lets them, and time passes only through
 * `clock`, so a test can act between a request, its answer and a later retry. The caches are
 * singletons that live on from test to test. Therefore the helpers record each node they create,
 * and after every test the nodes are destroyed and the caches, tweens and timers are checked for
 * leftovers.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Clip, clock, loader, Tween } from '#engine';
import { assign } from '#engine/assign';
import { atlas, clipFile, skeletonFile } from '#test/support/animationFiles';
import { useRemoteFiles } from '#test/support/remoteFiles';
import { EResHttpItemType as Item } from '../res/NResMgrConst';
import { ResMgr } from '../res/ResMgr';
import { AnimationNode } from './AnimationNode';
import { BonesAni } from './BonesAni';
import { BonesMgr } from './BonesMgr';
import { McAni } from './McAni';
import { McMgr } from './McMgr';

const { net, loadAll } = useRemoteFiles();
const res = ResMgr.gInst();
const clips = McMgr.gInst();
const bones = BonesMgr.gInst();
let nodes: { destroy(): void }[] = [];

/**
 * The request starts at once, so whatever a test sets on the returned node comes before the clip
 * unless the files are already loaded.
 */
function effect(itemType = Item.uiEft, autoVisible = true): AnimationNode {
  const node = new AnimationNode(autoVisible);
  node.initAniByUrl('fx.json', 'fx.png', 'action', itemType);
  nodes.push(node);
  return node;
}

/**
 * All figures ask for the same armature name, whatever their path.
 */
function figure(path = 'guan'): BonesAni {
  const node = new BonesAni(`${path}_ske.json`, `${path}_tex.json`, `${path}_tex.png`, 'Armature');
  nodes.push(node);
  return node;
}

function addFigure(path: string, animation?: string): void {
  net.add({
    [`${path}_ske.json`]: skeletonFile(animation),
    [`${path}_tex.json`]: atlas,
    [`${path}_tex.png`]: 'pixels',
  });
}

// Some tests delete or replace these files, so a working set is put in place before each one.
beforeEach(() => {
  net.add({ 'fx.json': clipFile, 'fx.png': 'pixels' });
  addFigure('guan');
});

// A test may have destroyed some of these nodes itself, so `destroy` has to tolerate a second
// call.
afterEach(() => {
  for (const node of nodes) node.destroy();
  nodes = [];
  const { ticks, timers } = clock.owners();
  // The sizes of the usage maps are compared, so even an entry left with a count of 0 would fail
  // here.
  expect([clips.usage().size, bones.usage().size, Tween.targets()]).toEqual([0, 0, []]);
  // The only tick function left is that of the remote files.
  expect([timers.filter((owner) => owner !== loader), ticks.length]).toEqual([[], 1]);
});

describe('the clip cache', () => {
  test('loads once for all who wait, also when the first gives up', async () => {
    const first = effect();
    const second = effect();
    const third = effect();
    await net.answer('fx.json');
    // The first node gives up between the two files: the description has arrived, the texture has
    // not.
    first.destroy();
    expect([first, second].map((node) => clips.isUser(node))).toEqual([false, true]);
    await loadAll();
    const clip = second.children[0]!;
    // Before loading ends the waiting node counts as the user, afterwards the clip does.
    expect(clips.isUser(clip)).toBe(true);
    expect([first, second, third].map((node) => node.isLoadFinish())).toEqual([false, true, true]);
    expect([net.asked, clips.usage().get('fx.json')]).toEqual([['fx.json', 'fx.png'], 2]);
    second.destroy();
    // The second call must not count as another return. The use count goes from 2 to 1 and the
    // third node keeps the entry in the cache; a count of 0 would remove it.
    second.destroy();
    expect([clips.isUser(clip), clips.isMcInCache('fx.json')]).toEqual([false, true]);
  });

  test.each([
    [Item.roundFightEft, false],
    [Item.uiEft, true],
  ])('leaves the files of item type %i to the sweep: %s', async (itemType, kept) => {
    const node = effect(itemType);
    await loadAll();
    node.destroy();
    // The factory leaves the cache with its last clip in both cases. Only the texture file
    // differs: it stays for the interface effect and goes at once for the fight effect.
    expect([clips.isMcInCache('fx.json'), res.isRemoteResExist('fx.png')]).toEqual([false, kept]);
  });

  test('takes no use from a new factory for a clip that outlived a forced removal', async () => {
    const old = effect();
    await loadAll();
    clips.forceRemoveMcRes('fx.json', 'fx.png', Item.uiEft);
    expect(res.isRemoteResExist('fx.png')).toBe(false);
    effect();
    await loadAll();
    // The old clip belongs to the removed factory. If its return were counted against the new one,
    // the count would fall from 1 to 0 and the new clip would lose its files.
    old.destroy();
    expect([clips.usage().get('fx.json'), res.usage().remote.get('fx.png')]).toEqual([1, 1]);
  });

  test('keeps a resident preload through the sweep, and drops one that failed', async () => {
    // The second "fx" comes while the first is still loading. It must find the existing entry and
    // not take the files again, which is why the texture has one use below.
    for (const name of ['fx', 'fx', 'gone']) clips.preLoadMcRes(`${name}.json`, 'fx.png', Item.uiEft, true);
    await loadAll();
    res.clearUnuseRemoteRes();
    expect([clips.isMcResInAlways('fx.json'), clips.isMcResInAlways('gone.json')]).toEqual([true, false]);
    // The count is read before `effect()` makes its request. That effect is finished at once
    // because the resident files are still loaded.
    expect([res.usage().remote.get('fx.png'), effect().isLoadFinish()]).toEqual([1, true]);
    expect(net.takeReports()).toHaveLength(1);
    // A resident entry would outlive this test in the singleton, so it is removed here.
    clips.forceRemoveMcRes('fx.json', 'fx.png', Item.uiEft);
    expect(clips.isMcResInAlways('fx.json')).toBe(false);
  });
});

describe('an effect', () => {
  test.each([true, false])('applies what was set before its clip came (hidden when idle: %s)', async (hides) => {
    const node = effect(Item.uiEft, hides);
    const done = vi.fn();
    node.setBackFun(done);
    node.setOffset(3, 4);
    node.aniPlayScale = 2;
    node.playAni(1, 500);
    await loadAll();
    const clip = node.children[0] as Clip;
    // The clip's own rate of 10 is doubled by the play scale. The start delay of 500 ms is still
    // running, so the clip shows only if it isn't hidden when idle.
    expect(clip).toMatchObject({ x: 3, y: 4, frameRate: 20, visible: !hides });
    clock.advance(600, 10);
    expect([clip.visible, done.mock.calls.length]).toEqual([true, 0]);
    clock.advance(1000);
    expect([clip.visible, clip.currentFrame, done.mock.calls.length]).toEqual([!hides, 6, 1]);
  });

  test('aims and flies at a point of its parent', async () => {
    const node = assign(effect(), { x: 100, y: 100 });
    await loadAll();
    // The point is 100 to the right and 100 down from the node, which makes 45 degrees.
    expect(node.getRotateByPos(200, 200)).toBe(45);
    node.startMoveTween({ x: 200, y: 300 }, 100, 200);
    clock.step(200);
    // The clip's position is relative to its node. The target is (200 - 100, 300 - 100) = (100,
    // 200) away, so (50, 100) is half of the way.
    expect(node.children[0]).toMatchObject({ x: 50, y: 100 });
  });
});

// With a failed file, "finished" comes first because `McAni` reports the skipped play on arrival,
// but the load result 100 ms later. With a good file, two rounds pass the label twice.
test.each([
  ['good', clipFile, ['loaded true', 'hit', 'hit', 'finished']],
  ['missing', undefined, ['finished', 'loaded false']],
  ['not a clip', { frames: null }, ['finished', 'loaded false']],
])('a frame body whose file is %s', async (kind, file, expected) => {
  net.add({ 'fx.json': file });
  const heard: string[] = [];
  const node = new McAni('fx.json', 'fx.png', 'action', Item.mc);
  nodes.push(node);
  node.loadCallback = (loaded) => heard.push(`loaded ${loaded}`);
  node.frameCallback = ({ frameLabel }) => heard.push(frameLabel);
  node.finishCallback = () => heard.push('finished');
  node.playAct('run', 2);
  await loadAll();
  clock.step(99);
  // "finished" is left out because the failing cases have already reported it by now.
  expect(heard.filter((event) => event !== 'finished')).toEqual([]);
  clock.advance(1000);
  expect([heard, net.takeReports().length]).toEqual([expected, kind === 'good' ? 0 : 1]);
});

test('what waits for files that fail goes on without them, and shows when they come', async () => {
  for (const name of ['fx.json', 'guan_ske.json']) net.files.delete(name);
  const done = vi.fn();
  const once = effect();
  const endless = effect();
  const fighter = figure();
  for (const node of [once, endless]) node.setBackFun(() => done(node === once ? 'effect' : 'endless'));
  fighter.bonesCompleteCb = () => done('figure');
  once.playAni();
  endless.playAni(-1);
  fighter.playAni('attack1', 1);
  await loadAll();
  // The endless effect reports nothing, since a play without an end can't be over. Sorting keeps
  // the order of the two failures out of the test.
  expect(done.mock.calls.flat().sort()).toEqual(['effect', 'figure']);
  // Two effects wait for the same missing file, but it is reported once.
  expect(net.takeReports()).toHaveLength(2);

  net.add({ 'fx.json': clipFile });
  addFigure('guan');
  // Before code moves a figure, it removes the figure's tweens. That must not stop the figure from loading.
  Tween.remove(fighter);
  clock.step(3000);
  await loadAll();
  // The play of `once` was already reported as over, so its late clip stays hidden, while the
  // endless one starts. The count below stays at 2 because nothing is reported twice.
  expect([once, endless].map((node) => node.children[0]?.visible)).toEqual([false, true]);
  expect([fighter.isFinishLoaded, done.mock.calls.length]).toEqual([true, 2]);
});

// After 3000 ms without a clip the play counts as ended. When the clip arrives later, it must
// neither show nor call back a second time.
test('what waits for the end of an effect does not wait for a slow download', async () => {
  const done = vi.fn();
  const node = effect();
  node.setBackFun(done);
  node.playAni();
  clock.step(2999);
  expect(done).not.toHaveBeenCalled();
  clock.step(1);
  await loadAll();
  clock.advance(1000);
  expect([done.mock.calls.length, node.children[0]?.visible]).toEqual([1, false]);
});

describe('a figure', () => {
  test('plays the last request made before it came, with its back ornament hidden', async () => {
    const node = figure();
    const done = vi.fn();
    node.bonesCompleteCb = done;
    node.bonesPlayScale = 2;
    node.playAni('stand');
    node.playAni('attack1', 1);
    await loadAll();
    clock.step(500);
    expect(done).toHaveBeenCalledOnce();
    expect(node.getBounds()).toMatchObject({ width: 10, height: 10 });
    // The second figure is ready at once and asks for nothing: the three requests are the three
    // files of the first.
    expect([figure().isFinishLoaded, net.asked.length]).toEqual([true, 3]);
  });

  // Only the second file contains "roar". A lookup by armature name alone would give both nodes
  // the same skeleton.
  test('comes from its own file when two files share an armature name', async () => {
    addFigure('zhang', 'roar');
    const pair = [figure('guan'), figure('zhang')];
    await loadAll();
    expect(pair.map((node) => node.isAniExist('roar'))).toEqual([false, true]);
  });

  test('tries a failed load again after 3 s, unless it is destroyed', async () => {
    net.files.delete('guan_tex.png');
    const kept = figure();
    const dropped = figure();
    await loadAll();
    // Both figures share one failed load, hence one report. The two files that did arrive are
    // given back, so no use remains.
    expect([net.takeReports().length, res.usage().remote.size]).toEqual([1, 0]);
    dropped.destroy();
    addFigure('guan');
    clock.step(2999);
    expect(net.open).toEqual([]);
    clock.step(1);
    await loadAll();
    expect([kept.isFinishLoaded, dropped.isFinishLoaded]).toEqual([true, false]);
  });
});
