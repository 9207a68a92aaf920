import { readSheet } from 'read-excel-file/node';
import writeExcelFile from 'write-excel-file/node';
import { afterAll, beforeEach, expect, it } from 'vitest';
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

let acid: number;
beforeEach(async () => void ({ id: acid } = await service.post('/active/create', { active_name: '活动' })));

const post = (endpoint: string, fields: object) => service.post(`/question_library${endpoint}`, { acid, ...fields });
const names = async (fields: object = {}) => {
  const { list } = await service.get('/question_library/getList', { acid, field: 'name', ...fields });
  return list.map(({ name }: { name: string }) => name);
};

it('files questions under two levels of categories, and keeps them when one is deleted', async () => {
  const { id: above } = await post('_category/add', { name: '历史', pid: 0 });
  const { id: below } = await post('_category/add', { name: '近代史', pid: above });
  await expect(post('_category/add', { name: '第三级', pid: below })).rejects.toThrow('两级');
  await expect(post('_category/edit', { id: above, pid: above })).rejects.toThrow('两级');

  const { id } = await post('/add', { id: null, name: '题一' });
  await post('/add', { name: '题二', category_pid: above, category_id: 0 });
  await expect(post('/setCategory', { ids: id, category_pid: below, category_id: 0 })).rejects.toThrow('分类不存在');
  await post('/setCategory', { ids: String(id), category_pid: above, category_id: below });
  expect([await names({ category_pid: above }), await names({ category_id: below }), await names({ category_id: -1 })]).toEqual([
    ['题二', '题一'],
    ['题一'],
    ['题二'],
  ]);

  await expect(post('_category/del', { id: above })).rejects.toThrow('请先删除子分类');
  await post('_category/del', { id: below });
  expect(await names({ category_id: -1 })).toEqual(['题二', '题一']);
});

it('imports what the template asks for and hands back what it can not read', async () => {
  const template = await fetch(service.address(`/question_library/getTemplate?acid=${acid}`));
  const [headings, example] = await readSheet(Buffer.from(await template.arrayBuffer()));
  const rows = [
    example,
    ['成语填空', '填空题', '', '', '', '', '', '', '', '马到|成功', ''],
    ['多选', '多选题', '困难', 5, '甲', '乙', '丙', '', '', 'C,A', ''],
    ['判断', '判断题', '', '', '对', '错', '', '', '', 'D', ''],
    ...[-5, 1.555].map((score) => ['主观', '主观题', '', score, '', '', '', '', '', '', '']),
  ];
  const cells = [headings, ...rows].map((row) => row.map((value) => ({ value: value as string | number })));
  const file = new Blob([new Uint8Array(await writeExcelFile(cells).toBuffer())]);
  const result = await service.upload('/question_library/import', { acid, category_pid: 0, category_id: 0 }, file, '题目.xlsx');
  expect(result).toMatchObject({ success_num: 3, fail_num: 3 });
  expect(result.fail_data.slice(1).map((row: string[]) => row.at(-1))).toEqual([
    '正确答案与选项不一致',
    ...Array(2).fill('答对计分必须是最多两位小数的数字'),
  ]);

  const { list } = await service.get('/question_library/getList', { acid });
  expect(list).toMatchObject([
    { name: '多选', level: 4, score: 5, option_right: 'A,C' },
    { name: '成语填空', option_right: '["马到","成功"]' },
    { name: example[0], question_type: 1, option_right: 'A' },
  ]);
  await post('/importLibrary', { question: JSON.stringify([{ ...list[0], id: null, name: '再来' }]) });
  expect(await names({ keyword: '再' })).toEqual(['再来']);
});
