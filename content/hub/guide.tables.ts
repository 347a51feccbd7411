/*
 * Turns the tutorial's source lists into the rows of four game tables: guides, steps, story lines
 * and level functions. The guides are flattened in chain order with the retired one last, while
 * running counters number the steps and voices. The fills then check that the stories, views and
 * voice files named by the steps exist.
 */
import { byId, fill, keyedBy } from '#content/build/tables';
import { ViewConst, type ViewId } from '#framework/view/ViewConst';
import { guideSteps, guides, levelFunctions, type StepRow, storyLines } from '#hub/guide/tables';
import { unlocks } from './functions.data';
import { guideChain, retiredGuide, stories } from './guides.data';

const NO_SUCH_GUIDE = 888888;
/** Guides from this role level on introduce a single feature. The earlier ones teach the basics. */
const FEATURE_GUIDE_LEVEL = 6;
/**
 * The lazy match keeps two marks in one line apart. A greedy one would highlight everything from
 * the first opening bracket to the last closing one.
 */
const HIGHLIGHT = /【(.+?)】/g;

const allGuides = [...guideChain, retiredGuide];

/**
 * A guide's predecessor is its neighbour in the chain, not the next lower id or level; the first
 * gets 0. The retired guide needs its own case because it comes last here and would otherwise
 * follow the end of the chain.
 */
const guideRows = allGuides.map(([id, name, lev], index) => ({
  id,
  name,
  prev: id === retiredGuide[0] ? NO_SUCH_GUIDE : (guideChain[index - 1]?.[0] ?? 0),
  lev,
  remark: lev < FEATURE_GUIDE_LEVEL ? '新手引导' : '功能引导',
}));

/**
 * Runs on across all guides, so step keys are unique in the table. The first guide's five steps
 * take 1 to 5, their next_id values are 2, 3, 4, 5 and 0, and the second guide starts at 6.
 * next_id relies on key having been raised earlier in the same object.
 */
let key = 0;
let voices = 0;
const stepRows = allGuides.flatMap(([id, name, , ...steps]) =>
  steps.map(({ story, tap = '', first, bubble = '', arrow, save, pause, noSkip, voiced }, index): StepRow => {
    const [uiName = '', targetPath = ''] = tap.split(' ');
    // A story step becomes type 3 whatever this says; for the others, a bubble makes the
    // difference between 2 and 1.
    const tapType = bubble ? 2 : 1;
    return {
      key: ++key,
      id,
      type: story ? 3 : tapType,
      story_id: story ?? '',
      story_win: first ? { city: 1, campaign: 2 }[first] : '',
      voice: voiced ? `yindao_${++voices}` : '',
      txt: bubble,
      arrow_type: arrow ?? '',
      next_id: index + 1 < steps.length ? key + 1 : 0,
      save: save ? 1 : '',
      pause: pause ? 1 : 0,
      skip: story || noSkip ? 0 : 1,
      uiName: uiName as ViewId,
      targetPath,
      desc: `${name} ${index + 1}`,
    };
  }),
);

/**
 * Ids leave room for ten lines per story: story 10001 takes 100011 to 100020, and an eleventh line
 * would collide with the first of story 10002.
 */
const lineRows = Object.entries(stories).flatMap(([storyId, lines]) =>
  lines.map((line, index) => ({
    id: Number(storyId) * 10 + index + 1,
    story_id: Number(storyId),
    txt_id: index + 1,
    start_txt: line.replace(HIGHLIGHT, '<font color="#bf2a22">$1</font>'),
    end_txt: line.replace(HIGHLIGHT, '$1'),
    name_img: 'xs_art_xzs',
    role_img: 'xs_bg_renwu2',
  })),
);

// When the player reaches a level, the game shows what it has unlocked, and the next two things to come.
const functionRows = unlocks.map(([open_lv, name, txt], index) => [
  index + 1,
  { function: name, txt, open_lv, lv_min: unlocks[index - 2]?.[0] ?? 1, lv_max: open_lv },
]);

const viewIds: string[] = Object.values(ViewConst);

export default [
  fill(guides, byId(guideRows)),
  fill(
    guideSteps,
    keyedBy(stepRows, (step) => step.key),
    ({ story_id, uiName, voice }, needs) => {
      needs.that(!story_id || story_id in stories, `there is no story ${story_id}`);
      // Story steps have no tap and so an empty view name, hence the exemption. The child path is
      // copied to the row without a check here.
      needs.that(story_id || viewIds.includes(uiName), `there is no view "${uiName}"`);
      if (voice) needs.file(`assets/audio/sound/packin/${voice}.m4a`);
    },
  ),
  fill(storyLines, byId(lineRows)),
  fill(levelFunctions, Object.fromEntries(functionRows)),
];
