import { defineRows } from '#framework/config/ConfigTable';

/** A list of the replay hall. */
export interface VideoList {
  id: number;
  /** The category that has the list, as an `EMchType`. */
  type: number;
  /** The list's label. */
  ft_txt: string;
  /** The tournament round that the list contains, as the number of players left; 0 in other categories. */
  ft_cond: number;
}

export const videoLists = defineRows<VideoList>('video_data_json', 'video');

/** The lists of a category. The first is the one shown by default. */
export const getLsByVType = (type: number): VideoList[] => videoLists.rows().filter((row) => row.type === type);

export const getCfgByType = (type: number, cond: number): VideoList | undefined =>
  getLsByVType(type).find(({ ft_cond }) => ft_cond === cond);
