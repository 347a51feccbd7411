/** The simulated guilds, from weakest to strongest: the name, the notice, and whether new members need approval. */
// biome-ignore format: one guild to a line
export const SIMULATED_GUILDS: [name: string, board: string, approves: boolean][] = [
  ['桃园义社', '不求同年同月生，但求每日同祭祀。新人尽管来！', false],
  ['青梅煮酒', '闲时论英雄，忙时打副本。', true],
  ['江东子弟', '江东子弟多才俊，军团战记得上线。', false],
  ['卧龙草庐', '淡泊明志，宁静致远。碎片有求必应。', false],
  ['西凉铁骑', '副本首领一日不倒，我等一日不歇。', true],
  ['锦帆水寨', '铃声一响，抢夺开场。', false],
  ['铜雀台', '唯才是举，来者皆是上宾。', true],
  ['白马义从', '义之所至，生死相随。', false],
  ['虎豹骑', '天下骁锐，百人选一。', true],
  ['汉室中兴', '志在洛阳，逢战必到。', true],
];

export const WELCOMES = ['欢迎新同袍！', '来了就是一家人。', '欢迎欢迎，别忘了每日祭祀。', '又添一员大将！'];
