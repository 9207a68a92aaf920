export const LOGO_SIZES = [
  { type: 1, name: '小', width: 164, height: 60 },
  { type: 2, name: '正常', width: 328, height: 80 },
  { type: 3, name: '大', width: 492, height: 160 },
  { type: 4, name: '特大', width: 656, height: 240 },
];
