import { ElLoading, ElMessage } from 'element-plus';
import { messageOf } from '../lib/message-of';
import { confirm as ask, type Question } from './confirm';

interface Action<Answer> {
  /** Asked first. The question stays open while the request runs, and when it fails. */
  confirm?: Omit<Question, 'submit'>;
  request: () => Promise<Answer>;
  /** Nothing else can be done meanwhile: for what no busy button shows, such as a row that was dragged. A text says what is going on. */
  lock?: boolean | string;
  success?: string;
  /** What to say when the failure has no words for users. */
  failure?: string;
  /** Brings the screen up to date once the request has succeeded. */
  reload?: (answer: Answer) => unknown;
}

/** What most buttons do: ask, send, say how it went, show the new state. Answers whether it was done. */
export async function runAction<Answer>({ confirm, request, lock, success, failure, reload }: Action<Answer>): Promise<boolean> {
  let answer: Answer | undefined;
  const send = async () => {
    const mask = lock && ElLoading.service({ lock: true, text: lock === true ? '' : lock });
    try {
      answer = await request();
      return true;
    } catch (error) {
      ElMessage.error(messageOf(error, failure));
      return false;
    } finally {
      if (mask) mask.close();
    }
  };
  if (!(confirm ? await ask({ ...confirm, submit: send }) : await send())) return false;
  if (success) ElMessage.success(success);
  await reload?.(answer as Answer);
  return true;
}
