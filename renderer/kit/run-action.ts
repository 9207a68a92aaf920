import { ElLoading, ElMessage, ElMessageBox } from 'element-plus';
import type { VNode } from 'vue';

interface Action<Answer> {
  /** Asked first. The question stays open while the request runs, and when it fails. */
  confirm?: { title: string; message?: string | (() => VNode); submitText?: string };
  request: () => Promise<Answer>;
  /** Nothing else can be done meanwhile: for what no busy button shows, such as a row that was dragged. A text says what is going on. */
  lock?: boolean | string;
  success?: string;
  /** Brings the screen up to date once the request has succeeded. */
  reload?: (answer: Answer) => unknown;
}

/** What most buttons do: ask, send, say how it went, show the new state. Answers whether it was done. */
export async function runAction<Answer>({ confirm, request, lock, success, reload }: Action<Answer>): Promise<boolean> {
  let answer: Answer | undefined;
  const send = async () => {
    const mask = lock && ElLoading.service({ lock: true, text: lock === true ? '' : lock });
    try {
      answer = await request();
      return true;
    } catch (error) {
      ElMessage.error((error as Error).message);
      return false;
    } finally {
      if (mask) mask.close();
    }
  };
  if (!(confirm ? await askAndSend(confirm, send) : await send())) return false;
  if (success) ElMessage.success(success);
  await reload?.(answer as Answer);
  return true;
}

async function askAndSend(
  { title, message = '', submitText = '确定' }: NonNullable<Action<unknown>['confirm']>,
  send: () => Promise<boolean>,
): Promise<boolean> {
  const box = ElMessageBox.confirm(message, title, {
    type: 'warning',
    confirmButtonText: submitText,
    cancelButtonText: '取消',
    async beforeClose(choice, box, close) {
      if (box.confirmButtonLoading) return;
      if (choice === 'confirm') {
        box.confirmButtonLoading = true;
        const sent = await send();
        box.confirmButtonLoading = false;
        if (!sent) return;
      }
      close();
    },
  });
  return box.then(
    () => true,
    () => false,
  );
}
