/** What the demo activity holds. Tests find things in it by these names; `findDemo` gives their ids. */
export const demo = {
  name: '澜湖杯校园歌手大赛',
  cover: 'cover.jpg',
  columns: ['选手姓名', '参赛曲目'],

  /** Name, song, picture. */
  players: [
    ['林子墨', '《山谷来信》', 'lin-zimo.png'],
    ['周予安', '《逆光而行》', 'zhou-yuan.png'],
    ['陈念初', '《春潮》', 'chen-nianchu.png'],
    ['许知行', '《末班车》', 'xu-zhixing.png'],
    ['苏晚晴', '《河灯》', 'su-wanqing.png'],
    ['顾行舟', '《不熄的火》', 'gu-xingzhou.png'],
    ['沈星若', '《慢一点》', 'shen-xingruo.png'],
    ['何嘉树', '《十七楼的风》', 'he-jiashu.png'],
    ['白清扬', '《旧站台》', 'bai-qingyang.png'],
    ['罗一鸣', '《晴天以后》', 'luo-yiming.png'],
    ['唐可儿', '《纸飞机》', 'tang-keer.png'],
    ['江云帆', '《远岸》', 'jiang-yunfan.png'],
  ],

  /** The experts press keypads, the guests score on their phones. */
  groups: [
    { name: '专业评委', weight: 70, judges: ['陆怀瑾', '方静宜', '韩松年', '叶清和', '赵文博', '孟书岚'], keypads: true },
    { name: '嘉宾评委', weight: 30, judges: ['秦牧原', '冯嘉怡', '董明谦', '宋雅宁'], keypads: false },
  ],

  dimensions: [
    { name: '演唱技巧', max_score: 50, description: '音准、节奏、气息与咬字' },
    { name: '作品诠释', max_score: 30, description: '情感表达与风格把握' },
    { name: '舞台表现', max_score: 20, description: '台风、形象与现场感染力' },
  ],

  /** The final has a rule of its own, in which both groups weigh the same. */
  rounds: [
    { title: '初赛', weight: 40, players: 12 },
    { title: '决赛', weight: 60, players: 6, groupWeights: [50, 50] },
  ],

  /** Made of the activity, to start others from. */
  template: {
    template_name: '歌手大赛方案',
    brief: '初赛与决赛两轮，专业评委用打分器，嘉宾评委用手机。\n适合校园歌手、合唱与才艺展演。',
    introduction:
      '<h3>赛制</h3><p>初赛与决赛两轮，综合成绩按 40% 与 60% 计算。</p>' +
      '<h3>评分</h3><p>演唱技巧、作品诠释与舞台表现三个维度，每组去掉一个最高分和一个最低分。</p>',
  },
} as const;

export type PlayerName = (typeof demo.players)[number][0];
export type JudgeName = (typeof demo.groups)[number]['judges'][number];
export type RoundTitle = (typeof demo.rounds)[number]['title'];
