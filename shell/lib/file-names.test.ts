import { expect, it } from 'vitest';
import { fileNameOf } from './file-names';

it.each([
  ['总决赛.xlsx', '总决赛.xlsx'],
  ['决赛: 成绩?.xlsx', '决赛_ 成绩_.xlsx'],
  ['D:\\成绩\\a.xlsx', 'D__成绩_a.xlsx'],
  [' 说明. . ', '说明'],
  ['..', ''],
  ['Aux.xlsx', 'Aux_.xlsx'],
  ['com1', 'com1_'],
  ['console.log', 'console.log'],
])('a file called %j gets the name %j', (text, name) => expect(fileNameOf(text)).toBe(name));
