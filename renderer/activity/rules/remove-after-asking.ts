import { ElMessage } from 'element-plus';
import { confirm } from '../../kit/confirm';

/** A list without one of its rows, if that is what the user wants. */
export async function removeAfterAsking<Row>(rows: Row[], index: number): Promise<Row[]> {
  const agreed = await confirm({ title: '提示', message: '确认删除吗？' });
  if (agreed) ElMessage.success('删除成功');
  else ElMessage.info('已取消删除');
  return agreed ? rows.toSpliced(index, 1) : rows;
}
