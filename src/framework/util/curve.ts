/**
 * Returns a function that joins the given points with straight lines, and rounds to whole numbers. Before the first
 * point it gives 0, after the last one the last value.
 */
export function curve(points: Record<number, number>): (at: number) => number {
  const knots = Object.entries(points).map(([at, value]) => ({ at: Number(at), value }));
  return (at) => {
    const from = knots.findLast((knot) => knot.at <= at);
    const to = knots.find((knot) => knot.at > at);
    if (!from || !to) return from?.value ?? 0;
    return Math.round(from.value + ((to.value - from.value) * (at - from.at)) / (to.at - from.at));
  };
}
