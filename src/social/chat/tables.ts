import { defineRows } from '#framework/config/ConfigTable';

export interface FaceRow {
  id: number;
  /** The name of the face's skeleton in "model/face/". */
  res_id: string;
  width: number;
}

export const faces = defineRows<FaceRow>('face_data_json', '1');

/** The style of each notice type, by type. 0 is no style. */
export const noticeTypes = defineRows<{ id: number; notcie_style_id: number }>(
  'notice_data_json',
  'get_notice_type_data',
);

export interface NoticeStyle {
  id: number;
  name: string;
  /** The channel whose badge and colour the notice has. */
  prefix: number;
  /** The channel in which the notice appears, in square brackets. */
  notice: string;
}

export const noticeStyles = defineRows<NoticeStyle>('notice_data_json', 'get_notice_style_data');

/**
 * The captions of the links with the tag `handle_1`. Such a link does something at once, instead of opening a screen.
 */
export const noticeHandles = defineRows<{ id: number; caption: string; args: string }>('notice_data_json', '2');
/** The captions of links that open a place (`open_1`). */
export const noticeOpens = defineRows<{ id: number; caption: string }>('notice_data_json', '3');
