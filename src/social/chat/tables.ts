import { defineRows } from '#framework/config/ConfigTable';

export interface FaceRow {
  id: number;
  /** The name of its skeleton below "model/face/". */
  res_id: string;
  width: number;
}

export const faces = defineRows<FaceRow>('face_data_json', '1');

/** By notice type; a style of 0 is none. */
export const noticeTypes = defineRows<{ id: number; notcie_style_id: number }>(
  'notice_data_json',
  'get_notice_type_data',
);

export interface NoticeStyle {
  id: number;
  name: string;
  /** The channel whose badge and colour the notice shows. */
  prefix: number;
  /** The channel that it is filed in, in square brackets. */
  notice: string;
}

export const noticeStyles = defineRows<NoticeStyle>('notice_data_json', 'get_notice_style_data');

/** The captions of the links that act (`handle_1`) and of those that open a place (`open_1`). */
export const noticeHandles = defineRows<{ id: number; caption: string; args: string }>('notice_data_json', '2');
export const noticeOpens = defineRows<{ id: number; caption: string }>('notice_data_json', '3');
