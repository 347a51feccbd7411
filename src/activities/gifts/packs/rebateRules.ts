/**
 * Where the rebate offer leads a player who has paid `money` yuan so far. A flag is 1 if the player has bought all
 * packs of the month or of the week.
 */
export function nextPurchase(money: number, { month_flag, week_flag }: { month_flag: number; week_flag: number }) {
  if (money === 0) return 'charge';
  if (money <= 10) return 'dayGift';
  if (money <= 97) return 'privilegeShop';
  if (!month_flag) return 'giftMonth';
  return week_flag ? 'charge' : 'giftWeek';
}
