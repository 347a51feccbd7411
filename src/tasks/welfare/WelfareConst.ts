/** The pages of the welfare window. */
export const tabType = { signIn: 0, monthCard: 1, giftWeek: 2, giftMonth: 3, growUpFund: 4, adShare: 5 } as const;

export const SignType = { grid: 100, box: 101 } as const;

export const GiftType = { day: 100, week: 101, month: 102, oldGrowth: 103, advance: 104 } as const;

export const MonthCard = { glory: 1, supreme: 2 } as const;

/** The packs of the privilege shop. `travel` and `grandTravel` are bought with gold. */
export const Privilege = {
  summons: 71,
  quickIdle: 72,
  secretRealm: 73,
  artifactSearch: 74,
  jadeMine: 75,
  travel: 101,
  grandTravel: 102,
} as const;
export type Privilege = (typeof Privilege)[keyof typeof Privilege];

/** The `expire_date` of a permanent privilege. */
export const FOR_GOOD = -1;

export const ShareRequest = { ask: 1, report: 2, claim: 3 } as const;
export const ShareStatus = { unshared: 0, claimable: 1, claimed: 2 } as const;
