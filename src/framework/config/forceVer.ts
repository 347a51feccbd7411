/**
 * The version of the client, which the local server sends at each login. A page with a lower version asks the player to
 * load it again. Versions are compared as texts, so all must have the same length.
 */
export const forceVer = '1.00.81';
