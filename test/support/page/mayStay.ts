/** All values that a controller may keep over a logout, by path. None of them may belong to an account. */
export const MAY_STAY: readonly string[] = [
  // The login screen's own state: the typed account, the servers and the notices.
  'LoginCtrl',
  // Counts the loads of this page.
  'LoadCtrl.loadRun',
  // The developer panel, with its history.
  'GmCtrl.panel',
];
