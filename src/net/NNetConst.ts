export const NNetConst = {
  socketConnectedEvent: 'socketconnected',
  socketClosedEvent: 'socketclose',
  socketErrorEvent: 'socketError',
  /** Whether numbers are sent in little-endian order. */
  IS_REVERSE_STREAM: true,
  /** How often the client sends a heartbeat, in ms. */
  HEART_TIME: 2000,
  /** How long the client waits for the reply to a heartbeat before it closes the connection, in ms. */
  CLOSE_TIME: 90_000,
  /** The values of `res` or `code` in a reply. */
  errorCode: { fail: 0, success: 1 },
} as const;
