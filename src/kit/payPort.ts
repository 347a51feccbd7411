/** How the kit and the tasks buy something for money. The recharge fills it. */
export const payPort = {
  pay: (_productId: number): void => {},
};
