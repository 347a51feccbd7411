/*
 * Describes the field layout of the messages for player profiles, photos, presents, rankings and
 * moments, as plain data without logic. Small records are spread into larger ones, which then
 * serve as whole messages or as list elements, so a change to one constant reaches each message
 * built on it. A request and its reply share a number: 11822 sends an id and receives a profile
 * under 11822. Five received numbers, 11830, 11843 and 11865 to 11867, have no request of that
 * number. The constants are declared `as const`, which keeps a type name such as 'uint8' a literal
 * instead of widening it to string.
 */
import { defineTopic } from '../schema';
import { origin } from './shared';

/**
 * Leaves the id out because the records that spread this name it differently: `id` in a contact or
 * visitor, `role_id` in a trend or ranking entry. A trend has both, its own `id` and the player's
 * `role_id`.
 */
const person = { ...origin, name: 'string', sex: 'uint8', classes: 'uint8' } as const;

/**
 * The complete reply to many requests, such as 11823 and 11858. It does not repeat which player or
 * moment the request was about; only 11864 adds `moment_id` and `photo_id` to it.
 */
const failure = { error_code: 'uint32' } as const;

/**
 * Used both in requests (11841, 11842) and in received trends. Its `base_id` is unsigned, unlike
 * the `int32` one in the similar amounts of the hub and maze schemas, so the records are not
 * interchangeable.
 */
const present = { base_id: 'uint32', num: 'uint32' } as const;

/**
 * Holds only data about a photo, not the image. Image bytes travel in separate 'byte' fields, such
 * as `photo_bin` in 11845 and 11868, so a profile or a page of moments stays small.
 */
const photo = { id: 'uint8', auditing: 'uint8', uploaded: 'uint32' } as const;

/**
 * Shared by `carelist` and `fans` of a profile. Visitors have their own shape, with `time` in
 * place of the last two fields.
 */
const contact = { id: 'int64', ...person, care_value: 'uint8', interacted: 'uint32' } as const;

/**
 * The whole of reply 11820, whose request names no player, and the base of 11822, which is asked
 * for by id and appends `is_subscribed` and `likable`. A field added here therefore lands in both,
 * and in 11822 it comes before those two.
 */
const profile = {
  id: 'int64',
  name: 'string',
  sex: 'uint8',
  classes: 'uint8',
  lev: 'uint16',
  fc: 'uint32',
  total_fc: 'uint32',
  signature: 'string',
  region: 'string',
  city: 'string',
  is_shared_region: 'uint8',
  atatboy: 'uint32',
  privacy: 'uint8',
  liked: 'uint32',
  guild_name: 'string',
  photos: [photo],
  visitors: [{ id: 'int64', ...person, time: 'uint32' }],
  carelist: [contact],
  fans: [contact],
  tags: [{ tag_id: 'uint8', tag: 'string' }],
} as const;

/** What a friend has done, been given or liked. */
const trend = { id: 'int64', type: 'uint8', role_id: 'int64', ...person, content: 'string', ctime: 'uint32' } as const;

/**
 * One entry of both 11838 and 11839, which even use the same list name, so only the message number
 * tells the two rankings apart. Here `photo` is a single number from 0 to 255, not the photo
 * record declared above.
 */
const spaceRank = { role_id: 'int64', ...person, photo: 'uint8', liked: 'uint32', prize_num: 'uint32' } as const;

/** Identifies a moment by its number and its author's server. */
const momentKey = { m_id: 'int64', m_platform: 'string', m_zone_id: 'uint32' } as const;

/**
 * The part that a full moment and message 11865 have in common. The `m_` prefix of the moment's
 * key keeps its platform and zone apart from the author's `origin` in the same record. The person
 * record is not spread here because `lev` and `content` sit between its fields.
 */
const post = {
  ...momentKey,
  role_id: 'int64',
  ...origin,
  lev: 'uint16',
  name: 'string',
  content: 'string',
  sex: 'uint8',
  classes: 'uint8',
  ctime: 'uint32',
} as const;

/**
 * The `liker_` prefix lets 11867 put this beside a moment's key without a clash. There is no `lev`
 * here because 11865 lists likes without it; a moment's `likes` and 11867 add it themselves.
 */
const like = {
  liker_id: 'int64',
  liker_platform: 'string',
  liker_zone_id: 'uint32',
  name: 'string',
  sex: 'uint8',
  classes: 'uint8',
  ctime: 'uint32',
} as const;

/** Where a moment was posted, and whether friends may see it. */
const reach = { is_show_pos: 'uint8', region: 'string', city: 'string', friend_allow: 'uint8' } as const;

/**
 * One element of the paged lists, such as 11856 and 11873, and also the entire reply 11890.
 * Comments and likes are nested, so a page brings them along without a further request, while
 * photos come as data only. Compared with 11865 it adds `friend_comment`, `fc` and the level of
 * each liker, but has no `type`.
 */
const moment = {
  ...post,
  likes: [{ ...like, lev: 'uint16' }],
  friend_comment: [
    {
      commentator_id: 'int64',
      commentator_platform: 'string',
      commentator_zone_id: 'uint32',
      id: 'int64',
      name: 'string',
      sex: 'uint8',
      classes: 'uint8',
      ctime: 'uint32',
      msg: 'string',
    },
  ],
  friend_moment_photo: [photo],
  ...reach,
  fc: 'uint32',
  signature: 'string',
} as const;

/** The player space: profile, photos and moments. */
export const playerSpaceUnused = defineTopic({
  send: {
    11820: {},
    11821: {},
    11822: { id: 'int64' },
    11823: { type: 'uint8', content: 'string', id: 'int64', ...origin },
    11824: { id: 'int64', content: 'string' },
    11825: { id: 'int64' },
    11826: { id: 'int64', rid: 'int64' },
    11827: { id: 'int64' },
    11828: { id: 'int64' },
    11829: { id: 'int64' },
    11831: { tag: 'string' },
    11832: { id: 'uint8' },
    11833: { birth: 'string', abo: 'uint8', signature: 'string', region: 'string', sex: 'uint8' },
    11834: { id: 'uint8', photo: 'byte' },
    11835: { privacy: 'uint8' },
    11836: { id: 'int64' },
    11837: { num: 'uint8' },
    11838: {},
    11839: {},
    11840: { id: 'int64' },
    11841: { id: 'int64', presents: [present] },
    11842: { id: 'int64', presents: [present] },
    11844: {},
    11845: { role_id: 'int64', ...origin },
    11846: { id: 'uint8' },
    11849: { content: 'string', id: 'int64', role_id: 'uint32' },
    11853: { role_id: 'uint32' },
    11854: { id: 'uint8' },
    11856: { page: 'uint8' },
    11857: { role_id: 'int64', ...origin, page: 'uint8' },
    11858: {
      content: 'string',
      photos: [{ photo: 'byte' }],
      thumbs: [{ thumb: 'byte' }],
      mentions: [{ rid: 'int64', ...origin }],
      ...reach,
    },
    11859: { id: 'int64', ...origin },
    11860: { id: 'int64', ...origin },
    11861: { id: 'int64', ...origin },
    11862: {
      id: 'int64',
      ...origin,
      msg: 'string',
      mrid: 'int64',
      mentions: [{ rid: 'int64', ...origin }],
    },
    11863: { moment_id: 'int64', ...origin, comment_id: 'int64' },
    11864: { moment_id: 'int64', photo_id: 'int64' },
    11868: { moment_id: 'int64', ...origin, photo_id: 'int64' },
    11869: { moment_id: 'int64', ...origin, type: 'uint8', spec_id: 'int64' },
    11870: { role_id: 'int64', ...origin },
    11871: { role_id: 'int64', ...origin },
    11872: { moment_id: 'int64', ...origin, photo_id: 'int64' },
    11873: { region: 'string', city: 'string', page: 'uint8' },
    11874: { region: 'string', city: 'string', is_shared_region: 'uint8' },
    11875: { page: 'uint8' },
    11876: {},
    11877: {},
    11878: {},
    11879: { mid: 'int64' },
    11880: { page: 'uint8' },
    11881: { page: 'uint8' },
    11882: { page: 'uint8' },
    11889: { friends: [{ id: 'int64', ...origin }] },
    11890: { id: 'int64', m_id: 'int64', ...origin },
  },
  receive: {
    11820: profile,
    11821: { friend_trends: [{ likable: 'uint8', ...trend, liked: 'uint32', presents: [present] }] },
    11822: { ...profile, is_subscribed: 'uint8', likable: 'uint8' },
    11823: failure,
    11824: failure,
    11825: failure,
    11826: failure,
    11827: failure,
    11828: failure,
    11829: { friend_trends: [{ likable: 'uint8', ...trend, presents: [present], lev: 'uint16' }] },
    11830: { ...trend, presents: [present], lev: 'uint16' },
    11831: failure,
    11832: failure,
    11833: failure,
    11834: failure,
    11835: failure,
    11836: failure,
    11837: failure,
    11838: { friend_zone_rank: [spaceRank] },
    11839: { friend_zone_rank: [spaceRank] },
    11840: { friend_like: [{ role_id: 'int64', ...person, lev: 'uint16', got_prize: 'uint8', time: 'uint32' }] },
    11841: failure,
    11842: failure,
    11843: { role_id: 'int64', ...origin, name: 'string', base_id: 'uint32' },
    11844: { friend_present: [{ role_id: 'int64', ...origin, num: 'uint32', time: 'uint32' }] },
    11845: { photo: [{ id: 'uint8', photo_bin: 'byte', auditing: 'uint8', default: 'uint8', uploaded: 'uint32' }] },
    11846: failure,
    11849: failure,
    11853: { photo: [{ id: 'uint8', photo_bin: 'byte' }] },
    11854: failure,
    11856: { page: 'uint8', moments: [moment] },
    11857: {
      circle_id: 'int64',
      circle_platform: 'string',
      circle_zone_id: 'uint32',
      page: 'uint8',
      moments: [moment],
    },
    11858: failure,
    11859: failure,
    11860: failure,
    11861: failure,
    11862: failure,
    11863: failure,
    11864: { ...failure, moment_id: 'int64', photo_id: 'int64' },
    11865: { type: 'uint8', ...post, likes: [like], friend_moment_photo: [photo], ...reach, signature: 'string' },
    11866: {
      type: 'uint8',
      id: 'int64',
      ...momentKey,
      role_id: 'int64',
      ...origin,
      name: 'string',
      msg: 'string',
      sex: 'uint8',
      classes: 'uint8',
      ctime: 'uint32',
    },
    11867: { type: 'uint8', ...momentKey, ...like, lev: 'uint16', signature: 'string' },
    11868: { photo: [{ id: 'uint8', ...momentKey, photo_bin: 'byte', auditing: 'uint8', uploaded: 'uint32' }] },
    11869: failure,
    11870: failure,
    11871: failure,
    11872: { thumb: [{ id: 'uint8', ...momentKey, thumb_bin: 'byte', auditing: 'uint8', uploaded: 'uint32' }] },
    11873: { page: 'uint8', moments: [moment] },
    11874: failure,
    11875: { page: 'uint8', moments: [moment] },
    11876: { notifications_num: 'uint8' },
    11877: { unread_num: 'uint8' },
    11878: {
      informs: [
        {
          id: 'int64',
          ...origin,
          name: 'string',
          type: 'uint8',
          mid: 'int64',
          m_platform: 'string',
          m_zone_id: 'uint32',
          flag: 'uint8',
        },
      ],
    },
    11879: failure,
    11880: { page: 'uint8', moments: [moment] },
    11881: { page: 'uint8', moments: [moment] },
    11882: { page: 'uint8', moments: [moment] },
    11889: { flag: 'int64', msg: 'string' },
    11890: moment,
  },
});
