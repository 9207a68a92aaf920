import { flushPromises } from '@vue/test-utils';
import { expect, it, vi } from 'vitest';
import { mountOnPage } from '../testing';
import SortDragTable from './SortDragTable.vue';

it('hands out no ticked rows while others are on their way', async () => {
  const datasource = vi.fn(async () => [{ id: 1 }]);
  const table = mountOnPage(SortDragTable, { columns: [{ type: 'selection' }], datasource });
  const handedOut = () => table.emitted('update:selection')?.at(-1);
  await flushPromises();
  document.querySelector<HTMLElement>('tbody .el-checkbox')!.click();
  await flushPromises();
  expect(handedOut()).toEqual([[{ id: 1 }]]);

  let fail!: (error: Error) => void;
  datasource.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
  void (table.vm as unknown as { reload(next: object): unknown }).reload({ where: { keyword: '林' } });
  await flushPromises();
  expect(handedOut()).toEqual([[]]);

  // The ticks are still in sight, and count again.
  fail(new Error('服务没有响应，请稍后再试'));
  await flushPromises();
  expect(handedOut()).toEqual([[{ id: 1 }]]);
});
