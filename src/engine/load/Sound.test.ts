/*
 * Tests when a sound may start, with a fake audio library that writes the name of each started
 * sound to `played`. The fake context stands for the phone's audio state, and its `statechange`
 * events drive waiting loops. Both tests share the context and `played`.
 */
import { expect, test, vi } from 'vitest';
import { Sound } from './Sound';

/**
 * Hoisted, because the mock factory below runs before ordinary constants of this module are set.
 */
const { page, context, node, played } = vi.hoisted(() => {
  const node = {
    threshold: {},
    ratio: {},
    knee: {},
    attack: {},
    gain: {},
    connect: () => node,
    disconnect() {},
  };

  class Context extends EventTarget {
    state = 'running';
    createDynamicsCompressor = () => node;
    createGain = () => node;

    turn(state: string): void {
      this.state = state;
      this.dispatchEvent(new Event('statechange'));
    }

    async resume(): Promise<void> {
      this.turn('running');
    }
  }
  return { page: new EventTarget(), context: new Context(), node, played: [] as string[] };
});

vi.mock('howler', () => ({
  Howler: { codecs: () => true, usingWebAudio: true, ctx: context, masterGain: node },
  Howl: class {
    private readonly name: string;

    constructor({ src: [name = ''] }: { src: string[] }) {
      this.name = name;
    }

    once(event: string, listener: () => void): void {
      // Reports success at once, since `Sound.load` waits for this event.
      if (event === 'load') listener();
    }

    play(): number {
      // The new length serves as a unique play id.
      return played.push(this.name);
    }

    load(): void {}
    on(): void {}
    loop(): void {}
    stop(): void {}
    unload(): void {}
  },
}));

vi.stubGlobal('document', page);

test('after a phone call the next tap brings the sound back, with the music that was asked for meanwhile', async () => {
  const [music, click] = await Promise.all(['music', 'click'].map(Sound.load));
  context.turn('interrupted');
  music?.loop();
  click?.play();
  expect(played).toEqual([]);
  // Resuming raises `statechange` synchronously, so the music starts before the click on the next
  // line.
  page.dispatchEvent(new Event('pointerup'));
  click?.play();
  expect(played).toEqual(['music', 'click']);
});

test('a sound that is asked for again at once plays once, unless it was stopped', async () => {
  const time = vi.spyOn(performance, 'now');
  const gong = await Sound.load('gong');
  const countAt = (ms: number) => {
    time.mockReturnValue(ms);
    gong.play();
    return played.filter((name) => name === 'gong').length;
  };
  // The play at 0 blocks those at 0 and 49. At 50 the gap is exactly 50 ms, which is enough, and
  // 99 is only 49 ms after that.
  expect([0, 0, 49, 50, 99].map(countAt)).toEqual([1, 1, 1, 2, 2]);
  gong.stop();
  expect(countAt(99)).toBe(3);
});
