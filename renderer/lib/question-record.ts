const OPTIONS = ['a', 'b', 'c', 'd', 'e'] as const;
type Option = (typeof OPTIONS)[number];

type OptionTexts = Record<`option_${Option}` | `option_${Option}_img`, string>;

/** The empty question that the question bank's editor and its text import start from. */
export const defaultQuestionRecord = () => ({
  id: null as number | null,
  name: '',
  display_name: '',
  question_type: 1,
  level: 1,
  question_format: 1,
  score: 10,
  analyze: '',
  category_pid: [] as number[],
  image_url: '',
  video_url: '',
  audio_url: '',
  ...(Object.fromEntries(
    OPTIONS.flatMap((key) => [
      [`option_${key}`, ''],
      [`option_${key}_img`, ''],
    ]),
  ) as OptionTexts),
  option_right: '',
  on_prompt: 2,
  prompt: [] as unknown[],
  score_method: 1,
  score_factor: 1,
  option_data: [] as unknown[],
  answer_time: 10,
});
