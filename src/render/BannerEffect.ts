/** The ids of the effects that play on a silk banner. */
export const BannerEffect = { glints: 1000035, burst: 1000036, sweep: 1000037 } as const;
