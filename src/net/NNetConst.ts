export const NNetConst = {
  socketConnectedEvent: 'socketconnected',
  socketClosedEvent: 'socketclose',
  socketErrorEvent: 'socketError',
  /** Numbers on the wire are little-endian. */
  IS_REVERSE_STREAM: true,
  /** Milliseconds between heartbeats. */
  HEART_TIME: 2000,
  /** Milliseconds without a heartbeat reply after which the connection is given up. */
  CLOSE_TIME: 90_000,
  /** What replies carry in `res` or `code`. */
  errorCode: { fail: 0, success: 1 },
} as const;
