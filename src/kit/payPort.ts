/** Buys a product for real money. The recharge feature provides this function with `fillPort`. */
export const payPort = {
  pay: (_productId: number): void => {},
};
