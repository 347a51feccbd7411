import { defineRows } from '#framework/config/ConfigTable';

/** One list of the replay hall. */
export interface VideoList {
  id: number;
  /** An `EMchType`. */
  type: number;
  /** Its label. */
  ft_txt: string;
  /** The first fighter's rank in the records that it holds; 0 for any. */
  ft_cond: number;
}

export const videoLists = defineRows<VideoList>('video_data_json', 'video');

/** The first is the category's default. */
export const getLsByVType = (type: number): VideoList[] => videoLists.rows().filter((row) => row.type === type);

export const getCfgByType = (type: number, cond: number): VideoList | undefined =>
  getLsByVType(type).find(({ ft_cond }) => ft_cond === cond);
