/** What the platform layer needs of the features. The app fills it with `fillPort`. */
export const publisherPort = {
  /** Whether the city has a notice to offer. */
  showGgIcon: (_visible: boolean): void => {},
  /** The game is entered: the announcement service starts afresh. */
  backScsmData: (): void => {},
  /** The channel's share link and the address of its QR picture have arrived. */
  updShareUrl: (_url: string, _qrCodeUrl: string): void => {},
};
