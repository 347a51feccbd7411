/** A frame that follows the last one sooner than this is left out. */
const LEAST_GAP_MS = 9;
/**
 * The limit while frames are being left out. It is higher, because a busy phone misses some frames, and then its display
 * seems slower than it is.
 */
const KEPT_GAP_MS = 9.9;
/** How many gaps the average covers, more or less. */
const MEMORY = 30;

/**
 * Chooses the frames of a fast display in which the game ticks and draws. The game is made for 60 pictures a second, so
 * 120 would only heat the phone. Displays of up to 100 Hz keep all their frames.
 */
export class Pace {
  /** The average time between the display's frames. Single gaps vary too much: to go by them would look jerky. */
  private gap = 1000 / 60;
  private last = 0;
  private framesSinceDue = 0;
  private leavesOut = false;

  /** Call this once in each frame of the display, with the time of that frame. */
  isDue(time: number): boolean {
    this.gap += (time - this.last - this.gap) / MEMORY;
    this.last = time;
    this.framesSinceDue++;
    if (this.framesSinceDue * this.gap < (this.leavesOut ? KEPT_GAP_MS : LEAST_GAP_MS)) return false;
    this.leavesOut = this.framesSinceDue > 1;
    this.framesSinceDue = 0;
    return true;
  }
}
