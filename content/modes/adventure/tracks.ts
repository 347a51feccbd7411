/** The three maps of the dice game, and where their cells are. */

const COLUMNS = 6;
const ROWS = 5;

/** The cells of a road that winds up from the foot of the map. `side` (-1 or 1) is the side where it starts. */
const track = (side: number, sway: number): [x: number, y: number][] =>
  Array.from({ length: COLUMNS * ROWS }, (_, cell) => {
    const row = Math.floor(cell / COLUMNS);
    const along = (cell % COLUMNS) / (COLUMNS - 1) - 0.5;
    const across = along * side * (row % 2 ? 1 : -1);
    return [Math.round(360 + across * 520), Math.round(1010 - row * 140 - along * 28 + Math.sin(across * 6) * sway)];
  });

export const DICE_MAPS = [
  { bg: 'yt_bg_chun', name: '江南春晓', mood: 'spring', cells: track(-1, 14) },
  { bg: 'yt_bg_qiu', name: '蜀道秋风', mood: 'autumn', cells: track(1, -18) },
  { bg: 'yt_bg_dong', name: '塞北冬雪', mood: 'winter', cells: track(-1, -10) },
] as const;
