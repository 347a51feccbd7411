import { defineTopic } from '../schema';
import { activityHeader, goods, result } from './shared';

const activity = {
  activity_id: 'int32',
  status: 'int8',
  start_time: 'uint32',
  end_time: 'uint32',
  close_time: 'uint32',
  entrance: 'int8',
} as const;

/** The activity registry and timed activities. */
export const activities = defineTopic({
  send: {
    /** The activities that are listed for the player. */
    19002: {},
    /** The level gifts and what is left of each. */
    19011: {},
    /** Claims a level gift. */
    19012: { lev: 'int16' },
    /** The levy event's tasks. */
    19021: { activity_id: 'int32' },
    /** Claims a task of the levy event. */
    19023: { activity_id: 'int32', task_id: 'int32' },
    /** An exchange shop and what has been bought there. */
    19024: { activity_id: 'int32' },
    /** Exchanges goods. */
    19025: { activity_id: 'int32', shop_id: 'int32', num: 'int32' },
    /** The packs of the snap-up sale that have been bought. */
    19026: { activity_id: 'int32' },
    /** The tasks for an amount charged during the event. */
    19028: { activity_id: 'int32' },
    /** Claims one of them. */
    19030: { activity_id: 'int32', task_id: 'int32' },
    /** The festival market's packs. */
    19031: { activity_id: 'int32' },
    /** The goals for days with a charge. */
    19033: { activity_id: 'int32' },
    /** Claims one of them. */
    19034: { day: 'int16' },
    /** The festival's paid gift. */
    19035: { activity_id: 'int32' },
    /** The limited recruiting. */
    19036: { activity_id: 'int32' },
    /** Recruits there. */
    19037: { times: 'uint8' },
    /** Claims a stage of it. */
    19039: { stage: 'int32' },
    /** The goals for an amount charged. */
    19040: { activity_id: 'int32' },
    /** Claims one of them. */
    19042: { activity_id: 'int32', money: 'int32' },
    /** The contest of quick idling. */
    19043: { activity_id: 'int32' },
    /** Claims a milestone of it. */
    19045: { activity_id: 'int32', times: 'int32' },
    /** The contest of dispatches. */
    19046: { activity_id: 'int32' },
    /** Claims a milestone of it. */
    19048: { activity_id: 'int32', times: 'int32' },
    /** The contest of expeditions. */
    19049: { activity_id: 'int32' },
    /** Claims a milestone of it. */
    19051: { activity_id: 'int32', times: 'int32' },
    /** The kit draw. */
    19055: { activity_id: 'int32' },
    /** Draws there. */
    19056: { times: 'uint8' },
    /** Claims a stage of it. */
    19057: { stage: 'int32' },
    /** What has been bought in its shop. */
    19058: {},
    /** Buys in its shop. */
    19059: { shop_id: 'int32', num: 'int32' },
    /** The luck beast, and the guild's and the own devotions. */
    19060: {},
    /** Devotes something to the beast. */
    19062: { type: 'int8', num: 'int8' },
    /** The lucky bag. */
    19063: {},
    /** Grabs the lucky bag. */
    19064: {},
    /** Claims the award of a beast's level. */
    19065: { lev: 'int32' },
    /** The beast's shop. */
    19066: { activity_id: 'int32' },
    /** Buys there. */
    19067: { shop_id: 'int32', num: 'int32' },
    /** The contest of tomb cells. */
    19068: { activity_id: 'int32' },
    /** Claims a milestone of it. */
    19070: { activity_id: 'int32', times: 'int32' },
    /** The limited artifact draw. */
    19071: { activity_id: 'int32' },
    /** Draws there. */
    19072: { times: 'uint8' },
    /** Claims a box of it. */
    19073: { stage: 'int32' },
    /** The limited shop. */
    19074: {},
    /** The limited paid gift. */
    19076: { activity_id: 'int32' },
    /** The new hero's recruiting. */
    19078: {},
    /** Recruits there. */
    19079: { times: 'uint8' },
    /** Claims a stage of it. */
    19080: { stage: 'int32' },
    /** The goals for a hero's stars. */
    19081: {},
    /** Claims one of them. */
    19082: { id: 'int8' },
    /** The paid gift with a skin. */
    19083: { activity_id: 'int32' },
    /** The arrow board. */
    19085: { activity_id: 'int32' },
    /** Shoots an arrow. */
    19086: {},
    /** Buys arrows. */
    19087: { buy_num: 'int16' },
    /** The rebate offer. */
    19088: { activity_id: 'int32' },
    /** The event's gold shop. */
    19089: { activity_id: 'int32' },
    /** Buys there. */
    19090: { id: 'int32', num: 'int32' },
    /** The paid gift with a jade. */
    19091: { activity_id: 'int32' },
    /** The help shop. */
    19096: { activity_id: 'int32' },
    /** Buys there. */
    19097: { id: 'int32', num: 'int32' },
    /** Reports the visit, which brings the day's help points. */
    19098: {},
    /** The rewards for successive days with a charge. */
    19101: {},
    /** Claims one of them. */
    19103: { id: 'int32' },
    /** The battle pass. */
    19121: {},
    /** The pass's levels and tasks. */
    19122: {},
    /** Buys levels of the pass. */
    19126: { num: 'uint16' },
    /** Nothing in the client asks for it. */
    19127: {},
    /** Claims the pass's weekly gift. */
    19128: {},
    /** Claims a level of the pass. */
    19129: { lev: 'int16' },
    /** Claims a week's task of the pass. */
    19130: { id: 'int32' },
    /** Claims a month's task of the pass. */
    19131: { id: 'int32' },
    /** A festival's sign-in. */
    19145: { activity_id: 'int32' },
    /** Claims a day of it. */
    19146: { day: 'int8' },
    /** The rewards for days with a charge, counted and in a row. */
    19150: {},
    /** Claims a counted day. */
    19151: { day: 'int8' },
    /** Claims a target. */
    19152: { day: 'int8' },
    /** A festival's tasks. */
    19155: { activity_id: 'int32' },
    /** Claims one of them. */
    19156: { id: 'int32' },
    /** The league's pass. */
    19158: {},
    /** Claims a step of it. */
    19160: { win_num: 'int16' },
    /** The periodic lottery: its periods, prizes and tasks. */
    19170: { activity_id: 'int32' },
    /** Takes the number that a task has earned. */
    19171: { loop: 'uint8', id: 'int32' },
    /** Claims every prize. */
    19172: {},
    /** The first three of each devotion rank. */
    19175: {},
    /** A devotion rank of players. */
    19176: { rank_type: 'int8' },
    /** The devotion rank of guilds. */
    19177: { rank_type: 'int8' },
    /** The city's sign-in. */
    19180: { activity_id: 'int32' },
    /** Claims a day of it. */
    19181: { day: 'int8' },
    /** The year beast: the score, the tries and the buffs. */
    19201: {},
    /** Puts a buff into its slot, or takes it out. */
    19202: { opera_type: 'int8', buff_id: 'int32' },
    /** Attacks the year beast. */
    19203: { buff_list: [{ id: 'int32' }] },
    /** Claims the next box. */
    19205: {},
    /** The ranking of the beast's hunters. */
    19206: {},
    /** The own rank, for the rank rewards. */
    19207: {},
    /** Buys a try. */
    19208: {},
    /** The floor treasure. */
    19221: { activity_id: 'int32' },
    /** The layout of its present floor. */
    19222: {},
    /** Chooses the final treasure of a floor. */
    19223: { id: 'int32' },
    /** Digs a cell. */
    19224: { index: 'int8' },
    /** Goes down to the next floor. */
    19225: {},
    /** The rewards of a range of floors. */
    19226: { layer_lower: 'int32', layer_upper: 'int32' },
    /** Buys spades. */
    19227: { num: 'int16' },
    /** What has been dug up so far. */
    19228: {},
    /** The red packet event. */
    19229: { activity_id: 'int32' },
    /** Takes today's red packet. */
    19230: {},
    /** The prices of spades. */
    19232: {},
    /** The market's packs. */
    19301: { activity_id: 'int32' },
    /** The jade draw. */
    19305: {},
    /** The libraries of jades to wish from. */
    19306: {},
    /** Wishes for one jade of each library. */
    19307: { wish_show_list: [{ lib_id: 'int32', base_id: 'int32' }] },
    /** Draws a jade. */
    19308: { times: 'uint8' },
    /** Claims a box of the jade draw. */
    19309: { stage: 'int32' },
    /** The jade wishes have been seen: their dot goes out. */
    19310: {},
    /** The event's boss: tries, score and reward. */
    19313: {},
    /** Attacks the boss. */
    19314: {},
    /** Buys a try. */
    19315: {},
    /** The boss's shop. */
    19316: {},
    /** Buys there. */
    19317: { shop_id: 'int32', num: 'int32' },
    /** The goals for gold spent. */
    19325: { activity_id: 'int32' },
    /** Claims one of them. */
    19327: { activity_id: 'int32', cost: 'int32' },
    /** The snap-up gifts. */
    19328: {},
    /** The tasks for all that has been charged. */
    19329: {},
    /** Claims one of them. */
    19331: { task_id: 'int32' },
    /** The skins on sale. */
    19336: {},
    /** The recruiting of a chosen hero. */
    19340: {},
    /** Recruits there. */
    19341: { times: 'uint8' },
    /** Chooses the hero. */
    19342: { base_id: 'int32' },
    /** Claims a stage of it. */
    19343: { stage: 'int32' },
    /** The welcome for a returning player. */
    19350: { activity_id: 'int32' },
    /** Claims the return gift. */
    19351: {},
    /** Claims a day's login reward. */
    19352: { day: 'int8' },
    /** Claims a task. */
    19354: { id: 'int32' },
    /** Claims a box for tasks done. */
    19355: { reward_num: 'uint16' },
    /** The half-year gift. */
    19360: {},
    /** Claims it. */
    19361: {},
    /** The goals for recruiting. */
    19370: { activity_id: 'int32' },
    /** Claims one of them. */
    19371: { target: 'int16' },
    /** The draw of a chosen artifact. */
    19380: { activity_id: 'int32' },
    /** Chooses the artifact. */
    19381: { base_id: 'int32' },
    /** Draws there. */
    19382: { times: 'uint8' },
    /** Claims a stage of it. */
    19383: { stage: 'int32' },
    /** The draw has been seen: its dot goes out. */
    19385: {},
    /** The packs whose contents the player chooses. */
    19401: { activity_id: 'int32' },
    /** Claims the free one. */
    19403: {},
    /** Keeps the choice of a pack's contents. */
    19404: { charge_id: 'int32', gird_list: [{ index: 'int16', select_id: 'int32' }] },
    /** The siege event's tasks and boxes. */
    19410: { activity_id: 'int32' },
    /** Claims a task of it. */
    19412: { id: 'int32' },
    /** Claims a box of it. */
    19413: { reward_num: 'uint16' },
    /** The limited rewards for charging, a day at a time. */
    19420: { activity_id: 'int32' },
    /** Claims one of them. */
    19421: { type: 'int8', id: 'int32' },
    /** A festival's target rewards. */
    19425: {},
    /** Claims one of them. */
    19426: { id: 'int8' },
    /** The point recruiting of heroes. */
    30607: {},
    /** Wishes for a hero. */
    30608: { base_id: 'int32' },
    /** Recruits there. */
    30609: { times: 'uint8' },
    /** The hero wishes have been seen: their dot goes out. */
    30610: {},
    /** The horse draw. */
    30611: {},
    /** Draws a horse. */
    30612: { times: 'uint8' },
    /** Claims a box of the horse draw. */
    30613: { stage: 'int32' },
    /** The levies that are left today. */
    30701: {},
    /** Levies a tax. */
    30702: { type: 'int8' },
    /** The weekend's gifts. */
    31501: {},
    /** Claims one of them. */
    31502: { id: 'int32' },
  },
  receive: {
    19002: { activity_list: [activity] },
    /** Activities have come, changed or gone. */
    19003: { activity_list: [activity] },
    /** The first charge counts anew. */
    19231: { status: 'int8' },
    19420: {
      ...activityHeader,
      charge: 'int32',
      list: [
        {
          type: 'int8',
          need_charge: 'int32',
          reward_list: [{ reward_id: 'int32', day: 'int8', status: 'int8', award: [goods] }],
        },
      ],
    },
    19421: { ...result, type: 'int8', id: 'int32' },
    19328: {
      ...result,
      stutas: 'int8',
      end_time: 'uint32',
      show_list: [
        {
          gift_id: 'int32',
          gift_name: 'string',
          buy_num: 'int16',
          limit_num: 'int16',
          worth: 'int32',
          cost: 'int32',
          items: [goods],
        },
      ],
    },
  },
});

/** What the client and the local server leave alone. */
export const activitiesUnused = defineTopic({
  send: {
    19001: { id: 'int32' },
    19052: { activity_id: 'int32' },
    19054: { activity_id: 'int32', times: 'int32' },
    19140: {},
    19141: { id: 'int8' },
    19390: { activity_id: 'int32' },
    19391: { times: 'uint8' },
    19392: { stage: 'int32' },
  },
  receive: {},
});
