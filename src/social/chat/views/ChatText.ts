import { parseMarkup, type TextRun } from '#engine';
import { assign } from '#engine/assign';
import { discard } from '#framework';
import { Label } from '#ui';
import { type Author, MessageParser } from '../MessageParser';
import { FACE_CODE, FACE_STATIC_CHAR } from '../MsgEumn';
import { faces } from '../tables';
import { FaceItem } from './FaceItem';

/**
 * In the text, one wide blank of the face's size keeps room for each face. The blank is marked by a link that leads
 * nowhere.
 */
const FACE_ROOM = '\u3000';
const FACE_LINK = 'face:';

function withFaceRooms({ text, style }: TextRun): TextRun[] {
  return text.split(FACE_CODE).flatMap((piece, index) => {
    if (index % 2 === 0) return piece ? { text: piece, style } : [];
    const face = faces.row(piece);
    return face
      ? { text: FACE_ROOM, style: { size: face.width, href: FACE_LINK + face.id } }
      : { text: FACE_STATIC_CHAR };
  });
}

/** A chat text with clickable tokens and animated faces. */
export class ChatText extends Label {
  private readonly faceItems: FaceItem[] = [];

  show(text: string, author: Author = 'player'): void {
    this.runs = parseMarkup(MessageParser.OneMethod(text, author).showString).flatMap(withFaceRooms);
  }

  protected override arrange(width: number, height: number): void {
    super.arrange(width, height);
    const rooms = this.linkAreas().filter(({ href }) => href.startsWith(FACE_LINK));
    for (const spare of this.faceItems.splice(rooms.length)) discard(spare);
    for (const [index, { href, area }] of rooms.entries()) {
      const face = this.faceItems[index] ?? this.addChild(new FaceItem());
      this.faceItems[index] = assign(face, {
        name: 'face',
        x: area.x + area.width / 2,
        y: area.y + area.height / 2,
      });
      face.addModel(Number(href.slice(FACE_LINK.length)));
    }
  }
}
