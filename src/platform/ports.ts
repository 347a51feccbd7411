/** What the platform layer needs from the features. The app fills it with `fillPort`. */
export const publisherPort = {
  /** Shows or hides the city's button for notices. */
  showGgIcon: (_visible: boolean): void => {},
  /** Called when the player has entered the game, to start the announcement service afresh. */
  backScsmData: (): void => {},
  /** Hands over the channel's share link, and the address of its QR picture. */
  updShareUrl: (_url: string, _qrCodeUrl: string): void => {},
};
