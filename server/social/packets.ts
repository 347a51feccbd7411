/*
 * Lets players send red packets, whose sum is split at random among those who grab a portion, and
 * tells unlocked online players about each change. Packets belong to the world, while the number
 * of grabs per kind is counted daily for each player. No timer drives the simulated players:
 * `packetsOf` works out what they have done since the last look, so handlers read packets through
 * it or `packetOf` and not straight from the state. Sending and grabbing change the state first
 * and then send the lists anew.
 */
import { Item } from '#content/items/items.data';
import { isBlank } from '#framework/util/StringUtil';
import {
  DAY,
  DONE,
  defineDailyState,
  defineFeature,
  defineWorldState,
  type Player,
  refuse,
  type World,
} from '#server/core';
import { takeFromEntry } from '#server/items/bag';
import { grant, Notice } from '#server/items/rewards';
import { NoticeType } from '#social/chat/MsgEumn';
import { token } from '#social/chat/tokens';
import { COUNTED_KINDS, PacketStatus } from '#social/packets/ChatHBConst';
import { type PacketKind, packetKinds, packetSetting } from '#social/packets/tables';
import { onlinePlayers } from './contacts';
import { sendMail } from './mail';
import { notifyAll } from './notices';

/** The red packet that a simulated player sends each day, and that players get when they unlock red packets. */
const EVERYDAY_PACKET = Item.redPacket;
const MAX_GREETING = 20;
/** The seconds from one simulated player taking a portion to the next. */
const GRAB_PAUSE = 120;
const LUCKY_LISTED = 20;

interface Grab {
  roleId: number;
  cash: number;
  time: number;
}

/**
 * Holds a copy of the kind's fields, so a packet can carry its own greeting without changing the
 * table.
 */
interface Packet extends PacketKind {
  id: number;
  senderId: number;
  time: number;
  grabs: Grab[];
  /** How many portions simulated players have taken, and how many they may take at most. */
  simulated: { taken: number; most: number };
}

/**
 * Packets are kept newest first. `lastDay` is the day on which the daily simulated packet was last
 * added.
 */
const state = defineWorldState('packets', () => ({ nextId: 1, packets: [] as Packet[], lastDay: 0 }));
/** By kind of red packet: how many the player has opened today. */
const today = defineDailyState('packets.today', () => ({ grabs: {} as Record<number, number> }));

const grabsLeft = (player: Player, kind: number) =>
  packetSetting('daily_got_count') - (today.of(player).grabs[kind] ?? 0);

const portionsLeft = ({ portions, grabs }: Packet) => portions - grabs.length;

/**
 * An earlier grab counts before emptiness, so whoever took the last portion sees the packet as
 * grabbed and not as closed.
 */
function statusOf(packet: Packet, roleId: number): number {
  if (packet.grabs.some((grab) => grab.roleId === roleId)) return PacketStatus.grabbed;
  return portionsLeft(packet) > 0 ? PacketStatus.open : PacketStatus.closed;
}

/** Takes a random portion of up to twice the average of what is left. The last portion is the remainder. */
function takePortion(world: World, packet: Packet, roleId: number, time: number): number {
  const left = packet.grabs.reduce((sum, { cash }) => sum - cash, packet.total.num);
  const count = portionsLeft(packet);
  // The second bound leaves at least 1 for each later portion. For 300 in 10 portions, the first
  // is 1 to 60, as 60 is below 291. For 3 in 2 portions, twice the average would be 3, but the
  // bound allows only 2. Callers must make sure that a portion is left, since `count` is a
  // divisor.
  const most = Math.min(Math.floor((2 * left) / count), left - count + 1);
  const cash = count === 1 ? left : world.diceFor(`packet ${packet.id} ${count}`).int(1, most);
  packet.grabs.push({ roleId, cash, time });
  return cash;
}

function addPacket(world: World, senderId: number, kind: PacketKind, time: number, most: number): void {
  const saved = state.of(world);
  const packet = { ...kind, id: saved.nextId++, senderId, time, grabs: [], simulated: { taken: 0, most } };
  // Beyond the configured length the oldest packets drop out, even if they still have portions.
  saved.packets = [packet, ...saved.packets].slice(0, packetSetting('red_show_len'));
}

/** The packets of the last 24 hours. First catches up on what simulated players have sent and taken in the meantime. */
function packetsOf(world: World): Packet[] {
  const saved = state.of(world);
  const everyday = packetKinds.row(EVERYDAY_PACKET);
  const crowd = world.simulated.filter(({ lev }) => lev >= packetSetting('unlock_lev'));
  // Without the table row or a simulated player of sufficient level, `lastDay` stays as it is, so
  // a later call tries again on the same day.
  if (saved.lastDay !== world.today && everyday && crowd.length > 0) {
    const { rid } = world.diceFor(`packet of day ${world.today}`).pick(crowd);
    const most = Math.floor(everyday.portions / 2);
    // Dated back so that all the simulated grabs are due at once. With 10 portions, 5 may be taken
    // and the packet starts 600 seconds ago, so the loop below takes those 5 in this same call.
    addPacket(world, rid, everyday, world.now - most * GRAB_PAUSE, most);
    saved.lastDay = world.today;
  }
  // Expired packets go before the catching up, so no more portions are drawn from them.
  saved.packets = saved.packets.filter(({ time }) => world.now - time < DAY);
  for (const packet of saved.packets) {
    const { simulated, time } = packet;
    // After 500 seconds 4 grabs are due, unless `most` is lower.
    const due = Math.min(simulated.most, Math.floor((world.now - time) / GRAB_PAUSE));
    while (simulated.taken < due && portionsLeft(packet) > 0) {
      // Leaves out those who already have a portion. The sender is not excluded.
      const waiting = crowd.filter(({ rid }) => statusOf(packet, rid) === PacketStatus.open);
      if (waiting.length === 0) break;
      const { rid } = world.diceFor(`grabber ${packet.id} ${simulated.taken}`).pick(waiting);
      // The grab gets the time at which it was due, not the present: the third is dated 360
      // seconds after the packet. As `packetOf` catches up before a real player grabs, the list
      // stays in order of time.
      takePortion(world, packet, rid, time + ++simulated.taken * GRAB_PAUSE);
    }
  }
  return saved.packets;
}

const packetOf = (world: World, id: number) =>
  packetsOf(world).find((packet) => packet.id === id) ?? refuse('红包已过期');

function headOf(world: World, roleId: number) {
  // If there is no profile for the id, the record is still sent, with an empty name, level 0 and
  // no looks.
  const { name = '', lev = 0, looks = [] } = world.profile(roleId) ?? {};
  return { role_id: roleId, name, role_lev: lev, looks };
}

const headerOf = (world: World, { id, item_type, senderId, greeting }: Packet) => ({
  id,
  item_type,
  type: item_type,
  mark: greeting,
  send_id: senderId,
  send_name: headOf(world, senderId).name,
});

const grabRecord = (world: World, { total, item_type }: Packet, { roleId, cash, time }: Grab) => ({
  ...headOf(world, roleId),
  item_bid: total.base_id,
  cash,
  get_time: time,
  item_type,
});

const isUnlocked = (player: Player) => player.role.lev >= packetSetting('unlock_lev');

function sendList(player: Player): void {
  const { world } = player;
  player.send(31701, {
    remain_num_list: COUNTED_KINDS.map(([item_type]) => ({ item_type, remain_num: grabsLeft(player, item_type) })),
    list: packetsOf(world).map((packet) => ({ ...headerOf(world, packet), status: statusOf(packet, player.id) })),
  });
}

function tellAll(world: World): void {
  // Each player needs a separate list, because the status of a packet and the remaining grabs
  // differ from player to player.
  for (const player of onlinePlayers(world)) if (isUnlocked(player)) sendList(player);
}

const needUnlocked = (player: Player) => player.needLevel(packetSetting('unlock_lev'));

export const redPackets = defineFeature({
  name: 'redPackets',

  requests: {
    31700(player, { id }) {
      const { world } = player;
      const packet = packetOf(world, id.dataNum);
      player.send(31700, {
        ...headerOf(world, packet),
        looks: headOf(world, packet.senderId).looks,
        total_num: packet.portions,
        left_num: portionsLeft(packet),
        get_list: packet.grabs.map((grab) => grabRecord(world, packet, grab)),
      });
    },

    31701(player) {
      needUnlocked(player);
      sendList(player);
    },

    31702(player, { id }) {
      const { world } = player;
      needUnlocked(player);
      const packet = packetOf(world, id.dataNum);
      // Read after `packetOf` has caught up, so portions that simulated players were due to take
      // are already gone. Both refusals come before the grab is counted or a portion drawn.
      const status = statusOf(packet, player.id);
      if (status !== PacketStatus.open) refuse(status === PacketStatus.grabbed ? '您已领过这个红包' : '红包已被领完');
      if (grabsLeft(player, packet.item_type) <= 0) refuse('今日红包次数已领完，明天再来吧');
      const { grabs } = today.of(player);
      grabs[packet.item_type] = (grabs[packet.item_type] ?? 0) + 1;
      grant(player, [{ base_id: packet.total.base_id, num: takePortion(world, packet, player.id, world.now) }]);
      player.send(31702, { ...DONE, id });
      tellAll(world);
    },

    31704(player, { item_id, mark }) {
      const { world, role } = player;
      needUnlocked(player);
      // The kind follows from the item actually taken from the bag, not from anything the client
      // says about it.
      const kind = packetKinds.row(takeFromEntry(player, item_id, 1).base_id) ?? refuse('这不是红包');
      // Spreading counts code points, so an emoji made of two UTF-16 units counts once. Spaces at
      // the ends count too, as trimming comes later. `\p{C}` matches control and invisible format
      // characters, among others.
      if ([...mark].length > MAX_GREETING || /\p{C}/u.test(mark)) refuse('祝福语不合规定');
      // Simulated players leave one portion for a real player.
      addPacket(
        world,
        player.id,
        { ...kind, greeting: isBlank(mark) ? kind.greeting : mark.trim() },
        world.now,
        kind.portions - 1,
      );
      player.send(31704, DONE);
      notifyAll(world, NoticeType.ChuanwenI, `${token.role(role.name)}发出了一个红包，快去主城领取吧！`);
      tellAll(world);
    },

    /** Lists the luckiest portions, compared with the average portion of their packets. */
    31705(player) {
      const { world } = player;
      // Relative luck makes packets of different sums comparable: 60 from a packet of 300 in 10
      // portions gives 60 * 10 / 300 = 2, twice the average.
      const grabs = packetsOf(world).flatMap((packet) =>
        packet.grabs.map((grab) => ({ packet, grab, luck: (grab.cash * packet.portions) / packet.total.num })),
      );
      const lucky = grabs.sort((a, b) => b.luck - a.luck).slice(0, LUCKY_LISTED);
      player.send(31705, { luck_list: lucky.map(({ packet, grab }) => grabRecord(world, packet, grab)) });
    },
  },

  on: {
    veteran(player) {
      // Three of each kind in the table, or nothing if the table has no value.
      const packets = Object.keys(packetKinds.value ?? {}).map((baseId) => ({ base_id: Number(baseId), num: 3 }));
      grant(player, packets, Notice.silent);
    },

    levelChanged(player, from, to) {
      const level = packetSetting('unlock_lev');
      // Passes only when the level rises across the threshold. If that is 25, going from 20 to 30
      // sends the mail, and going from 25 to 26 does not.
      if (from >= level || to < level) return;
      sendMail(player, {
        subject: '红包已开启',
        content: '主公声名日盛，可喜可贺。附上红包一个，在背包中使用，便可与天下同乐。',
        rewards: [{ base_id: EVERYDAY_PACKET, num: 1 }],
      });
    },

    // Sending the list also adds the new day's simulated packet if no earlier call has done so.
    newDay(player) {
      if (isUnlocked(player)) sendList(player);
    },
  },
});
