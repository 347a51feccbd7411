/** The pictures of the settings and service windows. All except the booth are banners. */
export const PAINTINGS = {
  stage: 'assets/ui/setting/sz_bg_stage.webp',
  booth: 'assets/ui/setting/sz_bg_booth.webp',
  gift: 'assets/ui/setting/sz_bg_kf.webp',
  community: 'assets/ui/setting/sz_bg_sq.webp',
  survey: 'assets/ui/setting/sz_bg_wj.webp',
} as const;

export const BANNER = { width: 612, height: 280 } as const;
export const BOOTH = { width: 308, height: 380 } as const;

/** The width of a dialog that a banner fills from side to side. */
export const WIDE = BANNER.width + 88;
