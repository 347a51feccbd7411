import { stage } from '#engine';
import { WORDS_PER_QUAD, WORDS_PER_VERTEX } from '#engine/screen/DrawList';
import { playFrame } from './frame';

const FRAMES_PER_SECOND = 60;

/** How often the quads of the last picture would cover the window, if they were laid side by side. */
function filledWindows(): number {
  const canvas = document.querySelector('canvas');
  const list = stage.screen?.shown;
  if (!canvas || !list) throw new Error('Nothing has been drawn');
  const places = new Float32Array(list.words.buffer);
  const within = (place = 0, size: number) => Math.max(0, Math.min(size, place));
  let area = 0;
  for (let quad = 0; quad < list.quads; quad++) {
    const corners = [0, 1, 2, 3].map((corner) => {
      const at = quad * WORDS_PER_QUAD + corner * WORDS_PER_VERTEX;
      return { x: within(places[at], canvas.width), y: within(places[at + 1], canvas.height) };
    });
    const parts = corners.map(({ x, y }, index) => {
      const next = corners[(index + 1) % 4] ?? { x, y };
      return x * next.y - next.x * y;
    });
    area += Math.abs(parts.reduce((sum, part) => sum + part, 0)) / 2;
  }
  return area / (innerWidth * innerHeight * devicePixelRatio ** 2);
}

/** Plays some seconds without touching anything. Returns the pictures and the filled windows of one second. */
export async function rest(seconds: number): Promise<{ pictures: number; fill: number }> {
  let pictures = 0;
  let fill = 0;
  for (let frame = 0; frame < seconds * FRAMES_PER_SECOND; frame++) {
    const before = stage.screen?.stats.framesDrawn;
    await playFrame();
    if (stage.screen?.stats.framesDrawn === before) continue;
    pictures++;
    fill += filledWindows();
  }
  return { pictures: pictures / seconds, fill: fill / seconds };
}
