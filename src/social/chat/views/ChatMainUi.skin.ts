/*
 * Lays out the chat window from top to bottom: tabs, private partners, messages and the input row,
 * with the hidden picker placed over them. ChatMainUi extends this skin and finds the parts by
 * their names, so a renamed part must be renamed there too.
 */
import { UiTabRenderer5 } from '#framework';
import { EmptyList } from '#kit/log/EmptyList';
import {
  button,
  column,
  defineSkin,
  dialog,
  emptyNote,
  group,
  input,
  list,
  panel,
  picture,
  pressable,
  type RowClass,
  row,
  scrollList,
  widget,
} from '#ui';
import { MAX_TYPED } from '../MsgEumn';
import { ChatItemRenderer, type ChatLine } from './ChatItemRenderer';
import { ChatPicker } from './ChatPicker';
import { ChatPrivateRenderer } from './ChatPrivateRenderer';

/**
 * The message list and its two empty notes share one group and overlap; drawPartners in ChatMainUi
 * decides which of the notes is visible. The row class given for the messages is only the general
 * one, because ChatMainUi chooses a class per message through rowClassFor.
 */
export const skin = defineSkin(
  'chat/ChatMainSkin',
  dialog(
    { title: '聊天', width: 708, height: 1040, padding: [72, 36, 40], gap: 8 },
    list('tabList', UiTabRenderer5, { direction: 'horizontal', virtual: false }),
    scrollList('partnerList', ChatPrivateRenderer, { direction: 'horizontal', width: '100%', height: 96, gap: 4 }),
    panel(
      { tone: 'well', width: '100%', height: '100%', padding: 8 },
      group(
        { width: '100%', height: '100%' },
        scrollList('messages', ChatItemRenderer as RowClass<ChatLine>, { fill: true, gap: 4 }),
        emptyNote('noMessages', '还没有人说话'),
        column(
          'noPersonGroup',
          { center: true, gap: 24 },
          group(
            { width: 520, height: 280 },
            widget('noPerson', () => new EmptyList('主公，还没有私聊的好友哦~')),
          ),
          button('addFriendBtn', '查看好友', { tone: 'primary' }),
        ),
      ),
    ),
    row(
      'inputGroup',
      { width: '100%', gap: 8 },
      input('chatText', { width: '100%', maxLength: MAX_TYPED }),
      pressable('openFaceGroup', { size: 64 }, picture('lt_btn_face')),
      button('sendBtn', '发送', { tone: 'primary', size: 'small' }),
    ),
    widget('faceGroup', ChatPicker, { left: 36, right: 36, bottom: 108, visible: false }),
  ),
);
