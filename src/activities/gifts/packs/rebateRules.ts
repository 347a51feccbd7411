/**
 * Where the rebate offer leads a player who has paid `money` yuan so far. The flags say that all monthly or weekly
 * packs are bought already.
 */
export function nextPurchase(money: number, { month_flag, week_flag }: { month_flag: number; week_flag: number }) {
  if (money === 0) return 'charge';
  if (money <= 10) return 'dayGift';
  if (money <= 97) return 'privilegeShop';
  if (!month_flag) return 'giftMonth';
  return week_flag ? 'charge' : 'giftWeek';
}
