import { ElMessage } from 'element-plus';
import type { HardwareResult } from '@/bridge/channels/hardware';
import { keypadHardware, type QvScoreHardware } from '@/bridge/hardware';
import { messageOf } from '../../lib/message-of';

/** `missing`: what to say in a browser or window that has no access to keypads. */
export function requireHardware(missing = '当前环境未启用 SunVote 硬件服务'): QvScoreHardware {
  const hardware = keypadHardware();
  if (!hardware) throw new Error(missing);
  return hardware;
}

/**
 * What a hardware operation answers. Its refusal becomes an error, as with requests to the scoring service. What comes from the SDK's
 * process is English: `failure` says in front of it what has failed.
 */
export async function dataOf<Data>(answer: Promise<HardwareResult<Data>>, failure = '硬件操作失败'): Promise<Data> {
  const result = await answer;
  if (result.ok) return result.data;
  const message = result.message ?? '';
  throw new Error(/\p{Script=Han}/u.test(message) ? message : [failure, message].filter(Boolean).join('：'));
}

/** Hardware fails in bursts: the same text shows once, with a count. */
export const showFailure = (reason: unknown, fallback: string) =>
  void ElMessage.error({ message: messageOf(reason, fallback), grouping: true });
